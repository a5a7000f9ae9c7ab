// Imported by their full path: the compiler names them so in the screens that use them.
import { AlertComponent } from '@/ui-kit/alert/alert-component';
import { ButtonComponent } from '@/ui-kit/button/button-component';
import { CardComponent } from '@/ui-kit/card/card-component';
import { DividerComponent } from '@/ui-kit/divider/divider-component';
import { DeroRipple } from '@/ui-kit/icon/dero-ripple';
import { IconComponent } from '@/ui-kit/icon/icon-component';
import { ImageComponent } from '@/ui-kit/image/image-component';
import { LoadingBarComponent } from '@/ui-kit/loading-bar/loading-bar-component';
import { ParseTextPipe } from '@/ui-kit/parse-text-pipe';
import { RowComponent } from '@/ui-kit/row/row-component';
import { ScrollWrapperComponent } from '@/ui-kit/scroll-wrapper/scroll-wrapper-component';
import { TextComponent } from '@/ui-kit/text/text-component';
import { TwoColumnRowComponent } from '@/ui-kit/two-column-row/two-column-row-component';
import { WrapperComponent } from '@/ui-kit/wrapper/wrapper-component';

/** The whole kit for a screen's `imports`; the build keeps only what the screen's template uses. */
export const DeroUiComponentsModule = [
  AlertComponent,
  ButtonComponent,
  CardComponent,
  DeroRipple,
  DividerComponent,
  IconComponent,
  ImageComponent,
  LoadingBarComponent,
  ParseTextPipe,
  RowComponent,
  ScrollWrapperComponent,
  TextComponent,
  TwoColumnRowComponent,
  WrapperComponent,
];
