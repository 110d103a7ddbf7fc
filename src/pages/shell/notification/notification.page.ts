/*
 * Shows notifications page by page and lets the customer delete them one at a time. The list asks
 * myNotifications for a page and passes the answer through markAsRead, which sets the shared
 * unread count to zero and announces it. A successful deletion doesn't remove the row by hand but
 * starts the list again.
 */
import { Component, inject, signal, type OnInit } from '@angular/core';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { CustomerNotification } from '../../../records/shell.ts';
import { EventsService } from '../../../services/events.service.ts';
import { ShellApi } from '../../../services/server/shell-api.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';

addIcons({ trashOutline });

/** Lists the customer's notifications. All of them count as read once the list has loaded. */
@Component({
  selector: 'app-notification',
  templateUrl: './notification.page.html',
  imports: [IONIC, SHARED],
})
export class NotificationPage implements OnInit {
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly shellApi = inject(ShellApi);
  /**
   * Must stand above the list, because the list's options read recordPerPageCount while the fields
   * are being initialised.
   */
  private readonly values = inject(AppVariables);

  protected readonly notifications = new PagedList(({ page }) => this.myNotifications(page), {
    read: (page) => this.markAsRead(page),
    pageSize: this.values.recordPerPageCount,
  });
  private readonly busy = new Busy();
  /** The id of the notification that is being deleted. */
  protected readonly deletingId = signal<number | undefined>(undefined);

  ngOnInit(): void {
    void this.notifications.restart();
  }

  private myNotifications(PageNumber: number): Promise<readonly CustomerNotification[]> {
    const request = this.shellApi.getNotifications({ PageNumber, PageSize: this.values.recordPerPageCount });
    return this.common.askWithStatusCheck(request, 'r');
  }

  /**
   * Returns the page unchanged and works only through its side effects. An empty page leaves the
   * count alone and sends no event.
   */
  private markAsRead(page: readonly CustomerNotification[]): readonly CustomerNotification[] {
    if (page.length) {
      // The count is set before the event goes out, so a subscriber that reads it finds 0.
      this.values.notifyCount = 0;
      this.events.reloadedNotificatiocount.next(true);
    }
    return page;
  }

  protected async deleteNotification(id: number): Promise<void> {
    await this.busy.run(async () => {
      // Set inside the run, so the id only changes once this deletion has really begun.
      this.deletingId.set(id);
      try {
        const { SuccessMessage } = await this.common.askByStatus(this.shellApi.DeleteNotification(id));
        this.common.showSuccessToast(SuccessMessage ?? '');
        // Not awaited, so deletingId is cleared without waiting for the new list.
        void this.notifications.restart({ clear: true });
      } catch (failure) {
        this.common.showFailure(failure);
      } finally {
        // Runs after success and after failure alike, so no row stays marked as being deleted.
        this.deletingId.set(undefined);
      }
    });
  }
}
