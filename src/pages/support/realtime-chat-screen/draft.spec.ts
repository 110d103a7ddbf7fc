/*
 * Tests that a draft neither loses nor repeats text when sending fails. A fake chat keeps the
 * arrived messages by id, and its connection can be switched during a test. The draft learns of
 * arrivals only when a test calls `updateArrived`, so each test decides when that happens.
 */
import { describe, expect, it } from 'vitest';
import type { UnsentMessage } from '../../../records/support.ts';
import { Draft, type OutgoingMessage } from './draft.ts';

/** A draft with a fake chat. The connection can be cut before or after a message has arrived. */
function createDraft() {
  // Keyed by id, so a message sent again under the same id replaces its text instead of adding a
  // second one.
  const arrived = new Map<string, string>();
  const state = {
    connection: 'good' as 'good' | 'offline' | 'confirmation lost',
    unsent: undefined as UnsentMessage | undefined,
  };
  const actions = {
    async send({ id, text }: OutgoingMessage) {
      // With 'confirmation lost', the message is stored here and the next line still rejects.
      if (state.connection !== 'offline') arrived.set(id, text);
      if (state.connection !== 'good') throw new Error('offline');
    },
    storeUnsent: (message?: UnsentMessage) => void (state.unsent = message),
  };
  const draft = new Draft(actions);
  const write = (text: string) => {
    draft.text.set(text);
    return draft.send().catch(() => 'failed');
  };
  const updateArrived = (target = draft) =>
    target.updateArrived([...arrived].map(([id, Content]) => ({ id, data: { Content } })));
  return { draft, updateArrived, actions, state, texts: () => [...arrived.values()], write };
}

describe('a draft', () => {
  it('returns to the input field in front of newer text, and is sent once', async () => {
    const { draft, state, texts, write } = createDraft();
    state.connection = 'offline';
    // The second text joins the queue while the first is being sent, so its promise resolves at
    // once. Only the first one reports the failure for both.
    const outcomes = [write('One.'), write('Two.')];
    draft.text.set('Three.');
    expect(await Promise.all(outcomes)).toContain('failed');
    expect(draft.text()).toBe('One. Two. Three.');
    expect(texts()).toEqual([]);
    state.connection = 'good';
    await draft.send();
    expect([texts(), draft.text(), state.unsent]).toEqual([['One. Two. Three.'], '', undefined]);
  });

  it('is not sent twice if only the confirmation was lost', async () => {
    const { draft, updateArrived, state, texts, write } = createDraft();
    state.connection = 'confirmation lost';
    expect(await write('At nine?')).toBe('failed');
    state.connection = 'good';
    // The failed id is used again, so the longer text replaces 'At nine?' in the chat.
    await write('At nine? Or ten?');
    expect(texts()).toEqual(['At nine? Or ten?']);

    state.connection = 'confirmation lost';
    await write('See you.');
    draft.text.update((text) => `${text} Bring tea.`);
    // The failed message is found by its id, so 'See you.' is cut from the front of the field. The
    // rest is then sent under a new id.
    updateArrived();
    expect(draft.text()).toBe('Bring tea.');
    state.connection = 'good';
    await draft.send();
    expect(texts()).toEqual(['At nine? Or ten?', 'See you.', 'Bring tea.']);
  });

  it('is there at the next visit, even if the application was closed while sending', async () => {
    const { updateArrived, actions, state, texts, write } = createDraft();
    state.connection = 'confirmation lost';
    // Not awaited, so `state.unsent` holds what `send` stored before the outcome was known,
    // including the id that `later` needs to recognise the arrived message.
    const sending = write('Hello');
    const later = new Draft(actions);
    later.restore(state.unsent);
    await sending;
    expect(later.text()).toBe('Hello');
    updateArrived(later);
    expect([later.text(), state.unsent, texts()]).toEqual(['', undefined, ['Hello']]);
  });
});
