import { AlertComponent } from './alert/alert-component';
import { ButtonComponent } from './button/button-component';
import { CardComponent } from './card/card-component';
import { DividerComponent } from './divider/divider-component';
import { DeroRipple } from './icon/dero-ripple';
import { IconComponent } from './icon/icon-component';
import { ImageComponent } from './image/image-component';
import { LoadingBarComponent } from './loading-bar/loading-bar-component';
import { ParseTextPipe } from './parse-text-pipe';
import { RowComponent } from './row/row-component';
import { ScrollWrapperComponent } from './scroll-wrapper/scroll-wrapper-component';
import { TextComponent } from './text/text-component';
import { TwoColumnRowComponent } from './two-column-row/two-column-row-component';
import { WrapperComponent } from './wrapper/wrapper-component';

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
] as const;
