// biome-ignore-all lint/suspicious/noTemplateCurlyInString: the cases are code
import { expect, test } from 'vitest';
import { findMissing } from './names';

const names = {
  templates: new Map([
    ['trap_template', '{{game_lang.set}} {{{game_lang.global.ok}}} {{#game_lang.set}}!{{/game_lang.set}}'],
    [
      'empty_template',
      '<i class="icon icon-wolf-trap"></i><i class="icon icon-{{kind}} icon-wolf-{{kind}}"></i>',
    ],
  ]),
  language: { traps: { set: 'Set', spike_trap: 'Spikes' }, gifts: { send: 'Send' }, global: { ok: 'OK' } },
  icons: new Set(['wolf-trap']),
  files: new Set(['images/trap.svg']),
  pictures: new Set(['trap_1', 'trap_2']),
  sounds: new Set(['snap']),
  settings: new Set(['traps.most']),
};

test.each([
  ["html('trap_template', QorLanguage.extend(['gifts', 'traps'], page))", []],
  ["html('trap_template', QorLanguage.extend('gifts', page))", ['gives trap_template no text set']],
  ["html('trap_template')", ['gives trap_template no text set']],
  ["const other = 'traps'; html('trap_template', { name: trap.name })", ['gives trap_template no text set']],
  ["html(many ? 'empty_template' : 'traps_template')", ['no template traps_template']],
  [
    "const texts = <V>(given: V) => QorLanguage.extend('gifts', given); html('trap_template', texts({}))",
    ['gives trap_template no text set'],
  ],
  ["const page = QorLanguage.extend('traps', {}); html('trap_template', page)", []],
  ["const row = () => page({});\nconst page = () => extend('traps');\nhtml('trap_template', row())", []],
  [
    "const row = () => ({});\nconst page = () => extend('traps');\nhtml('trap_template', row())",
    ['gives trap_template no text set'],
  ],
  ["picture(many ? 'trap_2' : 'trap') + picture(`trap_${size}`)", ['no picture trap']],
  ["playSoundEffect('snap'); playSoundEffect('snip')", ['no sound snip']],
  ["config<number>('traps.most') || config('traps.least')", ['no setting traps.least']],
  ["{ open: 'images/trap.svg', shut: 'images/Trap.svg' }", ['no images/Trap.svg']],
  ["icon: 'icon-wolf-tarp', other: `icon-${kind}`, third: 'icon-wolf-trap'", ['no icon-wolf-tarp']],
])('in %s is missing: %j', (script, missing) => {
  expect(findMissing(new Map([['views/traps.ts', script]]), names)).toEqual(
    missing.map((what) => `views/traps.ts: ${what}`),
  );
});

test('templates that no script draws yet are checked too', () => {
  const templates = new Map([['trap_template', '{{game_lang.sett}}<i class="icon-wolf-tarp"></i>']]);
  expect(findMissing(new Map(), { ...names, templates })).toEqual([
    'trap_template: no icon-wolf-tarp',
    'trap_template: no text sett',
  ]);
});
