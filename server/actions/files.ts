/*
 * Takes in a document for a food order from two kinds of client. One sends an uploaded file and
 * the other sends a record that must be decoded first. Both then follow the same path: the content
 * is checked, stored, and its path is put on the member's cart.
 */
import type { BrowserFileUpload } from '../../src/records/envelope.ts';
import type { DocumentUploadReply } from '../../src/records/food-order.ts';
import { configurationDocument } from '../hosted/configuration.ts';
import { decodeFile, checkFile } from '../market/uploads.ts';
import type { UploadedFile } from '../multipart.ts';
import { Refusal } from '../refusal.ts';
import { translate } from '../texts.ts';
import type { Actions, Context } from './action.ts';

const documentReceivedText = ['Your document is attached.', 'Tu documento está adjunto.', 'تم إرفاق مستندك.'] as const;

/** Stores a document for an order, such as a prescription, and adds it to the cart. */
function storeDocument(content: Buffer, { language, market, member }: Context): DocumentUploadReply {
  // The size limit is read from the configuration document on each upload, so the check uses the
  // same value as that document.
  const byteLimit = Number(configurationDocument('LIVE', market).maxSizeInBytes);
  try {
    const { kind, type } = checkFile(content, ['jpg', 'png', 'pdf', 'zip'], byteLimit);
    const path = market.files.store({ name: `document.${kind}`, type, content: () => content, senderId: member.id });
    // This runs only after the check and the storing have succeeded, so a refused file leaves the
    // cart's earlier document in place. The cart has one path, and a later upload replaces it.
    market.foodCarts.ofCustomer(member.id).document = path;
    return { s: 'Success', d: path, SuccessMessage: translate(documentReceivedText, language) };
  } catch (refusal) {
    if (!(refusal instanceof Refusal)) throw refusal;
    return { s: null, ErrorMessage: translate(refusal.texts, language, ...refusal.values) };
  }
}

export const files: Actions = {
  'POST FoodDeliveryCheckout/UploadCheckoutDocument': ({ file }: { file: UploadedFile }, context) =>
    storeDocument(file.content, context),

  'POST FoodDeliveryCheckout/UploadCheckoutDocumentWeb': ({ s }: { s: BrowserFileUpload }, context) =>
    storeDocument(decodeFile(s), context),
};
