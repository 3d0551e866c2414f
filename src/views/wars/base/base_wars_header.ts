import { formatNumber } from '../../../app/controller/format';
import { playerField } from '../../../app/loaded_player';
import type { Taps } from '../../../plugins/qor_view';
import { clocks } from '../../../ui/clocks';
import { countdown } from '../../../ui/countdown';
import { html } from '../../../ui/markup';
import { figure, integer, percentOf } from '../../../ui/numbers';
import { ownCredits } from '../../../ui/shortage';
import { floatChange } from '../../shell/header/floaters';
import type { Change, WarHeader } from './header_record';
import type { AnyWarMode } from './mode';
import { WarRegion } from './region';
import { standingOf } from './standing';

/** In seconds. */
const LOOK_OUT = 30;

export const secondsTo = (moment: number | undefined, now: number): number | undefined =>
  moment && moment > now ? Math.ceil((moment - now) / 1000) : undefined;

/** Who has to get up by themselves can do so from then on. */
const mayReturn = ({ r_ts }: WarHeader, now: number): boolean => (integer(r_ts) ?? 0) * 1000 <= now;

/** The player's credits, which every war may tell anew. */
export const creditsText = ({ offer_points }: WarHeader) => formatNumber(offer_points ?? ownCredits());

/** What nobody has told is no 0. */
const gauge = (value: unknown, max: unknown) => ({
  percent: value === undefined ? 100 : percentOf(figure(value) ?? 0, figure(max) ?? 0),
  text: value === undefined ? '' : `${formatNumber(value)}/${formatNumber(max ?? 0)}`,
});

/** What the header shows of the record. Everybody begins a fight in full health. */
function headerPage(mode: AnyWarMode, header: WarHeader, stamina_max: number, now: number) {
  const fights = ['active_participant', 'killed_participant'].includes(standingOf(header));
  const down = mode.isDown(header, now);
  const tired = (figure(header.stamina) ?? 0) < stamina_max;
  return {
    phase: mode.phase(header),
    left: secondsTo(header.due.war, now),
    health: fights ? gauge(header.health, header.max_health) : { percent: 100, text: '100%' },
    respawn: down && !(mode.paths.revive && mayReturn(header, now)) && secondsTo(header.due.return, now),
    stamina: gauge(header.stamina, stamina_max),
    next_stamina: tired && secondsTo(header.due.stamina, now),
    heal: Boolean(mode.heal),
    figures: mode.figures(header, now),
  };
}

/** The figures below a mode's title. What has changed flashes. */
export class BaseWarsHeader extends WarRegion {
  override events: Taps<BaseWarsHeader> = {
    'click .war-stamina': 'buyStamina',
    'click .war-heal': 'heal',
    'click .war-figure-key': 'pressFigure',
  };

  protected readonly place = 'header';

  override render(changes: Change[] = []): void {
    const { war } = this;
    const most = playerField('st_max') || 0;
    const page = headerPage(war.mode, war.header, most, war.framework.serverNow());
    const figures = page.figures.map(({ label, key, ...one }) => ({
      ...one,
      turns: Boolean(one.other || one.seconds),
      label: label && war.named(label),
      does: key && war.named(key.label),
    }));
    this.fill(html('wars_header_template', this.texts({ ...page, figures, phase: war.named(page.phase) })));
    clocks(this.placeId, { done: () => war.readHeader() });
    if (war.fights) this.lookOut();
    for (const { box, change } of changes) floatChange(`wars_header_${box}`, `war_${box}`, change);
  }

  /** Others attack the player too, and no answer comes by itself. */
  lookOut(seconds = LOOK_OUT): void {
    const done = () => this.war.readHeader();
    countdown({ id: 'war_header_timer', element: this.placeId, seconds, tick: () => {}, done });
  }

  buyStamina(): void {
    this.war.buyStamina();
  }

  heal(): void {
    this.war.mode.heal?.(this.war);
  }

  pressFigure(_event: Event, button: HTMLElement): void {
    const { mode, header, framework } = this.war;
    const figure = mode.figures(header, framework.serverNow()).find(({ id }) => id === button.dataset.id);
    figure?.key?.press(this.war);
  }
}
