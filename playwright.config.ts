import { defineConfig } from '@playwright/test';
import { findBrowser } from './tools/browser.mjs';

// The server's time zone, on every machine. Some tests choose a customer's time zone that differs from it.
process.env['TZ'] = 'UTC';

export default defineConfig({
  testDir: 'tests',
  fullyParallel: true,
  workers: '75%', // of the processor's cores
  // generous, for machines that are busy with other things as well
  timeout: 90_000,
  expect: { timeout: 15_000 },
  // one journey in hundreds meets a busy moment: it is tried again, and named in the report
  retries: 1,
  reporter: [['list', { printSteps: false }]],
  use: {
    viewport: { width: 390, height: 844 },
    serviceWorkers: 'block',
    // Drawing in the processor as if it were a graphics card, and noting every step, cost more than the tests do.
    launchOptions: {
      executablePath: findBrowser(),
      args: ['--disable-gpu', '--disable-gpu-compositing', '--disable-software-rasterizer'],
    },
    screenshot: 'only-on-failure',
  },
});
