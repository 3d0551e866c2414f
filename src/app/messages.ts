import type { AnyRecord } from '../plugins/record';
import { setAnalyticsScreen } from './controller/analytics';
import { openScreen } from './open_screen';

/** Lets the player write to somebody: freely to one of the squad, in ready-made words to everybody else. */
export function writeTo({ u_id, name }: AnyRecord, kind: 'public' | 'private'): void {
  setAnalyticsScreen(`profile_compose_${kind}_message`);
  openScreen(`${kind}_message`, { data: { u_id, name } });
}
