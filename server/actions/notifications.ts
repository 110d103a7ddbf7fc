/*
 * Counts, lists and removes a customer's notifications. Messages are stored in all languages and
 * translated when they are listed, so the same notification follows a change of language. Counting
 * and listing also work without a customer, while removing needs a member.
 */
import type { CustomerNotification } from '../../src/records/shell.ts';
import { encryptJson } from '../cipher.ts';
import { translate } from '../texts.ts';
import { success, type Actions } from './action.ts';
import { getPage } from './paging.ts';

const removedText = ['Notification removed', 'Notificación quitada', 'تمت إزالة الإشعار'] as const;

export const notifications: Actions = {
  'GET Notifications/NotificationCount': (_request, { customer, market }) => ({
    r: customer ? encryptJson({ notificationCount: market.notifications.countUnread(customer.id) }) : '',
  }),

  'GET Notifications/GetAllNotificationByCustomerId': (
    { pageIndex, pageSize }: { pageIndex: string; pageSize: string },
    { customer, language, market },
  ) => {
    // The page numbers don't reach listAndMarkRead. It handles the customer's list as a whole, and
    // one page is cut from its result afterwards.
    const page = customer ? getPage(market.notifications.listAndMarkRead(customer.id), pageIndex, pageSize) : [];
    const records = page.map(({ sentAt, id, message }): CustomerNotification => ({
      Id: id,
      CreatedOnUtc: new Date(sentAt).toISOString(),
      Message: translate(message, language),
    }));
    // An empty page is sent as empty text, not as an encrypted empty list. The count above does
    // the same without a customer.
    return { ...success, r: records.length ? encryptJson(records) : '' };
  },

  'GET Notifications/DeleteNotification': (
    { notificationId }: { notificationId: string },
    { language, market, member },
  ) => {
    market.notifications.remove(member.id, Number(notificationId));
    return { ...success, SuccessMessage: translate(removedText, language) };
  },
};
