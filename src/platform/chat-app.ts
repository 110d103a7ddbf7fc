import { environment } from '../environments/environment.ts';

export type ChatApp = 'web' | 'ios' | 'android';

/** Opens the messenger with a conversation to a number. */
export async function openChat(number: string, from: ChatApp): Promise<void> {
  const address = environment.chatLinks[from].replace('{number}', encodeURIComponent(number));
  window.open(address, '_blank', 'noopener');
}
