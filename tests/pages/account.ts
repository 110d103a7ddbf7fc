import { UserRegistrationType } from '../../src/common/enums.ts';
import type { Lines } from '../table/lines.ts';

export const lines: Lines = {
  'app/tabs/profile': {},
  'change-password': {},
  'edit-profile': { fixed: ['Preferences', 'Signature'] },
  'forgot-password': { as: 0 },
  'sign-in': { as: 0 },
  'sign-in by phone number': {
    as: 0,
    at: 'sign-in',
    given: (demo) =>
      demo.do('operator', 'changes sign-in', {
        keys: { PhoneEnabled: true, UserRegistrationType: UserRegistrationType.MobileNumber },
      }),
  },
  'sign-up': { as: 0 },
  'signup-success': { as: 0 },
  'signupprivacy-policy': { as: 0, at: 'sign-up', taps: ['View'], fixed: ['Notifications'] },
  'social-sign-in': { as: 0 },
  'verify-mobile': {
    as: 0,
    fixed: ['Verify Mobile'],
  },
  'verify-otp': { as: 0 },
};
