import type { BoostKind } from '../../../app/allies/boosts';
import { squarePicture } from '../../../app/chat/sign_on';
import { formatTime } from '../../../app/controller/format';
import { framework } from '../../../plugins/framework';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';

interface Received {
  boost_id?: number | string;
  u_id?: number | string;
  from_user_id: number | string;
  name: string;
  u_img?: string;
  /** Unix seconds. */
  sent_ts?: number;
  params?: { expire_ts?: number };
}

/** The boosts that wait to be used. */
export interface BoostsAnswer {
  energy_boosts?: Received[];
  stamina_boosts?: Received[];
  attack_boosts?: Received[];
  /** By the types of boosts. */
  boosts_objects?: Record<string, { max_pending?: number | string }>;
  energy_to?: number | null;
  stamina_to?: number | null;
  vaccine_time_left?: number | null;
  has_energy_to?: boolean;
  has_stamina_to?: boolean;
  has_active_attack_boost?: boolean;
}

const text = (key: TextOf<'boosts'>): string => QorLanguage.fetch(`boosts.${key}`);

const faceOf = ({ from_user_id, u_img }: Received): string | undefined =>
  framework.getNetwork() === 'fb' ? squarePicture(from_user_id) : u_img;

const listOf = (list?: Received[]): Received[] => (Array.isArray(list) ? list : []);

/** The parts of the page on which boosts are used, one a kind. */
export function boostLists(answer: BoostsAnswer) {
  const refill = (kind: BoostKind, type: number) => {
    const boosts = listOf(answer[`${kind}_boosts`]);
    const most = answer.boosts_objects?.[type]?.max_pending;
    return {
      kind,
      title: text(`${kind}_boosts`),
      count:
        most === undefined ? `(${boosts.length})` : `(${boosts.length} ${text('of')} ${most} ${text('max')})`,
      rest: answer[`has_${kind}_to`] === true && text(`${kind}_used`),
      seconds: answer[`${kind}_to`] || false,
      boosts: boosts.map((boost) => ({
        type: boost.boost_id,
        from: boost.from_user_id,
        name: boost.name,
        face: faceOf(boost),
        time: formatTime(boost.sent_ts ?? Number.NaN),
      })),
      empty: text(`no_${kind}`),
      ask: type,
    };
  };
  const offers = listOf(answer.attack_boosts);
  return [
    refill('energy', 1),
    refill('stamina', 2),
    {
      kind: 'attack',
      title: text('attack_boosts'),
      rest: answer.has_active_attack_boost === true && text('attack_used'),
      seconds: answer.vaccine_time_left || false,
      boosts: offers.map((offer) => ({
        type: 'attack',
        from: offer.u_id,
        name: offer.name,
        face: faceOf(offer),
        time: formatTime(offer.params?.expire_ts ?? Number.NaN),
        note: text('attack_offer'),
      })),
      empty: text('no_attack'),
    },
  ];
}
