/*
 * Runs wallet actions directly against the market, with neither browser nor network, and checks
 * the sums of money afterwards. A helper class owns one market and calls the merged actions as
 * requests would, so all its requests share the same balances. The first test draws 600 random
 * steps, adds up what is paid in and out, and compares the total with the one taken before. The
 * second checks that refunds of a few euro cents show up exactly in a wallet kept in dollars.
 */
import { expect, test } from '@playwright/test';
import { setImmediate as nextTurn } from 'node:timers/promises';
import type { Context } from '../server/actions/action.ts';
import { payouts } from '../server/actions/payouts.ts';
import { topUps } from '../server/actions/top-ups.ts';
import { wallet } from '../server/actions/wallet.ts';
import { decrypt } from '../server/cipher.ts';
import { Market } from '../server/market/market.ts';
import { toDollars } from '../server/market/money.ts';
import { runTestCommand } from '../server/market/run-test-command.ts';
import { Refusal } from '../server/refusal.ts';
import type { FundTransferModel } from '../src/records/wallet.ts';

type Answer = { Status: number; r?: string };

const people = { 1001: '2468', 1006: '8642', 1007: '1122', 1008: '1357', 1011: '4040' };
const ids = Object.keys(people).map(Number);
/** Some of these texts are no amounts, and some amounts are larger than any balance. */
const amounts = ['0', '-5', '1e3', '1,5', '0.001', '', '0.01', '7', '19.99', '60', '150', '100', '333.33', '9999999'];

/** Returns random numbers, which are the same in every run. */
function seededRandom(seed: number) {
  return <Face>(faces: readonly Face[]): Face => {
    // The product stays below 2^53 and is therefore exact. All calls of one roll share this state,
    // so an added or removed call changes every later choice. From 2027 the first state is
    // 97,845,317, which picks index 3 of seven faces. An empty list would give undefined.
    seed = (seed * 48_271) % 2_147_483_647;
    return faces[seed % faces.length];
  };
}

class Customers {
  readonly market = new Market();
  private readonly actions = { ...payouts, ...topUps, ...wallet };

  async ask(customerId: number, action: keyof Customers['actions'], request: object = {}): Promise<Answer> {
    await nextTurn(); // lets other requests run in between
    const member = this.market.customers.byId(customerId)!;
    const context = { market: this.market, member, customer: member, language: 1, site: '', token: `${customerId}` };
    try {
      return (this.actions[action] as (given: object, asked: Context) => Answer)(request, context as never);
    } catch (refusal) {
      // Random input is often refused, which counts as an answer with Status 0. Any other error
      // goes on and fails the test.
      if (!(refusal instanceof Refusal)) throw refusal;
      return { Status: 0 };
    }
  }

  /** The sum in dollars. */
  sum(): number {
    const { customers, wallets } = this.market;
    return customers.all.reduce((sum, { id }) => sum + wallets.balance(id), 0);
  }

  /** Sends a transfer twice at the same time, as a double tap does. Returns how often it was carried out. */
  async transfer(from: number, to: number, txtamt: string): Promise<number> {
    const { r } = await this.ask(from, 'GET EWallet/GetFundTransfer');
    const form = JSON.parse(decrypt(r!)) as FundTransferModel;
    // The key marks the entries of this one form, so that they can be counted below. The word
    // before it keeps key 1 from matching a remark that ends in “Form 11.”
    const txtremark = `Form ${form.OneTimeKey}.`;
    const s = { ...form, txtamt, txtremark, txtspon: this.market.customers.byId(to)!.memberNumber };
    const [first, second] = await Promise.all([1, 2].map(() => this.ask(from, 'POST EWallet/FundTransfer', { s })));
    expect(second).toEqual(first);
    return this.market.wallets.entries(from).filter(({ remark: [text] }) => text.endsWith(txtremark)).length;
  }
}

test('money neither appears nor vanishes, whoever sends what at the same time', async () => {
  const customers = new Customers();
  const { market } = customers;
  for (const [id, Password] of Object.entries(people)) {
    await customers.ask(Number(id), 'POST EWallet/EwalletPasswordStatus', { s: { Password } });
  }
  // One customer with another currency brings conversion into the sums, while sum() goes on
  // counting dollars.
  market.customers.byId(1007)!.currency = 2;
  const before = customers.sum();
  const roll = seededRandom(2027);
  let [paidIn, paidOut, sent] = [0, 0, 0];
  const decideTopUp = () => {
    const waiting = ids.flatMap((id) => market.topUps.ofCustomer(id)).filter(({ status }) => status === 'pending');
    if (!waiting.length) return;
    const { amount, id } = roll(waiting);
    runTestCommand(market, { as: 'operator', what: 'confirms top-up', id });
    // The second confirmation must change nothing, because paidIn grows by the amount only once.
    runTestCommand(market, { as: 'operator', what: 'confirms top-up', id });
    paidIn += amount;
  };
  const decidePayout = () => {
    const waiting = ids.flatMap((id) => market.payouts.ofCustomer(id)).filter(({ status }) => status === 'Pending');
    if (!waiting.length) return;
    const { amount, id } = roll(waiting);
    runTestCommand(market, { as: 'operator', what: 'confirms payout', id });
    paidOut += amount;
  };
  const actions: ((id: number, amount: string) => unknown)[] = [
    async (id, amount) => {
      const times = await customers.transfer(id, roll(ids), amount);
      expect(times).toBeLessThan(2);
      sent += times;
    },
    (id, Amount) => {
      const s = { Amount, Remark: 'Cash', Paymode: 'Payments.CashDeposit', OneTimeKey: roll(['a', 'b', 'c', 'd']) };
      return customers.ask(id, 'POST EWallet/EWalletMemberAddMoney', { s });
    },
    (id, txtuname) =>
      customers.ask(id, 'POST EWallet/EwalletAmountRequestTransaction', { s: { txtuname, txtha: 'Rent' } }),
    (id) => customers.ask(id, 'POST EWallet/EwalletEncashRequestCancle', { s: market.payouts.ofCustomer(id)[0]?.id }),
    (id) => customers.ask(id, 'POST EWallet/CancelAddMoneyRequest', { s: market.topUps.ofCustomer(id)[0]?.id }),
    decideTopUp,
    decidePayout,
  ];
  await Promise.all(Array.from({ length: 600 }, () => roll(actions)(roll(ids), roll(amounts))));

  // Without this, a run in which everything was refused would pass too.
  expect(Math.min(paidIn, paidOut, sent)).toBeGreaterThan(0);
  // Transfers are missing here because they only move money between these wallets. Four digits
  // leave room for the rounding errors of floating-point sums.
  expect(customers.sum()).toBeCloseTo(before + paidIn - paidOut, 4);
  for (const id of ids) {
    const waiting = market.payouts.ofCustomer(id).filter(({ status }) => status === 'Pending');
    // A payout lowers the balance only when it is confirmed, so until then the balance has to
    // cover all waiting payouts together.
    const held = waiting.reduce((sum, { amount }) => sum + amount, 0);
    expect(market.wallets.balance(id), `${id} still has what waits to be paid out`).toBeGreaterThanOrEqual(
      held - 0.001,
    );
  }
});

test('a cent in euros is one, whatever the balance in dollars ends in', () => {
  const { customers, wallets } = new Market();
  const customer = Object.assign(customers.byId(1007)!, { currency: 2 });
  // The rounding is needed for a comparison of whole cents: 19.99 * 100 gives 1998.9999999999998.
  const cents = () => Math.round(wallets.amountsForCustomer(customer).total * 100);
  for (let time = 0; time < 90; time++) {
    // The refund goes from 1 to 9 cents and starts over: round 8 gives 9, round 9 gives 1 again.
    const [before, back] = [cents(), 1 + (time % 9)];
    wallets.refund(customer.id, toDollars(back / 100, customer.currency), ['Back', 'Back', 'Back']);
    expect(cents()).toBe(before + back);
    // This shifts the dollar balance by something other than whole euro cents, so the next round
    // starts from another fraction. It doesn't disturb the expectation, as that round reads its
    // own starting value.
    wallets.refund(customer.id, 0.01, ['A present', 'A present', 'A present']);
  }
});
