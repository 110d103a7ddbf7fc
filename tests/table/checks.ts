import { labels } from '../../server/data/labels.ts';
import type { PageCase } from './page-cases.ts';
import { commonActions, inArabic, type Condition, well } from './conditions.ts';
import type { PageFacts } from './visitor.ts';

const english = labels(1);
const arabic = new Map(labels(3).map(({ key, value }) => [key, value]));
const keys = new Set(english.map(({ key }) => key.toLowerCase()).filter((key) => /^\S+\.\S+$/.test(key)));
const same = new Set(english.filter(({ key, value }) => arabic.get(key) === value).map(({ value }) => value));
const translated = new Set(english.map(({ value }) => value).filter((value) => !same.has(value)));

const failureText = /try again|couldn’t|can’t|went wrong/i;
const technicalText = /\b(undefined|null|NaN)\b|\[object|Invalid Date|Error Code|Http failure|<\/?\w+[^<]*>|\{\d\}/;

/** Whether the page has sent requests of its own. */
export const hasSentRequests = ({ calls }: PageFacts) => calls.some((call) => !commonActions.includes(call));

/** The checks by the error that they find. Each returns the places of the error. */
export const checks = {
  'uncaught error': ({ errors }) => errors.map((error) => error.split('\n')[0]),
  'another page': ({ path }, condition, { pagePath, leadsTo = pagePath?.split('?')[0] }) =>
    condition === well && path !== `/${leadsTo}` ? [path] : [],
  'label key': ({ texts }) => texts.filter((text) => keys.has(text.toLowerCase())),
  'technical text': ({ texts }) => texts.filter((text) => technicalText.test(text)),
  'cut at the side': ({ cut }) => cut,
  'under the phone’s bars': ({ underBars }) => underBars,
  'runs out of its frame': ({ overflowing }) => overflowing,
  'broken amount': ({ brokenAmounts }) => brokenAmounts,
  'buttons with one name': ({ sharedNames }, condition) => (condition === well ? sharedNames : []),
  'hardly seen': ({ faintFields }, condition) => (condition === well ? faintFields : []),
  'not at rest': ({ moving }, condition) => (condition === well ? moving : []),
  'endless wait': ({ waiting }) => waiting,
  'no way on': ({ buttons }, _condition, { hasNoButtons }) =>
    buttons.length || hasNoButtons ? [] : ['nothing to tap'],
  'failure without a word': (seen, { isFailing }, { loadsAhead }) =>
    isFailing && hasSentRequests(seen) && !loadsAhead && !seen.texts.some((text) => failureText.test(text))
      ? [seen.texts.join(' | ')]
      : [],
  'false “nothing here”': (seen, { isFailing }) =>
    isFailing && hasSentRequests(seen) ? seen.empty.filter((text) => !failureText.test(text)) : [],
  'nothing to see': (seen, condition) => (condition === well && hasSentRequests(seen) ? seen.empty : []),
  'focus elsewhere': ({ focus, isModal }, condition) =>
    condition === well && !(isModal ? focus : /^<(h\d|input)>/.test(focus)) ? [focus || 'nowhere'] : [],
  'English text': ({ texts }, condition, { englishTexts }) =>
    condition === inArabic ? texts.filter((text) => translated.has(text) && !englishTexts?.includes(text)) : [],
} satisfies Record<string, (seen: PageFacts, condition: Condition, pageCase: PageCase) => string[]>;

/** Errors that may disappear while the page is still loading. */
export const temporaryErrors: ReadonlySet<string> = new Set<keyof typeof checks>([
  'another page',
  'endless wait',
  'failure without a word',
  'focus elsewhere',
  'no way on',
  'nothing to see',
  'not at rest',
]);
