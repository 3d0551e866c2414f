import { existsSync, statSync } from 'node:fs';
import { dirname, relative } from 'node:path';

/** Each command loads this before all else: even a broken `deployment.json` is then told without a stack. */
process.on('uncaughtException', (error) => {
  console.error(tell(error));
  process.exit(1);
});

function tell(error: NodeJS.ErrnoException): unknown {
  const { name, message, code, path = '' } = error;
  if (name === 'Mistake') return message;
  const place = standing(path);
  if ((code === 'ENOTDIR' || code === 'EEXIST') && statSync(place).isFile()) {
    return `${relative('', place)} is a file, and a folder is needed in its place.`;
  }
  const [, file = '', line, why = ''] = /^(.*\.json):(\d+):\d+: ERROR: (.*)$/m.exec(message) ?? [];
  // A script that can't be read: the stack is the compiler's.
  if (!line) return name === 'TransformError' ? message : error;
  return `Mend ${relative('', file)} in line ${line}, or the one before it: ${why.replace(/"\\"(.*)\\""/, '"$1"')}`;
}

/** The part of a path that there is. */
const standing = (path: string): string => (existsSync(path) ? path : standing(dirname(path)));
