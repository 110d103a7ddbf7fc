import { environment } from '../src/environments/environment.ts';
import type { DocumentStore, StoredDocument } from '../src/platform/document-store.ts';
import { expect, test } from './fixtures.ts';

test('two customers follow the same documents, and nobody without a login does', async ({ demo, server }) => {
  environment.hosted = `${server}/hosted/`;
  const { HostedStore } = await import('../src/platform/hosted-document-store.ts');
  const [maren, samuel] = await Promise.all(
    [1001, 1010].map(async (customerId) => {
      const token = await demo.do<string>('customer', 'signs in', { customerId });
      return new HostedStore(() => token) as DocumentStore;
    }),
  );
  let seen: StoredDocument[] = [];
  const stop = samuel.watch('talks/1/messages', { where: { to: 'Samuel' }, orderBy: 'at' }, (found) => (seen = found));
  const late = await maren.add('talks/1/messages', { to: 'Samuel', text: 'Two', at: new Date(2000) });
  await maren.add('talks/1/messages', { to: 'Samuel', text: 'One', at: new Date(1000) });
  await maren.add('talks/1/messages', { to: 'Ines', text: 'Not you', at: new Date(0) });
  await maren.add('talks/2/messages', { to: 'Samuel', text: 'Not here', at: new Date(0) });
  await expect.poll(() => seen.map(({ data }) => data['text'])).toEqual(['One', 'Two']);
  expect(seen[0].data['at']).toEqual(new Date(1000));

  await maren.update(`talks/1/messages/${late}`, { text: 'Three' });
  await expect.poll(() => seen.map(({ data }) => data['text'])).toEqual(['One', 'Three']);
  await maren.remove(`talks/1/messages/${late}`);
  await expect.poll(() => seen).toHaveLength(1);
  stop();
  await expect(new HostedStore(() => 'nobody').add('talks/1/messages', {})).rejects.toThrow();
});
