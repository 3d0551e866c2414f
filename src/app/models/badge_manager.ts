import type { AnswerTo } from '../../contract';
import type { Framework } from '../../framework/types';
import { some } from '../../plugins/given';
import { QUIETLY } from '../../ui/action';
import { badgeText, integer } from '../../ui/numbers';
import { standingView } from '../../ui/registered';
import { isSleeping } from '../controller/asleep';
import { renewHandshake } from '../controller/chat';

type Kind = 'alerts' | 'news' | 'messages' | 'faction' | 'footer_more';

const QUIET = { ...QUIETLY, dont_track: true };

/** Keeps the small number badges of the frame fresh. */
export class BadgeManager {
  framework!: Framework;
  /** Set once polling has begun: only then does the app wake it. */
  loaded = false;
  badge_cnts: Record<string, number> = {};

  private targets: { dom_el: string; tracks: Kind }[] = [];
  private poll_data_count = 0;
  private polling = false;
  private timer: ReturnType<typeof setTimeout> | undefined;

  init(framework: Framework): void {
    this.framework = framework;
    this.targets = framework.config('badge.targets') || [];
  }

  /** Polls at once, then every few seconds. Begun while the app sleeps, it goes on as soon as that wakes. */
  loadData(): void {
    const user = this.framework.fetchObject('user');
    if (!user || !user.get('is_valid')) return;
    this.loaded = true;
    this.polling = true;
    this.qFetchPolledData('initial');
  }

  goToSleep(): void {
    this.polling = false;
    clearTimeout(this.timer);
  }

  wakeUp(): void {
    this.schedule(500, () => {
      if (this.framework.isAuthenticated()) this.loadData();
    });
  }

  /** Another player's counts are none of this one's. */
  reset(): void {
    this.goToSleep();
    this.badge_cnts = {};
    this.updateBadges();
  }

  async qFetchPolledData(kind?: 'initial'): Promise<true> {
    const first = kind === 'initial';
    if (!isSleeping() && (first || this.framework.isNetworkUnlocked())) {
      const everyOther = this.poll_data_count % 2 === 0;
      const reply = await this.framework.ask(`get_polled_data/0/0/${Number(first)}/${Number(everyOther)}`, {
        ...QUIET,
        req_id: 'BadgeManager.qFetchPolledData',
      });
      if (reply.state === 'answered') this.updatePolledData(reply.answer);
    }
    this.scheduleNextPoll();
    return true;
  }

  /** Takes in what an answer knows of the counts, also one that a screen asked for. */
  updatePolledData(answer: Partial<AnswerTo<'get_polled_data'>>): void {
    for (const [name, count] of Object.entries(answer.notifications ?? {})) {
      this.badge_cnts[name] = integer(count) ?? this.badge_cnts[name] ?? 0;
    }
    if (answer.encoded_handshake) this.keepHandshake(answer.encoded_handshake);
    const header = some(answer.user) && standingView('header');
    if (header) header.update(answer);
    this.updateBadges();
  }

  updateBadges(): void {
    const count = (name: string) => this.badge_cnts[name] ?? 0;
    const faction = count('faction_count');
    const messages = count('message_count');
    this.show('alerts', count('alliance_count'));
    this.show('news', count('feed_count') + count('updates_count') + count('history_count'));
    this.show('messages', messages);
    this.show('faction', faction);
    this.show('footer_more', faction + messages);
  }

  getMessageCount(): number {
    return this.badge_cnts.message_count ?? 0;
  }

  private show(kind: Kind, total: number): void {
    for (const { dom_el, tracks } of this.targets) {
      const element = document.querySelector<HTMLElement>(dom_el);
      if (tracks !== kind || !element) continue;
      element.textContent = String(badgeText(total));
      element.hidden = total <= 0;
    }
  }

  private keepHandshake(handshake: string): void {
    const user = this.framework.fetchObject('user');
    if (!user || user.get('encoded_handshake') === handshake) return;
    user.set('encoded_handshake', handshake);
    renewHandshake();
  }

  private scheduleNextPoll(): void {
    if (!this.polling) return;
    if (
      this.framework.config('env') === 'dev' &&
      this.framework.config('framework.surpress_auto_updates') === 'true'
    ) {
      this.framework.log('BadgeManager :: Skipping Auto Updates  (news, messages)');
      return;
    }
    this.poll_data_count += 1;
    this.schedule(Number(this.framework.config('badge.poll_interval')), () => this.qFetchPolledData());
  }

  private schedule(delay: number, run: () => void): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(run, delay);
  }
}
