// Rebuilds the application after every change. Restarts the demo server when its own files change, or those that it
// shares with the application.
import { spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, watch } from 'node:fs';
import { createServer } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { listen } from '../server/port.ts';

const portCheckServer = createServer();
await listen(portCheckServer);
portCheckServer.close();

const start = (command: string, ...args: string[]) => spawn(command, args, { stdio: 'inherit' });

start('ng', 'build', '--watch', '--configuration', 'development');
while (!existsSync('dist/korvalo/browser/index.html')) await wait(500);

let server: ChildProcess | undefined;
let isRestartPlanned = false;

async function restartServer(): Promise<void> {
  if (isRestartPlanned) return;
  isRestartPlanned = true;
  await wait(200); // several files often change at once
  if (server?.exitCode === null && server.kill()) await once(server, 'exit');
  isRestartPlanned = false;
  server = start('node', 'server/main.ts', '--testing', ...process.argv.slice(2));
}

for (const folder of ['server', 'src/records', 'src/common', 'src/environments']) {
  watch(folder, { recursive: true }, () => void restartServer());
}
await restartServer();
