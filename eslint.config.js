/*
 * Configures ESLint for the app, the server and the scripts, and adds a rule of its own that keeps
 * imports between folders in one direction. ESLint calls `create` for a file and then the returned
 * listeners for its imports and exports; they compare the file's folder with that of the target,
 * by the lists `free` and `order`. The exported configuration registers the rule as a local plugin
 * and adds narrower blocks, whose `files` and `ignores` decide where their rules hold.
 */
import eslint from '@eslint/js';
import angular from 'angular-eslint';
import baseline from 'eslint-plugin-baseline-js';
import path from 'node:path';
import typescript from 'typescript-eslint';

/** For everybody, the server too. */
const free = ['records', 'common', 'environments'];
/** Who may import whom: only downwards in this list. */
const order = ['app', 'pages', 'components', 'services', 'utility', 'platform', ...free];

const directions = {
  create(context) {
    const file = path.relative(import.meta.dirname, context.filename);
    const from = file.split(path.sep);
    // `source` is null for an export without `from`, and has no string value if an `import()`
    // computes its path. Both are passed over, like packages, whose names don't start with a dot.
    const check = (node) => {
      const source = node.source?.value;
      if (typeof source !== 'string' || !source.startsWith('.')) return;
      // Joining resolves the dots: in src/pages/cart/cart.ts, '../../services/api' becomes
      // src/services/api, whose second part is the folder to compare.
      const target = path.join(path.dirname(file), source);
      const to = target.split(path.sep);
      // Files directly in src or server, such as src/main.ts with its two parts, may import
      // anything, and so may files outside these two folders.
      if (!['src', 'server'].includes(from[0]) || from.length < 3) return;
      // Has to come before the roots are compared, or the server couldn't import src/records.
      if (to[0] === 'src' && free.includes(to[1])) return;
      // A smaller index is higher up: services (3) importing pages (1) is wrong, the reverse is
      // fine. A target folder that `order` lacks has the index -1 and is refused to the listed
      // folders, so a new folder needs a place there.
      const isWrong =
        from[0] !== to[0] ||
        (from[0] === 'src' && order.indexOf(to[1]) < order.indexOf(from[1])) ||
        (from[1] === 'pages' && to[1] === 'pages' && from[2] !== to[2]);
      if (isWrong) context.report({ node, message: `${from.slice(0, 3).join('/')} may not import ${target}.` });
    };
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
    };
  },
};

/**
 * An object with nothing but `ignores` excludes its paths from the whole run. Beside `files`, as
 * further down, `ignores` narrows only that one object.
 */
export default typescript.config(
  {
    ignores: [
      'dist',
      'android',
      'ios',
      '.angular',
      '.look',
      'src/assets',
      'server/data/city',
      'playwright-report',
      'test-results',
    ],
  },
  {
    files: ['**/*.{ts,js,mjs}'],
    extends: [eslint.configs.recommended, typescript.configs.recommended],
    plugins: { local: { rules: { directions } } },
    rules: {
      'local/directions': 'error',
      'no-restricted-imports': [
        'error',
        {
          paths: [
            { name: '@ionic/angular', message: 'Import from its own entry, such as @ionic/angular/ion-button.' },
            {
              name: '@angular/common',
              allowImportNames: ['Location', 'NgTemplateOutlet'],
              message: 'SHARED has pipes for dates, numbers and titles. The ones from here become part of the start.',
            },
          ],
        },
      ],
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      '@typescript-eslint/consistent-type-imports': ['error', { fixStyle: 'inline-type-imports' }],
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    rules: {
      '@angular-eslint/component-class-suffix': 'off',
      '@angular-eslint/component-selector': 'off',
      '@angular-eslint/no-output-native': 'off',
      '@angular-eslint/no-output-on-prefix': 'off',
    },
  },
  {
    files: ['src/**/*.ts'],
    ignores: ['src/platform/**', 'src/phone.ts', 'src/test-setup.ts', '**/*.spec.ts'],
    rules: {
      'no-restricted-globals': [
        'error',
        { name: 'localStorage', message: 'CommonUtility and deviceStore keep things.' },
      ],
    },
  },
  {
    files: ['src/**/*.ts'],
    ignores: ['**/*.spec.ts'],
    rules: {
      'no-restricted-properties': [
        'error',
        {
          object: 'CalendarDay',
          property: 'today',
          message: 'Use the service `Today`: it knows the operator’s time zone, and notices midnight.',
        },
        { object: 'URL', property: 'canParse', message: 'Chrome 119 doesn’t have it: use `parseUrl()`.' },
      ],
    },
  },
  {
    // These rules need the types of the whole project. The first refuses a promise whose failure nobody would notice, the
    // second functions that the oldest browsers of package.json lack.
    files: ['src/**/*.ts'],
    ignores: ['**/*.spec.ts', 'src/**/test-*.ts'],
    plugins: { baseline },
    languageOptions: { parserOptions: { project: 'tsconfig.json', tsconfigRootDir: import.meta.dirname } },
    rules: {
      '@typescript-eslint/no-floating-promises': 'error',
      'baseline/use-baseline': [
        'error',
        {
          available: 2023,
          includeWebApis: { preset: 'type-aware' },
          includeJsBuiltins: { preset: 'type-aware' },
          // These work in all browsers of package.json: `AbortSignal.timeout()`, `window.open()`, and the camera of phones.
          ignoreFeatures: ['abortsignal-timeout', 'window', 'html-media-capture'],
        },
      ],
    },
  },
  {
    files: ['src/**/*.html'],
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
  },
  { files: ['**/*.mjs'], languageOptions: { globals: { process: 'readonly', console: 'readonly' } } },
);
