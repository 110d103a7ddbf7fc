/** What is known to fail, by page, until it is mended. */
export const knownFaults: Record<string, string[]> = {
  'add-address': ['failure without a word'],
  'food-delivery-home': ['English text'],
};
