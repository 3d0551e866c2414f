import { openScreen } from '../../../app/open_screen';
import type { ActionPath } from '../../../contract';
import type { BossRequirement } from '../../../contract/bosses';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { path } from '../../../ui/path';
import { pictureAt } from '../../../ui/picture';
import { findView } from '../../../ui/registered';

/** Where something can be done about a requirement. */
const WAYS: Record<string, (requirement: BossRequirement) => unknown> = {
  key: ({ zone }) => zone && openJobs(path('do_location', zone)),
  quest: async ({ location_id, quest_id }) => {
    if (!location_id || !quest_id) return;
    const came = await openJobs(path('do_location', location_id, 'quest', quest_id));
    if (came) findView('quest_view').highlightQuest(quest_id);
  },
  location: () => openScreen('quest_list_view', { req_id: 'InlineCardView.goToQuestList' }),
  battle: () => openScreen('fight_list_view', { req_id: 'InlineCardView.goToBattleList' }),
  empire: () => openScreen('land_view'),
};

const openJobs = (from: ActionPath<'do_location'>): Promise<boolean> =>
  openScreen('quest_list_view', { path: from, req_id: 'InlineCardView.goToQuestZone' });

const pictureOf = ({ category, path: address, alt_path }: BossRequirement) =>
  (category === 'location' || category === 'level') && alt_path ? pictureAt(alt_path) : address;

/** What a player needs before a boss can be fought. */
export const boss_requirements: CardKind<BossRequirement[]> = {
  draw({ data }) {
    const requirements = data.map((one, index) => ({
      ...one,
      index,
      picture: pictureOf(one),
      leads: one.category in WAYS,
    }));
    return html(
      'boss_requirements_template',
      QorLanguage.extend('boss_requirements', { requirements, count: data.length }),
    );
  },
  taps: {
    'click .boss-requirement'(card, { dataset }) {
      const requirement = card.data[Number(dataset.index)]!;
      card.close();
      WAYS[requirement.category]?.(requirement);
    },
  },
};
