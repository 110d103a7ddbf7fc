/** Who runs the marketplace, as pages and papers name it. */
export const company = {
  name: 'Korvalo Market Company',
  address: 'Lantern Avenue 1, 460001 Talvenna',
  phone: '555 1000',
  url: 'https://korvalo.example',
} as const;
