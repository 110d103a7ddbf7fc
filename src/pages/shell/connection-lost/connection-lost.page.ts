import { Component, ViewEncapsulation, inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { Platform } from '@ionic/angular/platform';
import { concat, first, skipWhile, type Subscription } from 'rxjs';
import { KIT } from '../../../components/kit.ts';
import { NetworkService } from '../../../services/start/network.service.ts';
import { StartUp } from '../../../services/start/start-up.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { messages } from '../../../utility/messages/messages.ts';

/** Where a start without a connection waits, and what covers everything while the connection is gone later. */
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
  imports: [KIT],
})
export class ConnectionLostPage {
  private readonly common = inject(CommonUtility);
  private readonly cover = inject(IonModalToken, { optional: true });
  private readonly network = inject(NetworkService);
  private readonly platform = inject(Platform);
  private readonly startUp = inject(StartUp);
  protected readonly values = inject(AppVariables);

  private waiting?: Subscription;

  /** The phone's back button leads nowhere from here. A start goes on by itself when the line is back. */
  ionViewDidEnter(): void {
    this.waiting = this.platform.backButton.subscribeWithPriority(9999, () => undefined);
    if (this.cover) return;
    this.waiting.add(
      concat(this.network.isOnline(), this.network.online$)
        .pipe(skipWhile(Boolean), first(Boolean))
        .subscribe(() => void this.startUp.networkSubscriber()),
    );
  }

  ionViewWillLeave(): void {
    this.waiting?.unsubscribe();
    messages.shown?.close(); // about the connection, which is back
  }

  protected async retry(): Promise<void> {
    if (!(await this.network.isOnline())) this.common.showInformativeToast(this.values.NoInternetMsg);
    else if (this.cover) await this.cover.dismiss();
    else await this.startUp.networkSubscriber();
  }
}
