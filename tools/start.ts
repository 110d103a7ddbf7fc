// Builds the application and serves it. Whether there is a port for it shows before the build.
import { spawnSync } from 'node:child_process';
import { createServer } from 'node:net';
import { listen } from '../server/port.ts';

const trial = createServer();
await listen(trial);
trial.close();

const { status } = spawnSync('ng build', { shell: true, stdio: 'inherit' });
if (status !== 0) process.exit(1);
await import('../server/main.ts');
