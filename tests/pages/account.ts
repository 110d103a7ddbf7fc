import type { Lines } from '../table/lines.ts';

export const lines: Lines = {
  'sign-in': { as: 0 },
  'sign-up': { as: 0 },
  'signupprivacy-policy': { as: 0, at: 'sign-up', taps: ['View'], fixed: ['Notifications'] },
  'verify-otp': { as: 0 },
};
