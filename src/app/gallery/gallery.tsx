import { createRoot } from 'react-dom/client';

import { GalleryPage } from './GalleryPage.tsx';
import { PageStackDemonstration } from './PageStackDemonstration.tsx';

// The development server shows gallery.html at /gallery, and the page stack at /gallery?stack. Of the builds, only
// that of the journeys takes it in.
const root = document.getElementById('root');
const showsStack = new URLSearchParams(location.search).has('stack');
if (root) createRoot(root).render(showsStack ? <PageStackDemonstration /> : <GalleryPage />);
