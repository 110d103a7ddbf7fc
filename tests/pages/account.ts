/*
 * The sign-in and account pages as entries of the table that tests/pages.spec.ts merges and runs,
 * with one test per key. Entries for visitors who haven't signed in set `customerId` to 0.
 */
import { UserRegistrationType } from '../../src/common/enums.ts';
import type { PageCases } from '../table/page-cases.ts';

export const cases: PageCases = {
  'app/tabs/profile': {},
  'change-password': {},
  'edit-profile': { englishTexts: ['Preferences', 'Signature'] },
  'forgot-password': { customerId: 0 },
  'sign-in': { customerId: 0 },
  'sign-in by phone number': {
    customerId: 0,
    pagePath: 'sign-in',
    // Without this change of settings, the entry would visit the same path as 'sign-in' in the
    // same state.
    prepare: (demo) =>
      demo.runCommand('operator', 'changes sign-in', {
        keys: { PhoneEnabled: true, UserRegistrationType: UserRegistrationType.MobileNumber },
      }),
  },
  'sign-up': { customerId: 0 },
  'signup-success': { customerId: 0 },
  'signupprivacy-policy': { customerId: 0, pagePath: 'sign-up', taps: ['View'], englishTexts: ['Notifications'] },
  'social-sign-in': { customerId: 0 },
  'verify-mobile': {
    customerId: 0,
    englishTexts: ['Verify Mobile'],
  },
  'verify-otp': { customerId: 0 },
};
