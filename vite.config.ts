import { readFileSync } from 'node:fs';
import { relative, resolve } from 'node:path';

import react from '@vitejs/plugin-react';
import { defineConfig, normalizePath, type Plugin } from 'vite';

import project from './package.json' with { type: 'json' };
import { readSettings } from './scripts/settings.mjs';

/** A file of the project by the name that the build has for it: with "/", also on Windows. */
const fileInBuild = (file: string) => normalizePath(resolve(import.meta.dirname, file));

const localSettings = fileInBuild('settings/local.json');

function installationSettings(file: string | undefined): Plugin {
  let isUsed = false;
  return {
    name: 'installation-settings',
    enforce: 'pre',
    load(id) {
      if (!file || id !== localSettings) return null;
      isUsed = true;
      this.addWatchFile(resolve(file));
      return JSON.stringify(readSettings(file));
    },
    generateBundle() {
      if (file && !isUsed) this.error(`The settings in ${file} haven't reached the app.`);
    },
  };
}

/** The browser gets all functions ready while a file arrives, and not one by one when a tap first needs them. */
const functionsReadyOnArrival: Plugin = {
  name: 'functions-ready-on-arrival',
  generateBundle: {
    order: 'post',
    handler(_options, files) {
      for (const file of Object.values(files)) {
        // It only counts as the first line.
        if (file.type === 'chunk') file.code = `//# allFunctionsCalledOnLoad\n${file.code}`;
      }
    },
  },
};

/** Also where the shell has another one: React would bring its checks along. */
const production: Plugin = {
  name: 'production',
  apply: 'build',
  config() {
    process.env['NODE_ENV'] = 'production';
  },
};

/** What the oldest phones lack and no build can lower, wherever it comes from: our own code is checked by its types too. */
const newerMethods =
  /\.(?:toSorted|toReversed|toSpliced|isWellFormed)\(|\b(?:Object|Map)\.groupBy\b|\bPromise\.(?:withResolvers|try)\b|\bArray\.fromAsync\b|\bURL\.canParse\b|\bAbortSignal\.any\b|\(\?<[=!]/;

const forOldestSystems: Plugin = {
  name: 'for-oldest-systems',
  apply: 'build',
  generateBundle: {
    order: 'post',
    handler(_options, files) {
      for (const file of Object.values(files)) {
        const code = file.type === 'chunk' ? file.code : file.fileName.endsWith('.js') && String(file.source);
        const [method] = (code && newerMethods.exec(code)) || [];
        if (method) this.error(`${file.fileName} has "${method}", which the oldest phones don't know.`);
        // They don't know "clip" either, and would show what it hides, nor how a scrollbar is hidden today.
        if (file.type === 'asset' && file.fileName.endsWith('.css'))
          file.source = String(file.source)
            .replaceAll('overflow:clip', 'overflow:hidden;overflow:clip')
            .replaceAll(
              /([^{}]+)\{[^{}]*scrollbar-width:none[^{}]*\}/g,
              '$&:is($1)::-webkit-scrollbar{display:none}',
            );
      }
    },
  },
};

/**
 * Takes the place of Vite's preloads, under their names: browsers don't ask again for what they have preloaded in vain.
 * The second one is for an import of which only a part is used.
 */
const codeFetchedFirst: Plugin = {
  name: 'code-fetched-first',
  apply: 'build',
  enforce: 'pre',
  load: (id) =>
    id === '\0vite/preload-helper.js'
      ? `import { importOnceThere } from '/src/platform/code_files.ts';
         export const __vitePreload = importOnceThere;
         export const __vitePreloadThunk = (load, files) => importOnceThere(load, files).then((use) => use?.());`
      : null,
};

/**
 * The still logo shows as soon as the page itself has come: what it needs stands in the page, and the styles of all other
 * pages, which hold up what comes after them, at its end.
 */
const firstFrameAtOnce: Plugin[] = [
  {
    name: 'first-frame-in-page',
    transformIndexHtml: {
      order: 'pre',
      handler: (page) =>
        page.replace(
          '<link rel="stylesheet" href="/src/ui_kit/styles/column.css" />',
          `<style>${readFileSync(resolve(import.meta.dirname, 'src/ui_kit/styles/column.css'), 'utf8')}</style>`,
        ),
    },
  },
  {
    name: 'other-styles-at-the-end',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler(page) {
        const [styles = ''] = /<link rel="stylesheet"[^>]*>/.exec(page) ?? [];
        return (
          page
            .replace(styles, '')
            .replace('</body>', `${styles}</body>`)
            // WebKit can't run what it has preloaded in vain, not even after a reload.
            .replaceAll(
              /<link rel="modulepreload" crossorigin href=("[^"]*")>/g,
              '<script type="module" crossorigin src=$1></script>',
            )
        );
      },
    },
  },
];

/** What the local back end answers itself; every other address belongs to the client. */
const backendPaths = ['api', 'uploads', 'pictures', 'outbox', 'outbox.json', 'stand-ins'];
const backendAddress = process.env['BACKEND'] ?? 'http://127.0.0.1:4600';

/** Files by their place in the project: the folders above it may have any name. */
const filesAt = (places: RegExp) => (file: string) =>
  places.test(normalizePath(relative(import.meta.dirname, file)));

/** An entry runs by itself: in a file with others, the gallery's would start the app and the other way round. */
const notAnEntry = filesAt(/node_modules|^src\/(?!main|app\/gallery)/);

/**
 * Most members pass by these pages, in this order. Each comes as one file with all that it needs and those before it
 * haven't brought, in place of dozens of small ones.
 */
const pagesInOneFile = {
  tabs: 'src/app/MainShell.tsx',
  item: 'src/discovery/product_page/ProductDetailsScreen.tsx',
  order: 'src/rentals/order/OrderDetailsScreen.tsx',
};

function inOneFile([name, page]: [string, string]) {
  const needed = new Set<string>();
  return {
    name(file: string, build: { getModuleInfo(file: string): { importedIds: string[] } | null }) {
      // All files are known by now: the first one that is asked about finds the others.
      if (needed.size === 0) {
        needed.add(fileInBuild(page));
        for (const one of needed)
          for (const next of build.getModuleInfo(one)?.importedIds ?? []) needed.add(next);
      }
      return needed.has(file) ? name : null;
    },
    test: notAnEntry,
  };
}

export default defineConfig({
  plugins: [
    installationSettings(process.env['SETTINGS']),
    production,
    react(),
    functionsReadyOnArrival,
    forOldestSystems,
    codeFetchedFirst,
    firstFrameAtOnce,
  ],
  cacheDir: process.env['CACHE'] ?? 'node_modules/.vite',
  build: {
    target: [`chrome${project.oldestSystems.webView}`, `safari${project.oldestSystems.ios}`],
    reportCompressedSize: false,
    // The list of common passwords is that large, and loaded only where one is chosen.
    chunkSizeWarningLimit: 2000,
    // All styles together weigh less than the page that waits for a second file.
    cssCodeSplit: false,
    modulePreload: {
      polyfill: false,
      // Vite names no files where there is only one.
      resolveDependencies: (file, needed) => (needed.length > 0 ? needed : [file]),
    },
    rolldownOptions: {
      // The map's worker is a build within the build, which is told as a slow plugin.
      checks: { bundlerTimings: false },
      input: process.env['GALLERY'] ? ['index.html', 'gallery.html'] : 'index.html',
      output: {
        // Blockers keep out each address with such a word in it, and a page of the app with it.
        chunkFileNames: ({ name }) => `assets/${name.replace(/analytics|tracking/i, '')}-[hash].js`,
        codeSplitting: {
          groups: [
            // All that the start needs, and nothing else: it is weighed by `npm run bench`.
            { name: 'start', tags: ['$initial'], test: notAnEntry, priority: 1 },
            // What many pages use comes in one file instead of fifty; what is heavy stays with its pages. Long lists are
            // drawn by a library, which the first pages don't need.
            {
              name: 'shared',
              test: filesAt(/^src\/(?:backend|core|platform|ui_kit)\/(?!lists\/LongList)|lucide-react/),
              minShareCount: 8,
              maxModuleSize: 12_000,
            },
            ...Object.entries(pagesInOneFile).map(inOneFile),
          ],
        },
      },
    },
  },
  server: {
    proxy: {
      [`^/(${backendPaths.join('|').replaceAll('.', '\\.')})([/?]|$)`]: {
        target: backendAddress,
        // The back end names pictures and maps by the address that it is asked at. A phone can't reach its own.
        changeOrigin: false,
      },
    },
  },
});
