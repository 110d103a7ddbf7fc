/*
 * Finds the bookable services that match the words in their own name, or whose category matches in
 * its name, text or trades.
 */
import { searchMatcher } from '../../../src/common/search-matcher.ts';
import { bookableServices, serviceCategories, type BookableService } from '../../data/services.ts';
import { demoTexts } from '../../data/translations.ts';

export function searchServices(words: string): BookableService[] {
  const matchesWords = searchMatcher(words);
  const categories = serviceCategories
    .filter(({ name, text, trades = '' }) => [...demoTexts(name), text, trades].some(matchesWords))
    .map(({ id }) => id);
  // A matching category brings in all its services, even those whose own names don't match.
  return bookableServices.filter(
    ({ category, name }) => demoTexts(name).some(matchesWords) || categories.includes(category),
  );
}
