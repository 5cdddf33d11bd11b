import type { CapacitorConfig } from '@capacitor/cli';

import project from './package.json' with { type: 'json' };

const config: CapacitorConfig = {
  appId: 'com.zumbal.app',
  appName: 'Zumbal',
  webDir: 'dist',
  // What shows behind a closing keyboard, also on a phone in its dark mode.
  backgroundColor: '#ffffff',
  android: { minWebViewVersion: project.oldestSystems.webView },
  ios: {
    // Capacitor's own receiver would take the pushes from their plugin, and drop them.
    handleApplicationNotifications: false,
    // It serves Android alone: an iPhone is only asked whether the app may track.
    includePlugins: Object.keys(project.dependencies).filter(
      (name) => name !== '@capacitor-community/advertising-id',
    ),
  },
  plugins: {
    // The first pages are light, also on a phone in its dark mode, and reach below the notch from the first frame on.
    StatusBar: { style: 'LIGHT' },
    SystemBars: { style: 'LIGHT', initialViewportFitValueHint: 'cover' },
    FirebaseAuthentication: { providers: ['google.com', 'facebook.com', 'apple.com'] },
  },
  experimental: {
    ios: {
      // Xcode names a package after its folder, and this one's folder has another package's name.
      spm: { packageOptions: { '@capacitor-firebase/authentication': { symlink: true } } },
    },
  },
};

export default config;
