import { byId } from '../../../ui/dom';
import { html, type Markup } from '../../../ui/markup';
import { hideStrip, type StripLook, showStrip } from '../../../ui/result_strip';

const STRIP = 'boss_response_results';

/** In the box below the battle. */
export function tell(contents: Markup, look: StripLook): void {
  showStrip(STRIP, contents, look);
  clearHit();
}

export const say = (message: string, look: StripLook): void =>
  tell(html('boss_battle_response_msg_template', { message }), look);

export function closeOverlay(): void {
  hideStrip(STRIP);
  clearHit();
  byId('bb_boss_attack')?.classList.remove('disabled');
}

/** The damage above the boss leaves with the result that it belongs to. */
const clearHit = (): void => byId('boss_slash_container')?.replaceChildren();
