import { defineConfig } from '@playwright/test';
import { browser } from './tools/browser.mjs';

export default defineConfig({
  testDir: 'tests',
  fullyParallel: true,
  workers: 4,
  timeout: 30_000,
  reporter: [['list', { printSteps: false }]],
  use: {
    viewport: { width: 390, height: 844 },
    serviceWorkers: 'block',
    launchOptions: { executablePath: browser() },
    trace: 'retain-on-failure',
  },
});
