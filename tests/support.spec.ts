import { environment } from '../src/environments/environment.ts';
import type { DocumentStore, StoredDocument } from '../src/platform/document-store.ts';
import { expect, test } from './fixtures.ts';

test('a customer and a provider talk, and nobody else reads or writes there', async ({ demo, server }) => {
  environment.hosted = `${server}/hosted/`;
  const { HostedStore } = await import('../src/platform/hosted-document-store.ts');
  const [maren, samuel, tomas, ines] = await Promise.all(
    [1001, 1010, 1002, 1003].map(async (customerId) => {
      const token = await demo.signIn(customerId);
      return new HostedStore(() => token) as DocumentStore;
    }),
  );
  const [talks, talk] = ['User_Topic/1921/ConversationWithUsers', 'Conversations/1921_1001_1010/Messages'];
  const mine = { CustomerId: 1001, PartnerId: 1010 };
  const seen: Record<string, StoredDocument[]> = {};
  const stops = [
    maren.watch(talks, { where: mine }, (found) => (seen['conversation'] = found)),
    samuel.watch(talk, { orderBy: 'SendDateTime' }, (found) => (seen['messages'] = found)),
    tomas.watch(talk, {}, (found) => (seen['foreign'] = found)),
  ];
  const texts = () => seen['messages'].map(({ data }) => data['Content']);

  await maren.set(`${talks}/1001_1010`, { ...mine, CustomerUnReadCount: 0 });
  await expect.poll(() => seen['conversation']?.[0]?.data['ConversationId']).toBe('1921_1001_1010');
  const late = await maren.add(talk, { Content: 'Two', SenderId: 1010, SendDateTime: new Date(2000) });
  await samuel.add(talk, { Content: 'One', SendDateTime: new Date(1000) });
  await expect.poll(texts).toEqual(['One', 'Two']);
  expect(seen['messages'][1].data).toMatchObject({ SenderId: 1001, ReceiverId: 1010, SendDateTime: new Date(2000) });
  await maren.update(`${talk}/${late}`, { Content: 'Three' });
  await expect.poll(texts).toEqual(['One', 'Three']);

  const refused = {
    'a stranger’s message': () => tomas.add(talk, { Content: 'Let me in' }),
    'a message without a login': () => new HostedStore(() => 'nobody').add(talk, {}),
    'a change by the other one': () => samuel.update(`${talk}/${late}`, { Content: 'I never said that' }),
    'a removal by a stranger': () => tomas.remove(`${talk}/${late}`),
    'a second conversation': () => maren.set(`${talks}/1001_1010`, { CustomerUnReadCount: 0 }),
    'a talk with no provider': () => ines.set(`${talks}/1003_1002`, {}),
    'a path that names nobody': () => maren.add('Conversations/1921/Messages', {}),
    'a change of nothing': () => maren.update(`${talk}/gone`, { Content: 'Boo' }),
  };
  for (const [what, attempt] of Object.entries(refused)) await expect(attempt(), what).rejects.toThrow();

  await maren.remove(`${talk}/${late}`);
  await expect.poll(texts).toEqual(['One']);
  expect(seen['foreign']).toEqual([]);
  stops.forEach((stop) => stop());
});
