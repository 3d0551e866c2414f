/*
 * Moves money between a player's cash and their bank balance, changing both on the player in
 * place. The amount is either typed into the form and cut to whole dollars, or the full balance
 * for the "all" actions. Only deposits cost a fee.
 */
import { text } from '../form';
import type { Player } from '../world/player';
import { grouped } from '../world/record';
import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';

/** In percent. */
const FEE = 10;

/** Amounts come as players type them: "$1,500". */
const amountIn = ({ form }: PlayerAsk): number => Math.floor(Number(text(form.cash).replace(/[$,\s]/g, '')));

function withdraw(player: Player, amount: number) {
  // Put as a negation so that NaN from unreadable input is refused along with zero and negative
  // amounts.
  if (!(amount > 0)) return refuse({ msg: 'Enter how much you want to withdraw.' });
  if (amount > player.bank) return refuse({ msg: "You don't have that much in the bank." });
  player.bank -= amount;
  player.cash += amount;
  return { response: { txn: true, msg: `You withdrew $${grouped(amount)}.` } };
}

function deposit(player: Player, amount: number) {
  if (!(amount > 0)) return refuse({ msg: 'Enter how much you want to deposit.' });
  if (amount > player.cash) return refuse({ msg: "You don't have that much cash." });
  // Rounded up: $1,500 costs $150 and credits $1,350, while $1 costs $1 and credits nothing.
  const fee = Math.ceil((amount * FEE) / 100);
  player.cash -= amount;
  player.bank += amount - fee;
  return {
    response: { txn: true, msg: `You deposited $${grouped(amount - fee)} after a fee of $${grouped(fee)}.` },
  };
}

export const bankActions = answering<PlayerAsk>()({
  load_bank_info: () => ({ deposit_fee: FEE }),
  do_withdraw: (ask) => withdraw(ask.player, amountIn(ask)),
  do_withdraw_all: ({ player }) => withdraw(player, player.bank),
  do_deposit: (ask) => deposit(ask.player, amountIn(ask)),
  do_deposit_all: ({ player }) => deposit(player, player.cash),
});
