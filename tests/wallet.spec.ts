/*
 * Drives the wallet pages in a browser against the demo server and checks both what the customer
 * sees and which requests the server received. Tests change the server's state with commands, or
 * prepare answers that replace or delay real ones, and the prepared answers for an action are used
 * up in the order in which they were added. Lost answers are made by letting the server handle a
 * request and then cutting the connection. Many checks count requests after a double click or a
 * repetition, because money must not move twice. Amounts build on the balance of the demo
 * customer, so a changed starting balance changes many expected texts.
 */
import type { Page } from '@playwright/test';
import { decrypt, encryptJson } from '../server/cipher.ts';
import { labelText } from '../server/data/labels.ts';
import type {
  AddEWalletMoneyModel,
  AddMoneyReportRequest,
  FundTransferModel,
  WalletStatement,
  WalletStatementRequest,
} from '../src/records/wallet.ts';
import {
  button,
  type Demo,
  expect,
  frontPage,
  inArabicDigits,
  modal,
  openWithState,
  openAsCustomer,
  test,
  toast,
  scrollUntilLoaded,
} from './fixtures.ts';

const [maren, tomas, kitchen] = [1001, 1002, 1007];
const label = (key: string) => labelText(key, 1);
/**
 * The name only has to begin with the label, so further words after it don't matter. The label
 * becomes part of a pattern, in which characters such as a dot or a bracket have their special
 * meaning.
 */
const field = (page: Page, name: string) =>
  frontPage(page).getByRole('textbox', { name: new RegExp(`^${label(name)}`) });
const says = (page: Page, key: string) => frontPage(page).locator('.error', { hasText: label(key) });
/**
 * A ledger marked as busy has no rows for this locator, so expectations wait for real entries and
 * don't count placeholders.
 */
const rows = (page: Page) => frontPage(page).locator('.ledger:not([aria-busy]) > li');
const closePopup = (page: Page) => modal(page).getByRole('button', { name: 'Close' }).click();

async function enter(page: Page, password: string, tap: 'click' | 'dblclick' = 'click'): Promise<void> {
  await field(page, 'Admin.Customers.Customers.List.EnterPassword').fill(password);
  await button(page, label('Account.Login.Button'))[tap]();
}

/** The requests of a wallet action that the server has received, decrypted. */
const sent = async <Request>(demo: Demo, action: string) =>
  (await demo.requests(`EWallet/${action}`)).map(({ request }) => request as Request);

test('a wallet gets its first password, and opens for it until the login ends', async ({ demo, page }) => {
  await openAsCustomer(page, demo, tomas, '/wallet-account-statement');
  const save = button(page, label('Admin.Customers.Customers.Button.Set'));
  // Saving the empty form has to show both errors at once, not just the first.
  await save.click();
  await expect(says(page, 'Admin.Validation.NewPasswordRequired')).toBeVisible();
  await expect(says(page, 'Admin.Validation.ConfirmPasswordRequired')).toBeVisible();
  const [first, second] = ['New', 'Confirm'].map((item) =>
    field(page, `Admin.Customers.Customers.List.${item}Password`),
  );
  // The error for a password that is too short appears while typing, without another click on the
  // button.
  await first.fill('abc');
  await expect(says(page, 'Admin.Password.MustBeFourCharacter')).toBeVisible();
  await first.fill('1234');
  await second.fill('1234');
  // The double click stands for an impatient customer. That only one request came of it is checked
  // further down.
  await save.dblclick();
  await expect(modal(page)).toContainText(label('Admin.Password.SetSuccessfully'));
  await closePopup(page);
  await enter(page, '4321');
  await expect(toast(page)).toContainText('That isn’t your wallet password.');
  await expect(rows(page)).toHaveCount(0);
  // Digits of another script are typed here, and the request below must contain them as 1234.
  await enter(page, inArabicDigits('1234'), 'dblclick');
  await expect(rows(page).first()).toBeVisible();
  expect(await sent(demo, 'EwalletSetPassword')).toHaveLength(1);
  // An array matches only if its length does too, so this also proves that the double click on the
  // login button sent a single request.
  expect(await sent(demo, 'EwalletPasswordStatus')).toMatchObject([
    { s: { EnterPassword: '4321' } },
    { s: { EnterPassword: '1234', Password: '1234' } },
  ]);

  await openWithState(page, '/wallet-change-password');
  await field(page, 'Admin.Customers.Customers.List.OldPassword').fill('1234');
  for (const item of ['New', 'Confirm'])
    await field(page, `Admin.Customers.Customers.List.${item}Password`).fill('123456');
  // The server changes the password, but the page never gets the answer. As this happens only
  // once, a further request gets through, and the customer must still be told of the success
  // rather than of an error.
  await page.route('**/EWalletChangePassword', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await button(page, label('account.changepassword.button')).click();
  await expect(toast(page)).toContainText(label('Admin.Password.ChangeSuccessfully'));
  // The transfer form appears without a question for the password, so the page goes on with the
  // new one and not with the old.
  await openWithState(page, '/fund-transfer');
  await expect(field(page, 'Account.Login.Fields.EnterAmount')).toBeVisible();
  const kept = await page.evaluate(() => Object.values(localStorage) as string[]);
  // The pattern picks the stored texts that look like encrypted ones: at least 20 characters of
  // Base64. None of them may be the new password once decrypted.
  expect(kept.filter((text) => /^[\w+/]{20,}=*$/.test(text)).map(decrypt)).not.toContain('123456');
  // A 401 ends the login. The customer who signs in next in the same browser must be asked for a
  // password, although the wallet was open before.
  await demo.prepareAnswer('EWallet/FetchCashbackWalletAccountStatement', { status: 401 });
  await openWithState(page, '/cashbackwallet-account-statement');
  await page.waitForURL('/sign-in');
  await openAsCustomer(page, demo, maren, '/wallet-account-statement');
  await expect(field(page, 'Admin.Customers.Customers.List.EnterPassword')).toBeVisible();
});

test('a long statement survives a break, and what others have written there', async ({ demo, page }) => {
  // Without wallet passwords the statement opens at once, which leaves the loading of its pages as
  // the only subject.
  await demo.runCommand('operator', 'changes wallets', { keys: { hasPasswords: false } });
  const broken = { errors: { server_error: ['The ledger is being bound.'] } };
  await demo.prepareAnswer('EWallet/FetchAccountStatement', { delay: 1 });
  // This second answer meets the request for the second page, since the first one was used by the
  // first page.
  await demo.prepareAnswer('EWallet/FetchAccountStatement', { status: 500, body: broken });
  await openAsCustomer(page, demo, maren, '/wallet-account-statement');
  await expect(frontPage(page).locator('app-list-end')).toContainText('The ledger is being bound.');
  // An error while loading more belongs at the end of the list, where the customer is looking, and
  // not in a toast as well.
  await expect(toast(page)).toHaveCount(0);
  await expect(rows(page)).toHaveCount(10);
  await scrollUntilLoaded(page, rows(page), 23);
  const pages = await sent<{ s: WalletStatementRequest }>(demo, 'FetchAccountStatement');
  // Page 1 is asked for twice because its first answer was the error. The 23 entries then come as
  // 10, 10 and 3.
  expect(pages.map(({ s }) => s.StartIndex)).toEqual([0, 1, 1, 2]);
  // Equal texts collapse in a set, so 23 different ones mean that the repeated request added no
  // entry twice.
  expect(new Set(await rows(page).allTextContents()).size).toBe(23);

  await expect(rows(page).filter({ hasText: 'From Bram' })).toContainText(label('creditnote.label.admin'));
  // Bold markup in a message is rendered as such, so the entries are not shown as plain text. The
  // next check makes sure that nothing in them has marked the body.
  await expect(rows(page).locator('b', { hasText: 'Thank you for inviting a friend!' })).toBeVisible();
  expect(await page.evaluate(() => document.body.dataset['unsafe'])).toBeUndefined();
});

test('the whole balance goes to the member who was chosen, once', async ({ demo, page }) => {
  await demo.runCommand('operator', 'changes wallets', { keys: { hasPasswords: false } });
  await openAsCustomer(page, demo, maren, '/fund-transfer');
  await enter(page, '2468');
  const [name, amount, remark] = [
    field(page, 'admin.customerreport.memid'),
    field(page, 'Account.Login.Fields.EnterAmount'),
    field(page, 'Account.Login.Fields.EnterRemark'),
  ];
  const send = button(page, label('common.send'));
  // Single key presses are used, as a customer would type, so that the page suggests members along
  // the way. The ampersand and the space at the end have to reach the search unchanged.
  await name.pressSequentially('R&D ');
  await button(page, 'R&D Kitchen').click();
  // Changing the text after a choice must undo the choice. Otherwise the money would go to a
  // member whose name is no longer in the field.
  await name.press('End');
  await name.press('x');
  await amount.fill('12x');
  // In a JavaScript replacement text, $& stands for the matched part, and the tags would be
  // markup. Both must arrive as they were typed.
  await remark.fill('For $& <b>dumplings</b>');
  await send.click();
  await expect(says(page, 'Admin.Ewallet.EnterId')).toBeVisible();
  await expect(says(page, 'amount.unreadable')).toBeVisible();
  await name.fill('R&D K');
  await button(page, 'R&D Kitchen').click();
  // This is one cent more than the wallet holds. The next amount is exactly the balance, which
  // must still be allowed.
  await amount.fill('195.20');
  await expect(says(page, 'Admin.Ewallet.InsufficientBalanceToTransfer')).toBeVisible();
  // Both the foreign digits and the comma are turned into the plain 195.19 that the request is
  // expected to contain.
  await amount.fill(inArabicDigits('195,19'));
  await send.dblclick();
  await expect(modal(page)).toContainText(`${label('Admin.Ewallet.AmountTransfered')} $\u00a0195.19`);
  // Each attempt presses the key again and gives the modal half a second to vanish.
  await expect(async () => {
    await page.keyboard.press('Escape'); // ignored while the modal is still opening
    await expect(modal(page)).toBeHidden({ timeout: 500 });
  }).toPass();
  await expect(frontPage(page).locator('app-wallet-sum')).toContainText('$\u00a00.00');

  const searches = await demo.requests('Common/SearchDownlineMemAutoComplete');
  expect(searches[0].request).toEqual({ term: 'R&D ' });
  const transfers = await sent<{ s: FundTransferModel }>(demo, 'FundTransfer');
  // The list has a single element, so the double click sent the money once. The member number
  // belongs to the suggestion that was clicked, as only the name was ever typed.
  expect(transfers).toMatchObject([
    {
      s: {
        lblBalanceAmount: 195.19,
        lblbal: '$\u00a0195.19',
        txtamt: '195.19',
        txtremark: 'For $& <b>dumplings</b>',
        txtMemberName: 'R&D Kitchen',
        txtspon: 'KV17049',
      },
    },
  ]);
  // The entry is read as the receiver gets it, with a login of that customer and a request outside
  // the browser.
  const request = { s: { StartIndex: 0, Length: 1, AppFilterStatus: 3 }, cid: kitchen };
  const { body } = await demo.sendRequest('POST EWallet/FetchAccountStatement', request, await demo.signIn(kitchen));
  const { DataList } = JSON.parse(decrypt(body.r)) as WalletStatement;
  // The server escapes the remark for display as HTML. As $& has become $&amp; and nothing else,
  // no replacement has expanded it either.
  const Remarks = 'From Maren Oduya: For $&amp; &lt;b&gt;dumplings&lt;/b&gt;';
  expect(DataList).toMatchObject([{ Remarks, IsDebit: false, Amount: '$\u00a0195.19' }]);
});

test('a refused transfer keeps what was typed, and the wallet is locked only if the server says so', async ({
  demo,
  page,
}) => {
  await openAsCustomer(page, demo, maren, '/fund-transfer');
  await enter(page, '2468');
  await field(page, 'admin.customerreport.memid').pressSequentially('R&D ');
  await button(page, 'R&D Kitchen').click();
  const amount = field(page, 'Account.Login.Fields.EnterAmount');
  await amount.fill('150');
  await field(page, 'Account.Login.Fields.EnterRemark').fill('Cake');
  const send = button(page, label('common.send'));

  // Neither another negative status nor a missing one may lock the wallet. The form stays usable,
  // so the same button is clicked again in the next round.
  for (const Status of [-2, undefined]) {
    const e = `Refused with ${Status}.`;
    await demo.prepareAnswer('EWallet/FundTransfer', { body: { Status, e } });
    await send.click();
    await expect(toast(page)).toContainText(e);
  }
  // The page still believes in 195.19, so it lets 150 pass, and only the server knows that 95.19
  // is left. Its refusal has to bring the new sum onto the page without clearing the form.
  await demo.runCommand('customer', 'spends', { customerId: maren, amount: 100 });
  await send.click();
  await expect(modal(page)).toContainText('Your wallet doesn’t hold enough');
  await closePopup(page);
  await expect(frontPage(page).locator('app-wallet-sum')).toContainText('$\u00a095.19');
  await expect(amount).toHaveValue('150');
  await amount.fill('50');
  // This status alone asks for the password again. Afterwards one click is enough, and the modal
  // shows that amount and member were kept while the form was locked.
  await demo.prepareAnswer('EWallet/FundTransfer', { body: { Status: -1, e: 'Locked.' } });
  await send.click();
  await enter(page, '2468');
  await send.click();
  await expect(modal(page)).toContainText('$\u00a050.00 · R&D Kitchen');
});

test('money whose answer got lost goes out once, also when the page was opened anew', async ({ demo, page }) => {
  await demo.setCompleteness(); // forms then have one-time keys
  // This page comes first so that going back leaves the transfer form. The form that opens later
  // is then a new one, not the one whose answer got lost.
  await openAsCustomer(page, demo, maren, '/reward-points');
  await expect(rows(page).first()).toBeVisible();
  await openWithState(page, '/fund-transfer');
  await enter(page, '2468');
  const send = async () => {
    await field(page, 'admin.customerreport.memid').pressSequentially('R&D ');
    await button(page, 'R&D Kitchen').click();
    await field(page, 'Account.Login.Fields.EnterAmount').fill('10');
    await field(page, 'Account.Login.Fields.EnterRemark').fill('Cake');
    await button(page, label('common.send')).click();
  };
  const path = '**/EWallet/FundTransfer';
  // The server carries out the transfer before the connection breaks. The route stays until it is
  // removed, so automatic repetitions lose their answers too.
  const loseAnswers = () => page.route(path, (route) => route.fetch().then(() => route.abort('connectionreset')));
  const unknown = page.getByRole('alertdialog').filter({ hasText: label('sent.unanswered') });
  await loseAnswers();
  await send();
  await unknown.getByRole('button', { name: 'OK' }).click();
  await page.unroute(path);
  await page.goBack();
  await expect(rows(page).first()).toBeVisible();
  await openWithState(page, '/fund-transfer');
  // The same transfer is typed again into a fresh form. It is reported as done, but the wallet
  // below has gone from 195.19 to 185.19, so only one of the two took money.
  await send();
  await expect(modal(page)).toContainText(`${label('Admin.Ewallet.AmountTransfered')} $\u00a010.00`);
  await demo.setCompleteness('least'); // forms now have no key, so a repeated request would send the money twice
  await closePopup(page);
  await expect(modal(page)).toHaveCount(0); // the focus has returned to the button
  await expect(frontPage(page).locator('app-wallet-sum')).toContainText('$\u00a0185.19');

  // How many requests the first part needed is left open, therefore only the growth from here on
  // is compared.
  const before = (await sent(demo, 'FundTransfer')).length;
  await loseAnswers();
  await send();
  // Without a key the page can't find out by repeating, so it sends the customer to the statement.
  // Exactly one more request proves that it didn't try anyway.
  await unknown.getByRole('button', { name: label('web.catalog.membermenu.accountstatement') }).click();
  await expect(rows(page).nth(1)).toContainText('Cake');
  expect(await sent(demo, 'FundTransfer')).toHaveLength(before + 1);
});

const png = Buffer.from('89504e470d0a1a0a', 'hex');

test('a bank transfer tops the wallet up, with a receipt that can be read again', async ({ demo, page }) => {
  await demo.runCommand('operator', 'changes configuration', { keys: { maxSizeAddMoneyBankReceipt: '2097152' } });
  await demo.runCommand('operator', 'changes wallets', { keys: { hasPasswords: false } });
  await openAsCustomer(page, demo, maren, '/add-money-report');
  await button(page, label('Account.Ewallet.AddMoney')).click();
  const send = button(page, label('Admin.TraderEwallet.AddMoney'));
  await send.click();
  await expect(says(page, 'admin.traderewallet.fields.amount.greaterthanzero')).toBeVisible();
  await expect(says(page, 'Admin.TraderEwallet.Fields.Remark.Required')).toBeVisible();
  await expect(says(page, 'Member.AddMoney.paymoderequired')).toBeVisible();
  await field(page, 'Admin.TraderEwallet.Fields.Amount').fill('50');
  // 50 is below the minimum of $ 100.00, which the form reports before anything is sent.
  await expect(
    frontPage(page).getByText(`${label('admin.traderewallet.fields.amount.lessthan')} $ 100.00`),
  ).toBeVisible();
  await field(page, 'Admin.TraderEwallet.Fields.Amount').fill('120.50');
  await field(page, 'Admin.TraderEwallet.Fields.Remark').fill('Weekend');

  await frontPage(page)
    .getByRole('radio', { name: label('admin.payoutbanktransfer') })
    .click();
  const upload = async (name: string, buffer: Buffer) => {
    // The wait has to begin before the click, or the event could pass unnoticed. It is awaited
    // only afterwards, since the click is what causes it.
    const chooser = page.waitForEvent('filechooser');
    await frontPage(page).locator('.attach').click();
    await (await chooser).setFiles({ name, mimeType: 'image/png', buffer });
  };
  // One byte more than the configured 2,097,152 is too much.
  await upload('huge.png', Buffer.alloc(2097153, png));
  await expect(toast(page)).toContainText('up to 2 MB');
  await upload('a.png', png);
  await expect(toast(page)).toContainText(label('Receipt.uploaded.successfully'));
  // The refused second file must leave the first one attached, so the name on the page is still
  // a.png.
  await demo.prepareAnswer('EWallet/AddMoneyBankTransferProofWeb', { body: { Status: 0, e: 'No more paper.' } });
  await upload('b.png', png);
  await expect(toast(page)).toContainText('No more paper.');
  await expect(frontPage(page).locator('.attach')).toHaveText('a.png');
  // The first proof that reached the server is a.png, so the file that was too large was stopped
  // in the browser.
  const [proof] = await sent(demo, 'AddMoneyBankTransferProofWeb');
  const Base64 = `data:image/png;base64,${png.toString('base64')}`;
  expect(proof).toEqual({ s: { Base64, FileName: 'a.png', Extension: 'image/png', Size: png.length } });

  await frontPage(page)
    .getByRole('button', { name: label('Admin.TraderEwallet.Fields.tranfertobank') })
    .click();
  await page.getByRole('button', { name: 'Union of Artisans Bank' }).click();
  await field(page, 'Admin.TraderEwallet.Fields.transactionid').fill('T-1');
  await field(page, 'Admin.TraderEwallet.Fields.transactiondate').fill('01/02/2024');
  await send.dblclick();
  await expect(modal(page)).toContainText(label('admin.ewallet.addmoneyrquestsentsuccessfully'));
  const requests = await sent<{ s: AddEWalletMoneyModel }>(demo, 'EWalletMemberAddMoney');
  expect(requests).toHaveLength(1);
  // The date was typed with slashes and is sent with hyphens. The branch was never typed, so it
  // comes with the chosen bank.
  expect(requests[0].s).toMatchObject({
    AccountBalance: '$\u00a0255.19',
    Paymode: 'Payments.BankTransfer',
    BankName: 'Union of Artisans Bank',
    BranchName: 'Station Square',
    ChequeDDNo: 'T-1',
    ChequeDDDate: '01-02-2024',
    pictureId: 1,
  });
  await closePopup(page);

  const topUp = rows(page).first();
  await expect(topUp).toContainText('$\u00a0120.50');
  await expect(topUp).toContainText(label('wallet.status.pending'));
  const lists = await sent<AddMoneyReportRequest>(demo, 'EwalletAddMoneyReport');
  // Requests for later pages are left out. What remains shows that the report was loaded from its
  // start twice.
  expect(lists.filter(({ StartIndex }) => !StartIndex).map(({ Paymode }) => Paymode)).toEqual([null, '']);
  // The popup may open during the click, so both are started together and neither waits for the
  // other first.
  const [receipt] = await Promise.all([
    page.waitForEvent('popup'),
    topUp.getByText(label('admin.common.view')).click(),
  ]);
  expect(await (await page.request.get(receipt.url())).body()).toEqual(png);
  // After the clock has moved on, the top-up counts: 255.19 + 120.50 = 375.69.
  await demo.advanceClock(5);
  await openWithState(page, '/wallet-account-statement');
  await expect(frontPage(page).locator('app-wallet-balance h2')).toHaveText('$\u00a0375.69');
});

test('a cancelled top-up loses its button, and a late answer adds nothing to the new list', async ({ demo, page }) => {
  await demo.runCommand('operator', 'changes wallets', { keys: { hasPasswords: false } });
  await openAsCustomer(page, demo, maren, '/add-money-report');
  // A locator looks for its element anew each time it is used, so this is whichever row is first
  // then, even after the list was loaded again.
  const topUp = rows(page).first();
  const cancel = topUp.locator('ion-button');
  const confirm = async () => {
    await cancel.click();
    await page
      .locator('ion-alert')
      .getByRole('button', { name: label('common.yes') })
      .click();
  };
  await scrollUntilLoaded(page, rows(page), 12);
  // The long delay keeps the request under way while the next steps look at the spinner and click
  // once more.
  await demo.prepareAnswer('EWallet/CancelAddMoneyRequest', { delay: 1000, body: { Status: 0, e: 'Not just now.' } });
  await demo.prepareAnswer('EWallet/EwalletAddMoneyReport', { delay: 3000 }); // the list is loaded again after a refusal
  await confirm();
  await expect(cancel.locator('app-button-spinner')).toBeVisible();
  // The button is busy, so this click must not open a second question.
  await cancel.click();
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await expect(toast(page)).toContainText('Not just now.');

  // The second attempt succeeds while the list asked for after the refusal is still on its way.
  // That list may be older than the cancellation.
  await confirm();
  await expect(modal(page)).toContainText(label('Admin.Ewallet.RejectApproveMoneyRequest'));
  await closePopup(page);
  await expect(topUp).toContainText(label('wallet.status.rejected'));
  await expect(cancel).toHaveCount(0);
  // By the end of this pause the delayed list has arrived. It must neither bring the button back
  // nor append rows that are already there.
  await page.waitForTimeout(3000);
  await expect(cancel).toHaveCount(0);
  const shown = await rows(page).allTextContents();
  expect(new Set(shown).size).toBe(shown.length);
  // One request was refused and one succeeded. The click on the busy button sent none.
  expect(await sent(demo, 'CancelAddMoneyRequest')).toHaveLength(2);
});

for (const [path, action, outcome] of [
  ['/add-money-report', 'CancelAddMoneyRequest', 'Admin.Ewallet.RejectApproveMoneyRequest'],
  ['/encash-report', 'EwalletEncashRequestCancle', 'Admin.Ewallet.RequestCancelledSuccessfully'],
]) {
  test(`a cancellation whose answer got lost is told as what it is: ${path}`, async ({ demo, page }) => {
    await demo.runCommand('operator', 'changes wallets', { keys: { hasPasswords: false } });
    await openAsCustomer(page, demo, maren, path);
    // Every answer to this action is lost, those to repetitions included. The page must still
    // report the actual outcome, in a modal and without an error toast.
    await page.route(`**/EWallet/${action}`, (route) => route.fetch().then(() => route.abort('connectionreset')));
    await rows(page).first().locator('ion-button').click();
    await page
      .locator('ion-alert')
      .getByRole('button', { name: label('common.yes') })
      .click();
    await expect(modal(page)).toContainText(label(outcome));
    await expect(toast(page)).toHaveCount(0);
  });
}

test('a withdrawal holds its money until the operator has paid it out', async ({ demo, page }) => {
  await demo.runCommand('operator', 'changes wallets', { keys: { hasPasswords: false } });
  await openAsCustomer(page, demo, maren, '/encash-report');
  await button(page, label('Account.EwalletAmountRequestTransaction')).click();
  await field(page, 'Account.Login.Fields.EnterRemark').fill('New shoes');
  const ask = async (amount: string) => {
    await field(page, 'Account.Login.Fields.EnterAmount').fill(amount);
    await button(page, label('Admin.TraderEwallet.AddMoney')).dblclick();
  };
  // The money is spent after the form has opened. Its own figure of 195.19 allows 195, so the
  // refusal has to come from the server: 195.19 - 10 = 185.19.
  await demo.runCommand('customer', 'spends', { customerId: maren, amount: 10 });
  await ask('195');
  await expect(modal(page)).toContainText('You can withdraw up to $\u00a0185.19.');
  await closePopup(page);
  await expect(frontPage(page).locator('app-wallet-sum')).toContainText('$\u00a0185.19');
  // A customer who goes back at once finds the request in the list, even if the server finishes it only after it has
  // sent the list.
  await page.route('**/EwalletAmountRequestTransaction', async (route) => {
    await page.waitForResponse('**/EwalletEncashmentReportModel');
    await route.continue();
  });
  await ask('100');
  await button(page, 'Back').click();
  await expect(toast(page)).toContainText(label('Admin.Ewallet.RequestSentSuccessfully'));
  const payout = rows(page).first();
  await expect(payout).toContainText('$\u00a0100.00');
  await openWithState(page, '/wallet-account-statement');
  // The waiting request already lowers what is shown: 185.19 - 100 = 85.19.
  await expect(frontPage(page).locator('app-wallet-balance')).toContainText('$\u00a085.19');
  await page.goBack();
  await expect(payout).toContainText(label('wallet.status.pending'));

  // The payout is confirmed when the clock moves on, but the page still offers the button to
  // cancel it. The click must end in an explanation and the current status, not in a cancellation.
  await demo.advanceClock(5);
  await payout.locator('ion-button').click();
  await page
    .locator('ion-alert')
    .getByRole('button', { name: label('common.yes') })
    .click();
  await expect(modal(page)).toContainText(label('Admin.Ewallet.RequestConfirmedByAdmin'));
  await closePopup(page);
  await expect(payout).toContainText(label('wallet.status.confirmed'));
  await openWithState(page, '/wallet-account-statement');
  await expect(rows(page).first()).toContainText('-$\u00a0100.00');
});

test('the status of a reply decides, whatever is said beside it, and balances may be numbers', async ({
  demo,
  page,
}) => {
  const statement = 'EWallet/FetchAccountStatement';
  const password = (one: string) => field(page, `Admin.Customers.Customers.List.${one}Password`);
  // The page has to ask for a new password because of this status, not because it reads the
  // message.
  await demo.prepareAnswer(statement, { body: { Status: 0, e: 'There is no password.', r: '' } });
  await openAsCustomer(page, demo, maren, '/wallet-account-statement');
  await expect(password('New')).toBeVisible();
  // Nobody has typed a password yet, although the message sounds like it. The page just asks for
  // one.
  await demo.prepareAnswer('EWallet/EwalletPasswordStatus', { body: { Status: 3, e: 'That is not the password.' } });
  await openWithState(page, '/wallet-change-password');
  await expect(password('Enter')).toBeVisible();
  // The balances are plain numbers here and not formatted texts. A zero must appear as $ 0.00 and
  // not be taken for a missing value.
  const balances = { PasswordEnabled: false, AccountBalance: 0, ActualBalance: 0, PendingEncash: 12.5 };
  await demo.prepareAnswer(statement, { body: { r: encryptJson(balances) } });
  await page.goBack();
  await expect(frontPage(page).locator('app-wallet-balance').getByText('$')).toHaveText([
    '$\u00a00.00',
    '$\u00a00.00',
    '$\u00a012.50',
  ]);
});

test('points show what they are worth, whatever its currency is called', async ({ demo, page }) => {
  // The points start at 0 again in each answer, so entries of different pages are identical. All
  // 25 must be shown, and none dropped as a repetition.
  const points = (length: number) =>
    Array.from({ length }, (_, index) => ({
      CreatedOn: '2027-01-01T12:00:00',
      Points: index,
      PointsBalance: 9,
      Message: '',
    }));
  // The amount contains $&, which would insert the matched text if the page used it as an ordinary
  // replacement string.
  const notes = { RewardPointsBalance: 9, RewardPointsAmount: '$&5' };
  for (const length of [10, 10, 5]) {
    const history = { RewardPoints: points(length), ...notes };
    await demo.prepareAnswer('Order/CustomerRewardPoints', { body: { Status: 1, r: encryptJson(history) } });
  }
  await openAsCustomer(page, demo, maren, '/reward-points');
  await scrollUntilLoaded(page, rows(page), 25);
  await expect(
    frontPage(page).getByRole('heading', { name: 'You have 9 points, worth $&5', exact: true }),
  ).toBeVisible();
  const asked = await demo.requests('Order/CustomerRewardPoints');
  // The third answer has only 5 entries, which ends the list, so there is no fourth request.
  expect(asked.map(({ request }) => request)).toEqual([{ c: '1' }, { c: '2' }, { c: '3' }]);
});
