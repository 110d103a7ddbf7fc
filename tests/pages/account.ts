import { UserRegistrationType } from '../../src/common/enums.ts';
import type { PageCases } from '../table/page-cases.ts';

export const cases: PageCases = {
  'app/tabs/profile': {},
  'change-password': {},
  'edit-profile': { englishTexts: ['Preferences', 'Signature'] },
  'forgot-password': { as: 0 },
  'sign-in': { as: 0 },
  'sign-in by phone number': {
    as: 0,
    at: 'sign-in',
    prepare: (demo) =>
      demo.runCommand('operator', 'changes sign-in', {
        keys: { PhoneEnabled: true, UserRegistrationType: UserRegistrationType.MobileNumber },
      }),
  },
  'sign-up': { as: 0 },
  'signup-success': { as: 0 },
  'signupprivacy-policy': { as: 0, at: 'sign-up', taps: ['View'], englishTexts: ['Notifications'] },
  'social-sign-in': { as: 0 },
  'verify-mobile': {
    as: 0,
    englishTexts: ['Verify Mobile'],
  },
  'verify-otp': { as: 0 },
};
