/*
 * Shows one round link for each of the company's social networks and opens it in a new tab. The
 * template derives an icon's name from the network's name.
 */
import { Component } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { logoFacebook, logoInstagram, logoLinkedin } from 'ionicons/icons';
import { company } from '../../environments/company.ts';

// Must cover each entry of `socialNetworks`: an icon is found by name only after it is registered
// here.
addIcons({ logoFacebook, logoInstagram, logoLinkedin });

@Component({
  selector: 'app-networks',
  template: `
    <p class="networks">
      @for (network of socialNetworks; track network.name) {
        <a class="round" target="_blank" rel="noopener" [href]="network.address" [attr.aria-label]="network.name">
          <ion-icon [name]="'logo-' + network.name.toLowerCase()" aria-hidden="true" />
        </a>
      }
    </p>
  `,
  imports: [IonIcon],
})
export class SocialNetworksComponent {
  /**
   * `name` is the link's accessible label and its key in the loop. In lower case it also completes
   * the icon's name: 'LinkedIn' gives 'logo-linkedin'.
   */
  protected readonly socialNetworks = [
    { name: 'Facebook', address: company.social.facebook },
    { name: 'Instagram', address: company.social.instagram },
    { name: 'LinkedIn', address: company.social.linkedin },
  ];
}
