// biome-ignore-all lint/suspicious/noTemplateCurlyInString: the cases are code
import { expect, test } from 'vitest';
import { findDeadTaps } from './taps';

const markup = `
  <ul id="traps_list"></ul>
  <button data-trap-id="{{id}}" id="bb_{{key}}" class="trap-{{#set}}set{{/set}} {{kind}}-action"></button>`;

test.each([
  ["{ 'click .trap-set': 'set', 'click #bb_sell': 'sell' }; const keys = ['sell']", []],
  ["{ 'click #bb_sel': 'sell' }; const keys = ['sell']", ['nothing to click #bb_sel']],
  ["{ 'click .trap-sett': 'set' }", ['nothing to click .trap-sett']],
  ["{ 'click .trap-sets': 'set' }; const age = `${seconds}s`", ['nothing to click .trap-sets']],
  ['{ [`click .${kind}-action`]: set }', []],
  ["{ 'submit #trap_form': 'name' }; form.id = 'trap_form'", []],
  ["rows('traps_list', traps, row); this.rows('traps')", []],
  ["rows('trap_list', traps, row)", ['no element trap_list']],
  ["hide('trap_list')", ['no element trap_list']],
  ['set(button.dataset.trapId); sell(button.dataset.trapid)', ['nobody sets dataset.trapid']],
])('%s taps in vain: %j', (script, problems) => {
  const found = findDeadTaps(new Map([['traps.ts', script]]), markup);
  expect(found).toEqual(problems.map((problem) => `traps.ts: ${problem}`));
});
