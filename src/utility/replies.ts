import type { Encrypted } from '../records/envelope.ts';
import { decipher } from './cipher.ts';

/** What an enciphered field holds. */
export type Held<Field> = NonNullable<Field> extends Encrypted<infer T> ? T : never;

/** The enciphered fields of a reply. */
export type Sealed<Reply> = {
  [Name in keyof Reply]-?: 'holds' extends keyof NonNullable<Reply[Name]> ? Name : never;
}[keyof Reply];

/** Why the server has refused; empty when it has not. Status codes mean something else in every action. */
export function refusal(reply: object | null): string {
  const { e, ErrorMessage } = (reply ?? {}) as { e?: string | null; ErrorMessage?: string | null };
  const reason = e || ErrorMessage || '';
  try {
    return decipher(reason); // some actions encipher it too
  } catch {
    return reason;
  }
}
