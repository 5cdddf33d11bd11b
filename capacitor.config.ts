import type { CapacitorConfig } from '@capacitor/cli';

const config: CapacitorConfig = {
  appId: 'com.zumbal.app',
  appName: 'Zumbal',
  webDir: 'dist',
  // What shows behind a closing keyboard, also on a phone in its dark mode.
  backgroundColor: '#ffffff',
};

export default config;
