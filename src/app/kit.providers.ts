import { makeEnvironmentProviders, provideAppInitializer, type EnvironmentProviders } from '@angular/core';
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { initialize, type IonicConfig } from '@ionic/core/components';
import { prefersReducedMotion } from '../utility/pages/motion.ts';

/** What the kit's own provider sets up, without its modals and popovers: they are no part of the start. */
export function provideKit(given: IonicConfig): EnvironmentProviders {
  const config = prefersReducedMotion() ? { ...given, animated: false } : given;
  const useSetInputAPI = true; // signal inputs are overwritten without it
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: { ...config, useSetInputAPI } },
    provideAppInitializer(() => {
      document.documentElement.classList.add('ion-ce');
      initialize(config);
    }),
    AngularDelegate,
  ]);
}
