import { boostKind } from '../../../app/allies/boosts';
import { formatNumber } from '../../../app/controller/format';
import type { Alert } from '../../../contract/alerts';
import type { Notifications } from '../../../contract/common';
import type { Count } from '../../../contract/values';
import { listOf } from '../../../plugins/given';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { integer } from '../../../ui/numbers';

export type AlertFilter = 'all' | 'invite' | 'earnings' | 'boost';

/** An answer, until the list is drawn anew. */
export interface AlertReply {
  title: string;
  refused?: boolean;
  msg?: string;
  /** What can be done in return. */
  thanks?: 'boost' | 'gift';
}

const text = (key: TextOf<'game_alert'>): string => QorLanguage.fetch(`game_alert.${key}`);

export const listed = (alerts: Alert[], filter: AlertFilter): Alert[] =>
  alerts.filter(({ type }) => (filter === 'all' ? type !== 'gift' : type === filter));

const money = (sum?: Count) => formatNumber(sum, { long_form: true, comma_split: true });

const ICONS = { energy: 'icon-electric', stamina: 'icon-fist' };

function about(alert: Alert): { title: string; icon: string; msg?: string; note?: string } {
  if (alert.type === 'invite') {
    const { msg, name } = alert;
    return { title: text('invite'), icon: 'icon-three-friends', msg, note: msg ? '' : name };
  }
  if (alert.type === 'earnings') {
    const { val, count } = alert;
    const earnings = { title: text('earnings'), icon: 'currency-cash' };
    if (val === undefined || count === undefined) return earnings;
    const note = `${text('you_have')} $${money(val)} ${text('earnings_from')} ${count} ${text('members')}`;
    return { ...earnings, note };
  }
  const kind = boostKind(alert.b_id);
  return {
    title: text('boost'),
    icon: kind ? ICONS[kind] : '',
    note: [alert.name, text('sent_you'), kind && text(kind), text('boost_word')].filter(Boolean).join(' '),
  };
}

/** An entry of the list: its place there finds the alert again. */
export function alertRow(alert: Alert, index: number, reply?: AlertReply) {
  const { type, u_id, raw_ts, ts, count } = alert;
  return {
    id: `alert_${u_id}_${type}_${raw_ts}`,
    index,
    u_id,
    ts,
    face: alert.fbsrc || alert.src,
    count: type === 'earnings' && count,
    ...about(alert),
    look: 'news',
    ignore: type === 'invite' && !reply,
    accept: !reply,
    answers: !reply || reply.thanks !== undefined,
    ...(reply && {
      title: reply.title,
      look: reply.refused ? 'lost' : 'gained',
      ...(reply.msg && { msg: reply.msg, note: '' }),
      send_back: reply.thanks === 'boost',
      send_gift: reply.thanks === 'gift',
    }),
  };
}

/** Who has earned how much. All of it is collected at once. */
export const earnerRows = (alerts: Alert[]) =>
  alerts.flatMap(({ top_earn, ts }) =>
    listOf(top_earn).map(({ uid, val, name, src, fbsrc }) => ({
      id: `alert_earner_${uid}`,
      u_id: uid,
      ts,
      face: fbsrc || src,
      title: text('earnings'),
      icon: 'currency-cash',
      look: 'news',
      earner: { name, val: money(val) },
    })),
  );

/** The senders of all boosts, by the types of these. */
export function boostSenders(alerts: Alert[]): Record<string, Alert['u_id'][]> {
  const senders: Record<string, Alert['u_id'][]> = {};
  for (const { b_id, u_id } of listed(alerts, 'boost')) {
    senders[String(b_id)] = [...(senders[String(b_id)] ?? []), u_id];
  }
  return senders;
}

/** How many of each kind wait, and in all. */
export function alertCounts(notifications: Notifications = {}): Record<AlertFilter, number> {
  const { invite_count, earn_count, boost_count } = notifications;
  const [invite = 0, earnings = 0, boost = 0] = [invite_count, earn_count, boost_count].map(integer);
  return { all: invite + earnings + boost, invite, earnings, boost };
}
