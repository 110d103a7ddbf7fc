import type { Observable } from 'rxjs';
import type { RequestOutcome, ServiceCartOverview } from '../../records/booking.ts';
import type { ReplyWith } from '../../records/envelope.ts';
import { readRefusalReason } from '../../utility/asking/replies.ts';
import type { CommonUtility } from '../../utility/common-utility.ts';
import { uncachedPictureUrl } from '../../utility/uncached-picture.ts';

/**
 * Loads the service cart. Returns undefined if there is none: `ResponseStatus` is then false or missing, even if the
 * reply contains an empty record. Throws the reason if the reply contains one instead of a status.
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
    OrderAttachmentPhotographsList: photos.map((photo) => ({ ...photo, ImageUrl: uncachedPictureUrl(photo.ImageUrl) })),
  };
}

/**
 * Sends a request and returns the record in the reply's field `a`. Throws the reason if the record is missing or its
 * `ResponseStatus` isn't true. A text in the error field `e` alone doesn't mean a failure.
 */
export async function readOutcome<T extends RequestOutcome>(
  common: CommonUtility,
  request: Observable<ReplyWith<T, 'a'>>,
): Promise<T> {
  const reply = await common.askByStatus(request, () => true);
  const outcome = common.readField(reply.a);
  if (!outcome?.ResponseStatus) throw outcome?.ErrorMessage || readRefusalReason(reply) || undefined;
  return outcome;
}
