// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { featureGates } from '../../../app/config/feature_gates';
import { putOn } from './gate';

vi.mock('../../../plugins/qor_language', () => ({ QorLanguage: { fetch: () => '' } }));
vi.mock('../../../plugins/qor_template_manager', () => ({
  QorTemplateManager: { html: (id: string) => `<i class="${id}"></i>` },
}));

const { locked_features_data: sections, locked_features_default_data: defaults } = featureGates;

const gates = Object.entries(sections).flatMap(([section, features]) =>
  Object.entries(features).map(
    ([feature, own]) => [`${section} ${feature}`, { ...defaults, ...own }] as const,
  ),
);

/** A page that holds all that a gate names. */
function pageFor(gate: (typeof gates)[number][1]): HTMLElement {
  const page = document.createElement('div');
  gate.bb_ids.forEach((id, index) => {
    const classes = ['button', gate.bb_classes[index]].join(' ').trim();
    page.innerHTML += `<button id="${id}" class="${classes}"><span class="yellow-button">Go</span></button>`;
  });
  for (const id of gate.elements_to_hide || []) {
    if (!gate.bb_ids.includes(id)) page.innerHTML += `<b id="${id}" class="badge">3</b>`;
  }
  document.body.replaceChildren(page);
  return page;
}

test.each(gates)('the gate of %s closes its buttons and leaves nothing behind', (_name, gate) => {
  for (const unlocked of [false, true]) {
    const page = pageFor(gate);
    const before = page.innerHTML;
    const changes = putOn(gate, { info_id: 'any', unlock_lvl: 9, unlocked });
    for (const id of gate.bb_ids) expect(document.getElementById(id)).toBeNull();
    for (const tap of gate.bb_classes) expect(page.querySelector(`.${tap}`)).toBeNull();
    expect(page.innerHTML).not.toBe(before);
    changes.takeBack();
    expect(page.innerHTML).toBe(before);
  }
});
