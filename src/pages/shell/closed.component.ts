import { Component, input } from '@angular/core';
import { IONIC } from '../../components/kit.ts';
import { exitApp, isOnAndroid } from '../../platform/device.ts';

/** Shown when the application can't be used. Says why and until when. The button closes or reloads the application. */
@Component({
  selector: 'app-closed',
  template: `
    <ion-content>
      <main class="page gate">
        <section class="empty">
          <img class="picture" src="assets/servicedown.gif" width="640" height="400" alt="" />
          <h1 dir="auto">{{ heading() }}</h1>
          <p dir="auto">{{ closedUntil() }}</p>
          <ion-button expand="block" fill="outline" (click)="closeApp()">
            {{ canExit ? 'Close App' : 'Refresh' }}
          </ion-button>
        </section>
      </main>
    </ion-content>
  `,
  imports: [IONIC],
  host: { class: 'ion-page' },
})
export class ClosedComponent {
  readonly heading = input.required<string>();
  readonly closedUntil = input('');
  /** Only Android allows an application to close itself. */
  protected readonly canExit = isOnAndroid();

  protected closeApp(): void {
    if (this.canExit) void exitApp();
    else location.reload();
  }
}
