/*
 * Runs the demo server as a child process and sends it test commands over HTTP. The constructor
 * registers the hooks, so create the instance at the top level of a spec file. `control` works
 * only once `beforeAll` has filled `address`.
 */
import { spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { createInterface } from 'node:readline';

/** Starts a demo server for the tests of one file, and stops it after them. */
export class DemoServer {
  address = '';
  private process?: ChildProcess;

  constructor() {
    beforeAll(async () => {
      const args = ['server/main.ts', '--testing', '--port', '0'];
      this.process = spawn(process.execPath, args, { stdio: ['ignore', 'pipe', 'inherit'] });
      // With port 0 the system picks a free port, so the address is known only from the first line
      // that the server prints.
      [this.address] = (await once(createInterface(this.process.stdout!), 'line')) as [string];
    }, 60_000);
    afterAll(() => this.process?.kill());
  }

  async control<Reply>(name: string, body: object = {}): Promise<Reply> {
    const reply = await fetch(`${this.address}/testing/${name}`, { method: 'POST', body: JSON.stringify(body) });
    return (await reply.json()) as Reply;
  }
}
