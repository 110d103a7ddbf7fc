import { TestBed } from '@angular/core/testing';
import { EMPTY, firstValueFrom, of, throwError, type Observable } from 'rxjs';
import type { ApiReply, ReplyWith } from '../records/envelope.ts';
import { byResponseStatus, completeValue, completeReply } from './asking/replies.ts';
import { CommonUtility } from './common-utility.ts';
import { encrypt } from './store/cipher.ts';

type Reply = ReplyWith<string[]> & ReplyWith<number, 'l'> & { ErrorMessage?: string };

it.each<[string, Observable<Reply>, string]>([
  ['a text in e, whatever else the reply carries', of({ e: 'Not today.', Status: 1, r: '[]' }), 'Not today.'],
  ['a reason that is encrypted', of({ e: encrypt('Not today.'), r: '' }), 'Not today.'],
  ['a text in ErrorMessage', of({ e: '', ErrorMessage: 'Not today.' }), 'Not today.'],
  ['a field that does not open', of({ r: 'damaged' }), 'server.is.busy'],
  ['a failed request', throwError(() => ({ errors: { Error: ['Not today.'] } })), 'Not today.'],
  ["a guest's request that was never made", EMPTY, ''],
])('%s is a failure with words', async (_name, request, words) => {
  const common = TestBed.inject(CommonUtility);
  vi.spyOn(common, 'getLanguageResoureString').mockImplementation((key) => key);
  await expect(common.ask(request, 'r').catch((failure: unknown) => common.failureText(failure))).resolves.toBe(words);
});

it('returns the data of one or several fields, or the whole reply', async () => {
  const common = TestBed.inject(CommonUtility);
  const seal = (value: unknown) => common.StringEncryption(JSON.stringify(value));
  const request = of({ e: null, r: seal(['a']), l: seal(0) } as Reply);
  expect(await common.ask(request, 'r')).toEqual(['a']);
  expect(await common.ask(request, 'l', 'r')).toEqual([0, ['a']]);
  const plain: ApiReply & { h: string } = { h: 'Sure?' };
  expect((await common.ask(of(plain))).h).toBe('Sure?');
});

it('returns undefined for missing data, but throws if the page requires the data', async () => {
  const common = TestBed.inject(CommonUtility);
  const replies = [null, {}, { e: null, r: '' }] as Reply[];
  for (const request of replies.map((reply) => of(reply))) {
    expect(await common.ask(request, 'r')).toBeUndefined();
    await expect(common.require(request, 'r')).rejects.toBeUndefined();
  }
  const wordy = of({ ErrorMessage: 'Two left.', r: common.StringEncryption('["a"]') } as Reply);
  expect(await common.ask(wordy, 'r')).toEqual(['a']);
});

it('takes the outcome from the status if the caller asks for that', async () => {
  const common = TestBed.inject(CommonUtility);
  expect(await common.askByStatus(of({ Status: 5, e: 'Changed.' }))).toMatchObject({ Status: 5 });
  await expect(common.askByStatus(of({ Status: 0, e: 'Not today.' }))).rejects.toBe('Not today.');
  await expect(common.askByStatus(of({ Status: -1 }), (status) => status > -2)).resolves.toBeDefined();

  const chosen = { Status: 0, ResponseStatus: 'true' as never, e: 'Changed.' };
  await expect(common.askByStatus(of(chosen), byResponseStatus)).resolves.toBe(chosen);
  await expect(common.askByStatus(of({ Status: 1, ResponseStatus: false }), byResponseStatus)).rejects.toBeUndefined();

  const list = (reply: Reply) => common.askWithStatusCheck(of(reply), 'r');
  await expect(list({ Status: 1, e: 'Two left.', r: common.StringEncryption('["a"]') } as Reply)).resolves.toEqual([
    'a',
  ]);
  await expect(list({ Status: 0, r: '' })).resolves.toBeUndefined();
  await expect(list({ Status: 0, e: 'Not today.' })).rejects.toBe('Not today.');
  await expect(list({ Status: 0, r: '[1]' })).rejects.toBeUndefined();
});

it.each([null, true, '', [], {}])('finds empty lists in a reply of %o', async (reply) => {
  const { Lines } = await firstValueFrom(of(reply as { Lines?: [] }).pipe(completeReply({ Lines: [] })));
  expect(Lines).toEqual([]);
});

it('leaves out entries that lack a required record', () => {
  const parts = { Dishes: [{ Price: {}, 'Picture?': { Sizes: [] } }] };
  const full = { Price: { Amount: 5 }, Picture: { Sizes: [1] } };
  const dishes = [null, { Price: null }, { Price: {}, Picture: null }, { Price: {}, Picture: {} }, full];
  expect(completeValue({ Dishes: dishes }, parts)).toEqual({
    Dishes: [{ Price: {}, Picture: null }, { Price: {}, Picture: { Sizes: [] } }, full],
  });
  expect(completeValue({ Price: null }, parts.Dishes[0])).toBeUndefined();
});
