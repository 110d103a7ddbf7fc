import { NgModule, isDevMode } from '@angular/core';
import { BrowserModule } from '@angular/platform-browser';
import { RouteReuseStrategy } from '@angular/router';
import { ServiceWorkerModule } from '@angular/service-worker';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';

import { scriptedPlatform } from '../platform/scripted-platform.ts';
import { UPDATE_PROMPT } from '../utility/update-prompt.ts';
import { AppRoutingModule } from './app-routing.module.ts';
import { AppComponent } from './app.component.ts';
import { provideKit } from './kit.providers.ts';
import { updatePrompt } from './update-prompt.ts';

@NgModule({
  imports: [
    BrowserModule,
    AppRoutingModule,
    ServiceWorkerModule.register('offline-worker.js', {
      enabled: !isDevMode(),
      registrationStrategy: 'registerWhenStable:30000',
    }),
  ],
  providers: [
    provideKit(scriptedPlatform()),
    { provide: UPDATE_PROMPT, useFactory: updatePrompt },
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
  ],
  bootstrap: [AppComponent],
})
export class AppModule {}
