import { once } from 'node:events';
import type { AddressInfo, Server } from 'node:net';
import { parseArgs } from 'node:util';

export const { values: options } = parseArgs({
  options: {
    port: { type: 'string' },
    testing: { type: 'boolean' },
    /** Tests set this option to save time: the server then sends blank pictures and compresses nothing. */
    plain: { type: 'boolean' },
  },
});
const chosenPort = Number(options.port ?? process.env['PORT'] ?? 4200);

/**
 * Listens on the chosen port and returns its number. Port 0 takes any free port. If the port can't be used, the process
 * ends with a message.
 */
export async function listen(server: Server): Promise<number> {
  try {
    await once(server.listen(chosenPort), 'listening');
  } catch (failure) {
    const { code, message } = failure as NodeJS.ErrnoException;
    const reason = code === 'EADDRINUSE' ? 'is in use by another program' : `can’t be used (${message})`;
    console.error(`Port ${chosenPort} ${reason}. Take another one, for example: PORT=${chosenPort + 1} npm start`);
    process.exit(1);
  }
  return (server.address() as AddressInfo).port;
}
