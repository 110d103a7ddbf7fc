import { Component, inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import type { Subscription } from 'rxjs';
import { KIT } from '../../../components/kit.ts';
import { NetworkService } from '../../../services/network.service.ts';
import { StartUp } from '../../../services/start-up.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';

@Component({
  selector: 'app-connection-lost',
  templateUrl: './connection-lost.page.html',
  imports: [KIT],
})
export class ConnectionLostPage {
  private readonly common = inject(CommonUtility);
  private readonly network = inject(NetworkService);
  private readonly platform = inject(Platform);
  private readonly startUp = inject(StartUp);
  protected readonly values = inject(AppVariables);

  private backButton?: Subscription;

  /** The phone's back button leads nowhere from here. */
  ionViewDidEnter(): void {
    this.backButton = this.platform.backButton.subscribeWithPriority(9999, () => undefined);
  }

  ionViewWillLeave(): void {
    this.backButton?.unsubscribe();
  }

  protected async retry(): Promise<void> {
    if (await this.network.isOnline()) await this.startUp.networkSubscriber();
    else this.common.showInformativeToast(this.values.NoInternetMsg);
  }
}
