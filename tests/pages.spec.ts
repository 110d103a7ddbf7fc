import { readdirSync, readFileSync } from 'node:fs';
import { labels } from '../server/data/labels.ts';
import { expect, test as base } from './fixtures.ts';
import type { PageCases } from './table/page-cases.ts';
import { visit } from './table/visit.ts';
import { Visitor } from './table/visitor.ts';

const test = base.extend<object, { visitor: Visitor }>({
  visitor: [
    async ({ browser, server }, use) => {
      // as narrow as a small phone, and high enough to show most of each page
      const phone = {
        viewport: { width: 360, height: 1800 },
        serviceWorkers: 'block',
        reducedMotion: 'reduce',
      } as const;
      const context = await browser.newContext({ ...phone, baseURL: server });
      await use(await Visitor.create(await context.newPage(), server));
      await context.close();
    },
    { scope: 'worker' },
  ],
});

const read = async (file: string) => ((await import(`./pages/${file}`)) as { cases: PageCases }).cases;
const areas = await Promise.all(readdirSync(new URL('./pages/', import.meta.url)).map(read));
const pageCases = Object.assign({}, ...areas) as PageCases;

const source = new URL('../src/', import.meta.url);
const texts = readdirSync(source, { encoding: 'utf8', recursive: true })
  .filter((file) => /\.(html|ts)$/.test(file) && !file.endsWith('.spec.ts'))
  .map((file) => [file, readFileSync(new URL(file, source), 'utf8')] as const);
/** Returns the first group of each match of `pattern` in the source files of a folder. */
const found = (folder: string, pattern: RegExp) =>
  texts
    .filter(([file]) => file.startsWith(folder))
    .flatMap(([, text]) => [...text.matchAll(pattern)].map(([, name]) => name));

test('every page and every modal is in the table of pages', () => {
  const pages = found('app/routes', /^ {2}'?([\w/-]+)'?: \(\) =>/gm);
  const modals = found('', /import\(\s*'[^']*\/([\w-]+)\.(?:component|page)\.ts'/g);
  expect(pages).toContain('food-delivery-home');
  expect(modals).toContain('photo-viewer');
  const elsewhere = [
    'app', // the page around the tabs
    'app-download', // a banner that opens after some time
    'product-shelves', // a part of the home page
    'side-menu', // the side menu, which isn't a page
    'social-block', // a hidden part of the sign-in page
  ];
  expect([...pages, ...modals].filter((name) => !(name in pageCases) && !elsewhere.includes(name))).toEqual([]);
});

test('every label that a page names is in the dictionary', () => {
  const known = new Set(labels(1).map(({ key }) => key.toLowerCase()));
  const named = [
    ...[/'([^'\n]+)'\s*\|\s*labelname/g, /<app-field[^>]*\sname="([^"]+)"/g, /\stitleText="([^"]+)"/g],
    ...[/\b(?:message|fallbackLabel): '([^']+)'/g, /\b(?:getLanguageResoureString|find|label|\w+Toast)\(\s*'([^']+)'/g],
  ];
  expect(named.flatMap((pattern) => found('', pattern)).filter((key) => !known.has(key.toLowerCase()))).toEqual([]);
});

test.use({ animated: false }); // without animations, to save time; the journeys run with them

for (const [name, pageCase] of Object.entries(pageCases)) {
  test(name, async ({ demo, visitor }) => {
    expect(await visit(visitor, demo, name, pageCase)).toEqual([]);
  });
}
