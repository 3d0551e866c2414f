import { setAnalyticsScreen } from '../../../app/controller/analytics';
import { formatCountdownTime } from '../../../app/controller/format';
import type { AnswerTo } from '../../../contract';
import type { ItemType, ItemUpgradeDone } from '../../../contract/items';
import type { LandUpgradeDone, Purchase } from '../../../contract/shop';
import type { Count } from '../../../contract/values';
import { framework } from '../../../plugins/framework';
import { some } from '../../../plugins/given';
import { QorLanguage, type Token } from '../../../plugins/qor_language';
import { act } from '../../../ui/action';
import type { Card, CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { type Outcome, trueLike } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { picture } from '../../../ui/picture';
import { showPurchase } from '../../../ui/result_box';
import { answerRefusal, offerCredits } from '../../../ui/shortage';
import { shopResult } from '../result';
import { upgradeClocks } from './clocks';
import { percentDone, upgradeNews } from './upgrade';

type Terms = AnswerTo<'get_land_upgrade_cost'> | AnswerTo<'get_inventory_upgrade_cost'>;
type Done = Partial<LandUpgradeDone> | Partial<ItemUpgradeDone>;

interface Data {
  id: string;
  /** The list follows at once. */
  upgraded(done: Done): void;
}

/** Where the two sorts of goods differ. */
interface Goods {
  sort: 'land' | 'inventory';
  quick: string;
  begin: string;
  title(type?: ItemType): string;
  parts(type?: ItemType): string;
}

const fetch = (key: Token) => QorLanguage.fetch(key);

const LAND: Goods = {
  sort: 'land',
  quick: 'bb_quick_upgrade',
  begin: 'bb_land_upgrade',
  title: () => fetch('land.upgrade_prop'),
  parts: () => fetch('land.prop_parts'),
};

const ITEM: Goods = {
  sort: 'inventory',
  quick: 'bb_quick_upgrade_inv',
  begin: 'bb_inv_upgrade',
  title: (type) => fetch(`inventory.upgrade_${type!}`),
  parts: (type) => `${fetch(`inventory.${type!}`)} ${fetch('inventory.parts')}`,
};

const upgradeCard = (goods: Goods): CardKind<Data, Terms> => ({
  analytics: `inline_card_${goods.sort}_upgrade`,
  load: ({ id }) => framework.ask(path(`get_${goods.sort}_upgrade_cost`, id)),
  draw({ answer }) {
    const { duration, total_upgrade_time: total, remaining_upgrade_time: left } = answer;
    const type = 'type' in answer ? answer.type : undefined;
    const running = total !== undefined &&
      left !== undefined && {
        seconds: left,
        duration: total,
        percent: percentDone(Number(left), Number(total), Math.ceil),
      };
    const card = {
      ...answer,
      ...goods,
      title: goods.title(type),
      parts: goods.parts(type),
      parts_picture: picture(`${type ?? 'land'}_parts`),
      upgrade_time: formatCountdownTime(duration),
      running,
      busy: Boolean(running || answer.in_progress_max),
    };
    return html('upgrade_card_template', QorLanguage.extend('land', card));
  },
  drawn: (card) => upgradeClocks('upgrade_card', { round: Math.ceil, done: () => card.close() }),
  taps: {
    [`click #${goods.quick}`]: (card, button) => upgrade(card, button, goods, true),
    [`click #${goods.begin}`]: (card, button) => upgrade(card, button, goods, false),
  },
});

export const land_upgrade = upgradeCard(LAND);
export const inventory_upgrade = upgradeCard(ITEM);

async function upgrade(
  card: Card<Data, Terms>,
  button: HTMLElement,
  { sort }: Goods,
  quick: boolean,
): Promise<void> {
  setAnalyticsScreen(`inline_card_${quick ? 'quick' : 'regular'}_${sort}_upgrade`);
  const done = await act(
    button,
    path(quick ? `do_${sort}_quick_upgrade` : `do_${sort}_upgrade`, card.data.id),
    {
      success: ['response.txn', trueLike],
    },
  );
  if (!done) return;
  card.close();
  if (!done.success) {
    refuse(done, quick && card.answer.fp_cost);
    return;
  }
  const { record } = done;
  card.data.upgraded(record);
  const goods = some('unit' in record ? record.unit : 'item' in record && record.item);
  if (!goods) {
    showPurchase(shopResult(record));
    return;
  }
  const news = QorLanguage.extend('land', upgradeNews(goods, quick));
  showPurchase({
    msg: fetch(quick ? 'land.youve_upgraded' : 'land.youve_started'),
    success_color: quick ? 'green' : 'yellow',
    html_content: html('upgrade_result_template', news),
    footer: String(html('upgrade_footer_template', news)),
  });
}

/** What is missing for a quick upgrade are credits, whatever the amount is called. */
function refuse(refused: Outcome & { record?: Purchase }, credits: Count | false): void {
  if (!refused.record) return;
  if (credits === false) showPurchase(shopResult(refused.record));
  else if (refused.record.diff === undefined) answerRefusal(refused, credits);
  else offerCredits(credits);
}
