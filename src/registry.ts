/**
 * Every class that the framework creates by name, every persistent view and shared object by key, every kind of card.
 * An area lists its own in its index; this page only joins them. The types follow from the lists.
 */

import { appClasses, type appObjects } from './app';
import type { Characters } from './contract/account';
import { pluginClasses, pluginModules } from './plugins';
import { joined } from './plugins/joined';
import { accountCards, accountClasses, accountViews } from './views/account';
import { alertCards, alertClasses, alertViews } from './views/alerts';
import { bossCards, bossClasses, bossViews, raidCards } from './views/bosses';
import { cardClasses, cardViews, commonCards, fullScreenCards } from './views/cards';
import { chatClasses, chatViews } from './views/chat';
import { earningCards, earningClasses, earningViews } from './views/earnings';
import { factionCards, factionClasses, factionViews } from './views/factions';
import { fightCards, fightClasses, fightViews } from './views/fights';
import { giftClasses, giftViews } from './views/gifts';
import { boardClasses, boardViews } from './views/leaderboard';
import { minigameCards, minigameClasses, minigameViews } from './views/minigames';
import { newsClasses, newsViews } from './views/news';
import { profileCards, profileClasses, profileViews } from './views/profiles';
import { questCards, questClasses, questViews } from './views/quests';
import { royaleCards, royaleClasses, royaleViews } from './views/royale';
import { shellCards, shellClasses, shellViews } from './views/shell';
import { shopCards, shopClasses, shopViews } from './views/shop';
import { squadCards, squadClasses, squadViews } from './views/squad';
import { arenaCards, arenaClasses, arenaViews } from './views/wars/arena';
import { warCards } from './views/wars/base';
import { factionWarClasses, factionWarViews } from './views/wars/factions';

export const classes = joined({
  pluginClasses,
  appClasses,
  cardClasses,
  chatClasses,
  shellClasses,
  accountClasses,
  alertClasses,
  earningClasses,
  factionClasses,
  factionWarClasses,
  bossClasses,
  fightClasses,
  giftClasses,
  boardClasses,
  minigameClasses,
  newsClasses,
  questClasses,
  royaleClasses,
  shopClasses,
  squadClasses,
  profileClasses,
  arenaClasses,
});

/** The single objects that the framework starts by name. */
export const modules = pluginModules;

export const views = joined({
  cardViews,
  chatViews,
  shellViews,
  accountViews,
  alertViews,
  earningViews,
  factionViews,
  factionWarViews,
  bossViews,
  fightViews,
  giftViews,
  boardViews,
  minigameViews,
  newsViews,
  questViews,
  royaleViews,
  shopViews,
  squadViews,
  profileViews,
  arenaViews,
}) satisfies Record<string, ClassName>;

/** The kinds of cards that each layer can show. */
export const cardKinds = {
  inline_card: joined({
    commonCards,
    shellCards,
    accountCards,
    alertCards,
    earningCards,
    factionCards,
    bossCards,
    fightCards,
    minigameCards,
    questCards,
    raidCards,
    royaleCards,
    profileCards,
    shopCards,
    squadCards,
    arenaCards,
    warCards,
  }),
  card: fullScreenCards,
};

export type Classes = typeof classes;
export type ClassName = keyof Classes;
export type Modules = typeof modules;

type ViewClasses = typeof views;
type ViewInstances = { [K in keyof ViewClasses]: InstanceType<Classes[ViewClasses[K]]> };
export interface Views extends ViewInstances {}

type ObjectClasses = typeof appObjects;
export type SharedObjects = { [K in keyof ObjectClasses]: InstanceType<Classes[ObjectClasses[K]]> } & {
  /** What a newcomer can choose from. */
  char_data: Characters;
};

type InlineKinds = typeof cardKinds.inline_card;
export interface InlineCards extends InlineKinds {}
type FullScreenKinds = typeof cardKinds.card;
export interface FullScreenCards extends FullScreenKinds {}
