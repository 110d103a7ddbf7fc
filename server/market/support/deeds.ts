/*
 * Connects the names of support deeds with the methods that carry them out.
 */
import type { Deeds } from '../deed.ts';

export const supportDeeds: Deeds = {
  'support answers ticket': ({ tickets }, { text, ticketId }) => tickets.answer(ticketId, text),
  'operator answers question': ({ enquiries }, { customerId, text }) => enquiries.answer(customerId, text),
};
