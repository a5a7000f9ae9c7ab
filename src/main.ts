import { bootstrapApplication } from '@angular/platform-browser';
import { addPixel } from '@/app/add-pixel';
import { appConfig } from '@/app/app-config';
import { RootScreen } from '@/app/root-screen';
import { AppConfig } from '@/core/app-config';

if (AppConfig.PRODUCTION) addPixel();
bootstrapApplication(RootScreen, appConfig).catch((failure: unknown) => console.error(failure));
