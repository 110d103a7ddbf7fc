import type { Lines } from '../table/lines.ts';

const category = JSON.stringify({ Id: 1508, Name: 'Clothes & shoes' });
const review = {
  CustomerName: 'Jorge K.',
  WrittenOnStr: '3 May 2026',
  Rating: 4.5,
  ReviewText: 'Too good to be short.',
};

export const lines: Lines = {
  'add-comment': {},
  'category-list': {},
  'email-to-friend': { state: { productItemId: 3070 } },
  'main-search-page': {},
  'manufactures-list': {},
  'product-details': { state: { productId: '3070' } },
  'product-filter': { leadsTo: 'no-access;before=visit' },
  'product-listing': { state: { isCategories: true, selectedCategory: category } },
  'review-list': { state: { reviewList: JSON.stringify([review]), productName: '"Day pack"' } },
  shop: { at: 'app' },
};
