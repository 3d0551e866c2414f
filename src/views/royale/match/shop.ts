import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { QUIETLY } from '../../../ui/action';
import { plainText } from '../../../ui/markup';
import { path } from '../../../ui/path';
import { toast } from '../../../ui/toast';
import type { BattleRoyaleEngine } from './battle_royale_engine';
import type { Goods, Match } from './match';
import type { Id } from './records';

/** In milliseconds. An order that the match server says nothing about is forgotten. */
const PATIENCE = 5_000;

const REQUESTS: Record<Goods, [question: string, request: string]> = {
  medkit: ['canPlayerBuyMedkit', 'buy_medkit'],
  vitality: ['canPlayerBuyVitalityBoost', 'buy_vitality_boost'],
  repair: ['initRepairItem', 'buy_repair'],
};

/** The match, as its shop sees it. */
export interface Customer {
  readonly match?: Match;
  readonly engine?: BattleRoyaleEngine;
  change(next: (match: Match) => Match): void;
  comeBack(): void;
}

/**
 * What is bought in a match goes three ways: the match server says whether it may be bought, the game server takes the
 * price, and its answer brings a credential by which the match server hands the thing over. One order of each kind is
 * under way at a time, so that no double tap pays twice.
 */
export class Shop {
  private readonly waits: { [goods in Goods]?: ReturnType<typeof setTimeout> } = {};

  constructor(private readonly customer: Customer) {}

  order(goods: Goods, data?: object): void {
    const { match, engine } = this.customer;
    if (match!.buying[goods] || !engine!.send(REQUESTS[goods][0], data)) return;
    this.mark(goods, 'asked');
    clearTimeout(this.waits[goods]);
    this.waits[goods] = setTimeout(() => {
      if (this.customer.match?.buying[goods] === 'asked') this.mark(goods);
    }, PATIENCE);
  }

  /** The match server has agreed. */
  async pay(goods: Goods, ...item: Id[]): Promise<void> {
    const { match, engine } = this.customer;
    if (match?.buying[goods] !== 'asked') return;
    this.mark(goods, 'paying');
    const [, request] = REQUESTS[goods];
    const reply = await framework.ask(path(request, String(engine!.gameId), ...item), {
      ...QUIETLY,
      req_id: `BattleRoyaleEngine.${request}`,
    });
    if (!this.customer.match) return;
    this.mark(goods);
    if (reply.state === 'answered' && !reply.answer?.sr) {
      const { msg } = reply.answer?.response ?? reply.answer ?? {};
      toast.failure(plainText(msg ?? '') || QorLanguage.fetch('battle_royale_game.not_bought'));
      return;
    }
    // Another line needs a credential of its own.
    const isSameLine = this.customer.engine === engine;
    if (reply.state === 'answered' && isSameLine && engine!.renew(reply.answer.sr)) return;
    // Whether it was paid for, only the game server knows. A new line has what there is.
    if (reply.state !== 'answered') toast.failure(QorLanguage.fetch('battle_royale_game.answer_lost'));
    this.customer.comeBack();
  }

  private mark(goods: Goods, stage?: 'asked' | 'paying'): void {
    this.customer.change((match) => ({ ...match, buying: { ...match.buying, [goods]: stage } }));
  }
}
