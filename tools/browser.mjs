// Finds a Chromium browser for the tests. `node tools/browser.mjs` installs one if the machine has none.
import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { pathToFileURL } from 'node:url';

const folders = (process.env.PATH ?? '').split(delimiter);
const findProgram = (...names) => names.flatMap((name) => folders.map((folder) => join(folder, name))).find(existsSync);

/** The path of the installed browser. If it is undefined, Playwright uses its own. */
export const findBrowser = () => findProgram('chromium-headless-shell', 'chromium', 'google-chrome');

const run = (command, ...args) => spawnSync(command, args, { stdio: 'inherit' }).status === 0;

if (import.meta.url === pathToFileURL(process.argv[1]).href && !findBrowser()) {
  const apt = process.getuid?.() === 0 && findProgram('apt-get');
  const isInstalled =
    (apt && run(apt, 'update', '-qq') && run(apt, 'install', '-y', '-qq', 'chromium-headless-shell')) ||
    run('playwright', 'install', '--only-shell', 'chromium');
  if (!isInstalled) process.exit(1);
}
