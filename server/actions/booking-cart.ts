/*
 * Answers the requests that fill a customer's cart for a service booking and finally place it. The
 * cart belongs to the signed-in customer and lives in `market.serviceCarts`; services, an address,
 * pictures and videos are added by separate requests. Uploads are first stored as files, and the
 * cart then receives their paths. Placing the cart yields a booking, after which the provider's
 * first chat message is sent.
 */
import { CalendarDay } from '../../src/common/calendar-day.ts';
import { BookingType, LookingForType } from '../../src/common/enums.ts';
import type { AddServicesRequest, ServiceBookingResult, ServiceCartRequest } from '../../src/records/booking.ts';
import type { CustomerAddress } from '../../src/records/location.ts';
import { encryptJson, encryptValue } from '../cipher.ts';
import { configurationDocument } from '../hosted/configuration.ts';
import { cartModel, pictureModel, videoModel } from '../market/booking/cart-model.ts';
import { decodeFile, checkFile, type FileKind } from '../market/uploads.ts';
import type { UploadedFile } from '../multipart.ts';
import { translate, formatDay, type Texts } from '../texts.ts';
import { success, type Actions, type Context } from './action.ts';
import { addressWithForm } from './location.ts';

const serviceAddedText = [
  'Added. Check your booking and finish it.',
  'Añadido. Revisa tu reserva y termínala.',
  'تمت الإضافة. راجع حجزك وأكمله.',
] as const;
const attachmentTexts: Record<'photo' | 'video' | 'removed', Texts> = {
  photo: ['Your photo is attached.', 'Tu foto está adjunta.', 'تم إرفاق صورتك.'],
  video: ['Your video is attached.', 'Tu video está adjunto.', 'تم إرفاق مقطع الفيديو.'],
  removed: ['Removed.', 'Eliminado.', 'تمت الإزالة.'],
};

/**
 * The provider's first chat message after a booking without a note. It asks for the hour, because customers choose only
 * a day.
 */
const hourQuestionText = [
  'Thank you for your booking on {0}! Which hour suits you best?',
  '¡Gracias por tu reserva del {0}! ¿Qué hora te viene mejor?',
  'شكرًا لحجزك يوم {0}! أي ساعة تناسبك أكثر؟',
] as const;
/** The provider's first chat message if the booking has a note, in which the customer may have named the hour. */
const hourQuestionAfterNoteText = [
  'Thank you for your booking on {0}, and for your note! If it doesn’t name an hour, which one suits you best?',
  '¡Gracias por tu reserva del {0} y por tu nota! Si en ella no dices la hora, ¿cuál te viene mejor?',
  'شكرًا لحجزك يوم {0} ولملاحظتك! إن لم تذكر فيها الساعة، فأي ساعة تناسبك أكثر؟',
] as const;

/**
 * Node keeps the names of headers in lower case, so the name is lowered before the lookup. A
 * missing header gives an empty text.
 */
const headerText = ({ headers }: Context, name: string) => String(headers[name.toLowerCase()] ?? '');

/**
 * Returns the path under which the file was stored. Its ending and type are those that `checkFile`
 * found for the content, not what the upload says about itself: a PNG becomes photo.png whatever
 * its name was.
 */
const storeFile = ({ market, member }: Context, name: string, content: Buffer, accepted: readonly FileKind[]) => {
  const { kind, type } = checkFile(content, accepted);
  return market.files.store({ name: `${name}.${kind}`, type, content: () => content, senderId: member.id });
};

/**
 * Adds a stored file to the customer's cart. The uploads carry only the file in their body, so the
 * cart's number and the attachment's id come from headers. The file must be stored before, because
 * the cart keeps its path.
 */
function attachToCart(context: Context, file: { isVideo: boolean; path: string; thumbnail?: string }) {
  // The limits come from the same configuration document that the app can read, so that both count
  // alike.
  const { CustomerAppOrderAttachmentImagesLimit: maxPictures, CustomerAppOrderAttachmentVideosLimit: maxVideos } =
    configurationDocument('LIVE', context.market);
  // A missing or unreadable id becomes 0, since `Number` gives 0 for an empty text and NaN for
  // letters.
  const [cartId, attachmentId] = [headerText(context, 'tempParentOrderNo'), Number(headerText(context, 'Id')) || 0];
  // The exclamation marks promise that the document has both limits; an operator's configuration
  // without them would pass `undefined` on to `attach`.
  const maxFiles = file.isVideo ? maxVideos! : maxPictures!;
  return context.market.serviceCarts.attach(context.member, cartId, attachmentId, file, maxFiles);
}

export const bookingCart: Actions = {
  'POST ServiceBooking/addDataToCart': ({ a }: { a: ServiceCartRequest }, { language, market, member }) => {
    // The declared type is no proof of what was sent: anything but a list counts as no days, and
    // an entry that is null doesn't break the loop below.
    const slots = Array.isArray(a.SelectedDatewiseSlot) ? (a.SelectedDatewiseSlot as { Date?: unknown }[]) : [];
    // Numbers may arrive as text, so they are converted before they are compared. An unknown
    // booking type falls back to `Single`, a service type other than `InCall` to `OutCall`, and a
    // missing or unreadable address to 0.
    market.serviceCarts.add(member, {
      providerId: a.PartnerId,
      serviceId: a.ServiceId,
      days: slots.map((slot) => CalendarDay.parse(String(slot?.Date))),
      type: Object.values(BookingType).find((type) => type === Number(a.BookingType)) ?? BookingType.Single,
      lookingFor: Number(a.ServiceType) === LookingForType.InCall ? LookingForType.InCall : LookingForType.OutCall,
      addressId: Number(a.AddressId) || 0,
    });
    return { l: encryptJson({ SuccessMessage: translate(serviceAddedText, language) }) };
  },

  'POST ServiceBooking/PostServiceBookingCardAddAddress': (
    { s }: { s: { Address: CustomerAddress } },
    { language, market, member },
  ) => {
    const address = market.addressBook.add(member, s.Address);
    const cart = market.serviceCarts.ofCustomer(member);
    // Changes the cart itself, so the new address is at once the one for this booking. Without a
    // cart, the address is only added to the address book.
    if (cart) cart.addressId = address.Id;
    return { r: encryptValue(address.Id), l: encryptJson(addressWithForm(address, market, language)) };
  },

  'GET ServiceBookingHome/ServiceCartlistCount': (_request, { customer, market }) =>
    (customer && market.serviceCarts.ofCustomer(customer)?.services.length) ?? 0,

  'POST ServiceOrders/CustomerCartOverView': (_request, { language, market, member, site }) => {
    const cart = market.serviceCarts.ofCustomer(member);
    // Without a cart, `a` is an empty text rather than an encrypted one, and `ResponseStatus`
    // tells the app not to decrypt it.
    return { ResponseStatus: !!cart, a: cart ? encryptJson(cartModel(market, member, cart, { language, site })) : '' };
  },

  'POST ServiceOrders/ClearServiceBookingCart': (_request, { market, member }) => {
    market.serviceCarts.clear(member);
    return success;
  },

  'POST ServiceOrders/AddServicesIntoCart': ({ a }: { a: AddServicesRequest }, { market, member }) => {
    // Typed as unknown, so that the check below decides whether it is a list. Anything else adds
    // no services.
    const serviceIds: unknown = a.ServiceIds;
    market.serviceCarts.addServices(
      member,
      a.TempParentOrderNo,
      a.PartnerId,
      Array.isArray(serviceIds) ? serviceIds : [],
    );
    return { a: encryptJson({}) };
  },

  // ---- pictures and videos

  'POST ServiceOrders/UploadOrderAttachment': ({ image }: { image: UploadedFile }, context) => {
    const { language, site } = context;
    // The path is needed for the cart, so the photo is checked and stored first. The same two
    // steps, in the same order, serve the videos.
    const path = storeFile(context, 'photo', image.content, ['jpg', 'png']);
    const SuccessMessage = translate(attachmentTexts.photo, language);
    return {
      a: encryptJson({ ...pictureModel(attachToCart(context, { isVideo: false, path }), site), SuccessMessage }),
    };
  },

  'POST ServiceOrders/UploadOrderVideoAttachment': ({ video }: { video: UploadedFile }, context) => {
    const { language } = context;
    const path = storeFile(context, 'video', video.content, ['mp4', 'webm']);
    // The still picture comes as Base64 in a header, because the body holds the video. It passes
    // its own check, for pictures, and gets its own path.
    const thumbnailContent = decodeFile({ Base64: headerText(context, 'videoThumbnail') });
    const thumbnail = storeFile(context, 'still', thumbnailContent, ['jpg', 'png']);
    const SuccessMessage = translate(attachmentTexts.video, language);
    return {
      a: encryptJson({ ...videoModel(attachToCart(context, { isVideo: true, path, thumbnail })), SuccessMessage }),
    };
  },

  'POST ServiceOrders/DeleteOrderAttachmentImage': ({ a: id }: { a: string }, { language, market, member }) => {
    market.serviceCarts.detach(member, id);
    return { a: encryptValue(translate(attachmentTexts.removed, language)) };
  },

  // ---- placing the booking

  'POST ServiceOrders/ProceedServiceBooking': ({ a: note }: { a?: unknown }, { language, market, member }) => {
    // From here on the booking exists, and what follows works with the placed booking rather than
    // with the request. If `place` throws, no message is sent.
    const { days, id: BookingId, note: storedNote, provider } = market.serviceCarts.place(member, note);
    const conversation = { topicId: market.chats.topics[0].id, customerId: member.id, providerId: provider.account };
    // Decides by the note that was stored, not by the one that was sent, so the provider doesn't
    // give thanks for a note that the booking lacks.
    const question = storedNote ? hourQuestionAfterNoteText : hourQuestionText;
    // Names the first day only: a booking for January 6 and 8 asks about January 6.
    const text = translate(question, language, formatDay(days[0], language));
    market.chats.sendAsProvider(conversation, { text });
    const result: ServiceBookingResult = { ResponseStatus: true, BookingId, ErrorMessage: '' };
    return { ...success, ResponseStatus: true, a: encryptJson(result) };
  },
};
