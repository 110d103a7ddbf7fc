import { searched } from '../../../src/common/searched.ts';
import { bookableServices, serviceCategories, type BookableService } from '../../data/services.ts';

/** The services that have the words in their name or in that of their category, or are done by whom the words name. */
export function searchServices(words: string): BookableService[] {
  const matches = searched(words);
  const categories = serviceCategories
    .filter(({ name, text, trades = '' }) => [name, text, trades].some(matches))
    .map(({ id }) => id);
  return bookableServices.filter(({ category, name }) => matches(name) || categories.includes(category));
}
