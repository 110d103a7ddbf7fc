import { labels } from '../../server/data/labels.ts';
import type { PageCase } from './page-cases.ts';
import { commonActions, inArabic, type Condition, successful } from './conditions.ts';
import type { PageFacts } from './visitor.ts';

const english = labels(1);
const arabic = new Map(labels(3).map(({ key, value }) => [key, value]));
const labelKeys = new Set(english.map(({ key }) => key.toLowerCase()).filter((key) => /^\S+\.\S+$/.test(key)));
const sameInArabic = new Set(english.filter(({ key, value }) => arabic.get(key) === value).map(({ value }) => value));
const translatedTexts = new Set(english.map(({ value }) => value).filter((value) => !sameInArabic.has(value)));

const failureText = /try again|couldn’t|can’t|went wrong/i;
const technicalText = /\b(undefined|null|NaN)\b|\[object|Invalid Date|Error Code|Http failure|<\/?\w+[^<]*>|\{\d\}/;

/** Whether the page has sent requests of its own. */
export const hasSentRequests = ({ calls }: PageFacts) => calls.some((call) => !commonActions.includes(call));

/** The checks by the error that they find. Each returns the places of the error. */
export const checks = {
  'uncaught error': ({ errors }) => errors.map((error) => error.split('\n')[0]),
  'wrong page': ({ path }, condition, { pagePath, leadsTo = pagePath?.split('?')[0] }) =>
    condition === successful && path !== `/${leadsTo}` ? [path] : [],
  'label key': ({ texts }) => texts.filter((text) => labelKeys.has(text.toLowerCase())),
  'technical text': ({ texts }) => texts.filter((text) => technicalText.test(text)),
  'cut off at the side': ({ cut }) => cut,
  'under the phone’s bars': ({ underBars }) => underBars,
  'text larger than its box': ({ overflowing }) => overflowing,
  'broken amount': ({ brokenAmounts }) => brokenAmounts,
  'buttons with one name': ({ sharedNames }, condition) => (condition === successful ? sharedNames : []),
  'field with a faint border': ({ faintFields }, condition) => (condition === successful ? faintFields : []),
  'field that iPhones enlarge': ({ smallFields }, condition) => (condition === successful ? smallFields : []),
  'still moving': ({ moving }, condition) => (condition === successful ? moving : []),
  'still loading': ({ waiting }) => waiting,
  'no button': ({ buttons }, _condition, { hasNoButtons }) =>
    buttons.length || hasNoButtons ? [] : ['nothing to tap'],
  'failure without a message': (seen, { isFailing }, { loadsAhead }) =>
    isFailing && hasSentRequests(seen) && !loadsAhead && !seen.texts.some((text) => failureText.test(text))
      ? [seen.texts.join(' | ')]
      : [],
  'failure shown as an empty list': (seen, { isFailing }) =>
    isFailing && hasSentRequests(seen) ? seen.empty.filter((text) => !failureText.test(text)) : [],
  'empty page': (seen, condition) => (condition === successful && hasSentRequests(seen) ? seen.empty : []),
  'wrong focus': ({ focus, isModal }, condition) =>
    condition === successful && !(isModal ? focus : /^<(h\d|input)>/.test(focus)) ? [focus || 'nowhere'] : [],
  'English text': ({ texts }, condition, { englishTexts }) =>
    condition === inArabic ? texts.filter((text) => translatedTexts.has(text) && !englishTexts?.includes(text)) : [],
} satisfies Record<string, (seen: PageFacts, condition: Condition, pageCase: PageCase) => string[]>;

/** Errors that may disappear while the page is still loading. */
export const temporaryErrors: ReadonlySet<string> = new Set<keyof typeof checks>([
  'wrong page',
  'still loading',
  'failure without a message',
  'wrong focus',
  'no button',
  'empty page',
  'still moving',
]);
