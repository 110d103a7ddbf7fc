import type { Observable } from 'rxjs';
import type { Outcome, ServiceCartOverview } from '../../records/booking.ts';
import type { ReplyWith } from '../../records/envelope.ts';
import { refusal } from '../../utility/asking/replies.ts';
import type { CommonUtility } from '../../utility/common-utility.ts';
import { freshPicture } from '../../utility/fresh-picture.ts';

/**
 * Reads the cart of the services; undefined without one. `ResponseStatus` tells whether there is one, whatever stands beside
 * it: some servers send an empty record along.
 */
export async function readServiceCart(
  common: CommonUtility,
  request: Observable<ReplyWith<ServiceCartOverview, 'a'>>,
): Promise<ServiceCartOverview | undefined> {
  const { ResponseStatus, a } = await common.askByStatus(request, (_status, reply) =>
    reply.ResponseStatus ? !!reply.a : reply.ResponseStatus === false || !reply.e,
  );
  const cart = ResponseStatus ? common.open(a) : undefined;
  if (!cart) return undefined;
  const photos = cart.OrderAttachmentPhotographsList;
  return {
    ...cart,
    OrderAttachmentPhotographsList: photos.map((photo) => ({ ...photo, ImageUrl: freshPicture(photo.ImageUrl) })),
  };
}

/** The record of a reply that says by itself whether it went well; a text in `e` decides nothing then. Else it is thrown why not. */
export async function readOutcome<T extends Outcome>(
  common: CommonUtility,
  request: Observable<ReplyWith<T, 'a'>>,
): Promise<T> {
  const reply = await common.askByStatus(request, () => true);
  const outcome = common.open(reply.a);
  if (!outcome?.ResponseStatus) throw outcome?.ErrorMessage || refusal(reply) || undefined;
  return outcome;
}
