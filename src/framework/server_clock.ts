/** The header names whole seconds. */
const SECOND = 1000;

/** What the server's clock shows, by the phone's and the time that each answer names. */
export class ServerClock {
  /** How far it is ahead of the phone's, in milliseconds. */
  private ahead = 0;

  serverNow(): number {
    return Date.now() + this.ahead;
  }

  /** The server wrote the date somewhere between the request and now. What agrees with that stays as it is. */
  learn(date: string | null, asked: number): void {
    const told = Date.parse(date ?? '');
    if (Number.isNaN(told)) return;
    const [least, most] = [told - Date.now(), told + SECOND - asked];
    if (this.ahead < least || this.ahead > most) this.ahead = Math.round((least + most) / 2);
  }
}
