import { setTimeout as wait } from 'node:timers/promises';
import type { Demo } from '../fixtures.ts';
import { barriers } from './accessibility.ts';
import { checks, hasAsked, mayPass } from './checks.ts';
import type { Line } from './lines.ts';
import { askedAnyway, cutOff, enlarged, withNulls, inArabic, type Mood, refused, well } from './moods.ts';
import type { Seen, Visitor } from './visitor.ts';

const maren = 1001;
const patience = 5000;

/** Opens a page in every mood, the bad ones first: nothing that it needs has been there before. Gives what is amiss. */
export async function visit(visitor: Visitor, demo: Demo, name: string, given: Line): Promise<string[]> {
  const line = { as: maren, at: name, ...given };
  const amiss: string[] = [];

  /** Gives the mood as it turned out: with nothing left to take away, all was well. */
  async function open(mood: Mood): Promise<Mood> {
    const { answers } = mood;
    await line.given?.(demo);
    const before = await demo.answersWithNulls();
    await visitor.open(line, async () => {
      if (answers) await demo.answers('*', { ...answers, times: -1, except: askedAnyway });
    });
    return answers?.nullsAtDepth !== undefined && before === (await demo.answersWithNulls()) ? well : mood;
  }

  async function look(wanted: Mood): Promise<{ mood: Mood; seen: Seen }> {
    const mood = await open(wanted);
    const { found, seen } = await judge(visitor, mood, line);
    if (mood === well) found.push(...(await barriers(visitor.page)).map((barrier) => `barrier: ${barrier}`));
    if (mood === well) {
      await visitor.enlarge(2);
      const { found: beside } = await judge(visitor, enlarged, line);
      // What is cut to a few lines ends further down then, where nobody sees it.
      const isNew = (text: string) => !found.includes(text) && !text.startsWith('under the phone’s bars');
      found.push(...beside.filter(isNew).map((text) => `enlarged: ${text}`));
      await visitor.enlarge(1);
    }
    amiss.push(...found.map((text) => `${name}, ${mood.name}: ${text}`));
    await demo.forget();
    return { mood, seen };
  }

  async function lookAndLeave(mood: Mood) {
    const outcome = await look(mood);
    if (!(await visitor.leave())) await visitor.start(line.as);
    return outcome;
  }

  await demo.reset();
  await demo.completeness();
  await visitor.start(line.as);
  if (hasAsked((await lookAndLeave(refused)).seen)) {
    await lookAndLeave(cutOff);
    for (let depth = 0; (await lookAndLeave(withNulls(depth))).mood !== well; depth++);
  } else {
    await look(well);
  }
  await demo.completeness('null');
  await visitor.start(line.as, 3);
  await look(inArabic);
  return amiss;
}

/** Looks until nothing is amiss any more that may still pass. */
async function judge(visitor: Visitor, mood: Mood, line: Line): Promise<{ found: string[]; seen: Seen }> {
  for (const end = Date.now() + patience; ; await wait(100)) {
    const seen = await visitor.look();
    const failed = Object.entries(checks)
      .map(([check, find]) => ({ check, places: new Set(find(seen, mood, line)) }))
      .filter(({ places }) => places.size);
    if (failed.some(({ check }) => mayPass.has(check)) && Date.now() < end) continue;
    return { found: failed.flatMap(({ check, places }) => [...places].map((place) => `${check}: ${place}`)), seen };
  }
}
