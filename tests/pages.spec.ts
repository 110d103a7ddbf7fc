import { readdirSync, readFileSync } from 'node:fs';
import { expect, test as base } from './fixtures.ts';
import type { Lines } from './table/lines.ts';
import { visit } from './table/visit.ts';
import { Visitor } from './table/visitor.ts';

const test = base.extend<object, { visitor: Visitor }>({
  visitor: [
    async ({ browser, server }, use) => {
      const phone = { viewport: { width: 360, height: 740 }, serviceWorkers: 'block' } as const;
      const context = await browser.newContext({ ...phone, baseURL: server });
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
    expect(await visit(visitor, demo, name, line)).toEqual([]);
  });
}
