// Builds the application and serves it. The port is checked before the build, because the build takes a while.
import { createServer } from 'node:net';
import { listen } from '../server/port.ts';

const portCheckServer = createServer();
await listen(portCheckServer);
portCheckServer.close();

await import('./build.ts');
await import('../server/main.ts');
