import type { Browser, BrowserContext } from '@playwright/test';
import { slowestResponse, measureResponses } from './menu-speed.ts';

/** The times in a chat of 1,000 messages, in milliseconds. */
export interface ChatSpeed {
  /** From opening the chat until the last message is visible. */
  'last message': number;
  /** The longest time from a key press to the next frame. */
  'write a sentence': number;
  send: number; // milliseconds from pressing Enter to the next frame
}

const conversation = { customerId: 1001, providerId: 1010, topicId: 1923 };
const messages = Array.from(
  { length: 1000 },
  (_, index) => `${index + 1}. ${'And then another shelf. '.repeat((index % 7) + 1)}`,
);

/** Opens a chat with 1,000 messages and sends another one. */
export async function measureChat(
  browser: Browser,
  address: string,
  processorSlowdown: number,
  prepare: (context: BrowserContext) => Promise<void>,
): Promise<ChatSpeed> {
  const body = JSON.stringify({ as: 'customer', what: 'fills chat', ...conversation, texts: messages });
  await fetch(`${address}/testing/do`, { method: 'POST', body });
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, serviceWorkers: 'block' });
  await prepare(context);
  await context.addInitScript(measureResponses);
  const page = await context.newPage();
  await page.goto(`${address}/realtime-chat-topics?PartnerId=${conversation.providerId}`);
  const topic = page.getByRole('button', { name: 'Price and payment' });
  await topic.waitFor();
  await page.waitForTimeout(1500);
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: processorSlowdown });

  const begin = performance.now();
  await topic.click();
  await page.waitForFunction(() => {
    const { bottom = 0, top = 0 } = document.querySelector('.said:last-child')?.getBoundingClientRect() ?? {};
    return top > 0 && bottom < innerHeight;
  });
  const lastMessageMs = performance.now() - begin;
  await page.waitForTimeout(1000);
  const field = page.locator('app-chat-compose input');
  const speed = {
    'last message': lastMessageMs,
    'write a sentence': await slowestResponse(page, () => field.pressSequentially('Could it be oak?', { delay: 50 })),
    send: await slowestResponse(page, () => field.press('Enter')),
  };
  await context.close();
  return speed;
}
