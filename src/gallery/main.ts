/*
 * Starts the gallery as an application of its own, with an empty route table and without zone.js,
 * so views follow signals and events; a failed start is logged.
 */
import { provideZonelessChangeDetection } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter, withHashLocation } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { Gallery } from './gallery';

bootstrapApplication(Gallery, {
  providers: [
    provideZonelessChangeDetection(),
    provideIonicAngular({ useSetInputAPI: true }),
    provideRouter([], withHashLocation()),
  ],
}).catch((failure: unknown) => console.error(failure));
