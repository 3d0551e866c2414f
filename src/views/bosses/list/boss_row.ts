import { type AnyRecord, isRecord } from '../../../plugins/record';
import { type Boss, partyHealth } from '../boss';

interface Button {
  text: string;
  color: string;
  /** What its tap does; without one it only says why nothing can be done. */
  action?: 'start' | 'view';
}

const BUTTONS: Record<string, Button> = {
  attack: { text: 'battle', color: 'red-button', action: 'view' },
  start: { text: 'start', color: 'yellow-button', action: 'start' },
  locked: { text: 'view', color: 'blue-button', action: 'view' },
  failed: { text: 'view', color: 'blue-button', action: 'view' },
  timeout: { text: 'view', color: 'blue-button', action: 'view' },
  collect: { text: 'collect_short', color: 'green-button', action: 'view' },
  disabled: { text: 'locked', color: 'grey-button' },
  world: { text: 'locked', color: 'grey-button' },
};

/** One boss of the list, as its template shows it. */
export function bossRow(boss: Boss, texts: Record<string, string>) {
  const { action = 'disabled', type, is_owner, health, raid_object: raid, hlp_req } = boss;
  const expired = action === 'disabled' && (type === 'coop' || type === 'single') && !is_owner;
  const button = BUTTONS[action] ?? BUTTONS.disabled!;
  const running = action === 'attack' || action === 'timeout';
  const locks = Array.isArray(boss.locked) ? boss.locked.filter(isRecord) : [];
  return {
    ...boss,
    button: {
      ...button,
      text: expired
        ? texts.expired_short
        : (action === 'attack' && boss.theme_lang?.attack_string) || texts[button.text],
    },
    picture: boss.unlocked === false ? boss.dsrc_lg : boss.src_lg,
    ally: running && !is_owner,
    seconds: running && boss.timer?.time,
    bar: running && health && { percent: health.rate },
    party: raid && running && { ...partyHealth(boss), helpers: raid.num_helpers },
    goal: hlp_req && { percent: hlp_req.percent, complete: hlp_req.complete },
    locks: locks as AnyRecord[],
  };
}
