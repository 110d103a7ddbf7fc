import { Component, computed, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';

const countries = [
  { Value: '1', Text: 'India', flag: 'in.png', code: '+91' },
  { Value: '2', Text: 'Nepal', flag: 'np.png', code: '+977' },
];

/** Only shows the steps of verifying a mobile number: the number isn't sent to the server, and no code arrives. */
@Component({
  selector: 'app-verify-mobile',
  templateUrl: './verify-mobile.page.html',
  imports: [IONIC, SHARED],
})
export class VerifyMobilePage {
  private readonly navigation = inject(NavController);
  protected readonly countries = countries;
  protected readonly countryId = signal('1');
  protected readonly country = computed(() => countries.find(({ Value }) => Value === this.countryId())!);

  protected openCodePage(): void {
    void this.navigation.navigateForward('/verify-otp', { state: { showBack: true } });
  }
}
