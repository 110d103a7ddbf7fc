import type { CapacitorConfig } from '@capacitor/cli';

const config: CapacitorConfig = {
  appId: 'example.korvalo.customer',
  appName: 'Korvalo',
  webDir: 'dist/korvalo/browser',
  plugins: {
    // The pages are light, whatever the phone's own mode, and reach from edge to edge.
    SystemBars: { initialViewportFitValueHint: 'cover', style: 'LIGHT' },
  },
};

export default config;
