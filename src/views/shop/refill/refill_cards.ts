import { useBoost } from '../../../app/allies/boosts';
import { leftOf, loadedPlayer } from '../../../app/loaded_player';
import { openScreen } from '../../../app/open_screen';
import type { RefillTerms } from '../../../contract/shop';
import { framework } from '../../../plugins/framework';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import type { Card, CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { picture } from '../../../ui/picture';
import { standingView } from '../../../ui/registered';
import { toast } from '../../../ui/toast';
import { type Attribute, type OutOfAttribute, outOfAttribute } from './out_of_attribute';
import { buyRefill, REPORTED } from './refill';

type RefillCard<Data = unknown> = CardKind<Data, RefillTerms>;

const freeLevel = (): number => Number(framework.config('ftue_free_refill_lvl'));
const isFree = ({ free_refill }: RefillTerms): boolean => free_refill === true;
const freeRefill = (answer: RefillTerms, instead = false) =>
  isFree(answer) ? { level: freeLevel(), instead } : undefined;

export const drawCard = (card: OutOfAttribute) =>
  html('inline_card_out_of_attribute_template', QorLanguage.extend('inline_card', card));

const ask = (attribute: Attribute, card: string) => () =>
  framework.ask(`do_get_${attribute}_cost_and_boosts/`, {
    req_id: `InlineCardView.render${card}`,
    dont_track: true,
  });

/** Jobs need energy, and fights stamina. Whoever has run out of one may still have the other. */
const OTHER = {
  energy: { field: 'st', screen: 'fight_list_view', gauge: 'en' },
  stamina: { field: 'en', screen: 'quest_list_view', gauge: 'st' },
} as const;

const hasOther = (attribute: Attribute): boolean => leftOf(OTHER[attribute].field) > 0;

function showCreditsTutorial(attribute: Attribute): void {
  const player = loadedPlayer();
  const header = standingView('header');
  if (!player || !header || framework.isFlagSet('ftue_fp_tutorial')) return;
  if ((player.get('lvl') ?? 0) >= freeLevel()) header.renderFPTutorialModal(OTHER[attribute].gauge);
}

const buy = (attribute: Attribute) => (card: Card<unknown, RefillTerms>, control: HTMLElement) =>
  buyRefill(attribute, card, control, isFree(card.answer));

/** What an ally has sent is used up in any case: it waits for its turn. */
async function takeBoost(card: Card, control: HTMLElement): Promise<void> {
  const { id = '', from = '', type } = control.dataset;
  const used = await useBoost(control, id, from, { req_id: 'InlineCardView.useBoost' });
  if (!used) return;
  card.close();
  if (used.success) framework.notify(`${type as Attribute}_earned`, 'app_user');
  else toast.outcome(used, QorLanguage.fetch(`${type as Attribute}_panel.unable_to_boost`));
}

const boostTaps: RefillCard['taps'] = { 'click .bb_use_boost': takeBoost };

/** A player who lacks the energy for a job, or the stamina for a fight. */
const outOf = <Data>(
  attribute: Attribute,
  copy: (data: Data) => TextOf<'inline_card'>,
): RefillCard<Data> => ({
  load: ask(attribute, `Outof${REPORTED[attribute]}`),
  draw({ data, answer }) {
    const free = freeRefill(answer, hasOther(attribute));
    const card = outOfAttribute(attribute, answer, { copy: copy(data), free });
    return drawCard({ ...card, icon: picture(attribute) });
  },
  drawn: () => showCreditsTutorial(attribute),
  taps: {
    ...boostTaps,
    [`click #bb_buy_${attribute}_inline_card`]: buy(attribute),
    'click #bb_do_battle': (card) => leaveFor(card, 'fight_list_view', 'goToBattleList'),
    'click #bb_do_quest': (card) => leaveFor(card, 'quest_list_view', 'goToQuestList'),
  },
});

function leaveFor(card: Card, screen: 'fight_list_view' | 'quest_list_view', name: string): void {
  card.close();
  openScreen(screen, { req_id: `InlineCardView.${name}` });
}

const no_energy = outOf('energy', () => 'insufficent_energy');
const no_stamina = outOf<{ key?: string } | undefined>('stamina', (data) =>
  data?.key === 'punch' ? 'insufficent_punch_stamina' : 'insufficent_stamina',
);

/** Healing a raid takes energy too. */
const no_energy_raid: RefillCard = {
  place: 'bottom-64',
  load: ask('energy', 'OutofEnergyRaid'),
  draw: ({ answer }) =>
    drawCard({
      ...outOfAttribute('energy', answer, { copy: 'insufficent_energy_raid', free: freeRefill(answer) }),
      icon: picture('energy'),
    }),
  taps: { ...boostTaps, 'click #bb_buy_energy_inline_card': buy('energy') },
};

const power_attack_stamina: RefillCard = {
  load: ask('stamina', 'NotEnoughStaminaForPowerAttack'),
  draw: ({ answer }) =>
    drawCard({
      ...outOfAttribute('stamina', answer, {
        copy: 'stamina_power_attack',
        free: freeRefill(answer),
        swaps: true,
      }),
      icon: picture('stamina'),
    }),
  taps: {
    ...boostTaps,
    'click #bb_buy_stamina_inline_card': buy('stamina'),
    'click #bb_change_attack_type_card'(card) {
      card.close();
      framework.trigger('swap_attack_type');
    },
  },
};

/** Cards that any screen may open when something has run out. */
export const refillCards = { no_energy, no_stamina, no_energy_raid, power_attack_stamina };
