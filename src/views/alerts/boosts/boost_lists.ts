import type { BoostKind } from '../../../app/allies/boosts';
import { squarePicture } from '../../../app/chat/sign_on';
import { formatTime } from '../../../app/controller/format';
import type { Boost, BoostOffer, Boosts } from '../../../contract/alerts';
import type { Moment } from '../../../contract/values';
import { framework } from '../../../plugins/framework';
import { listOf } from '../../../plugins/given';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';

const text = (key: TextOf<'boosts'>): string => QorLanguage.fetch(`boosts.${key}`);

const faceOf = ({ from_user_id, u_img }: Boost | BoostOffer): string | undefined =>
  framework.getNetwork() === 'fb' ? squarePicture(from_user_id) : u_img;

const age = (ts: Moment | undefined): string | undefined => (ts === undefined ? undefined : formatTime(ts));

/** The parts of the page on which boosts are used, one a kind. */
export function boostLists(answer: Boosts) {
  const refill = (kind: BoostKind, type: 1 | 2) => {
    const boosts = listOf(answer[`${kind}_boosts`]);
    const most = answer.boosts_objects?.[type]?.max_pending;
    const limit = most === undefined ? '' : ` ${text('of')} ${most} ${text('max')}`;
    return {
      kind,
      title: text(`${kind}_boosts`),
      count: `(${boosts.length}${limit})`,
      rest: answer[`has_${kind}_to`] && text(`${kind}_used`),
      seconds: answer[`${kind}_to`] || false,
      boosts: boosts.map((boost) => ({
        type: boost.boost_id,
        from: boost.from_user_id,
        name: boost.name,
        face: faceOf(boost),
        time: age(boost.sent_ts),
      })),
      use: text('use'),
      empty: text(`no_${kind}`),
      ask: type,
    };
  };
  return [
    refill('energy', 1),
    refill('stamina', 2),
    {
      kind: 'attack',
      title: text('attack_boosts'),
      rest: answer.has_active_attack_boost && text('attack_used'),
      seconds: answer.vaccine_time_left || false,
      boosts: listOf(answer.attack_boosts).map((offer) => ({
        type: 'attack',
        from: offer.u_id,
        name: offer.name,
        face: faceOf(offer),
        time: age(offer.params?.expire_ts),
        note: text('attack_offer'),
      })),
      use: text('use_attack_boost'),
      empty: text('no_attack'),
    },
  ];
}
