import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { startLocalBackend } from './start.ts';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '4600' },
    host: { type: 'string', default: '127.0.0.1' },
    data: { type: 'string', default: join(import.meta.dirname, 'data', 'market.sqlite') },
    fresh: { type: 'boolean', default: false },
    items: { type: 'string' },
    restorable: { type: 'boolean', default: false },
    dist: { type: 'string' },
    quiet: { type: 'boolean', default: false },
  },
});

const print = values.quiet ? () => {} : (line: string) => console.log(line);

/** A market of another size is one for measuring: it leaves the usual one alone. */
const data = values.items ? ':memory:' : values.data;

try {
  const backend = await startLocalBackend({
    data,
    port: Number(values.port),
    host: values.host,
    fresh: values.fresh,
    restorable: values.restorable,
    ...(values.items && { items: Number(values.items) }),
    ...(values.dist && { dist: values.dist }),
    print,
  });
  print(`${values.dist ? 'Zumbal is open' : 'The local back end runs'}: ${backend.url}`);
  print(`Mails and SMS with their codes: ${backend.url}/outbox`);
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void backend.close());
} catch (failure) {
  if ((failure as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw failure;
  console.error(`Port ${values.port} is taken. Choose another one with --port.`);
  process.exitCode = 1;
}
