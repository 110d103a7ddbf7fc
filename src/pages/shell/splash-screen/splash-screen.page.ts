/*
 * Fills the screen with a background picture and an element that grows from nothing to its full
 * size in two seconds. The app's name is there as a heading, and the page itself starts no
 * navigation.
 */
import { Component, inject } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { AppVariables } from '../../../utility/app-variables.ts';

@Component({
  selector: 'app-splash-screen',
  template: `
    <ion-content>
      <h1 class="unseen">{{ values.CustomerAppName }}</h1>
      <div class="grown"></div>
    </ion-content>
  `,
  styles: `
    ion-content {
      --background: url('/assets/img/bg-image.png') center / cover no-repeat;
    }
    .grown {
      height: 100%;
      animation: grow 2s;
    }
    @keyframes grow {
      from {
        transform: scale(0);
      }
    }
  `,
  imports: [IONIC],
})
export class SplashScreenPage {
  protected readonly values = inject(AppVariables);
}
