import { runsOnPhone } from './device_answers.ts';
import { sendRequest } from './http.ts';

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
  if (await isCode(address)) return;
  // A server may have sent another page for what was missing, and had the browser keep that as long as code.
  await fetch(address, { cache: 'reload' });
  if (!(await isCode(address))) throw new Error(`${address} can't be had.`);
}

async function isCode(address: string): Promise<boolean> {
  const { status, headers } = await sendRequest({ method: 'GET', address, headers: {} });
  return status === 200 && headers['content-type']?.includes('javascript') === true;
}
