import { ApiResultStatus } from '../../src/common/enums.ts';
import { encryptValue } from '../cipher.ts';
import { Refusal } from '../refusal.ts';
import { translate } from '../texts.ts';
import type { Context } from './action.ts';

/**
 * Runs an action. If it refuses the request, the message is encrypted. Only the actions for reviews do this. The
 * application can read encrypted and plain messages.
 */
export async function withEncryptedRefusal(context: Context, action: () => unknown): Promise<unknown> {
  try {
    return action();
  } catch (refusal) {
    if (!(refusal instanceof Refusal)) throw refusal;
    const text = translate(refusal.texts, context.language, ...refusal.values);
    return { Status: ApiResultStatus.Fail, r: '', e: encryptValue(text) };
  }
}
