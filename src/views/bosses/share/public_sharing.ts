import type { Boss } from '../../../contract/bosses';
import { QorLanguage } from '../../../plugins/qor_language';
import { askOnce } from '../../../ui/action';
import { html, type Markup } from '../../../ui/markup';
import { trueLike } from '../../../ui/outcome';
import { path } from '../../../ui/path';

export const isPublic = ({ pub }: Boss): boolean => trueLike(pub);

export const publicSharing = (boss: Boss, id: string): Markup => {
  const member = QorLanguage.fetch('invite.squad_member');
  const page = { id, member, is_public: isPublic(boss) };
  return html('public_sharing_template', QorLanguage.extend('share_panel', page));
};

/** Lets strangers into a battle, or no longer. The switch turns at once, and back where the server says otherwise. */
export async function switchPublic(boss: Boss, control: HTMLElement, who: string): Promise<void> {
  const before = isPublic(boss);
  control.ariaChecked = String(!before);
  const id = boss.raid_object?.boss_id ?? boss.id;
  const reply = await askOnce(control, path('toggle_public', id), { req_id: who });
  boss.pub = reply.state === 'answered' ? (reply.answer.pub ?? before) : before;
  control.ariaChecked = String(isPublic(boss));
}
