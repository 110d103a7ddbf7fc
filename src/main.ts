import { platformBrowser } from '@angular/platform-browser';
import { AppModule } from './app/app.module.ts';
import { onDevice } from './platform/device.ts';

// Android reports its back button only to an application that has loaded this plugin before the kit starts.
const ready = onDevice() ? import('@capacitor/app') : Promise.resolve();

ready.then(() => platformBrowser().bootstrapModule(AppModule)).catch((failure: unknown) => console.error(failure));
