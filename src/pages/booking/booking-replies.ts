import type { Observable } from 'rxjs';
import type { Outcome, ServiceCartOverview } from '../../records/booking.ts';
import type { ReplyWith } from '../../records/envelope.ts';
import { refusal } from '../../utility/asking/replies.ts';
import type { CommonUtility } from '../../utility/common-utility.ts';
import { uncachedPicture } from '../../utility/uncached-picture.ts';

/**
 * Loads the cart of services; undefined if there is none. Only `ResponseStatus` says whether there is a cart: some
 * servers send an empty record when there is none.
 */
export async function readServiceCart(
  common: CommonUtility,
  request: Observable<ReplyWith<ServiceCartOverview, 'a'>>,
): Promise<ServiceCartOverview | undefined> {
  const { ResponseStatus, a } = await common.askByStatus(request, (_status, reply) =>
    reply.ResponseStatus ? !!reply.a : reply.ResponseStatus === false || !reply.e,
  );
  const cart = ResponseStatus ? common.readField(a) : undefined;
  if (!cart) return undefined;
  const photos = cart.OrderAttachmentPhotographsList;
  return {
    ...cart,
    OrderAttachmentPhotographsList: photos.map((photo) => ({ ...photo, ImageUrl: uncachedPicture(photo.ImageUrl) })),
  };
}

/**
 * Returns the record in the field `a` of a reply. Throws the reason if the record's `ResponseStatus` says that the
 * request failed. A text in the reply's error field `e` alone doesn't mean a failure.
 */
export async function readOutcome<T extends Outcome>(
  common: CommonUtility,
  request: Observable<ReplyWith<T, 'a'>>,
): Promise<T> {
  const reply = await common.askByStatus(request, () => true);
  const outcome = common.readField(reply.a);
  if (!outcome?.ResponseStatus) throw outcome?.ErrorMessage || refusal(reply) || undefined;
  return outcome;
}
