import { framework } from '../../plugins/framework';
import { some } from '../../plugins/given';
import { integer } from '../../ui/numbers';
import { findView } from '../../ui/registered';
import { logAnalyticsEvent, setAnalyticsUserProperty } from '../controller/analytics';
import { getAchievementId, getLeaderboardId } from '../controller/game_services';
import type { User } from './user';

/** What others learn when a field of the player's record changes. */
export const reports: Record<string, (user: User) => void> = {
  'change:lvl': levelUp,
  'change:in_faction': joinFaction,
  'change:faction_id': tellChat,
  'change:points_spent': logPointSpend,
  'change:points_earned': logPointsEarned,
  'change:credit_vault_bank': updateCreditVaultOffer,
};

function levelUp(user: User): void {
  const level = user.get('lvl');
  if (user.get('lvl_up') !== true || level === undefined) return;
  logAnalyticsEvent('level_up', { level, character: user.get('char_id') });
  setAnalyticsUserProperty('level', level);
  framework.plugin('QorAttribution', 'trackEvent', ['ATTRIBUTION_EVENT_LEVEL_UP']);
  framework.plugin('QorFacebook', 'logEvent', ['fb_mobile_level_achieved']);
  const leaderboard = getLeaderboardId('level');
  if (leaderboard) framework.plugin('QorGame', 'submitLeaderboardScore', [leaderboard, level]);
  const achievement = getAchievementId(`level_${level - 1}`);
  if (achievement) framework.plugin('QorGame', 'unlockAchievement', [achievement]);
}

function joinFaction(user: User): void {
  if (user.get('in_faction') !== true) return;
  logAnalyticsEvent('join_faction', { level: user.get('lvl') });
  findView('faction_view').joined(user.get('faction_id') ?? '');
}

/** The chat lets players into the room of the faction that it knows them in. */
function tellChat(): void {
  const chat = framework.fetchObject('chat_engine');
  if (chat && chat.isConnected()) chat.updateHandshake();
}

function logPointSpend(user: User): void {
  const spent = some(user.get('points_spent'));
  if (!spent?.offer_type || spent.offer_cost === undefined) return;
  const value = integer(spent.offer_cost);
  logAnalyticsEvent('spend_virtual_currency', {
    virtual_currency_name: 'points',
    item_name: spent.offer_type,
    value,
  });
  framework.plugin('QorFacebook', 'logEvent', ['fb_mobile_spent_credits', {}, value]);
}

function logPointsEarned(user: User): void {
  const earned = some(user.get('points_earned'));
  if (earned?.points === undefined) return;
  logAnalyticsEvent('earn_virtual_currency', {
    virtual_currency_name: 'points',
    value: integer(earned.points),
  });
}

function updateCreditVaultOffer(user: User): void {
  const balance = user.get('credit_vault_bank');
  if (!balance) return;
  findView('shop_sub_view').updateCreditVaultOffer(balance);
}
