import type { ChatTopic } from '../../src/records/support.ts';
import { encipherJson } from '../cipher.ts';
import { inspect, namedAs, type FileKind } from '../market/uploads.ts';
import type { SentFile } from '../multipart.ts';
import type { Actions, Context } from './action.ts';

/** Keeps a file for the two who talk: only their messages name its address. */
function keep({ content }: SentFile, accepted: readonly FileKind[], context: Context): { a: string } {
  const { headers, market, member } = context;
  const { kind, type } = inspect(content, accepted);
  // Documents carry their names in a header, since the form's own are not the same everywhere.
  const name = namedAs(decodeURIComponent(String(headers['filename'] ?? '')), kind);
  return { a: market.papers.keep({ name, type, content: () => content, senderId: member.id }) };
}

export const chat: Actions = {
  'GET ServiceBooking/GetChatTopics': (_request, { language, market }) => {
    const Topics = market.chats.topics.map(({ ar, es, id, name, text, textAr, textEs }): ChatTopic => ({
      Id: id,
      Name: [name, es, ar][language - 1],
      Description: [text, textEs, textAr][language - 1],
    }));
    return { a: encipherJson({ Topics }) };
  },

  'POST BookingChat/SendNewChatNotification': ({ a }: { a: string }, { market, member }) => {
    market.chats.notify(member, Number(a));
    return {};
  },

  'POST BookingChat/UploadChatImageAttachment': ({ image }: { image: SentFile }, context) =>
    keep(image, ['jpg', 'png', 'gif', 'webp'], context),

  'POST BookingChat/UploadChatVideoAttachment': ({ video }: { video: SentFile }, context) =>
    keep(video, ['mp4', 'webm'], context),

  'POST BookingChat/UploadChatFilesAttachment': ({ document }: { document: SentFile }, context) =>
    keep(document, ['pdf', 'txt', 'doc', 'docx'], context),
};
