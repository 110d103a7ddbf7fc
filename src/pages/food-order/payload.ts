import { map, tap, type OperatorFunction } from 'rxjs';
import type { ApiReply, Encrypted } from '../../records/envelope.ts';
import type { CommonUtility } from '../../utility/common-utility.ts';

type Held<Field> = NonNullable<Field> extends Encrypted<infer T> ? T : never;

/** What a reply brings in a field. A refusal, or a reply without it, counts as a failure. */
export function payload<Reply extends ApiReply, Name extends keyof Reply>(
  common: CommonUtility,
  name: Name,
): OperatorFunction<Reply, Held<Reply[Name]>> {
  return map((reply) => {
    const found = common.open(reply[name] as Encrypted<Held<Reply[Name]>> | null);
    if (reply.e || found === undefined) throw reply.e || undefined;
    return found;
  });
}

/** Passes on what the server says against a request that the page can do without. A lost connection is no news there. */
export const tellRefusal = <T>(common: CommonUtility) =>
  tap<T>({ error: (failure: unknown) => typeof failure === 'string' && common.showErrorToast(failure) });
