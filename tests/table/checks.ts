import { labels } from '../../server/data/labels.ts';
import type { Line } from './lines.ts';
import { askedAnyway, inArabic, type Mood, well } from './moods.ts';
import type { Seen } from './visitor.ts';

const english = labels(1);
const arabic = new Map(labels(3).map(({ key, value }) => [key, value]));
const keys = new Set(english.map(({ key }) => key.toLowerCase()).filter((key) => /^\S+\.\S+$/.test(key)));
const same = new Set(english.filter(({ key, value }) => arabic.get(key) === value).map(({ value }) => value));
const translated = new Set(english.map(({ value }) => value).filter((value) => !same.has(value)));

const regret = /try again|couldn’t|can’t|went wrong/i;
const technical = /\b(undefined|null|NaN)\b|\[object|Invalid Date|Error Code|Http failure|<\/?\w+[^<]*>|\{\d\}/;

/** Whether the page has asked for something itself. */
export const hasAsked = ({ calls }: Seen) => calls.some((call) => !askedAnyway.includes(call));

/** By what is amiss: the places where it is. */
export const checks = {
  'uncaught error': ({ errors }) => errors.map((error) => error.split('\n')[0]),
  'another page': ({ path }, mood, { at, leadsTo = at?.split('?')[0] }) =>
    mood === well && path !== `/${leadsTo}` ? [path] : [],
  'label key': ({ texts }) => texts.filter((text) => keys.has(text.toLowerCase())),
  'technical text': ({ texts }) => texts.filter((text) => technical.test(text)),
  'cut at the side': ({ cut }) => cut,
  'under the phone’s bars': ({ underBars }) => underBars,
  'runs out of its frame': ({ spilt }) => spilt,
  'broken amount': ({ broken }) => broken,
  'buttons with one name': ({ alike }, mood) => (mood === well ? alike : []),
  'hardly seen': ({ faint }, mood) => (mood === well ? faint : []),
  'not at rest': ({ moving }, mood) => (mood === well ? moving : []),
  'endless wait': ({ waiting }) => waiting,
  'no way on': ({ buttons }, _mood, { isScenery }) => (buttons.length || isScenery ? [] : ['nothing to tap']),
  'failure without a word': (seen, { isFailing }, { asksAhead }) =>
    isFailing && hasAsked(seen) && !asksAhead && !seen.texts.some((text) => regret.test(text))
      ? [seen.texts.join(' | ')]
      : [],
  'false “nothing here”': (seen, { isFailing }) =>
    isFailing && hasAsked(seen) ? seen.empty.filter((text) => !regret.test(text)) : [],
  'nothing to see': (seen, mood) => (mood === well && hasAsked(seen) ? seen.empty : []),
  'focus elsewhere': ({ focus, isModal }, mood) =>
    mood === well && !(isModal ? focus : /^<(h\d|input)>/.test(focus)) ? [focus || 'nowhere'] : [],
  'English text': ({ texts }, mood, { fixed }) =>
    mood === inArabic ? texts.filter((text) => translated.has(text) && !fixed?.includes(text)) : [],
} satisfies Record<string, (seen: Seen, mood: Mood, line: Line) => string[]>;

/** What may be over in a moment. */
export const mayPass: ReadonlySet<string> = new Set<keyof typeof checks>([
  'another page',
  'endless wait',
  'failure without a word',
  'focus elsewhere',
  'no way on',
  'nothing to see',
  'not at rest',
]);
