import { Component } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { company } from '../../../environments/company.ts';
import { addIcons } from 'ionicons';
import { call, mail } from 'ionicons/icons';
import { InformationComponent } from '../information.component.ts';
import { LeadsToDirective } from '../leads-to.directive.ts';
import { SocialNetworksComponent } from '../networks.component.ts';

addIcons({ call, mail });

@Component({
  selector: 'app-contact-us',
  templateUrl: './contact-us.page.html',
  imports: [InformationComponent, IonIcon, LeadsToDirective, SocialNetworksComponent],
})
export class ContactUsPage {
  protected readonly company = company;
}
