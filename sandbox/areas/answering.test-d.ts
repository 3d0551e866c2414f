import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';

/** Checked by the compiler alone: a mistake that it overlooks makes its `@ts-expect-error` one. */

const cashflow = {
  total_income: '1',
  upkeep: '1',
  prefix: '+' as const,
  adjusted_income: '0',
  class: 'gained' as const,
};
const land = { units: [] };

answering<PlayerAsk>()({
  load_land: () => ({ land, cashflow }),
  do_land_buy_new: ({ args: [id] }) => (id ? refuse({ msg: '', diff: 1 }) : null),
});

answering<PlayerAsk>()({
  // @ts-expect-error: a field too few
  load_land: () => ({ land, cashflow: { total_income: '1' } }),
});
answering<PlayerAsk>()({
  // @ts-expect-error: a field too many
  load_land: () => ({ land, cashflow: { ...cashflow, up_keep: '1' } }),
});
answering<PlayerAsk>()({
  // @ts-expect-error: a field too many, in a refusal
  do_land_buy_new: () => refuse({ message: '' }),
});
answering<PlayerAsk>()({
  // @ts-expect-error: a success without what it brings
  get_starter_pack: () => ({ txn: true }),
});
answering<PlayerAsk>()({
  // @ts-expect-error: nobody can tell what is answered
  load_land: () => JSON.parse('{}'),
});
answering<PlayerAsk>()({
  load_land: () => ({ land }),
  // @ts-expect-error: an action that the contract doesn't know
  load_lands: () => ({ land }),
});
