import type { CapacitorConfig } from '@capacitor/cli';

const config: CapacitorConfig = {
  /** The id in both stores. It can't be changed after the first release, and `cap add` copies it into the projects. */
  appId: 'example.korvalo.customer',
  appName: 'Korvalo',
  webDir: 'dist/korvalo/browser',
  android: { minWebViewVersion: 119 }, // like Chrome in the `browserslist` of package.json
  plugins: {
    // The pages are light, whatever the phone's own mode, and reach from edge to edge.
    SystemBars: { initialViewportFitValueHint: 'cover', style: 'LIGHT' },
  },
};

export default config;
