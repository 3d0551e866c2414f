import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';

/** Tells once what there is to do in the event: `raid_shop` or `raid_bounty`. */
export const render_raid_intro_modal: CardKind<'raid_shop' | 'raid_bounty'> = {
  draw: ({ data }) =>
    ['raid_shop', 'raid_bounty'].includes(data) &&
    html('raid_intro_template', QorLanguage.extend(`${data}_intro`, {})),
};
