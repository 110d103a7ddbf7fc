import { Component, inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { AppVariables } from '../../../utility/app-variables.ts';

addIcons({ closeOutline });

/**
 * Links to the app stores, for customers who order in a browser. In a phone's browser, only the store for that phone is
 * shown.
 */
@Component({
  selector: 'app-app-download',
  template: `
    <div class="page">
      <button class="round" [attr.aria-label]="'close' | labelname" (click)="dialog.dismiss()">
        <ion-icon name="close-outline" aria-hidden="true" />
      </button>
      <img class="picture" src="../assets/website/download-app-img-5.png" width="960" height="600" alt="" />
      <h2>{{ 'footerlinks.downloadapp.hint' | labelname }} {{ 'footerlinks.appname' | labelname }}</h2>
      <div class="stores">
        @for (store of stores; track store.name) {
          <a [href]="store.url" target="_blank" rel="noopener">
            <img [src]="'../assets/' + store.badge" width="160" height="48" [alt]="store.name" />
          </a>
        }
      </div>
    </div>
  `,
  styles: `
    .page {
      position: relative;
      max-width: 480px;
      padding-top: var(--s5);
    }
    .round {
      position: absolute;
      inset-block-start: 32px;
      inset-inline-end: calc(var(--gutter) + 8px);
    }
    .picture {
      aspect-ratio: 8 / 5;
    }
    h2 {
      margin-block: var(--s4) var(--s3);
    }
    .stores {
      display: flex;
      gap: var(--s3);
    }
    .stores img {
      display: block;
      max-width: 100%;
      height: auto;
    }
  `,
  imports: [IONIC, SHARED],
})
export class AppDownloadComponent {
  protected readonly dialog = inject(IonModalToken);
  protected readonly stores = this.findStores();

  private findStores() {
    const { CustomerAppAndroidStoreUrl, CustomerAppIOSStoreUrl } = inject(AppVariables);
    const google = { name: 'Google Play', badge: 'google-play-btn.png', url: CustomerAppAndroidStoreUrl };
    const apple = { name: 'App Store', badge: 'app-store-btn.png', url: CustomerAppIOSStoreUrl };
    if (navigator.userAgent.includes('Android')) return [google];
    return navigator.userAgent.includes('iPhone') ? [apple] : [google, apple];
  }
}
