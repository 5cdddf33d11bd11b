import { runsOnPhone } from './device_answers.ts';

const arrivals = new Map<string, Promise<void>>();

/**
 * Stands around each `import()` in a browser; the build puts it there, and knows which files the import needs. Most
 * browsers never ask again for a module that they have missed once, but they do for what is fetched. So all files are
 * fetched first, and imported from what the browser keeps.
 */
export async function importOnceThere<Module>(
  load: () => Promise<Module>,
  files: readonly string[] = [],
): Promise<Module> {
  // A phone has all files, and would only read them twice.
  if (!runsOnPhone) await Promise.all(files.map(arrivalOf));
  return load();
}

function arrivalOf(file: string): Promise<void> {
  const known = arrivals.get(file);
  if (known) return known;
  const arrival = fetchFile(`/${file}`);
  arrivals.set(file, arrival);
  arrival.catch(() => arrivals.delete(file));
  return arrival;
}

async function fetchFile(address: string): Promise<void> {
  // The start has brought it.
  if (document.querySelector(`script[src="${address}"]`)) return;
  const reply = await fetch(address);
  // Whoever has another page for what is missing may send it as a success.
  const isCode = reply.ok && reply.headers.get('content-type')?.includes('javascript');
  if (!isCode) throw new Error(`${address} can't be had.`);
  // Only what has come as a whole is kept.
  await reply.arrayBuffer();
}
