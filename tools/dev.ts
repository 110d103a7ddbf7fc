// Rebuilds the application on every change and serves it with the demo server, which restarts on changes of its own.
import { spawn } from 'node:child_process';
import { existsSync } from 'node:fs';
import { setTimeout as wait } from 'node:timers/promises';

const start = (command: string, ...words: string[]) => spawn(command, words, { stdio: 'inherit' });

start('ng', 'build', '--watch', '--configuration', 'development');
while (!existsSync('dist/korvalo/browser/index.html')) await wait(500);
start('node', '--watch', 'server/main.ts', '--testing');
