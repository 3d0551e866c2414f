/*
 * Gathers the handlers of the areas into two tables, one for requests without a signed-in player
 * and one for those with a player. Each group goes into `eachOnce` under its import name, and the
 * two results keep the action names as keys of their inferred types. The `satisfies` line takes
 * those keys away from `Action`: an empty object fits only while nothing is left over, so a
 * contract action without a handler stops the build there. It has no effect at run time. A new
 * area has to be imported and put in one of the two lists.
 */
import type { Action } from '../../src/contract';
import { accountActions, openAccountActions } from './account';
import { alertActions } from './alerts';
import { appActions, openAppActions } from './app';
import { type Actions, type Ask, eachOnce, type PlayerAsk } from './area';
import { arenaActions } from './arena';
import { armingActions } from './arming';
import { bankActions } from './bank';
import { boardActions } from './boards';
import { boostActions } from './boosts';
import { bossTalkActions } from './boss_talk';
import { bossActions } from './bosses';
import { bountyActions } from './bounties';
import { caseActions } from './cases';
import { chatActions } from './chat';
import { crateActions } from './crates';
import { dailyRewardActions } from './daily_rewards';
import { factionBoardActions } from './faction_board';
import { factionFormActions } from './faction_form';
import { factionWarActions } from './faction_wars';
import { factionActions } from './factions';
import { fightActions } from './fights';
import { giftActions } from './gifts';
import { hiredActions } from './hired';
import { homeActions } from './home';
import { inventoryActions } from './inventory';
import { itemUpgradeActions } from './item_upgrades';
import { lotteryActions } from './lottery';
import { loyaltyActions } from './loyalty';
import { messageActions } from './messages';
import { minigameActions } from './minigames';
import { missionActions } from './missions';
import { newsActions } from './news';
import { playerActions } from './player';
import { profileActions } from './profiles';
import { propertyActions } from './property';
import { questActions } from './quests';
import { raidActions } from './raids';
import { referralActions } from './referrals';
import { refillActions } from './refills';
import { rewardActions } from './rewards';
import { rivalActions } from './rivals';
import { royaleActions } from './royale';
import { settingsActions } from './settings';
import { skillActions } from './skills';
import { squadActions } from './squad';
import { storeActions } from './store';
import { supportActions } from './support';

/** Answered for everyone. */
const open = eachOnce({ openAccountActions, openAppActions });

/** Answered for whoever is signed in. */
const own = eachOnce({
  accountActions,
  alertActions,
  appActions,
  arenaActions,
  armingActions,
  bankActions,
  boardActions,
  boostActions,
  caseActions,
  chatActions,
  bossActions,
  bossTalkActions,
  bountyActions,
  factionActions,
  factionBoardActions,
  factionFormActions,
  factionWarActions,
  crateActions,
  dailyRewardActions,
  fightActions,
  giftActions,
  hiredActions,
  homeActions,
  inventoryActions,
  itemUpgradeActions,
  lotteryActions,
  loyaltyActions,
  minigameActions,
  missionActions,
  newsActions,
  messageActions,
  playerActions,
  profileActions,
  propertyActions,
  questActions,
  raidActions,
  referralActions,
  refillActions,
  rewardActions,
  rivalActions,
  royaleActions,
  settingsActions,
  skillActions,
  squadActions,
  storeActions,
  supportActions,
});

/** Each action of the contract is answered: the compiler names those that aren't. */
({}) satisfies Record<Exclude<Action, keyof typeof open | keyof typeof own>, unknown>;

/**
 * The check above reads the inferred type of `open`, so the wider annotation waits until the
 * export. Put on `open` itself, it would replace the inferred keys that the check relies on.
 */
export const openActions: Actions<Ask> = open;
/**
 * These handlers expect a `PlayerAsk`, so the caller needs a player before it turns to this table.
 * The check accepts an action from either table and doesn't notice one that sits in the wrong
 * place.
 */
export const actions: Actions<PlayerAsk> = own;
