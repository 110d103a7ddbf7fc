/*
 * Maps the texts of test commands to functions that change the market's customers and settings
 * directly. Settings are merged, so keys that a command doesn't name keep their values.
 */
import type { TestCommands } from '../test-command.ts';

export const accountTestCommands: TestCommands = {
  'customer signs in': ({ customers }, { customerId }) => customers.openSession(customers.byId(customerId)!),
  /** Changes the currency for all logins of the customer. */
  'customer chooses currency': ({ customers }, { currency, customerId }) =>
    customers.setCurrency(customers.byId(customerId)!, currency),
  'operator changes sign-in': ({ settings }, { keys }) => Object.assign(settings.customer, keys),
  'operator changes sign-up': ({ settings }, { keys }) => Object.assign(settings.registration, keys),
  'operator changes profile': ({ settings }, { keys }) => Object.assign(settings.profile, keys),
  'operator resets passwords': ({ settings }, { inApplication }) => {
    // If this is false, PasswordRecoveries.start sends a notice instead of a code and returns no
    // id.
    settings.canResetPassword = inApplication;
  },
  'operator ends login': ({ customers }, { token }) => customers.endSession(token),
  'operator deletes account': ({ customers }, { customerId }) => {
    // Takes effect at once, without the days to reconsider.
    customers.byId(customerId)!.status = 'deleted';
  },
};
