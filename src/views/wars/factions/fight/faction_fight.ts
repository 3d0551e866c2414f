import { playSoundEffect } from '../../../../app/controller/sounds';
import { byId } from '../../../../ui/dom';
import { draw, html } from '../../../../ui/markup';
import { figure, percentOf } from '../../../../ui/numbers';
import { resultBox } from '../../../../ui/result_box';
import { showStrip } from '../../../../ui/result_strip';
import { BaseWarsBattleResponse } from '../../base/base_wars_battle_response';
import { withTexts } from '../../base/region';
import type { FactionWars } from '../faction_wars';

/** A fight between two factions. The own one can be healed right there. */
export class FactionFight extends BaseWarsBattleResponse {
  override async heal(_event: Event, button: HTMLElement): Promise<void> {
    const { war } = this;
    const healed = await (war as FactionWars).heal(button, 'FactionWarsBattleResponse');
    if (!healed || !war.isShown(this)) return;
    const rows = healed.data && war.mode.gains(healed.data, this.texts({}).game_lang);
    showStrip('fw_response_results', resultBox({ color: 'green', msg: healed.msg, rows }));
    playSoundEffect('battle_win');
  }

  override drawStatus(): void {
    const { header } = this.war;
    const left = figure(header.health);
    // Who is struck down by their own attack may hear of it before anybody says until when.
    const alive = !this.war.isDown() && left !== 0;
    const health = percentOf(left ?? 0, figure(header.max_health) ?? 0);
    byId('fw_response_user_health')?.style.setProperty('width', `${health}%`);
    const page = { alive, can_heal: alive && health < 100 };
    draw(
      'fw_battle_response_heal_button',
      html('faction_wars_status_template', withTexts('faction_wars', page)),
    );
  }
}
