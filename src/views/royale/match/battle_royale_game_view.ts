import { playSoundEffect } from '../../../app/controller/sounds';
import type { RoyaleEntry } from '../../../contract/royale';
import type { Id, MatchNews, NewsData } from '../../../contract/royale_match';
import type { EventName } from '../../../events';
import type { Callback } from '../../../framework/types';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { dismissCard, openCard } from '../../../ui/cards';
import { byId } from '../../../ui/dom';
import { whileHeld } from '../../../ui/held';
import { closeLayer, openLayer } from '../../../ui/layers';
import { html } from '../../../ui/markup';
import type { BattleRoyaleEngine } from './battle_royale_engine';
import { course } from './course';
import { flash } from './flash';
import {
  hasFallen,
  isOver,
  type Match,
  messages,
  neighbour,
  newMatch,
  notify,
  passed,
  select,
  type Told,
} from './match';
import { ownSide } from './own_side';
import { panels } from './panels';
import { Drawing, text } from './region';
import { type Customer, Shop } from './shop';
import { Stay } from './stay';
import { TargetList } from './target_list';

/** In milliseconds. */
const TICK = 250;

const selectPause = (steps: number): number => (steps <= 3 ? 250 : 100);

/** A running match. What the server says makes the next state, and the state draws the screen. */
export class BattleRoyaleGameView extends QorView implements Customer {
  override events: QorView['events'] = {
    ...({
      'click #br_game_attack': 'attack',
      'click .br-game-select-target': 'pick',
      'keydown #br_game_fight_list_container': 'walk',
      'pointerdown .br-vitals, .br-gear, .br-controls': 'closeRanks',
      'click .br-game-exit-button': 'askToLeave',
      'click #br_game_medkit_use': 'useMedkit',
      'click #br_game_medkit_buy': 'openMedkits',
      'click #br_game_medkit_init_purch': 'buyMedkit',
      'click #br_game_vitality_use': 'useVitality',
      'click #br_game_vitality_buy': 'openVitality',
      'click #br_game_vitality_init_purch': 'buyVitality',
      'click #br_game_runaway': 'openRunaway',
      'click #br_game_init_runaway': 'runAway',
      'click .br-game-inventory-item-slot': 'equip',
      'click .br-game-repair': 'repair',
      // The second of a double tap meets a button that is grey by then.
      'click .br-panel-foot': 'keepPanel',
      'click .close-panel': 'closePanel',
    } satisfies Taps<BattleRoyaleGameView>),
    ...whileHeld<BattleRoyaleGameView>('#br_game_select_up', (view) => view.step(-1), selectPause),
    ...whileHeld<BattleRoyaleGameView>('#br_game_select_down', (view) => view.step(1), selectPause),
  };

  match?: Match;
  stay?: Stay;
  private drawing?: Drawing;
  private targets?: TargetList;
  private clock?: ReturnType<typeof setInterval>;
  private readonly shop = new Shop(this);

  override postInit(): void {
    this.framework.subscribe(this, 'system');
  }

  /** A phone that slept has lost its line, whether or not it has noticed. */
  override handleEvent(event: EventName): void {
    if (event === 'app_activating') this.stay?.comeBack();
  }

  /** Takes the line that an answer opens. False when it tells of no match that can be played. */
  init({ sr, cost_values, xp_payouts }: Pick<RoyaleEntry, 'sr' | 'cost_values' | 'xp_payouts'>): boolean {
    if (!sr || !cost_values) return false;
    this.match = { ...(this.match ?? newMatch(cost_values, xp_payouts)), costs: cost_values };
    this.stay ??= new Stay(this);
    this.stay.connect(sr);
    return true;
  }

  /** A match that still stands goes on where it is. */
  override render(): void {
    if (this.drawing) return;
    const { medkit, medkit_buy = 0, vitality, vitality_buy = 0 } = this.match!.costs;
    const variables = {
      medkit_purch: medkit !== undefined && medkit_buy > 0,
      vitality_purch: vitality !== undefined && vitality_buy > 0,
    };
    const page = html('battle_royale_game_template', QorLanguage.extend('battle_royale_game', variables));
    const layer = openLayer(page, {
      context: 'battle_royale_game_view',
      reconnects: true,
      close: () => (this.match!.panel ? this.closePanel() : this.askToLeave()),
      over: () => this.forget(),
    });
    this.setElement(layer);
    this.drawing = new Drawing([...course, ...ownSide, ...panels]);
    this.targets = new TargetList(byId('br_game_fight_list_container')!);
    this.clock = setInterval(() => {
      this.change((match) => passed(match, Date.now()));
      if (this.lives) this.targets!.tidy();
      else this.targets!.closeRanks();
    }, TICK);
    this.change((match) => match);
  }

  cleanup(): void {
    closeLayer('battle_royale_game');
    // It may never have come to a page.
    this.forget();
  }

  /** Whatever took the page away, the line ends with it. */
  private forget(): void {
    if (this.drawing) dismissCard();
    clearInterval(this.clock);
    this.stay?.close();
    this.match = this.stay = this.drawing = this.targets = undefined;
  }

  change(next: (match: Match) => Match): void {
    if (!this.match) return;
    this.match = next(this.match);
    const { rows, selected } = this.match;
    this.targets?.draw(rows);
    this.targets?.mark(this.lives ? selected : undefined);
    this.drawing?.draw(this.match, Date.now());
  }

  attack(): void {
    const { player, selected, rows } = this.match!;
    const sent =
      selected !== undefined && this.line.send('attackPlayer', { fromId: player!.id, targetId: selected });
    if (!sent) return;
    const isPinata = rows.find(({ id }) => id === selected)?.isPinata;
    flash(this.targets!.find(selected), `br-target-attack-flash${isPinata ? '-pinata' : ''}`);
    this.closePanel();
  }

  /** Whoever chooses a target wants to hit it: nothing may cover the button for that. */
  pick(_event: Event, { dataset }: HTMLElement): void {
    this.closePanel();
    this.choose(this.match!.rows.find(({ id }) => String(id) === dataset.id)?.id);
  }

  /** One step of the Tab key leads past a hundred targets; arrows choose among them. */
  walk(event: Event): void {
    const { key } = event as KeyboardEvent;
    if (key !== 'ArrowUp' && key !== 'ArrowDown') return;
    event.preventDefault();
    this.step(key === 'ArrowUp' ? -1 : 1);
  }

  /** The finger is on a key: nobody in the list can slip under it. */
  closeRanks(): void {
    this.targets!.closeRanks();
  }

  step(by: -1 | 1): void {
    this.choose(neighbour(this.match!, by));
  }

  useMedkit(): void {
    const { medkitCount, health, maxHealth } = this.match!.player!;
    if (medkitCount <= 0) this.explain('no_medkit');
    else if (health >= maxHealth) this.explain('healthy');
    else this.line.send('useMedkitBoost');
  }

  useVitality(): void {
    const { vitalityBoost, vitality, maxVitality } = this.match!.player!;
    if (vitalityBoost <= 0) this.explain('no_vitality');
    else if (vitality >= maxVitality) this.explain('rested');
    else this.line.send('useVitalityBoost');
  }

  equip(_event: Event, { dataset }: HTMLElement): void {
    this.line.send('equipItem', { itemId: this.itemId(dataset.item) });
  }

  openMedkits(): void {
    this.open('medkit');
  }

  openVitality(): void {
    this.open('vitality');
  }

  openRunaway(): void {
    this.open('runaway');
  }

  closePanel(): void {
    this.open(undefined);
  }

  keepPanel(): false {
    return false;
  }

  runAway(): void {
    this.line.send('runaway');
  }

  buyMedkit(): void {
    this.shop.order('medkit', (line) => line.send('canPlayerBuyMedkit'));
  }

  buyVitality(): void {
    this.shop.order('vitality', (line) => line.send('canPlayerBuyVitalityBoost'));
  }

  repair(_event: Event, { dataset }: HTMLElement): void {
    this.shop.order('repair', (line) => line.send('initRepairItem', { itemId: this.itemId(dataset.item) }));
  }

  /** Who is known to be out, or the last one, has nothing to lose. */
  askToLeave(): void {
    const match = this.match!;
    if (hasFallen(match) || isOver(match)) this.leaveGame();
    else openCard('battle_royale_leave_game');
  }

  /** Opens what comes `next` once the player is out. */
  leaveGame(callback?: Callback, next: () => unknown = () => {}): void {
    callback?.execute();
    this.stay?.leave(next);
  }

  readonly hears: Partial<MatchNews> = {
    getGameStateResponse: (state) => {
      this.follow('getGameStateResponse', state);
      this.stay!.settle();
    },
    gameStateDiff: (diff) => this.follow('gameStateDiff', diff),
    playerKilledResponse: (kill) => {
      this.follow('playerKilledResponse', kill);
      playSoundEffect('battle_win');
    },
    targetKilledResponse: (left) => this.follow('targetKilledResponse', left),
    gameError: (said) => this.follow('gameError', said),
    medkitPurchaseInitResponse: () => this.shop.pay('medkit'),
    vitalityPurchaseInitResponse: () => this.shop.pay('vitality'),
    itemLockResponse: (item) => this.shop.pay('repair', item),
    gameOverResponse: () => this.stay!.end(),
    kill_connection: () => this.stay!.finish(),
  };

  private follow<Name extends Told>(name: Name, said: NewsData<Name>): void {
    const lived = this.lives;
    this.change((match) => messages[name](match, said, { now: Date.now(), random: Math.random }));
    if (lived && !this.lives) playSoundEffect('battle_loss');
  }

  private get line(): BattleRoyaleEngine {
    return this.stay!.line;
  }

  get lives(): boolean {
    return (this.match?.player?.health ?? 0) > 0;
  }

  private explain(key: TextOf<'battle_royale_game'>): void {
    this.change((match) => notify(match, text(key), Date.now()));
  }

  private open(panel: Match['panel']): void {
    this.change((match) => (match.panel === panel ? match : { ...match, panel }));
  }

  private choose(id: Id | undefined): void {
    if (id === undefined) return;
    this.change((match) => select(match, id));
    this.targets!.reveal(id);
  }

  /** The server minds whether an id is a number or a text. */
  private itemId(written = ''): Id {
    const { weapons, armor, currentWeapon, currentArmor } = this.match!.player!.inventory;
    const items = [...weapons, ...armor, currentWeapon, currentArmor];
    return items.find((item) => String(item?.id) === written)?.id ?? written;
  }
}
