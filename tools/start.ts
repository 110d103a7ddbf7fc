// Builds the application and serves it. Whether there is a port for it shows before the build.
import { createServer } from 'node:net';
import { listen } from '../server/port.ts';

const portCheck = createServer();
await listen(portCheck);
portCheck.close();

await import('./build.ts');
await import('../server/main.ts');
