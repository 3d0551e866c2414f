import { expect, test } from 'vitest';
import { findMissingStyles } from './styles';

test('variables and keyframes that nobody defines are named', () => {
  const css = `
    :root { --amber: #fa0 }
    @keyframes settle { from { opacity: 0 } }
    a { color: var(--amber); width: var(--share); height: var(--shar); margin: var(--gap, 3px) }
    b { animation: settle 300ms, stettle 1s cubic-bezier(0, 0, 1, 1); animation: none }
    i { content: var(--icon-plus) }`;
  expect(findMissingStyles(new Map([['traps.css', css]]), '<b style="--share: 3%">')).toEqual([
    'traps.css: no --shar',
    'traps.css: no keyframes for stettle 1s cubic-bezier(0, 0, 1, 1)',
  ]);
});
