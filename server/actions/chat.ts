/*
 * Answers the chat requests: listing the topics, notifying a provider and taking in attachments.
 * The three upload actions differ only in the file kinds they accept. They share one helper, which
 * has the content checked first, then stores the file under the member's id and returns its path
 * as a.
 */
import type { ChatTopic } from '../../src/records/support.ts';
import { encryptJson } from '../cipher.ts';
import { checkFile, withExtension, type FileKind } from '../market/uploads.ts';
import type { UploadedFile } from '../multipart.ts';
import type { Actions, Context } from './action.ts';

/** Stores a file for a chat. The file's path can't be guessed, so only the customer and the provider know it. */
function storeFile({ content }: UploadedFile, accepted: readonly FileKind[], context: Context): { a: string } {
  const { headers, market, member } = context;
  // The check gets only the bytes and the accepted kinds, so the name from the header has no say
  // in the kind. The kind found here sets the name's extension, and the type is stored with the
  // file.
  const { kind, type } = checkFile(content, accepted);
  // The application sends the file's name in a header.
  const name = withExtension(decodeURIComponent(String(headers['filename'] ?? '')), kind);
  return { a: market.files.store({ name, type, content: () => content, senderId: member.id }) };
}

export const chat: Actions = {
  'GET ServiceBooking/GetChatTopics': (_request, { language, market }) => {
    // Language numbers start at 1 and array positions at 0. Language 2 therefore reads position 1,
    // which gives es for the name and textEs for the description.
    const Topics = market.chats.topics.map(({ ar, es, id, name, text, textAr, textEs }): ChatTopic => ({
      Id: id,
      Name: [name, es, ar][language - 1],
      Description: [text, textEs, textAr][language - 1],
    }));
    return { a: encryptJson({ Topics }) };
  },

  'POST BookingChat/SendNewChatNotification': ({ a }: { a: string }, { market, member }) => {
    market.chats.notifyProvider(member, Number(a));
    return {};
  },

  'POST BookingChat/UploadChatImageAttachment': ({ image }: { image: UploadedFile }, context) =>
    storeFile(image, ['jpg', 'png', 'gif', 'webp'], context),

  'POST BookingChat/UploadChatVideoAttachment': ({ video }: { video: UploadedFile }, context) =>
    storeFile(video, ['mp4', 'webm'], context),

  'POST BookingChat/UploadChatFilesAttachment': ({ document }: { document: UploadedFile }, context) =>
    storeFile(document, ['pdf', 'txt', 'doc', 'docx'], context),
};
