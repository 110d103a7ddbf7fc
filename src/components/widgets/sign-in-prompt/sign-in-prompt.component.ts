import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { NavController } from '@ionic/angular/nav-controller';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';

@Component({
  selector: 'app-sign-in-prompt',
  template: `
    <img class="picture" src="assets/support-sign.jpg" width="840" height="525" alt="" />
    <h2>{{ 'Support.Signintocontinue' | labelname }}</h2>
    <p></p>
    <ion-button expand="block" (click)="redirectToSignPage()">{{ 'App.Signin' | labelname }}</ion-button>
  `,
  host: { class: 'empty' },
  imports: [IonButton, LabelnamePipe],
})
export class SignInPromptComponent {
  private readonly navigation = inject(NavController);

  protected redirectToSignPage(): void {
    void this.navigation.navigateRoot('/sign-in');
  }
}
