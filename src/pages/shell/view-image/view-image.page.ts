/*
 * Turns the base64 text from the navigation state into a data URL and shows it as an image. If
 * there is no text, or the browser can't load the image, the hint for missing records takes its
 * place.
 */
import { Component, computed, linkedSignal } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';

/** Shows a picture that the customer has sent with a return request. */
@Component({
  selector: 'app-view-image',
  template: `
    <app-app-header titleText="name.picture" [toShowTitle]="true" [backButton]="true" />
    <ion-content>
      <main class="page">
        @if (canShowPicture()) {
          <img [src]="source()" [alt]="'name.picture' | labelname" (error)="canShowPicture.set(false)" />
        } @else {
          <no-record-found />
        }
      </main>
    </ion-content>
  `,
  styles: `
    main > img {
      display: block;
      max-width: 100%;
      margin-inline: auto;
      border-radius: var(--r-l);
    }
  `,
  imports: [IONIC, SHARED],
})
export class ViewImagePage {
  private readonly state = navigationState<{ imageBase64: string }>();
  /**
   * Without a picture only the prefix is left, so the template asks canShowPicture before it uses
   * this.
   */
  protected readonly source = computed(() => `data:image/jpeg;base64,${this.state()?.imageBase64 ?? ''}`);
  /**
   * The image's error event sets this to false. A new state computes it afresh, so one broken
   * picture doesn't hide the next.
   */
  protected readonly canShowPicture = linkedSignal(() => !!this.state()?.imageBase64 && !!this.source());

  constructor() {
    redirectIfMissing(() => this.state()?.imageBase64, '/customer-return-request');
  }
}
