import { Refusal } from '../../refusal.ts';

const alreadyMade = [
  'We already have this request. Open the page again to make another one.',
  'Ya tenemos esta solicitud. Vuelve a abrir la página para hacer otra.',
  'وصلنا هذا الطلب من قبل. افتح الصفحة من جديد لإرسال طلب آخر.',
] as const;

/** Forms for money go out with a key, so that one that is sent twice counts once. */
export class OneTimeKeys {
  private last = 0;
  private readonly used = new Set<string>();

  next(): string {
    return String(++this.last);
  }

  /** Does it, unless it has been done with this key. What is refused leaves the key as it was. */
  use<Result>(customerId: number, key: unknown, action: () => Result): Result {
    const name = `${customerId} ${String(key)}`;
    if (this.used.has(name)) throw new Refusal(alreadyMade);
    const result = action();
    this.used.add(name);
    return result;
  }
}
