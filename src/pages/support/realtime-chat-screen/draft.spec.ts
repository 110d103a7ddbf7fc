import { describe, expect, it } from 'vitest';
import type { UnsentMessage } from '../../../records/support.ts';
import { Draft, type OutgoingMessage } from './draft.ts';

/** A fake store. Tests cut its connection before or after a message has arrived. */
function talk() {
  const arrived = new Map<string, string>();
  const state = { line: 'good' as 'good' | 'dead' | 'receipt lost', kept: undefined as UnsentMessage | undefined };
  const post = {
    async send({ id, text }: OutgoingMessage) {
      if (state.line !== 'dead') arrived.set(id, text);
      if (state.line !== 'good') throw new Error('offline');
    },
    keep: (left?: UnsentMessage) => void (state.kept = left),
  };
  const draft = new Draft(post);
  const write = (text: string) => {
    draft.text.set(text);
    return draft.send().catch(() => 'came back');
  };
  const updateArrived = (of = draft) =>
    of.updateArrived([...arrived].map(([id, Content]) => ({ id, data: { Content } })));
  return { draft, updateArrived, post, state, texts: () => [...arrived.values()], write };
}

describe('a draft', () => {
  it('comes back in front of what has been typed since, and is sent once', async () => {
    const { draft, state, texts, write } = talk();
    state.line = 'dead';
    const outcomes = [write('One.'), write('Two.')];
    draft.text.set('Three.');
    expect(await Promise.all(outcomes)).toContain('came back');
    expect(draft.text()).toBe('One. Two. Three.');
    expect(texts()).toEqual([]);
    state.line = 'good';
    await draft.send();
    expect([texts(), draft.text(), state.kept]).toEqual([['One. Two. Three.'], '', undefined]);
  });

  it('whose receipt is lost never stands there twice', async () => {
    const { draft, updateArrived, state, texts, write } = talk();
    state.line = 'receipt lost';
    expect(await write('At nine?')).toBe('came back');
    state.line = 'good';
    await write('At nine? Or ten?');
    expect(texts()).toEqual(['At nine? Or ten?']);

    state.line = 'receipt lost';
    await write('See you.');
    draft.text.update((text) => `${text} Bring tea.`);
    updateArrived();
    expect(draft.text()).toBe('Bring tea.');
    state.line = 'good';
    await draft.send();
    expect(texts()).toEqual(['At nine? Or ten?', 'See you.', 'Bring tea.']);
  });

  it('waits for the next visit, also when the application ends while it is on its way', async () => {
    const { updateArrived, post, state, texts, write } = talk();
    state.line = 'receipt lost';
    const sending = write('Hello');
    const later = new Draft(post);
    later.restore(state.kept);
    await sending;
    expect(later.text()).toBe('Hello');
    updateArrived(later);
    expect([later.text(), state.kept, texts()]).toEqual(['', undefined, ['Hello']]);
  });
});
