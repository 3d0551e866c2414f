import type { Target } from '../../src/framework/types';
import type { Disk } from './disk';
import { ask, type Question } from './sheet';

type Payload = Record<string, unknown>;
type Handler = (payload: Payload) => void;

export type Subject = 'sign_in' | 'buy' | 'share' | 'rate' | 'push_permission' | 'closed';

/** What a hand does with a phone. The panel beside the page and the tests hold the phone by this object. */
export class PhoneDesk {
  /** What the app told or asked the phone, oldest first. */
  readonly log: string[] = [];
  readonly messageHandlers = { running: [] as Handler[], paused: [] as Handler[] };
  private readonly answers = new Map<Subject, string>();
  paused = false;
  /** The attribution service repeats it at every return. */
  openedBy = '';
  /** Brings the cash for what was ordered and put off. */
  payDebts = async (): Promise<void> => {};

  constructor(
    readonly target: Target,
    private readonly disk: Disk,
  ) {}

  /**
   * From now on the phone answers by itself: `sign_in` with a name, `buy` with `pay`, `later` (in cash) or `kill` (paid,
   * but the app dies before it hears of it), any subject with `cancel` or `fail`. Without an answer it asks again.
   */
  answer(subject: Subject, answer?: string): void {
    if (answer === undefined) this.answers.delete(subject);
    else this.answers.set(subject, answer);
  }

  async ask(subject: Subject, question: Question): Promise<string> {
    const answer = this.answers.get(subject) ?? (await ask(question));
    this.note(`${question.title} ${answer}`);
    return answer;
  }

  note(line: string): void {
    this.log.push(line);
  }

  pause(): void {
    this.paused = true;
    document.dispatchEvent(new Event('pause'));
  }

  resume(): void {
    this.paused = false;
    document.dispatchEvent(new Event('resume'));
  }

  back(): void {
    if (this.target !== 'ios') document.dispatchEvent(new Event('backbutton'));
  }

  /** Ends the app without a word to it, and starts it anew. */
  kill(): void {
    sessionStorage.clear();
    location.reload();
  }

  /** What a phone keeps for an app that was removed, such as its keychain, stays. */
  async reinstall(): Promise<void> {
    const { files } = this.disk;
    await files.remove(files.dataDirectory);
    localStorage.clear();
    this.kill();
  }

  /** A message that arrives while the app is paused is tapped, which brings the app back. */
  push(payload: Payload): void {
    if (this.paused) {
      this.tapMessage(payload);
      this.resume();
    } else {
      for (const handle of this.messageHandlers.running) handle(payload);
    }
  }

  /** An iPhone shows messages over the running game, too, and tells it of nothing but the tap. */
  tapMessage(payload: Payload): void {
    for (const handle of this.messageHandlers.paused) handle(payload);
  }

  /** A link that was tapped in another app. */
  openLink(url: string): void {
    if (!this.paused) this.pause();
    this.openedBy = url;
    handleOpenURL(url);
    this.resume();
  }
}
