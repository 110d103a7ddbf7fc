import { makeEnvironmentProviders, provideAppInitializer, type EnvironmentProviders } from '@angular/core';
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { initialize, type IonicConfig } from '@ionic/core/components';
import { prefersReducedMotion } from '../utility/pages/motion.ts';

/** Sets up Ionic like `provideIonicAngular()`, but without modals and popovers, whose code loads later. */
export function provideIonic(platformConfig: IonicConfig): EnvironmentProviders {
  const config = prefersReducedMotion() ? { ...platformConfig, animated: false } : platformConfig;
  const useSetInputAPI = true; // without it Ionic would overwrite signal inputs
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: { ...config, useSetInputAPI } },
    provideAppInitializer(() => {
      document.documentElement.classList.add('ion-ce');
      initialize(config);
    }),
    AngularDelegate,
  ]);
}
