import { setTimeout as wait } from 'node:timers/promises';
import type { Demo } from '../fixtures.ts';
import { barriers } from './accessibility.ts';
import { checks, hasAsked, mayPass } from './checks.ts';
import type { Line } from './lines.ts';
import { askedAnyway, cutOff, hollow, inArabic, type Mood, refused, well } from './moods.ts';
import type { Seen, Visitor } from './visitor.ts';

export interface Finding {
  check: string;
  /** In which mood, and what was found. */
  text: string;
}

const maren = 1001;
const patience = 5000;

/** Opens a page in every mood, the bad ones first: nothing that it needs has been there before. */
export async function visit(visitor: Visitor, demo: Demo, name: string, line: Line): Promise<Finding[]> {
  const { as = maren, at = name, fixed = [], given, leadsTo = at } = line;
  const findings: Finding[] = [];
  const note = ({ name: mood }: Mood, check: string, found: string[]) => {
    findings.push(...[...new Set(found)].map((text) => ({ check, text: `${mood}: ${check}: ${text}` })));
  };

  /** Gives the mood as it turned out: with nothing left to take away, all was well. */
  async function open(mood: Mood): Promise<Mood> {
    const { answers } = mood;
    await given?.(demo);
    const before = await demo.hollowed();
    await visitor.open(at, line, async () => {
      if (answers) await demo.answers('*', { ...answers, times: -1, except: askedAnyway });
    });
    return answers?.hollow !== undefined && before === (await demo.hollowed()) ? well : mood;
  }

  async function look(wanted: Mood): Promise<{ mood: Mood; seen: Seen }> {
    const mood = await open(wanted);
    const { amiss, seen } = await judge(visitor, mood);
    for (const [check, found] of amiss) {
      note(mood, check, check === 'English text' ? found.filter((text) => !fixed.includes(text)) : found);
    }
    if (mood === well) {
      if (seen.path !== `/${leadsTo}`) note(mood, 'another page', [seen.path]);
      note(mood, 'barrier', await barriers(visitor.page));
    }
    await demo.forget();
    return { mood, seen };
  }

  async function lookAndLeave(mood: Mood) {
    const found = await look(mood);
    if (!(await visitor.leave())) await visitor.start(as);
    return found;
  }

  await demo.reset();
  await visitor.start(as);
  if (hasAsked((await lookAndLeave(refused)).seen)) {
    await lookAndLeave(cutOff);
    for (let depth = 0; (await lookAndLeave(hollow(depth))).mood !== well; depth++);
  } else {
    await look(well);
  }
  await visitor.start(as, 3);
  await look(inArabic);
  return findings;
}

/** Looks until nothing is amiss any more that may still pass. */
async function judge(visitor: Visitor, mood: Mood) {
  for (const end = Date.now() + patience; ; await wait(100)) {
    const seen = await visitor.look();
    const amiss = Object.entries(checks)
      .map(([check, find]) => [check, find(seen, mood)] as const)
      .filter(([, found]) => found.length);
    if (!amiss.some(([check]) => mayPass.has(check)) || Date.now() > end) return { amiss, seen };
  }
}
