// Imported by their full path: the compiler names them so in the screens that use them.
import { IonCol } from '@ionic/angular/ion-col';
import { IonRow } from '@ionic/angular/ion-row';
import { AlertComponent } from '@/ui-kit/alert/alert-component';
import { AutocompleteComponent } from '@/ui-kit/autocomplete/autocomplete-component';
import { BarComponent } from '@/ui-kit/bar/bar-component';
import { BestTimesCalendarComponent } from '@/ui-kit/best-times-calendar/best-times-calendar-component';
import { BlockCopyPasteDirective } from '@/ui-kit/block-copy-paste-directive';
import { BookableLegendComponent } from '@/ui-kit/bookable-legend/bookable-legend-component';
import { ButtonComponent } from '@/ui-kit/button/button-component';
import { CardButtonComponent } from '@/ui-kit/card-button/card-button-component';
import { CardComponent } from '@/ui-kit/card/card-component';
import { CarrouselComponent } from '@/ui-kit/carrousel/carrousel-component';
import { DeroCarrouselDirective } from '@/ui-kit/carrousel/dero-carrousel-directive';
import { CheckboxButtonComponent } from '@/ui-kit/checkbox-button/checkbox-button-component';
import { CheckboxComponent } from '@/ui-kit/checkbox/checkbox-component';
import { DatePickerComponent } from '@/ui-kit/date-picker/date-picker-component';
import { DateRangeComponent } from '@/ui-kit/date-range/date-range-component';
import { DividerComponent } from '@/ui-kit/divider/divider-component';
import { DeroDragDropItemDirective } from '@/ui-kit/drag-drop/dero-drag-drop-item-directive';
import { DragDropComponent } from '@/ui-kit/drag-drop/drag-drop-component';
import { ErrorMessageComponent } from '@/ui-kit/error-message/error-message-component';
import { FabButtonComponent } from '@/ui-kit/fab/fab-button-component';
import { FabComponent } from '@/ui-kit/fab/fab-component';
import { FabListComponent } from '@/ui-kit/fab/fab-list-component';
import { FieldPairComponent } from '@/ui-kit/field-pair/field-pair-component';
import { FileUploadComponent } from '@/ui-kit/file-upload/file-upload-component';
import { FilterComponent } from '@/ui-kit/filter/filter-component';
import { GridComponent } from '@/ui-kit/grid/grid-component';
import { DeroRipple } from '@/ui-kit/icon/dero-ripple';
import { IconComponent } from '@/ui-kit/icon/icon-component';
import { ImageViewerDirective } from '@/ui-kit/image-viewer/image-viewer-directive';
import { ImageComponent } from '@/ui-kit/image/image-component';
import { InitialsIconComponent } from '@/ui-kit/initials-icon/initials-icon-component';
import { InputInternationalPhoneComponent } from '@/ui-kit/input-international-phone/input-international-phone-component';
import { InputComponent } from '@/ui-kit/input/input-component';
import { LoaderComponent } from '@/ui-kit/loader/loader-component';
import { LoadingBarComponent } from '@/ui-kit/loading-bar/loading-bar-component';
import { MarkerComponent } from '@/ui-kit/marker/marker-component';
import { ModalComponent } from '@/ui-kit/modal/modal-component';
import { ParseTextPipe } from '@/ui-kit/parse-text-pipe';
import { PhotoNoteComponent } from '@/ui-kit/photo-note/photo-note-component';
import { RadioButtonComponent } from '@/ui-kit/radio-button/radio-button-component';
import { RoundButtonRowComponent } from '@/ui-kit/round-button-row/round-button-row-component';
import { RoundButtonComponent } from '@/ui-kit/round-button/round-button-component';
import { RowComponent } from '@/ui-kit/row/row-component';
import { ScrollWrapperComponent } from '@/ui-kit/scroll-wrapper/scroll-wrapper-component';
import { SelectComponent } from '@/ui-kit/select/select-component';
import { DeroSizeDirective } from '@/ui-kit/size/dero-size-directive';
import { StepperComponent } from '@/ui-kit/stepper/stepper-component';
import { TableComponent } from '@/ui-kit/table/table-component';
import { TextComponent } from '@/ui-kit/text/text-component';
import { TextareaComponent } from '@/ui-kit/textarea/textarea-component';
import { ThreeColumnRowComponent } from '@/ui-kit/three-column-row/three-column-row-component';
import { ToggleComponent } from '@/ui-kit/toggle/toggle-component';
import { TwoColumnRowComponent } from '@/ui-kit/two-column-row/two-column-row-component';
import { VideoComponent } from '@/ui-kit/video/video-component';
import { WrapperComponent } from '@/ui-kit/wrapper/wrapper-component';

/** The whole kit for a screen's `imports`; the build keeps only what the screen's template uses. */
export const DeroUiComponentsModule = [
  AlertComponent,
  AutocompleteComponent,
  BarComponent,
  BestTimesCalendarComponent,
  BlockCopyPasteDirective,
  BookableLegendComponent,
  ButtonComponent,
  CardButtonComponent,
  CardComponent,
  CarrouselComponent,
  CheckboxButtonComponent,
  CheckboxComponent,
  DatePickerComponent,
  DateRangeComponent,
  DeroCarrouselDirective,
  DeroDragDropItemDirective,
  DeroRipple,
  DeroSizeDirective,
  DividerComponent,
  DragDropComponent,
  ErrorMessageComponent,
  FabButtonComponent,
  FabComponent,
  FabListComponent,
  FieldPairComponent,
  FileUploadComponent,
  FilterComponent,
  GridComponent,
  IconComponent,
  ImageComponent,
  ImageViewerDirective,
  InitialsIconComponent,
  InputComponent,
  InputInternationalPhoneComponent,
  IonCol,
  IonRow,
  LoaderComponent,
  LoadingBarComponent,
  MarkerComponent,
  ModalComponent,
  ParseTextPipe,
  PhotoNoteComponent,
  RadioButtonComponent,
  RoundButtonComponent,
  RoundButtonRowComponent,
  RowComponent,
  ScrollWrapperComponent,
  SelectComponent,
  StepperComponent,
  TableComponent,
  TextComponent,
  TextareaComponent,
  ThreeColumnRowComponent,
  ToggleComponent,
  TwoColumnRowComponent,
  VideoComponent,
  WrapperComponent,
];
