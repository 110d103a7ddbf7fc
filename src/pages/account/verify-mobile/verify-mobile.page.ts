import { Component, computed, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';

const countries = [
  { Value: '1', Text: 'India', flag: 'in.png', code: '+91' },
  { Value: '2', Text: 'Nepal', flag: 'np.png', code: '+977' },
];

/** Asks for a mobile number, and then opens the page for the code. Nothing is sent to the server. */
@Component({
  selector: 'app-verify-mobile',
  templateUrl: './verify-mobile.page.html',
  imports: [KIT, SHARED],
})
export class VerifyMobilePage {
  private readonly navigation = inject(NavController);
  protected readonly countries = countries;
  protected readonly selectedId = signal('1');
  protected readonly selected = computed(() => countries.find(({ Value }) => Value === this.selectedId())!);

  protected accept(): void {
    void this.navigation.navigateForward('/verify-otp', { state: { showBack: true } });
  }
}
