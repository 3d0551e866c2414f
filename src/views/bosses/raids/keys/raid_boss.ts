import { openScreen } from '../../../../app/open_screen';
import type { KeyProgress } from '../../../../contract/raids';
import { framework } from '../../../../plugins/framework';
import { QorLanguage } from '../../../../plugins/qor_language';
import type { Card, CardKind } from '../../../../ui/card_kind';
import { html } from '../../../../ui/markup';
import { withFlags } from '../../../../ui/outcome';
import { path } from '../../../../ui/path';
import { knownKeys } from './known_keys';

/** Which of the four keys are there, and where the others are found. */
export const raid_boss: CardKind<unknown, KeyProgress> = {
  load: () =>
    framework.ask('get_raid_boss_key_progress/', { req_id: 'InlineCardView.preRenderRaidBoss', waits: true }),
  draw: ({ answer }) => {
    const page = { ...withFlags(answer, 'own_all'), keys: knownKeys(answer) };
    return html('raid_boss_template', QorLanguage.extend('raid_keys', page));
  },
  taps: { 'click .zone-travel-btn': goToQuestZone, 'click .summon-boss-btn': showBosses },
};

function goToQuestZone(card: Card, { dataset }: HTMLElement): void {
  card.close();
  openScreen('quest_list_view', {
    path: path('do_location', dataset.zone!),
    req_id: 'RaidProgressView.menuSelect',
  });
}

function showBosses(card: Card): void {
  card.close();
  openScreen('boss_list_view', { path: 'load_bosses_new/raid', req_id: 'RaidProgressView.menuSelect' });
}
