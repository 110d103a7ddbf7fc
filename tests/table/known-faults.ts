/** What is known to fail, by page, until it is mended. */
export const knownFaults: Record<string, string[]> = {
  'add-address': ['failure without a word'],
  'food-delivery-home': ['English text'],
  // A film whose button comes after twelve seconds, and a picture that is nothing else.
  'on-boarding-screen': ['no way on'],
  'splash-screen': ['no way on'],
};
