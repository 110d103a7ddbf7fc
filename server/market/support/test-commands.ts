/*
 * Connects the names of test commands with the methods that answer tickets and questions.
 */
import type { TestCommands } from '../test-command.ts';

export const supportTestCommands: TestCommands = {
  'support answers ticket': ({ tickets }, { text, ticketId }) => tickets.answer(ticketId, text),
  'operator answers question': ({ enquiries }, { customerId, text }) => enquiries.answer(customerId, text),
};
