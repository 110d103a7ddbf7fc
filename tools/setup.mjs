// Installs the packages when they are missing or the lock file has changed. Runs on any Node from 20 on.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';

const lock = readFileSync('package-lock.json', 'utf8');
const mark = 'node_modules/.installed';

if (!existsSync(mark) || readFileSync(mark, 'utf8') !== lock) {
  const { npm_node_execpath: node, npm_execpath: npm } = process.env; // the Node outside node_modules
  const { status } = spawnSync(node, [npm, 'ci', '--loglevel=error'], { stdio: 'inherit' });
  if (status !== 0) process.exit(1);
  writeFileSync(mark, lock);
}
