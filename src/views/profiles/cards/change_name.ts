import { loadedPlayer } from '../../../app/loaded_player';
import type { Count, MarkupText } from '../../../contract/values';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { typed } from '../../../ui/dom';
import { html } from '../../../ui/markup';

interface NameChange {
  msg: MarkupText;
  /** In credits; missing when the change is free. */
  cost?: Count;
  /** Hears the name with each tap: a refused one can be mended. */
  submit(name: string, button: HTMLElement): unknown;
}

export const change_name: CardKind<NameChange> = {
  draw({ data: { msg, cost } }) {
    const player = loadedPlayer();
    const guided = player && player.isInFtue();
    return html('change_name_template', QorLanguage.extend('inline_card', { msg, cost, guided }));
  },
  taps: { 'click #bb_change_name': ({ data }, button) => data.submit(typed('name_change_val'), button) },
};
