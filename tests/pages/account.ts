import type { Lines } from '../table/lines.ts';

export const lines: Lines = {
  'sign-in': { as: 0 },
  'verify-otp': { as: 0 },
};
