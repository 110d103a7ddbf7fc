/*
 * Checks which language tag and which text for "name.back" result from the operator's languages
 * and dictionary, first after loading and then in a second start that relies on the device's
 * storage.
 */
import { TestBed } from '@angular/core/testing';
import type { Language } from '../../records/shell.ts';
import { AppVariables } from '../app-variables.ts';
import { AppLanguageValues } from './app-language-values.ts';

it.each([
  { lists: 'Español', has: [], tag: 'es', back: 'Volver' },
  { lists: 'Castellano', has: [{ key: 'Name.Language', value: 'es' }], tag: 'es', back: 'Volver' },
  { lists: 'हिन्दी', has: [], tag: 'hi', back: 'Back' },
  { lists: 'हिन्दी', has: [{ key: 'NAME.back', value: 'वापस' }], tag: 'hi', back: 'वापस' },
])('an operator who lists $lists and whose dictionary has $has', async ({ lists, has, tag, back }) => {
  // The ids become 4 and 5, so `selectedLanguageId: 5` chooses the language under test, not
  // English.
  const languages = ['English', lists].map((Name, at): Language => ({ Id: at + 4, Name, Rtl: false }));
  const start = () => {
    Object.assign(TestBed.inject(AppVariables), { availableLanguages: languages, selectedLanguageId: 5 });
    const labels = TestBed.inject(AppLanguageValues);
    labels.labelNames = has;
    return { labels, loading: labels.loadOwnLabels() };
  };
  const first = start();
  await first.loading;
  expect([first.labels.tag, first.labels.find('name.back')]).toEqual([tag, back]);

  // This discards the service with its labels in memory. The next line doesn't await `loading`, so
  // own labels must come from storage.
  TestBed.resetTestingModule();
  expect(start().labels.find('name.back')).toBe(back); // a later start has the labels at once
});
