import { createRoot } from 'react-dom/client';

import { followKeyboard } from '#platform/keyboard.ts';

// The development server shows gallery.html at /gallery, and the page stack at /gallery?stack. Of the builds, only
// that of the journeys takes it in: both are loaded like pages, so that the app itself is built as ever.
const { Shown } = new URLSearchParams(location.search).has('stack')
  ? await import('./PageStackDemonstration.tsx').then((file) => ({ Shown: file.PageStackDemonstration }))
  : await import('./GalleryPage.tsx').then((file) => ({ Shown: file.GalleryPage }));
followKeyboard();
const root = document.getElementById('root');
if (root) createRoot(root).render(<Shown />);
