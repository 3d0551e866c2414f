import { html } from './markup';

/** Checked by the compiler alone: a mistake that it overlooks makes its `@ts-expect-error` one. */

const look = { picture: '', icon: '', rarity: 'epic', has_strength: true, attack: 4, defense: 1 };
const axe = { ...look, name: 'Fire Axe', amount: 'x2', note: '' };
const { name, ...nameless } = axe;

html('rewards_template', { rewards: [axe] });
// What a section's things lack may stand around it.
html('rewards_template', { rewards: [nameless], name });

// @ts-expect-error: a list that is called otherwise
html('rewards_template', { reward: [axe] });
// @ts-expect-error: a name too few in its things
html('rewards_template', { rewards: [nameless] });
// @ts-expect-error: one that only some of them have
html('rewards_template', { rewards: [axe, nameless] });
// @ts-expect-error: nothing at all
html('rewards_template');
