import { createRoot } from 'react-dom/client';

import { RootApp } from '#app/RootApp.tsx';
import { routes } from '#app/routes.ts';
import { loadSavedMember } from '#core/member_store.ts';
import { replaceAllPages } from '#core/navigation/navigation.ts';
import { loadPage } from '#core/navigation/PageStack.tsx';

const root = document.getElementById('root');
if (!root) throw new Error('The page has no element "root".');
// The splash takes over from the still frame in index.html within one frame, so both must be there first.
await Promise.all([loadPage(routes, 'SplashScreen'), loadSavedMember()]);
replaceAllPages('SplashScreen');
createRoot(root).render(<RootApp />);
