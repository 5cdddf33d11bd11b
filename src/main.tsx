import { createRoot } from 'react-dom/client';

import { RootApp } from '#app/RootApp.tsx';
import { replaceAllPages } from '#core/navigation/navigation.ts';

const root = document.getElementById('root');
if (!root) throw new Error('The page has no element "root".');
replaceAllPages('SplashScreen');
createRoot(root).render(<RootApp />);
