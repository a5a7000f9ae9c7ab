// Imported by their full path: the compiler names them so in the screens that use them.
import { AlertComponent } from '@/ui-kit/alert/alert-component';
import { ButtonComponent } from '@/ui-kit/button/button-component';
import { CardComponent } from '@/ui-kit/card/card-component';
import { CheckboxComponent } from '@/ui-kit/checkbox/checkbox-component';
import { DatePickerComponent } from '@/ui-kit/date-picker/date-picker-component';
import { DividerComponent } from '@/ui-kit/divider/divider-component';
import { ErrorMessageComponent } from '@/ui-kit/error-message/error-message-component';
import { DeroRipple } from '@/ui-kit/icon/dero-ripple';
import { IconComponent } from '@/ui-kit/icon/icon-component';
import { ImageComponent } from '@/ui-kit/image/image-component';
import { InputComponent } from '@/ui-kit/input/input-component';
import { LoadingBarComponent } from '@/ui-kit/loading-bar/loading-bar-component';
import { ParseTextPipe } from '@/ui-kit/parse-text-pipe';
import { RadioButtonComponent } from '@/ui-kit/radio-button/radio-button-component';
import { RowComponent } from '@/ui-kit/row/row-component';
import { ScrollWrapperComponent } from '@/ui-kit/scroll-wrapper/scroll-wrapper-component';
import { SelectComponent } from '@/ui-kit/select/select-component';
import { TextComponent } from '@/ui-kit/text/text-component';
import { TextareaComponent } from '@/ui-kit/textarea/textarea-component';
import { ToggleComponent } from '@/ui-kit/toggle/toggle-component';
import { TwoColumnRowComponent } from '@/ui-kit/two-column-row/two-column-row-component';
import { WrapperComponent } from '@/ui-kit/wrapper/wrapper-component';

/** The whole kit for a screen's `imports`; the build keeps only what the screen's template uses. */
export const DeroUiComponentsModule = [
  AlertComponent,
  ButtonComponent,
  CardComponent,
  CheckboxComponent,
  DatePickerComponent,
  DeroRipple,
  DividerComponent,
  ErrorMessageComponent,
  IconComponent,
  ImageComponent,
  InputComponent,
  LoadingBarComponent,
  ParseTextPipe,
  RadioButtonComponent,
  RowComponent,
  ScrollWrapperComponent,
  SelectComponent,
  TextComponent,
  TextareaComponent,
  ToggleComponent,
  TwoColumnRowComponent,
  WrapperComponent,
];
