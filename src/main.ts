import './phone.ts';
import { importProvidersFrom } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { AppComponent } from './app/app.component.ts';
import { AppModule } from './app/app.module.ts';
import { environment } from './environments/environment.ts';
import { isOnDevice } from './platform/device.ts';
import { askForConfiguration } from './platform/remote-config.ts';
import { hasLastConfiguration } from './services/start/last-configuration.ts';
import { environmentName } from './utility/app-variables.ts';

const name = environmentName(environment.apiEnvironment);
if (!hasLastConfiguration(name)) askForConfiguration(name);

// On Android the back button works only if this plugin is loaded before Ionic starts.
const pluginLoaded = isOnDevice() ? import('@capacitor/app') : Promise.resolve();

// Too old browsers show a sentence in place of the application.
const isTooOld = getComputedStyle(document.querySelector('.too-old')!).display !== 'none';

if (!isTooOld) {
  pluginLoaded
    .then(() => bootstrapApplication(AppComponent, { providers: [importProvidersFrom(AppModule)] }))
    .catch((failure: unknown) => console.error(failure));
}
