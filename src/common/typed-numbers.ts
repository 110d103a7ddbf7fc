// Numbers as people type them, on whatever keyboard they have.

const isDigit = (code: number) => /\p{Nd}/u.test(String.fromCodePoint(code));

/** The same text with digits of every script as "0" to "9". */
export const latinDigits = (text: string): string =>
  text.replace(/\p{Nd}/gu, (digit) => {
    const code = digit.codePointAt(0)!;
    let zero = code;
    while (isDigit(zero - 1)) zero--; // each script has its ten in a row
    return String((code - zero) % 10);
  });

/** An amount as the server reads it: "1200.50" for "1,200.50", "1.200,50" and "١٬٢٠٠٫٥٠". Other text stays as it is. */
export function plainAmount(text: string | null | undefined): string {
  const typed = latinDigits(text ?? '').trim();
  const [, whole, point, cents] = /^([^]*?)(?:([.,٫])(\d{0,2}))?$/.exec(typed)!;
  // Groups of three, or the last of three and those before of two, as in India.
  const [, between] = /^[1-9]\d{0,2}([.,٬'’\s])(?:\d{2,3}\1)*\d{3}$/.exec(whole) ?? [];
  const units = between && between !== point ? whole.replaceAll(between, '') : whole;
  return cents ? `${units}.${cents}` : units;
}

/** An amount as somebody has typed it. Undefined for anything else, and for more than can be counted in cents. */
export function typedAmount(text: string | null | undefined): number | undefined {
  const typed = plainAmount(text);
  return /^(?=.*\d)\d{0,9}(\.\d{0,2})?$/.test(typed) ? Number(typed) : undefined;
}

/** Fields for numbers, and for a wallet's password, which comes by mail. */
const forNumbers =
  'input:is([type=tel], [inputmode=tel], [inputmode=decimal], [inputmode=numeric], app-password-field [autocomplete=off])';

function toLatin({ target }: Event): void {
  const field = target as HTMLInputElement;
  const latin = field.matches(forNumbers) ? latinDigits(field.value) : field.value;
  if (latin === field.value) return;
  const at = field.selectionStart;
  field.value = latin;
  field.setSelectionRange(at, at);
}

/** From now on these fields take the digits of every keyboard, and whoever reads them finds Latin ones. */
export const convertTypedDigits = (): void => document.addEventListener('input', toLatin, { capture: true });
