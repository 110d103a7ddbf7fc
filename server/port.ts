import { once } from 'node:events';
import type { AddressInfo, Server } from 'node:net';
import { parseArgs } from 'node:util';

export const { values: options } = parseArgs({
  options: {
    port: { type: 'string' },
    testing: { type: 'boolean' },
    /** For journeys, which need neither drawn pictures nor packed files. */
    plain: { type: 'boolean' },
  },
});
const wantedPort = Number(options.port ?? process.env['PORT'] ?? 4200);

/** Listens at the wanted port and gives its number; 0 takes any. Where that fails, the process ends in a sentence. */
export async function listen(server: Server): Promise<number> {
  try {
    await once(server.listen(wantedPort), 'listening');
  } catch (failure) {
    const { code, message } = failure as NodeJS.ErrnoException;
    const reason = code === 'EADDRINUSE' ? 'is in use by another program' : `can’t be used (${message})`;
    console.error(`Port ${wantedPort} ${reason}. Take another one, for example: PORT=${wantedPort + 1} npm start`);
    process.exit(1);
  }
  return (server.address() as AddressInfo).port;
}
