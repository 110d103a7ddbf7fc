import { Component, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { company } from '../../../environments/company.ts';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { call, logoWhatsapp } from 'ionicons/icons';
import { InformationComponent } from '../information.component.ts';

addIcons({ call, logoWhatsapp });

@Component({
  selector: 'app-help-and-support',
  templateUrl: './help-and-support.page.html',
  imports: [InformationComponent, IonIcon],
})
export class HelpAndSupportPage {
  protected readonly company = company;
  protected readonly navCtrl = inject(NavController);
}
