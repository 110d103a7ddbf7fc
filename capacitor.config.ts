import type { CapacitorConfig } from '@capacitor/cli';

const config: CapacitorConfig = {
  appId: 'example.korvalo.customer',
  appName: 'Korvalo',
  webDir: 'dist/korvalo/browser',
};

export default config;
