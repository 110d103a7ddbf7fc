import { setTimeout as wait } from 'node:timers/promises';
import type { Demo } from '../fixtures.ts';
import { accessibilityErrors } from './accessibility.ts';
import { checks, hasSentRequests, temporaryErrors } from './checks.ts';
import type { PageCase } from './page-cases.ts';
import {
  commonActions,
  disconnected,
  enlarged,
  low,
  withNulls,
  inArabic,
  type Condition,
  refused,
  successful,
} from './conditions.ts';
import type { PageFacts, Visitor } from './visitor.ts';

const maren = 1001;
const timeoutMs = 5000;

/**
 * Opens a page with every kind of reply, and returns the errors that it finds. Failures come first, so that no data is
 * left from a successful visit.
 */
export async function visit(visitor: Visitor, demo: Demo, name: string, given: PageCase): Promise<string[]> {
  const pageCase = { customerId: maren, pagePath: name, ...given };
  const errors: string[] = [];

  /** Opens the page. Returns `successful` if no reply had lists or records at the depth where they should be null. */
  async function open(condition: Condition): Promise<Condition> {
    const { answers } = condition;
    await pageCase.prepare?.(demo);
    const before = await demo.answersWithNulls();
    await visitor.open(pageCase, async () => {
      if (answers) await demo.prepareAnswer('*', { ...answers, times: -1, except: commonActions });
    });
    return answers?.nullsAtDepth !== undefined && before === (await demo.answersWithNulls()) ? successful : condition;
  }

  async function checkPage(requestedCondition: Condition): Promise<{ condition: Condition; seen: PageFacts }> {
    const condition = await open(requestedCondition);
    const { found, seen } = await findErrors(visitor, condition, pageCase);
    if (condition === successful)
      found.push(...(await accessibilityErrors(visitor.page)).map((barrier) => `barrier: ${barrier}`));
    if (condition === successful) {
      await visitor.enlarge(2);
      const { found: enlargedErrors } = await findErrors(visitor, enlarged, pageCase);
      // The hidden part of a shortened text may reach below the phone's home bar. Nobody sees that part.
      const isNew = (text: string) => !found.includes(text) && !text.startsWith('under the phone’s bars');
      found.push(...enlargedErrors.filter(isNew).map((text) => `enlarged: ${text}`));
      await visitor.enlarge(1);
      const restoreHeight = await visitor.lower(390);
      const { found: lowErrors } = await findErrors(visitor, low, pageCase);
      found.push(...lowErrors.filter((text) => !found.includes(text)).map((text) => `low: ${text}`));
      await restoreHeight();
    }
    errors.push(...found.map((text) => `${name}, ${condition.name}: ${text}`));
    await demo.clearAnswers();
    return { condition, seen };
  }

  async function checkAndLeave(condition: Condition) {
    const outcome = await checkPage(condition);
    if (!(await visitor.leave())) await visitor.start(pageCase.customerId);
    return outcome;
  }

  await demo.reset();
  await demo.setCompleteness();
  await visitor.start(pageCase.customerId);
  if (hasSentRequests((await checkAndLeave(refused)).seen)) {
    await checkAndLeave(disconnected);
    for (let depth = 0; (await checkAndLeave(withNulls(depth))).condition !== successful; depth++);
  } else {
    await checkPage(successful);
  }
  await demo.setCompleteness('null');
  await visitor.start(pageCase.customerId, 3);
  await checkPage(inArabic);
  return errors;
}

/** Checks the page again until all errors that may disappear are gone, or the time is over. */
async function findErrors(
  visitor: Visitor,
  condition: Condition,
  pageCase: PageCase,
): Promise<{ found: string[]; seen: PageFacts }> {
  for (const end = Date.now() + timeoutMs; ; await wait(100)) {
    const seen = await visitor.look();
    const failed = Object.entries(checks)
      .map(([check, find]) => ({ check, places: new Set(find(seen, condition, pageCase)) }))
      .filter(({ places }) => places.size);
    if (failed.some(({ check }) => temporaryErrors.has(check)) && Date.now() < end) continue;
    return { found: failed.flatMap(({ check, places }) => [...places].map((place) => `${check}: ${place}`)), seen };
  }
}
