import { ErrorHandler, NgModule, inject, provideAppInitializer } from '@angular/core';
import { RouteReuseStrategy } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';

import { nearByVendorRequester } from '../pages/storefront/food-delivery-home/near-by-vendors.ts';
import { simulatedPhoneSettings } from '../platform/scripted-platform.ts';
import { StartUp } from '../services/start/start-up.service.ts';
import { RenderingErrors } from '../utility/rendering-errors.ts';
import { UPDATE_PROMPT } from '../utility/pages/update-prompt.ts';
import { AppRoutingModule } from './app-routing.module.ts';
import { provideIonic } from './ionic.providers.ts';
import { createUpdatePrompt } from './update-prompt.ts';

@NgModule({
  imports: [AppRoutingModule],
  providers: [
    provideIonic(simulatedPhoneSettings()),
    provideAppInitializer(() => inject(StartUp).begin(() => nearByVendorRequester()(0))),
    { provide: ErrorHandler, useExisting: RenderingErrors },
    { provide: UPDATE_PROMPT, useFactory: createUpdatePrompt },
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
  ],
})
export class AppModule {}
