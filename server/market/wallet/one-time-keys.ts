import { Refusal } from '../../refusal.ts';

interface KeyedForm {
  OneTimeKey?: string;
}

const keyAlreadyUsedText = [
  'We already have this request. Open the page again to make another one.',
  'Ya tenemos esta solicitud. Vuelve a abrir la página para hacer otra.',
  'وصلنا هذا الطلب من قبل. افتح الصفحة من جديد لإرسال طلب آخر.',
] as const;

/**
 * Makes sure that a form about money is processed only once, even if it is sent twice. Each form gets a key of its own.
 */
export class OneTimeKeys {
  private lastKey = 0;
  private readonly processedForms = new Map<string, { content: string; reply: unknown }>();

  /** Creates the key for a new form. */
  next(): string {
    return String(++this.lastKey);
  }

  /**
   * Processes a form with the action. If the same form comes again, the first reply is returned. If the action refuses
   * the form, the customer can correct it and send it again with the same key.
   */
  runOnce<Reply>(customerId: number, form: KeyedForm, action: () => Reply): Reply {
    if (!form.OneTimeKey) return action();
    const key = `${customerId} ${form.OneTimeKey}`;
    const content = JSON.stringify(form);
    const processed = this.processedForms.get(key);
    if (processed && processed.content !== content) throw new Refusal(keyAlreadyUsedText);
    const reply = processed ? (processed.reply as Reply) : action();
    this.processedForms.set(key, { content, reply });
    return reply;
  }
}
