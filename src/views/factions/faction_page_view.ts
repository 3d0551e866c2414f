import { setInlineContext } from '../../app/controller/contexts';
import { openProfile } from '../../app/profiles';
import { QorView } from '../../plugins/qor_view';
import { byId } from '../../ui/dom';
import { html, type Markup } from '../../ui/markup';
import { showPage, showTitle } from '../../ui/page';
import { findView } from '../../ui/registered';
import type { Faction } from './faction';

const isSomebody = (id: string | undefined): id is string => Boolean(id) && id !== '0';

function viewProfile(_event: Event, { dataset }: HTMLElement): void {
  if (isSomebody(dataset.uid)) openProfile(dataset.uid, { req_id: 'FactionView.viewProfile' });
}

/** A name in the news may stand for a player as well as for a faction. */
function showFaction(_event: Event, { dataset }: HTMLElement): void {
  if (dataset.fid && !isSomebody(dataset.uid)) findView('faction_view').renderFactionExternal(dataset.fid);
}

/** What the pages of a faction share. A page adds its taps: `events = { ...factionTaps, 'click .kick': 'kick' }`. */
export const factionTaps: object = {
  'click .bb_faction_profile': viewProfile,
  'click .bb_show_faction': showFaction,
  'click .bb_faction_link': showFaction,
};

type Context = 'faction_view' | 'faction_members' | 'faction_settings' | 'faction_board' | 'faction_feed';

/** A page of one faction. It has its name in `faction_view.ts`, by which others open it. */
export abstract class FactionPageView extends QorView {
  faction!: Faction;

  protected showInFaction(faction: Faction, title: string, context: Context, page: Markup): void {
    this.faction = faction;
    showPage(this, title, html('faction_container_template', { page }));
    showTitle(title, true);
    setInlineContext(context, { about: faction });
  }
}

/** Shows one of the tabs that stand side by side: each is `<name>_button`, its content `<name>_container`. */
export function selectTab(tabs: readonly string[], selected: string): void {
  for (const name of tabs) {
    byId(`${name}_button`)?.setAttribute('aria-selected', String(name === selected));
    byId(`${name}_container`)?.toggleAttribute('hidden', name !== selected);
  }
}
