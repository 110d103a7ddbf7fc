const isDigit = (code: number) => /\p{Nd}/u.test(String.fromCodePoint(code));

/** Replaces the digits of other writing systems, such as Arabic ones, by "0" to "9". */
export const toLatinDigits = (text: string): string =>
  text.replace(/\p{Nd}/gu, (digit) => {
    const code = digit.codePointAt(0)!;
    let zeroCode = code; // the loop lowers it to the code of the digit 0 in the same writing system
    while (isDigit(zeroCode - 1)) zeroCode--; // the ten digits have consecutive codes
    return String((code - zeroCode) % 10);
  });

/**
 * Converts typed amounts such as "1,200.50", "1.200,50" and "١٬٢٠٠٫٥٠" into "1200.50". It doesn't check whether the
 * text is an amount.
 */
export function normalizeAmount(text: string | null | undefined): string {
  const latinText = toLatinDigits(text ?? '').trim();
  const [, whole, decimalMark, cents] = /^([^]*?)(?:([.,٫])(\d{0,2}))?$/.exec(latinText)!;
  // Separators are between groups of three digits. In India only the last group has three, the others have two.
  const [, separator] = /^[1-9]\d{0,2}([.,٬'’\s])(?:\d{2,3}\1)*\d{3}$/.exec(whole) ?? [];
  const wholeWithoutSeparators = separator && separator !== decimalMark ? whole.replaceAll(separator, '') : whole;
  return cents ? `${wholeWithoutSeparators}.${cents}` : wholeWithoutSeparators;
}

/** Reads a typed amount. Returns undefined if the text is no amount or the number is too large. */
export function parseAmount(text: string | null | undefined): number | undefined {
  const amount = normalizeAmount(text);
  return /^(?=.*\d)\d{0,9}(\.\d{0,2})?$/.test(amount) ? Number(amount) : undefined;
}

/**
 * Selects the fields for numbers, and the field for the wallet's password, because that password often consists of
 * digits.
 */
const numberFieldSelector =
  'input:is([type=tel], [inputmode=tel], [inputmode=decimal], [inputmode=numeric], app-password-field [autocomplete=off])';

function convertDigits({ target }: Event): void {
  const field = target as HTMLInputElement;
  const newValue = field.matches(numberFieldSelector) ? toLatinDigits(field.value) : field.value;
  if (newValue === field.value) return;
  const cursorPosition = field.selectionStart;
  field.value = newValue;
  field.setSelectionRange(cursorPosition, cursorPosition);
}

/** From now on, digits of other writing systems, such as Arabic, become "0" to "9" when typed into a number field. */
export const convertTypedDigits = (): void => document.addEventListener('input', convertDigits, { capture: true });
