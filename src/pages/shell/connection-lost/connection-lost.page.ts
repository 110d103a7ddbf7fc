import { Component, ViewEncapsulation, inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { Platform } from '@ionic/angular/platform';
import { concat, first, skipWhile, type Subscription } from 'rxjs';
import { IONIC } from '../../../components/kit.ts';
import { NetworkService } from '../../../services/start/network.service.ts';
import { StartUp } from '../../../services/start/start-up.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { messages } from '../../../utility/messages/messages.ts';

/** Shown without a network connection: as a page at the start, and later as a modal over the current page. */
@Component({
  selector: 'app-connection-lost',
  templateUrl: './connection-lost.page.html',
  styles: `
    ion-modal:has(> app-connection-lost) {
      --border-radius: 0;
      --height: 100%;
      --width: 100%;
    }
  `,
  encapsulation: ViewEncapsulation.None,
  imports: [IONIC],
})
export class ConnectionLostPage {
  private readonly common = inject(CommonUtility);
  private readonly overlay = inject(IonModalToken, { optional: true });
  private readonly network = inject(NetworkService);
  private readonly platform = inject(Platform);
  private readonly startUp = inject(StartUp);
  protected readonly values = inject(AppVariables);

  private subscription?: Subscription;

  /**
   * Disables the phone's back button. At the start, when this page isn't a modal, the application continues by itself
   * as soon as the connection is back.
   */
  ionViewDidEnter(): void {
    this.subscription = this.platform.backButton.subscribeWithPriority(9999, () => undefined);
    if (this.overlay) return;
    this.subscription.add(
      concat(this.network.isOnline(), this.network.online$)
        .pipe(skipWhile(Boolean), first(Boolean))
        .subscribe(() => void this.startUp.networkSubscriber()),
    );
  }

  ionViewWillLeave(): void {
    this.subscription?.unsubscribe();
    messages.newest?.close(); // closes the message about the lost connection
  }

  protected async retry(): Promise<void> {
    if (!(await this.network.isOnline())) this.common.showInformativeToast(this.values.NoInternetMsg);
    else if (this.overlay) await this.overlay.dismiss();
    else await this.startUp.networkSubscriber();
  }
}
