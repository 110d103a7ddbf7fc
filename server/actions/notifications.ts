import type { CustomerNotification } from '../../src/records/shell.ts';
import { ApiResultStatus } from '../../src/utility/enums.ts';
import { seal } from '../cipher.ts';
import { say } from '../texts.ts';
import type { Actions } from './action.ts';

const removed = ['Notification removed', 'Notificación quitada', 'تمت إزالة الإشعار'] as const;

export const notifications: Actions = {
  'GET Notifications/NotificationCount': (_request, { customer, market }) => ({
    r: customer ? seal({ notificationCount: market.notifications.unread(customer.id) }) : '',
  }),

  'GET Notifications/GetAllNotificationByCustomerId': (
    { pageIndex, pageSize }: { pageIndex: string; pageSize: string },
    { customer, market },
  ) => {
    const start = Number(pageIndex) * Number(pageSize);
    const page = customer ? market.notifications.read(customer.id).slice(start, start + Number(pageSize)) : [];
    const records = page.map(({ at, id, message }): CustomerNotification => ({
      Id: id,
      CreatedOnUtc: new Date(at).toISOString(),
      Message: message,
    }));
    return { Status: ApiResultStatus.Success, r: records.length ? seal(records) : '' };
  },

  'GET Notifications/DeleteNotification': (
    { notificationId }: { notificationId: string },
    { language, market, member },
  ) => {
    market.notifications.remove(member.id, Number(notificationId));
    return { Status: ApiResultStatus.Success, SuccessMessage: say(removed, language) };
  },
};
