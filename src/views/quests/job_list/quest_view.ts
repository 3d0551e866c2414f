import { playSoundEffect } from '../../../app/controller/sounds';
import { openScreen } from '../../../app/open_screen';
import { pointOut } from '../../../app/tutorial/point_out';
import type { Boss } from '../../../contract/bosses';
import type { JobList, LocationData, Quest } from '../../../contract/quests';
import type { Count } from '../../../contract/values';
import { listOf, some } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { dismissCard, openCard } from '../../../ui/cards';
import { clocks } from '../../../ui/clocks';
import { byId } from '../../../ui/dom';
import { html, htmlWith, type Markup } from '../../../ui/markup';
import { scrollPageTo, showPage } from '../../../ui/page';
import { putPageAt } from '../../../ui/place';
import { findView } from '../../../ui/registered';
import { drawEach, rows } from '../../../ui/rows';
import { drawBossRow, gated, rowIndex } from '../../bosses/list/boss_row';
import { bossTaps } from '../../bosses/list/boss_taps';
import { isShort, jobTerms } from '../job';
import { currentLocation, nextLocation, pictureOf } from '../travel/location';
import { travel } from '../travel/travel_view';
import { raidBanners } from './raid_keys';

const part = htmlWith('quest');

const taps: Taps<QuestView> = {
  'click .quest-action': 'doQuest',
  'click .quest-buy-items': 'buyItems',
  'click .quest_travel': 'travelToLocation',
  'click #quest_list_raid_turn_in': 'showRaidBosses',
  'click #quest_list_raid_progress': 'showRaidProgress',
};

/** The jobs and the bosses of the player's location, with the ways to others. */
export class QuestView extends QorView {
  override events = { ...taps, ...bossTaps({ bossOf: (button) => this.bosses[rowIndex(button)] }) };

  private quests: Quest[] = [];
  private bosses: Boss[] = [];

  load(answer: JobList): void {
    const { quests, location, loc_data, raid } = answer;
    this.quests = listOf(quests);
    // It begins at its top, also after a back step.
    putPageAt();
    const page = { ...location, ...(raid && raidBanners(raid)) };
    showPage(this, QorLanguage.fetch('header.quest'), part('quest_template', page));

    findView('travel_view').load(loc_data);
    const here = currentLocation(loc_data);
    this.bosses = [some(here?.boss), some(here?.single_boss)].filter((boss) => boss !== undefined).map(gated);
    const list = [...drawEach(quests, jobRow), ...drawEach(this.bosses, (boss, at) => drawBossRow(boss, at))];
    const next = nextRow(loc_data);
    if (next) list.splice(loc_data?.loc_complete ? 0 : list.length, 0, next);
    const empty = part('no_quests_template');
    rows('quest_collection', list, (row) => row, { empty });
    clocks('quest_collection');

    this.announceTravel(answer);
    if (answer.l_id !== undefined && answer.q_id !== undefined) this.highlightQuest(answer.q_id);
    playSoundEffect('view_quest_list');
    pointOut(this.el.querySelector('.job'));
  }

  highlightQuest(id: Count): void {
    const job = byId(`quest_entry_${id}`);
    job?.classList.add('border-2', 'border-yellow');
    scrollPageTo(job, 10);
  }

  doQuest(_event: Event, button: HTMLElement): void {
    this.open(this.questOf(button));
  }

  /** Once everything is there, the job is done without another tap. */
  buyItems(_event: Event, button: HTMLElement): void {
    const quest = this.questOf(button);
    const items = listOf(quest.inv_in);
    const bought = () => this.open({ ...quest, inv_in: items.map((item) => ({ ...item, is_short: false })) });
    openCard('missing_quest_items', { q_id: quest.id, items, bought });
  }

  travelToLocation(_event: Event, button: HTMLElement): void {
    travel(button, 'QuestView.travelToLocation');
  }

  showRaidBosses(): void {
    dismissCard();
    openScreen('boss_list_view', { path: 'load_bosses_new/raid', req_id: 'QuestView.showRaidBosses' });
  }

  showRaidProgress(): void {
    openCard('raid_boss');
  }

  private questOf({ dataset }: HTMLElement): Quest {
    return this.quests.find(({ id }) => String(id) === dataset.id)!;
  }

  private open(quest: Quest): void {
    findView('quest_response_view', { quest });
    openScreen('quest_response_view');
  }

  /** Those who came by the bar of locations know. */
  private announceTravel({ location, loc_data, ...answer }: JobList): void {
    if ('travel' in answer && !this.framework.isFlagSet('direct_travel')) {
      const { loc_name: name, loc_img: img } = { ...currentLocation(loc_data), ...location };
      openCard('travel', { name, img });
    }
    this.framework.deleteItem('direct_travel');
  }
}

const jobRow = (quest: Quest): Markup =>
  html(
    'quest_item_template',
    QorLanguage.extend('quest_item', { ...quest, terms: jobTerms(quest), short: isShort(quest) }),
  );

function nextRow(data?: LocationData): Markup | undefined {
  const next = nextLocation(data);
  return (
    next &&
    html(
      'next_location_template',
      QorLanguage.extend('travel', {
        ...next,
        loc_src: pictureOf(next),
        loc_complete: data?.loc_complete,
      }),
    )
  );
}
