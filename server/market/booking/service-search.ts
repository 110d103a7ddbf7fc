import { searchMatcher } from '../../../src/common/search-matcher.ts';
import { bookableServices, serviceCategories, type BookableService } from '../../data/services.ts';

export function searchServices(words: string): BookableService[] {
  const matches = searchMatcher(words);
  const categories = serviceCategories
    .filter(({ name, text, trades = '' }) => [name, text, trades].some(matches))
    .map(({ id }) => id);
  return bookableServices.filter(({ category, name }) => matches(name) || categories.includes(category));
}
