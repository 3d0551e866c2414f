import { expect, test } from 'vitest';
import type { FactionForm } from '../../../contract/factions';
import { asItStands, type Choices, forFounding, formFields, newestFirst, type Switch } from './faction_form';
import { refusalOf } from './form_errors';

const toggles = { war: false, civil_war: true };

function flip(choices: Choices, ...names: Switch[]): Choices {
  for (const name of names) {
    choices.on[name] = !choices.on[name];
    choices.changed.add(name);
  }
  return choices;
}

test('a new faction is sent with the newest flag, and with no setting that needs a word more', () => {
  const choices = forFounding(newestFirst({ 1: 'a.png', 12: 'b.png' }));
  expect(
    formFields(choices, { faction_name: 'Owls', faction_tag: 'OWL' }, { editing: false, toggles }),
  ).toEqual({
    name: 'Owls',
    tag: 'OWL',
    division: 0,
    icon_id: '12',
    ext_message: '',
    int_message: '',
    recruiting: 0,
    auto_invite: 1,
  });
  expect(formFields(forFounding([]), {}, { editing: false, toggles }).icon_id).toBe('');
  expect(formFields(asItStands({} as FactionForm), {}, { editing: true, toggles }).icon_id).toBe('');
});

test('an untouched form changes nothing, least of all the leader', () => {
  const choices = asItStands({ my_flag_num: 3, division: '1', recruit: '1', auto_invite: 0 } as FactionForm);
  const fields = formFields(choices, { officer_1: '7', officer_2: '0' }, { editing: true, toggles });
  expect(fields).toMatchObject({
    icon_id: '3',
    division: 1,
    recruiting: 1,
    auto_invite: 2,
    officer_1_id: '7',
    officer_3_id: '0',
    leader_id: '',
  });
  expect(Object.keys(fields).filter((name) => /privacy|war/.test(name))).toEqual([]);
});

test('a switch that was flipped is sent with its confirmation, even when it was flipped back', () => {
  const choices = flip(asItStands({} as FactionForm), 'privacy', 'privacy', 'war', 'civil_war');
  const fields = formFields(choices, {}, { editing: true, toggles });
  expect(fields).toMatchObject({
    privacy: 0,
    privacy_confirm: 'yes',
    civil_war: 1,
    civil_war_confirm: 'yes',
  });
  expect(fields).not.toHaveProperty('war');
});

test.each([
  [{ tag: '&nbsp;Taken', name: 'Short' }, 'tag_errorTaken'],
  [{ name: 'Short', tag: '&nbsp;Taken' }, 'name_errorShort'],
  [{ tag: undefined, mobile: 'Only&nbsp;leaders' }, 'Onlyleaders'],
  [{}, ''],
])('the refusal %j says "%s"', (errors, said) => {
  expect(refusalOf(errors, (name) => name)).toBe(said);
});
