/*
 * Runs the local back end from the command line. The options are checked before anything is
 * started; then the addresses are printed, and the process stays until a signal closes the back
 * end. A failure that the user can do something about becomes one line of advice and exit code 1,
 * while any other is thrown on whole.
 */
import { networkInterfaces } from 'node:os';
import { join } from 'node:path';
import { parseArgs } from 'node:util';

import { startLocalBackend } from './start.ts';
import { canHoldStore, DamagedData, MarketInUse } from './store.ts';

/**
 * Found from this module's own folder, so the same market opens whatever folder the command is run
 * in.
 */
const ownData = join(import.meta.dirname, 'data', 'market.sqlite');

/**
 * Marks a message that is written for the user: `adviceOn` passes it on unchanged.
 */
class WrongOption extends Error {}

function readOptions() {
  const { values } = parseArgs({
    options: {
      port: { type: 'string', default: '4600' },
      host: { type: 'string', default: '127.0.0.1' },
      data: { type: 'string', default: ownData },
      fresh: { type: 'boolean', default: false },
      items: { type: 'string' },
      restorable: { type: 'boolean', default: false },
      dist: { type: 'string' },
      quiet: { type: 'boolean', default: false },
    },
  });
  const { port, items, data } = values;
  // Even a fresh start would cost somebody their file.
  if (data !== ownData && !canHoldStore(data))
    throw new WrongOption(
      `"${data}" holds no market of Zumbal, and stays as it is. Name another file with --data.`,
    );
  return {
    ...values,
    port: wholeNumber('port', port, 65_535),
    items: items === undefined ? undefined : wholeNumber('items', items, 1_000_000),
  };
}

/**
 * The digits are tested because `Number` alone would also take "", "1e3" and "0x10". 0 passes; as
 * a port it lets the system choose a free one.
 */
function wholeNumber(option: string, given: string, largest: number): number {
  const read = Number(given);
  if (!/^\d+$/.test(given) || read > largest)
    throw new WrongOption(`--${option} is a whole number up to ${largest}, not "${given}".`);
  return read;
}

function addressesInNetwork(): string[] {
  const all = Object.values(networkInterfaces()).flatMap((each) => each ?? []);
  return all.filter(({ family, internal }) => family === 'IPv4' && !internal).map(({ address }) => address);
}

/** What whoever has started it can do about a failure; other failures are told whole. */
function adviceOn(failure: unknown): string | undefined {
  const { code = '', syscall, message, errcode } = failure as NodeJS.ErrnoException & { errcode?: number };
  if (code === 'EADDRINUSE') return 'This port is taken. Choose another one with --port.';
  if (failure instanceof MarketInUse)
    return 'This market is already open: Zumbal runs with it. End that one first, or name another file with --data.';
  // This has to stand before the next test for "EACCES", which would blame the data file for a
  // refused port.
  if (syscall === 'listen' && code === 'EACCES')
    return 'This port is for the system alone. Choose one from 1024 on with --port.';
  if (code === 'ENOSPC' || errcode === 13) return 'The disk is full: there is no room for the market.';
  if (['EACCES', 'EPERM', 'EROFS', 'ENOENT', 'ENOTDIR', 'EEXIST'].includes(code) || errcode === 8)
    return 'The data file can’t be written. Name another one with --data.';
  if (code === 'EADDRNOTAVAIL' || code === 'ENOTFOUND') return 'This machine has no such --host.';
  // What SQLite says of a file that it can't open, that is damaged, or that is none of its own.
  if (errcode === 14) return 'The data file can’t be opened. Name another one with --data.';
  if (failure instanceof DamagedData || errcode === 11 || errcode === 26)
    return 'The data file is damaged. Begin with a new market: npm start -- --fresh';
  return failure instanceof WrongOption || code.startsWith('ERR_PARSE_ARGS') ? message : undefined;
}

try {
  const { port, host, data, fresh, items, restorable, dist, quiet } = readOptions();
  const print = quiet ? () => {} : (line: string) => console.log(line);
  const backend = await startLocalBackend({
    // A market of another size is one for measuring: it leaves the usual one alone.
    data: items === undefined ? data : ':memory:',
    port,
    host,
    fresh,
    restorable,
    ...(items !== undefined && { items }),
    ...(dist && { dist }),
    print,
  });
  print(`${dist ? 'Zumbal is open' : 'The local back end runs'}: ${backend.url}`);
  if (host === '0.0.0.0')
    for (const address of addressesInNetwork())
      print(`On a phone in this network: http://${address}:${backend.port}`);
  print(`Mails and SMS with their codes: ${backend.url}/outbox`);
  // The first signal closes in order. The same one sent again finds no handler any more and ends
  // the process at once.
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void backend.close());
} catch (failure) {
  const advice = adviceOn(failure);
  if (advice === undefined) throw failure;
  console.error(advice);
  // Setting the code instead of calling `process.exit` lets the advice be written out before the
  // process ends.
  process.exitCode = 1;
}
