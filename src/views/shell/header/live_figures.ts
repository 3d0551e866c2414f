import { getCurrentContext } from '../../../app/controller/contexts';
import { formatCountdownTime } from '../../../app/controller/format';
import { loadedPlayer } from '../../../app/loaded_player';
import type { User } from '../../../app/models/user';
import { framework } from '../../../plugins/framework';
import { setFittedText, setText } from '../../../ui/dom';
import { announceCreditVault } from './credit_vault';
import { type Floater, showFloaters } from './floaters';
import { cash, credits, drawGauge, fillBar, GAUGES, showClocks } from './gauges';
import { type HeaderChanges, HeaderModel } from './header_model';

/** In milliseconds. */
const CLOCKS_ALTERNATE = 7000;

/** The element that shows a figure, for those that are a text and nothing else. */
const TEXTS: Record<string, [id: string, show: (figure: number) => string | number]> = {
  hp_curr: ['hp_clock', formatCountdownTime],
  en_curr: ['en_clock', formatCountdownTime],
  st_curr: ['st_clock', formatCountdownTime],
  lvl: ['header_lvl_val', Number],
  lvl_xp: ['header_lvl_xp', Number],
  lvl_max: ['header_lvl_max', Number],
  offer_num: ['fp_value', credits],
};

/** The header's figures from one drawing to the next: what changed is written, and nothing else. */
export class LiveFigures {
  private readonly model = new HeaderModel();
  private user!: User;
  /** Whether gauges that refill show the time to their next point in place of their value. */
  private clocks = false;
  private alternation?: ReturnType<typeof setInterval>;

  follow(user: User): void {
    this.user = user;
    this.model.init(framework, user.toJSON(), 'game', (changes) => this.write(changes));
    this.alternation ??= setInterval(() => this.showClocks(!this.clocks), CLOCKS_ALTERNATE);
  }

  /** The next record is another player's: none of its figures is a gain or a loss. */
  forget(): void {
    this.model.setState('game');
  }

  refresh(): void {
    this.model.setUserData(this.user.toJSON());
  }

  /** The player's record, with what has refilled since the server sent it. */
  current() {
    return { ...this.user.toJSON(), ...this.model.tracking };
  }

  private write(changes: HeaderChanges): void {
    const { tracking } = this.model;
    for (const name of Object.keys(changes)) {
      const [id, show] = TEXTS[name] ?? [];
      if (id && show) setText(id, show(tracking[name]!));
    }
    const gauges = GAUGES.filter((gauge) => gauge in changes || `${gauge}_max` in changes);
    if (gauges.length > 0) {
      const figures = this.current();
      for (const gauge of gauges) drawGauge(figures, gauge);
      this.showClocks(false);
    }
    if (changes.formatted_cash) setFittedText('header_coin_container', cash(String(changes.formatted_cash)));
    if ('lvl_prog' in changes) fillBar('header_xp_progress_bar', tracking.lvl_prog!);
    const vault = 'credit_vault_bank' in changes && tracking.credit_vault_bank;
    if (vault && !this.user.isInFtue()) announceCreditVault(vault, this.user.get('credit_vault_tier'));
    this.float(changes);
  }

  private showClocks(visible: boolean): void {
    this.clocks = visible;
    showClocks(this.model.tracking, visible);
  }

  private float(changes: HeaderChanges): void {
    const { tracking } = this.model;
    const moved = [...GAUGES, 'offer_num'].filter((name) => name in changes);
    const frozen = framework.config<string[]>('context.header_frozen_contexts') || [];
    // The clock goes on after a sign-out, until the next player comes.
    if (moved.length === 0 || !loadedPlayer() || frozen.includes(getCurrentContext() || '')) return;
    showFloaters(
      moved.map((name): Floater => {
        const change = changes[name] as number;
        const full = change > 0 && tracking[name] === tracking[`${name}_max`];
        return { key: name === 'offer_num' ? 'fp' : name, change, full };
      }),
    );
  }
}
