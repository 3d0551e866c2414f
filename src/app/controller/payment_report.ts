import type { AnswerTo } from '../../contract';
import type { Common } from '../../contract/common';
import type { Verdict } from '../../contract/shop';
import type { Flag } from '../../contract/values';
import type { StoreProduct } from '../../phone';
import { framework } from '../../plugins/framework';
import { isRecord } from '../../plugins/record';
import { trueLike } from '../../ui/outcome';
import { logSale } from './purchase_events';

interface Payment {
  transaction: string;
  receipt: string;
  product: StoreProduct | false;
}

/** What has come of it; nothing yet when the server didn't say. */
export interface Report extends Common {
  response?: Verdict;
}

const running = new Map<string, Promise<Report | undefined>>();

export const isReporting = (transaction: string): boolean => running.has(transaction);

/**
 * Has the server credit a payment, once at a time whoever asks for it. Nothing comes back when it can't be asked.
 * Its failure asks nobody to try again: they have paid. A quiet report doesn't show the loading panel either.
 */
export function reportPayment(payment: Payment, quiet: boolean): Promise<Report | undefined> {
  const { transaction } = payment;
  const report = running.get(transaction) ?? send(payment, quiet).finally(() => running.delete(transaction));
  running.set(transaction, report);
  return report;
}

async function send(payment: Payment, quiet: boolean): Promise<Report | undefined> {
  const { transaction, receipt, product } = payment;
  const userId = product && product.transaction?.userId;
  const reply = await framework.ask('validate_payment', {
    req_id: 'DrovekMobile.validatePayment',
    method: 'post',
    can_queue: true,
    dont_sleep: true,
    dont_track: true,
    ignore_lock: true,
    any_session: true,
    suppress_load_fn: quiet,
    suppress_error_msg: true,
    data: {
      receipt,
      product_id: product && product.id,
      order_id: transaction,
      ver: framework.config('version'),
      ...(userId && { network_user_id: userId }),
    },
  });
  if (reply.state !== 'answered') return undefined;
  const report = read(reply.answer);
  settle(payment, report);
  return report;
}

/** Crates may come with the flag that they have where they're bought for credits. */
function read({ response, ...answer }: AnswerTo<'validate_payment'>): Report {
  if (!isRecord(response)) return answer;
  const { txn, txn_result } = response as { txn?: boolean; txn_result?: Flag };
  const bought = txn_result === undefined ? undefined : trueLike(txn_result);
  return { ...answer, response: { ...response, txn: txn ?? bought } as Verdict };
}

/** What has come of somebody's money. `paid`: the server hasn't dealt with it yet, and is asked again. */
export function readVerdict(response?: Verdict | null): 'granted' | 'paid' | 'refused' {
  if (response?.txn == null) return 'paid';
  if (response.txn === true) return 'granted';
  return 'failed_fulfillment' in response ? 'paid' : 'refused';
}

/** Until the server has dealt with a transaction, it stays stored and is reported again. */
function settle({ transaction, receipt, product }: Payment, report: Report): void {
  const { response } = report;
  const verdict = readVerdict(response);
  if (verdict === 'paid') {
    const failure = { transaction_id: transaction, receipt, json_data: report, product };
    if (response?.txn != null) framework.err('DrovekMobile :: Purchase fulfillment failed', failure);
    return;
  }
  framework.log(`DrovekMobile :: Completing payment for transaction_id ${transaction}`);
  framework.plugin('QorPurchase', 'completePurchase', [transaction]);
  if (verdict === 'granted' && !response?.test) logSale(transaction, product);
}
