import { setAnalyticsScreen } from '../../../app/controller/analytics';
import { extraStamina, hasAttackBoost, showFight } from '../../../app/fights';
import { loadedPlayer } from '../../../app/loaded_player';
import { openScreen } from '../../../app/open_screen';
import type { AnswerTo } from '../../../contract';
import type { FightList } from '../../../contract/fights';
import { listOf, some, told } from '../../../plugins/given';
import type { Taps } from '../../../plugins/qor_view';
import { askOnce } from '../../../ui/action';
import { openCard } from '../../../ui/cards';
import { byId, setText } from '../../../ui/dom';
import { draw, htmlWith } from '../../../ui/markup';
import { integer } from '../../../ui/numbers';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';
import { chooseStamina } from '../boost/attack_boost';
import { BattleListItemView } from './battle_list_item_view';

const part = htmlWith('fight');

/** Everybody the player can fight now. */
export class FightListView extends BattleListItemView {
  override events: Taps<FightListView> = {
    ...BattleListItemView.taps,
    'click #bb_random_fight': 'randomFight',
    'click #bb_go_to_jobs': 'goToJobs',
    'click #bb_fight_bosses': 'fightBosses',
    'click #arming_modal_button': 'goToArming',
    'click #attack_boost_button': 'setStaminaBoost',
    'click #battle_drop_button': 'showBattleDrops',
    'click .hired_tip': 'popHiredTip',
  };

  protected readonly list_name = 'FightListView';
  stamina = 1;

  override render(answer: FightList): void {
    setAnalyticsScreen('battle_list');
    const player = loadedPlayer();
    const in_ftue = player && player.isInFtue();
    const min_level = hasAttackBoost();
    if (min_level) this.stamina = Math.max(1, integer(answer.stamina_boost) ?? 1);
    const fighters = listOf(answer.battle);
    const page = {
      ...answer,
      other_game: this.framework.config('slug') !== 'morvaine',
      min_level,
      armed_items: Object.keys(told(answer.armed_items)).length,
      strip: !in_ftue,
    };
    draw('boss_collection', part('fight_list_template', page));
    this.setElement('#fight_list_content');
    if (fighters.length > 0) {
      this.drawFighters('battle_list', fighters);
      if (!in_ftue) draw('random_fight', part('random_fight_template'));
    } else this.showNobody();
    if (min_level && Number(answer.from_fight) === 1) this.showBoost();
  }

  override getStaminaBoost(): number {
    return this.stamina;
  }

  /** Also from the result screen, which has a choice of stamina of its own. */
  async randomFight(_event: Event, button: HTMLElement, stamina = this.stamina): Promise<void> {
    const reply = await askOnce(button, path('random_fight', '', extraStamina(stamina)), {
      req_id: 'FightListView.randomFight',
    });
    if (reply.state === 'answered') this.randomFightResponse(reply.answer, stamina);
  }

  /** The next attack spends as much as this one. */
  randomFightResponse(answer: AnswerTo<'random_fight'>, stamina_boost: number): void {
    const found = answer.error !== 'empty' && some(answer.response);
    if (found && found.txn !== undefined) showFight(answer, { stamina_boost });
    else if (byId('battle_list')) this.showNobody();
    else openScreen('fight_list_view');
  }

  goToJobs(): void {
    openScreen('quest_list_view');
  }

  fightBosses(): void {
    findView('home_view').showBosses();
  }

  goToArming(): void {
    openScreen('arming_view');
  }

  showBattleDrops(): void {
    findView('fight_drop_view').preRender();
  }

  popHiredTip(): void {
    openCard('hired_tip_modal');
  }

  setStaminaBoost(): void {
    chooseStamina(this.stamina, {
      changed: (stamina) => {
        this.stamina = stamina;
      },
      done: () => this.showBoost(),
    });
  }

  /** How much stronger the chosen stamina makes each attack. */
  private async showBoost(): Promise<void> {
    const reply = await this.framework.ask(
      path('do_get_attk_boost', this.stamina - 1),
      // It must not cost the player a tap on the list.
      {
        req_id: 'FightListView.closeAttackChooser',
        dont_track: true,
        ignore_lock: true,
        suppress_load_fn: true,
      },
    );
    const boost = reply.state === 'answered' ? reply.answer.total_boost : undefined;
    if (boost !== undefined) setText('pvp_list_attack_boost_span', `${boost}%`);
  }

  private showNobody(): void {
    draw('battle_list', part('fight_list_empty_template'));
    byId('random_fight')?.replaceChildren();
  }
}
