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
    dist: { type: 'string' },
    quiet: { type: 'boolean', default: false },
  },
});

const print = values.quiet ? () => {} : (line: string) => console.log(line);
const backend = await startLocalBackend({
  data: values.data,
  port: Number(values.port),
  host: values.host,
  fresh: values.fresh,
  ...(values.items && { items: Number(values.items) }),
  ...(values.dist && { dist: values.dist }),
  print,
});
print(`${values.dist ? 'Zumbal' : 'Local back end'}: ${backend.url}  (mails and SMS: ${backend.url}/outbox)`);

for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void backend.close());
