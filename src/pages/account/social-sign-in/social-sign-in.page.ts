import { Component } from '@angular/core';
import { addIcons } from 'ionicons';
import { closeCircle, logoApple, logoFacebook } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { isOnAndroid, isOnDevice } from '../../../platform/device.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';

addIcons({ closeCircle, logoApple, logoFacebook });

export type SocialChoice = { facebook: true } | { apple: true };

@Component({
  selector: 'app-social-sign-in',
  templateUrl: './social-sign-in.page.html',
  imports: [IONIC, SHARED],
})
export class SocialSignInPage {
  protected readonly close = pageCloser<SocialChoice | false>();
  protected readonly hasAppleButton = isOnDevice() && !isOnAndroid();

  protected countinueWithFaceBook(): void {
    void this.close({ facebook: true });
  }

  protected CountinueWithApple(): void {
    void this.close({ apple: true });
  }
}
