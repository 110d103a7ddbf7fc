import { readdirSync, readFileSync } from 'node:fs';
import { expect, test as base } from './fixtures.ts';
import { knownFaults } from './table/known-faults.ts';
import type { Lines } from './table/lines.ts';
import { visit } from './table/visit.ts';
import { Visitor } from './table/visitor.ts';

const test = base.extend<object, { visitor: Visitor }>({
  visitor: [
    async ({ browser, server }, use) => {
      const context = await browser.newContext({ baseURL: server, viewport: { width: 360, height: 740 } });
      await use(await Visitor.arrive(await context.newPage(), server));
      await context.close();
    },
    { scope: 'worker' },
  ],
});

const read = async (file: string) => ((await import(`./pages/${file}`)) as { lines: Lines }).lines;
const areas = await Promise.all(readdirSync(new URL('./pages/', import.meta.url)).map(read));
const table = Object.assign({}, ...areas) as Lines;

test('every route has a line in the table', () => {
  const folder = new URL('../src/app/routes/', import.meta.url);
  const texts = readdirSync(folder).map((file) => readFileSync(new URL(file, folder), 'utf8'));
  const paths = texts.flatMap((text) => [...text.matchAll(/^ {2}'?([\w/-]+)'?: \(\) =>/gm)].map(([, path]) => path));
  expect(paths).toContain('food-delivery-home');
  expect(paths.filter((path) => !(path in table) && path !== 'app')).toEqual([]);
});

for (const [name, line] of Object.entries(table)) {
  test(name, async ({ demo, visitor }) => {
    const findings = await visit(visitor, demo, name, line);
    const known = knownFaults[name] ?? [];
    const mended = known.filter((fault) => !findings.some(({ check }) => check === fault));
    expect([
      ...findings.filter(({ check }) => !known.includes(check)).map(({ text }) => `${name}, ${text}`),
      ...mended.map((fault) => `${name} is rid of its fault: take “${fault}” from the known ones.`),
    ]).toEqual([]);
  });
}
