/*
 * Plays the bank's side of a payment. paymentPage shows the amount and a button for each way in
 * which the payment can end. The script of the page posts the chosen outcome to the page's own
 * URL, and endPayment ends the payment and returns the encrypted status. The script then puts that
 * status into localStorage, where the application can pick it up.
 */
import { encrypt } from '../cipher.ts';
import { formatAmount } from '../market/money.ts';
import { outcomes, type Outcome, type Payments } from '../market/payments.ts';
import { BadRequest } from '../refusal.ts';
import { escapeHtml, languages, translate, type LanguageId } from '../texts.ts';

// The page of the payment provider. Nobody pays real money: the visitor chooses how the payment ends.

const texts = {
  title: ['Secure payment', 'Pago seguro', 'دفع آمن'],
  toPay: ['To pay', 'A pagar', 'المبلغ المطلوب'],
  explanation: [
    'This page plays the bank. Decide how the payment ends.',
    'Esta página hace de banco. Decide cómo termina el pago.',
    'هذه الصفحة تمثّل البنك. قرّر كيف تنتهي عملية الدفع.',
  ],
  success: ['Pay now', 'Pagar ahora', 'ادفع الآن'],
  pending: ['Pay by slow transfer', 'Pagar por transferencia lenta', 'ادفع بتحويل بطيء'],
  fail: ['Decline the card', 'Rechazar la tarjeta', 'ارفض البطاقة'],
  expired: ['Let the time run out', 'Dejar pasar el tiempo', 'دع الوقت ينتهي'],
  reason: ['Reason', 'Motivo', 'السبب'],
  declined: ['Your bank has declined the card.', 'Tu banco ha rechazado la tarjeta.', 'رفض البنك بطاقتك.'],
  done: ['Done. You can close this page.', 'Listo. Puedes cerrar esta página.', 'تم. يمكنك إغلاق هذه الصفحة.'],
  failed: [
    'That didn’t reach the bank. Please try again.',
    'No ha llegado al banco. Inténtalo de nuevo.',
    'لم يصل الطلب إلى البنك. حاول مرة أخرى.',
  ],
  replaced: [
    'You have begun another payment since. Nothing has been charged here.',
    'Has empezado otro pago después. Aquí no se ha cobrado nada.',
    'لقد بدأت عملية دفع أخرى بعد ذلك. لم يُخصم أي مبلغ هنا.',
  ],
  alreadyEnded: [
    'This payment is over. Go back to your order.',
    'Este pago ya ha terminado. Vuelve a tu pedido.',
    'انتهت عملية الدفع هذه. ارجع إلى طلبك.',
  ],
} as const;

/**
 * The amount is always written from left to right, so that its digits and currency keep their
 * order on the Arabic page too.
 */
const styles = `
  :root { color-scheme: light; font: 1rem/1.45 system-ui, sans-serif; color: #1c1b18; background: #f4f3f0; }
  body { max-width: 26rem; margin: 0 auto; padding: 1.5rem 1rem; }
  main { display: grid; gap: .75rem; padding: 1.25rem; border-radius: 1.25rem; background: #fff; }
  h1 { margin: 0 0 1rem; font-size: 1.125rem; }
  p { margin: 0; }
  .amount { display: flex; justify-content: space-between; align-items: baseline; }
  .amount b { direction: ltr; font-size: 1.75rem; }
  small, label { color: #5e5a52; font-size: .875rem; }
  button, input { width: 100%; min-height: 3rem; box-sizing: border-box; border-radius: .875rem; font: inherit; }
  button { border: 0; background: #efeeea; color: inherit; font-weight: 600; cursor: pointer; }
  button.go { background: #0b7a49; color: #fff; }
  button:disabled { opacity: .5; cursor: default; }
  button:focus-visible, input:focus-visible { outline: 3px solid #1c1b18; outline-offset: 2px; }
  input { margin-top: .25rem; padding: 0 .875rem; border: 1px solid #cfcbc3; }
`;

/**
 * The script of the payment page. When the page has loaded, the application deletes the status of an earlier payment.
 * The buttons are disabled until then, otherwise the new status could be deleted too.
 */
const script = `
  const buttons = document.querySelectorAll('button');
  const showStatus = (text) => (document.querySelector('[role=status]').textContent = text);
  const tellApplication = (status) => {
    try {
      localStorage.setItem('reqstatus', status);
    } catch {
      // The browser refuses storage. When this page closes, the application asks the server.
    }
  };
  const setEnabled = (isOn) => buttons.forEach((one) => (one.disabled = !isOn));
  addEventListener('load', () => setEnabled(true));
  document.querySelector('form').addEventListener('submit', async (event) => {
    event.preventDefault();
    setEnabled(false);
    const body = JSON.stringify({ outcome: event.submitter.value, reason: document.querySelector('input').value });
    try {
      const reply = await fetch(location.href, { method: 'POST', body });
      const isReplaced = reply.status === 400; // the customer has begun another payment since
      if (!reply.ok && !isReplaced) throw new Error(reply.status);
      if (reply.ok) tellApplication(await reply.json());
      document.querySelector('form').remove();
      showStatus(isReplaced ? document.body.dataset.replaced : document.body.dataset.done);
    } catch {
      setEnabled(true);
      showStatus(document.body.dataset.failed);
    }
  });
`;

/**
 * Wraps the content in the page shell that the payment form and the plain message share. The
 * content is inserted as it is, so callers have to escape whatever they put into it.
 */
function pageHtml(language: LanguageId, content: string): string {
  // Language ids start at 1 and the array at 0, so language 1 is `languages[0]`.
  const { Rtl: isRtl, code } = languages[language - 1];
  const text = (name: keyof typeof texts) => escapeHtml(translate(texts[name], language));
  // The script is the same text for all languages. It reads its three messages from the data
  // attributes of the body, so their names must match those in the script: `data-failed` becomes
  // `dataset.failed`.
  return `<!doctype html>
<html lang="${code}" dir="${isRtl ? 'rtl' : 'ltr'}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${text('title')}</title>
<style>${styles}</style>
<body data-done="${text('done')}" data-failed="${text('failed')}" data-replaced="${text('replaced')}">
<main>
<h1>${text('title')}</h1>
${content}
</main>
`;
}

/** The payment page. If the token is unknown or the payment has already ended, it shows only a message. */
export function paymentPage(payments: Payments, paymentToken: string): string {
  const payment = payments.find(paymentToken);
  // A payment has a status once it has ended. Then the form is left out, so that a reloaded page
  // offers no second choice. An unknown token has no language, so its message is in language 1.
  if (!payment || payment.status)
    return pageHtml(payment?.language ?? 1, `<p>${translate(texts.alreadyEnded, payment?.language ?? 1)}</p>`);
  const { amount, currency, language } = payment;
  const text = (name: keyof typeof texts) => escapeHtml(translate(texts[name], language));
  // The outcome serves twice: as the value that the script posts, and as the key of the label in
  // `texts`. A new outcome therefore needs an entry there. The buttons start disabled, and the
  // script enables them after loading.
  const button = (outcome: Outcome, cssClass = '') =>
    `<button value="${outcome}" class="${cssClass}" disabled>${text(outcome)}</button>`;
  // The status paragraph is outside the form, because the script removes the form at the end and
  // then writes its message there. The reason is filled in already, so a card can be declined with
  // one click. It is posted with the other outcomes too.
  return pageHtml(
    language,
    `<p class="amount">${text('toPay')} <b>${formatAmount(amount, currency)}</b></p>
<p role="status"></p>
<form style="display: grid; gap: .75rem">
${button('success', 'go')}
${button('pending')}
<small>${text('explanation')}</small>
<label>${text('reason')}<input value="${text('declined')}"></label>
${button('fail')}
${button('expired')}
</form>
<script>${script}</script>`,
  );
}

/** Ends a payment with the outcome that was chosen on its page. Returns the encrypted status for the application. */
export function endPayment(payments: Payments, paymentToken: string, body: string): string {
  // The token comes from the caller and the choice from the body, which is the JSON that the
  // page's script posts: `{"outcome":"fail","reason":"…"}`.
  const payment = payments.find(paymentToken);
  const { outcome, reason } = JSON.parse(body) as { outcome: Outcome; reason: string };
  // The type given to the parsed body isn't checked at run time, so the outcome is compared with
  // the known ones here. Nothing has been changed yet when this refuses.
  if (!payment || !outcomes.includes(outcome)) throw new BadRequest('There is no such payment.');
  // The reason can be any JSON value, so it is made a string before it is passed on. The script
  // expects the reply as JSON and stores the decoded string unchanged.
  return encrypt(payments.end(payment, outcome, String(reason)));
}
