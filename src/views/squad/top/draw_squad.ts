import { loadedPlayer } from '../../../app/loaded_player';
import type { SquadMember, TopMember } from '../../../contract/squad';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { setText, toggle } from '../../../ui/dom';
import { draw, htmlWith, type Markup } from '../../../ui/markup';
import { rows } from '../../../ui/rows';
import { strengthTable } from '../frame/strength';
import { isArmed, keyOf, type Squad } from './squad';

const part = htmlWith('squad', 'invite');

/** Puts the squad as it is now into its page. Whoever hasn't changed stays where they stand. */
export function drawSquad(squad: Squad): void {
  const { top_alliance, members, stats, bonus_bars } = squad;
  toggle('squad_callout', !isArmed(stats));

  const taken = top_alliance.filter(({ empty }) => !empty);
  const strength = strengthTable('top', [squad.att_tot, squad.att_max], [squad.def_tot, squad.def_max]);
  draw('squad_figures', part('squad_figures_template', { strength, bonus_bars }));
  setText('inner_circle_count', `${taken.length}/${top_alliance.length}`);
  const free = top_alliance.find(({ empty }) => empty);
  const topCard = (member: TopMember): Markup =>
    member.empty
      ? part('top_slot_template')
      : part('top_member_template', { ...member, key: keyOf(member), face: member.src ?? member.csrc });
  rows('inner_circle_members', free ? [free, ...taken] : taken, topCard);

  setText('squad_count', squadCount());
  const supporter = (member: SquadMember): Markup =>
    part(member.pa_id ? 'hired_supporter_template' : 'supporter_template', {
      ...member,
      key: keyOf(member),
      can_join: !member.in_top,
    });
  rows('squad_list_content', members, supporter, { empty: part('no_supporters_template') });
  toggle('squad_load_more', squad.listed.length < squad.pages);
}

/** Other games of the family tell the hired ones apart. */
function squadCount(): string {
  const player = loadedPlayer();
  if (!player) return '';
  const { gen_friend, gen_hired } = player.toJSON();
  const hired =
    framework.config('slug') !== 'morvaine' && gen_hired !== undefined
      ? ` (+${gen_hired} ${QorLanguage.fetch('clan.hired')})`
      : '';
  return `${gen_friend || ''}${hired}`;
}
