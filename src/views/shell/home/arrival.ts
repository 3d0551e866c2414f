import { deepLinkExists } from '../../../app/controller/links';
import { keptFor } from '../../../app/kept';
import type { User } from '../../../app/models/user';
import { GLOW } from '../../../app/tutorial/highlight';
import type { Home } from '../../../contract/shell';
import { framework } from '../../../plugins/framework';
import { listOf } from '../../../plugins/given';
import { openCard } from '../../../ui/cards';
import { byId } from '../../../ui/dom';
import { tellNews } from '../../../ui/news';
import { findView, standingView } from '../../../ui/registered';
import { promptFor } from './arrival_prompts';

const MONTH = 30 * 86_400;
const pack = keptFor<boolean>('welcome_pack', MONTH);

/** What happens besides when a player comes home. `starting`: for the first time since a sign-in. */
export function greet(answer: Home, starting: boolean): void {
  const user = settledPlayer();
  // The tutorial may end while the app is closed, and nobody tells of it any more.
  if (!user) pack.keep('due', true);
  else if (pack.read().due) fetchPack();
  else if (!deepLinkExists()) tellNews(promptFor(answer, user, starting));
  const { faction_quest_reward } = answer;
  if (faction_quest_reward) {
    tellNews(() => findView('faction_view').factionQuestViewCollectModal(faction_quest_reward));
  }
  if (user) askForPushMessages();
}

/** The tutorial has just ended. */
export function welcome(): void {
  glowOn('home_battles_wrapper');
  askForPushMessages();
  pack.keep('due', true);
  fetchPack();
}

/** What every new player gets. If it doesn't come, the next home screen asks again. */
async function fetchPack(): Promise<void> {
  const reply = await framework.ask('get_npp_rewards', {
    req_id: 'HomeView.handleEvent',
    waits: true,
    suppress_error_msg: true,
  });
  if (reply.state !== 'answered') return;
  pack.keep('due', false);
  const rewards = reply.answer.npp_rewards;
  if (!rewards) return;
  tellNews(() => openCard('view_npp_reward', listOf(rewards)));
  // It makes the player stronger.
  const home = standingView('home_view');
  if (home) home.refresh();
}

/** After the tutorial a glow shows the way for some levels more. */
export function pointTheWay(): void {
  const user = settledPlayer();
  if (!user) return;
  const level = user.get('lvl') ?? 0;
  if (level < 3) glowOn('home_battles_wrapper');
  else if (level < 5) glowOn('home_quests_wrapper');
}

/** Whoever plays, unless the tutorial still leads them. */
function settledPlayer(): User | false {
  const user = framework.fetchObject('user');
  return user && !user.isInFtue() && user;
}

const glowOn = (id: string): void => byId(id)?.classList.add(GLOW);

/** On iOS the system asks the player, once. */
const askForPushMessages = (): Promise<void> => framework.plugin('QorFirebaseMessaging', 'askPushNotifsIos');
