import { Component } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { company } from '../../../environments/company.ts';
import { addIcons } from 'ionicons';
import { call, logoWhatsapp } from 'ionicons/icons';
import { InformationComponent } from '../information.component.ts';
import { LeadsToDirective } from '../leads-to.directive.ts';

addIcons({ call, logoWhatsapp });

@Component({
  selector: 'app-help-and-support',
  templateUrl: './help-and-support.page.html',
  imports: [InformationComponent, IonIcon, LeadsToDirective],
})
export class HelpAndSupportPage {
  protected readonly company = company;
}
