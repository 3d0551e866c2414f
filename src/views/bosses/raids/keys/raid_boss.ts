import { openScreen } from '../../../../app/open_screen';
import type { KeyProgress } from '../../../../contract/raids';
import { framework } from '../../../../plugins/framework';
import { QorLanguage } from '../../../../plugins/qor_language';
import type { Card, CardKind } from '../../../../ui/card_kind';
import { html } from '../../../../ui/markup';
import { path } from '../../../../ui/path';

/** Which of the four keys are there, and where the others are found. */
export const raid_boss: CardKind<unknown, KeyProgress> = {
  load: () =>
    framework.ask('get_raid_boss_key_progress/', { req_id: 'InlineCardView.preRenderRaidBoss', waits: true }),
  draw: ({ answer }) => {
    const keys = [answer.key_0, answer.key_1, answer.key_2, answer.key_3].filter(Boolean);
    return html('raid_boss_template', QorLanguage.extend('raid_keys', { ...answer, keys }));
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
