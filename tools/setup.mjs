// Installs the packages if they are missing, or if the lock file or the version of Node has changed. This script must
// run on any version of Node, because it reports versions that are too old.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';

// npm can run on another version of Node than this script. The version that npm uses counts, because npm installs the
// packages.
const version = (/node\/v(\S+)/.exec(process.env.npm_config_user_agent) || [])[1] || process.versions.node;
const [major, minor] = version.split('.').map(Number);
if (!(major > 22 || (major === 22 && minor >= 12) || (major === 20 && minor >= 19))) {
  console.error(`Korvalo needs Node 20.19 or a later 20, or Node 22.12 or later. This is ${version}.`);
  process.exit(1);
}

const state = `${version}\n${readFileSync('package-lock.json', 'utf8')}`;
const stateFile = 'node_modules/.installed';

if (!existsSync(stateFile) || readFileSync(stateFile, 'utf8') !== state) {
  const { npm_node_execpath: node, npm_execpath: npm } = process.env;
  const { status } = spawnSync(node, [npm, 'ci', '--loglevel=error'], { stdio: 'inherit' });
  // npm 10 sometimes stops early without an error. It writes this file last, so the file shows that everything was
  // installed.
  if (status !== 0 || !existsSync('node_modules/.package-lock.json')) process.exit(1);
  writeFileSync(stateFile, state);
}
