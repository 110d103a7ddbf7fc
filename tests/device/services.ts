// Starts the device services without the application's pages, so that tests can call them directly.
import '../../src/phone.ts';
import '@angular/compiler';
import { createApplication } from '@angular/platform-browser';
import { provideRouter } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { showDirections } from '../../src/platform/directions.ts';
import { CameraService } from '../../src/services/files/camera.service.ts';
import { FileService } from '../../src/services/files/file.service.ts';
import { LocationService } from '../../src/services/place/location.service.ts';
import { AppApiService } from '../../src/services/server/app-api.service.ts';
import { VendorService } from '../../src/services/server/vendor.service.ts';
import { AppVariables } from '../../src/utility/app-variables.ts';
import { CommonUtility } from '../../src/utility/common-utility.ts';
import { AppLanguageValues } from '../../src/utility/texts/app-language-values.ts';

/**
 * The route list is empty, so the router can be injected although it knows no page.
 */
const { injector } = await createApplication({ providers: [provideRouter([])] });
const services = {
  api: injector.get(AppApiService),
  camera: injector.get(CameraService),
  common: injector.get(CommonUtility),
  files: injector.get(FileService),
  place: injector.get(LocationService),
  showDirections,
  values: injector.get(AppVariables),
  vendor: injector.get(VendorService),
};
// The address is set before the first call of the API service below.
services.values.API_URL = services.values.getApiUrl();
const labels = injector.get(AppLanguageValues);
/**
 * An observable that fails or ends without a value rejects here. As the await is at the top level,
 * the module then fails to load, and `services` never becomes global.
 */
const { r } = await firstValueFrom(services.api.fetchLocaleResources());
labels.labelNames = services.common.readField(r) ?? [];
await labels.loadOwnLabels();

// This comes last, so a test that finds the global `services` also finds the labels loaded.
Object.assign(globalThis, { services });
export type DeviceServices = typeof services;
