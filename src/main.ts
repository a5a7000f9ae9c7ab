import { bootstrapApplication } from '@angular/platform-browser';
import { addPixel } from '@/app/add-pixel';
import { appConfig } from '@/app/app-config';
import { VudiZivuvuravaZezEdoz } from '@/app/vudi-zivuvurava-zez-edoz';
import { AppConfig } from '@/core/app-config';
// What every screen is built from comes with the start: alone, each file would cost the first screen a round trip.
import '@/components/frame/top-nav/top-nav-component';
import '@/core/navigation/in-app-browser-utils';
import '@/ui-kit/button/button-component';
import '@/ui-kit/card/card-component';
import '@/ui-kit/divider/divider-component';
import '@/ui-kit/row/row-component';
import '@/ui-kit/scroll-wrapper/scroll-wrapper-component';
import '@/ui-kit/wrapper/wrapper-component';

if (AppConfig.PRODUCTION) addPixel();
bootstrapApplication(VudiZivuvuravaZezEdoz, appConfig).catch((failure: unknown) => console.error(failure));
