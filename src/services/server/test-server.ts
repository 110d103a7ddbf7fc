import { spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { createInterface } from 'node:readline';

/** Starts a demo server for the tests of one file, and stops it after them. */
export class DemoServer {
  address = '';
  private process?: ChildProcess;

  constructor() {
    beforeAll(async () => {
      const words = ['server/main.ts', '--testing', '--port', '0'];
      this.process = spawn(process.execPath, words, { stdio: ['ignore', 'pipe', 'inherit'] });
      [this.address] = (await once(createInterface(this.process.stdout!), 'line')) as [string];
    }, 60_000);
    afterAll(() => this.process?.kill());
  }

  async control<Reply>(name: string, given: object = {}): Promise<Reply> {
    const reply = await fetch(`${this.address}/testing/${name}`, { method: 'POST', body: JSON.stringify(given) });
    return (await reply.json()) as Reply;
  }
}
