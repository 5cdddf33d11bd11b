import type { PluginListenerHandle } from '@capacitor/core';

/** Ends a plugin's listener at once, also while the plugin is still being loaded. */
export function listenThrough(listening: Promise<PluginListenerHandle>): () => void {
  return () => {
    void listening.then((handle) => handle.remove());
  };
}
