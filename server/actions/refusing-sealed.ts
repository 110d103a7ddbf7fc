import { ApiResultStatus } from '../../src/common/enums.ts';
import { sealText } from '../cipher.ts';
import { Refusal } from '../refusal.ts';
import { say } from '../texts.ts';
import type { Context } from './action.ts';

/** The callers of a few actions decipher the reason of a refusal too. */
export async function refusingSealed(context: Context, work: () => unknown): Promise<unknown> {
  try {
    return work();
  } catch (refusal) {
    if (!(refusal instanceof Refusal)) throw refusal;
    const text = say(refusal.texts, context.language, ...refusal.values);
    return { Status: ApiResultStatus.Fail, r: '', e: sealText(text) };
  }
}
