import { ErrorHandler, NgModule, inject, provideAppInitializer } from '@angular/core';
import { RouteReuseStrategy } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';

import { nearByVendorRequest } from '../pages/storefront/food-delivery-home/near-by-vendors.ts';
import { scriptedPlatform } from '../platform/scripted-platform.ts';
import { StartUp } from '../services/start/start-up.service.ts';
import { RenderingErrors } from '../utility/rendering-errors.ts';
import { UPDATE_PROMPT } from '../utility/pages/update-prompt.ts';
import { AppRoutingModule } from './app-routing.module.ts';
import { provideIonic } from './ionic.providers.ts';
import { createUpdatePrompt } from './update-prompt.ts';

@NgModule({
  imports: [AppRoutingModule],
  providers: [
    provideIonic(scriptedPlatform()),
    provideAppInitializer(() => inject(StartUp).begin(() => nearByVendorRequest()(0))),
    { provide: ErrorHandler, useExisting: RenderingErrors },
    { provide: UPDATE_PROMPT, useFactory: createUpdatePrompt },
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
  ],
})
export class AppModule {}
