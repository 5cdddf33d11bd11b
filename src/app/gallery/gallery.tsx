import { createRoot } from 'react-dom/client';

import { GalleryPage } from './GalleryPage.tsx';

// The development server shows gallery.html at /gallery. A build takes in only what index.html leads to.
const root = document.getElementById('root');
if (root) createRoot(root).render(<GalleryPage />);
