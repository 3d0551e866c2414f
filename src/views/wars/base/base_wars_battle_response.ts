import { shouldDisableAnimations } from '../../../app/controller/format';
import { playSoundEffect } from '../../../app/controller/sounds';
import type { WarTarget } from '../../../contract/wars';
import type { Taps } from '../../../plugins/qor_view';
import { countUp } from '../../../ui/count_up';
import { byId } from '../../../ui/dom';
import { draw, drawChanged, html } from '../../../ui/markup';
import { trueLike, wordsFor } from '../../../ui/outcome';
import { picture } from '../../../ui/picture';
import { resultBox } from '../../../ui/result_box';
import { hideStrip, showStrip } from '../../../ui/result_strip';
import { slash } from '../../fights/result/fight_page';
import { healthLeft, outcomeOf, type Sides } from './fight_page';
import type { FoughtAttack } from './mode';
import { WarRegion } from './region';

/** How an attack went, with the next one a tap away. */
export class BaseWarsBattleResponse extends WarRegion {
  override events: Taps<BaseWarsBattleResponse> = {
    'click .bb_fw_attack_target': 'attackAgain',
    'click #fw_swap_attack': 'swapAttack',
    'click #fw_back_to_list': 'backToList',
    'click #fw_response_results': 'putAway',
    'click .war-save': 'keepTarget',
    'click .war-drop': 'keepTarget',
    'click .war-heal': 'heal',
    'click .bb_view_own_profile': 'viewOwnProfile',
    'click .bb_view_target_profile': 'viewTargetProfile',
  };

  protected readonly place = 'content';
  private target = '';
  /** Who was attacked last, and how both sides are since then. */
  private attacked?: string;
  private view: Sides = {};
  /** Who can't be attacked any more. */
  private passed?: string;

  /** `last`: it has decided how the player stands, and there is no next attack. */
  tell(enid: string, { msg, view, data }: FoughtAttack, last: boolean): void {
    const { war } = this;
    if (view) war.saved.mark(enid, view.is_saved);
    const sides = view ?? this.guess(enid);
    // Another attack on the same target only moves what it has changed.
    if (this.attacked !== enid || !byId('fw_response_character_container')) this.drawSides(enid, sides);
    this.attacked = enid;
    this.view = sides;
    this.moveBars(sides);
    this.drawOutcome(data, msg);
    this.passed = trueLike(data?.kill_opp) ? enid : undefined;
    this.drawKeys(last);
    this.drawStatus();
  }

  /** Whoever has fallen makes room for the next one of the list. */
  pass(enid: string): void {
    this.passed = enid;
    this.drawKeys(false);
  }

  attackAgain(_event: Event, button: HTMLElement): void {
    const { war, target, passed } = this;
    const next = passed && war.list.after(passed);
    if (!passed) war.attack(button, target);
    else if (next) this.showNext(next);
    else war.showStanding();
  }

  putAway(): void {
    hideStrip('fw_response_results');
  }

  swapAttack(): void {
    this.war.chooseStamina();
  }

  backToList(): void {
    this.war.showStanding();
  }

  keepTarget(_event: Event, button: HTMLElement): void {
    this.war.saved.toggle(button, this.target);
  }

  /** Where the own side can be healed, its mode says how. */
  heal(_event: Event, _button: HTMLElement): unknown {
    return undefined;
  }

  viewOwnProfile(): void {
    this.war.openProfile();
  }

  viewTargetProfile(_event: Event, portrait: HTMLElement): void {
    this.war.openOpponent(portrait, this.target);
  }

  /** How the own side is by now: every answer tells the header. */
  drawStatus(): void {
    const alive = this.war.fights && !this.war.isDown();
    draw('fw_battle_response_heal_button', html('wars_status_template', this.texts({ alive })));
  }

  /** For an attack whose answer says nothing of the two. */
  private guess(enid: string): Sides {
    const { header, list } = this.war;
    return { our_hp: header.health, our_max_hp: header.max_health, ...looksOf(list.find(enid)) };
  }

  private showNext(next: WarTarget): void {
    const sides = { ...this.view, ...looksOf(next) };
    this.attacked = undefined;
    this.passed = undefined;
    this.drawSides(String(next.eu_id), sides);
    this.moveBars(sides);
    this.drawKeys(false);
    this.drawStatus();
  }

  private drawSides(enid: string, view: Sides): void {
    const { war } = this;
    this.target = enid;
    const ground = picture(war.mode.pictures.ground);
    const keep = { id: 'fw_save_target', save: 'fw_save_target', drop: 'fw_drop_target' };
    const page = { ...view, ground, keep: war.saved.button(enid, keep) };
    this.fill(html('wars_battle_response_template', this.texts(page)));
  }

  private moveBars(view: Sides): void {
    const { ours, theirs } = healthLeft(view);
    moveBar('fw_response_user_health', ours);
    moveBar('fw_response_target_health', theirs);
  }

  private drawOutcome(data: FoughtAttack['data'], msg?: string): void {
    const { war } = this;
    if (!data) {
      showStrip('fw_response_results', resultBox({ color: 'green', msg: msg || wordsFor(true) }));
      return;
    }
    const { won, sound, picture: image } = outcomeOf(data);
    const color = won ? 'green' : 'red';
    const rows = war.mode.gains(data, this.texts({}).game_lang);
    showStrip('fw_response_results', resultBox({ color, msg, picture: picture(image), rows }));
    if (!shouldDisableAnimations()) countUp(document.querySelectorAll('#fw_response_results li'));
    slash(won ? 'fw_response_target_contents' : 'fw_response_user_contents');
    playSoundEffect(sound);
  }

  private drawKeys(last: boolean): void {
    const page = this.texts({ last, fallen: this.passed !== undefined });
    drawChanged('fw_response_buttons', html('wars_battle_response_buttons_template', page));
  }
}

/** Somebody of the list. Before the first attack nobody knows how they are. */
const looksOf = (target?: WarTarget): Sides => ({
  their_img: target?.img,
  their_alias: target?.alias,
  their_div: target?.div,
  their_hp: undefined,
  their_kill_reward: undefined,
});

function moveBar(id: string, left: number | undefined): void {
  const bar = byId(id)!;
  bar.style.width = `${left ?? 0}%`;
  bar.parentElement!.classList.toggle('invisible', left === undefined);
}
