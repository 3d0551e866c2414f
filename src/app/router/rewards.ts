import { openScreen } from '../open_screen';
import { viewFaction, viewHome, viewNews, viewRaids } from './destinations';
import type { Link } from './links';

/** A reward waits on the screen of its feature, which asks for it with the reward's id. */
function viewFeature(feature: unknown, data: Record<string, unknown>): void {
  if (feature === 'raid') viewRaids(data);
  else if (feature === 'faction') viewFaction(undefined, data);
  else if (feature === 'crates') openScreen('shop_crate_view', { data });
  else viewHome(data);
}

export function viewCampaignReward({ variant = '', values: [id, , named], params }: Link): void {
  const feature = ['raid', 'news'].includes(variant) ? variant : named || params.feature;
  const data = { campaign_id: id || params.campaign_id || '' };
  if (feature === 'news') viewNews(data);
  else viewFeature(feature, data);
}

export function viewReward({ values: [id, , feature], params }: Link): void {
  viewFeature(feature || params.feature, { reward_id: id || params.campaignid || false });
}
