/*
 * Builds the store's pages and delivers what has been paid for. Each offer starts from the
 * products that the player's platform sells, and the parts that aren't on offer return undefined,
 * so that spreading them into a page adds no key. Contents of packs come from contentsOf, both for
 * display and for delivery, which keeps the two alike. Real purchases enter through
 * validate_payment, which asks the store about the receipt, delivers a sale once and remembers its
 * id in world.credited.
 */
import { text } from '../form';
import { addTo } from '../world/counts';
import { eventState } from '../world/events';
import { itemBy, pictureOf } from '../world/goods';
import { earnLoyalty, loyaltyFor } from '../world/loyalty';
import { offered, offerFields } from '../world/offers';
import type { Player } from '../world/player';
import { dollars, findProduct, isBargain, type Product, packsOf, sold } from '../world/products';
import { grouped, vaultTier } from '../world/record';
import { askStore } from '../world/sales';
import type { World } from '../world/world';
import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';
import { boughtCrate } from './crates';
import { hiredOffers } from './hired';
import { itemRecord } from './item_record';
import { refillPrice } from './refills';

/** A piggy bank is broken when it is full. */
const PIGGY_SIZE = 150;
/**
 * Shown in the starter pack's offer and granted by deliver, so both follow this number.
 */
const STARTER_ENERGY = 60;

/**
 * The id is what refillPrice is asked with, and it also becomes part of the target that the client
 * calls to accept the offer.
 */
const VITALS = [
  { id: '5', type: 'energy', color: 'gained', name: 'Energy Refill', desc: 'Fills your energy up.' },
  { id: '6', type: 'stamina', color: 'news', name: 'Stamina Refill', desc: 'Fills your stamina up.' },
  { id: '4', type: 'health', color: 'lost', name: 'First Aid', desc: 'Fills your health up.' },
  { id: '3', type: 'cash', color: 'gained', name: 'Supply Drop', desc: 'Cash for your squad.' },
] as const;

const vitalsFor = (player: Player) =>
  VITALS.map(({ id, ...vital }) => ({
    ...vital,
    offer_id: id,
    target: `do_offer_accept/${id}/1` as const,
    cost: refillPrice(player, id),
  }));

function vaultOf({ player, platform }: PlayerAsk) {
  const [product] = sold(platform, 'creditvault');
  // The vault is offered only if the platform sells it and isBargain approves of the amount saved
  // so far.
  if (!product || !isBargain(platform, player.savings.vault)) return undefined;
  const { vault } = player.savings;
  return {
    credit_vault: {
      id: product.id,
      tier: vaultTier(player),
      amount: vault,
      cost: dollars(product),
      loyalty_points: loyaltyFor(player, product.price),
    },
  };
}

function piggyOf({ player, platform, world }: PlayerAsk) {
  const [product] = sold(platform, 'piggybank');
  if (!product) return undefined;
  // Savings beyond the size don't show. With 90 saved the bank is at 60 percent and needs 60 more;
  // only at 150 can it be redeemed.
  const amount = Math.min(PIGGY_SIZE, player.savings.piggy);
  return {
    piggy_bank: {
      id: product.id,
      order_id: product.id,
      cost: product.price,
      amount,
      max: PIGGY_SIZE,
      percent: Math.floor((amount * 100) / PIGGY_SIZE),
      required: PIGGY_SIZE - amount,
      start_amount: 50,
      first_bank: true,
      can_redeem: amount === PIGGY_SIZE,
      e_ts: eventState(world, 'piggyBank').left,
    },
  };
}

/** What a pack holds besides credits: how many of each thing. */
function contentsOf({ kind, sku }: Product): Record<string, number> {
  if (kind === 'starterpk') return { 2: 1, 3: 2, 4: 3 };
  // Packs are told apart by the last character of their sku: an even digit gives two things in
  // all, anything else four. A new sku has to keep to this.
  if (kind !== 'itempack') return {};
  // Each store has two.
  return Number(sku.at(-1)) % 2 === 0 ? { 2: 1, 3: 1 } : { 4: 2, 5: 2 };
}

/**
 * The quantity is set after the item's own fields, so it wins over a field of the same name.
 */
const things = (product: Product) =>
  Object.entries(contentsOf(product)).map(([id, qty]) => ({ ...itemBy(id), qty }));

/**
 * Counts pieces, not kinds: the starter pack has three kinds but 1 + 2 + 3 = 6 pieces.
 */
const countIn = (product: Product): number =>
  Object.values(contentsOf(product)).reduce((sum, qty) => sum + qty, 0);

/** A sale with packs of things, now and then. */
function promoOf({ world, player, platform, picture }: PlayerAsk) {
  const packs = sold(platform, 'itempack');
  const sale = eventState(world, 'packSale');
  // Without packs or outside the sale there is no promo, and saleBanner hides its banner by the
  // same test.
  if (packs.length === 0 || !sale.active) return undefined;
  return {
    promo: {
      title: 'Surplus Sale',
      desc: 'The depot clears its shelves. Everything <b>must go</b>.',
      image_path: picture('surplus_banner.png'),
      e_ts: sale.left,
      modal_pack_count: 1,
      items_desc: 'items',
      pay_packs: packs.map((product, index) => ({
        id: product.id,
        title: ['Scout Pack', 'Siege Pack'][index]!,
        cost: dollars(product),
        reg_cost: '$19.99',
        total_items_qty: countIn(product),
        loyalty_points: loyaltyFor(player, product.price),
        payout_array: {
          fp: { value: product.credits },
          items: things(product).map((item) => ({
            image: picture(pictureOf(item)),
            qty: item.qty,
            name: item.name,
            attack: item.attack,
            defense: item.defense,
          })),
        },
      })),
      bonuses: [],
    },
  };
}

/** Leads to the shop, where the sale's card opens at once. */
export const saleBanner = (ask: PlayerAsk) =>
  promoOf(ask)
    ? [
        {
          class_id: 'promo_surplus',
          order: 4,
          link: 'load_offers_new/sale',
          bg_src: ask.picture('surplus_banner.png'),
        },
      ]
    : [];

/**
 * The marks go by position, so they depend on the order packsOf gives: the last pack is the best
 * deal and the third the most popular. In a list of three, one pack gets both.
 */
const packs = ({ player, platform }: PlayerAsk) =>
  packsOf(platform).map((product, index, all) => ({
    id: product.id,
    title: `${grouped(product.credits)} RC`,
    value: grouped(product.credits),
    cost: dollars(product),
    loyalty_points: loyaltyFor(player, product.price),
    flag: index === all.length - 1 ? 'best_deal' : '',
    most_popular: index === 2,
  }));

/** The store's products hold more than credits. */
function deliver(world: World, player: Player, product: Product): number {
  const { kind, credits } = product;
  // Read before the balances are emptied below, or the player would be paid nothing for what they
  // saved.
  const saved = { creditvault: player.savings.vault, piggybank: player.savings.piggy };
  if (kind === 'creditvault') player.savings.vault = 0;
  if (kind === 'piggybank') player.savings.piggy = 0;
  if (kind === 'starterpk') {
    // Ends the starter offer at once: get_starter_pack finds no time left and stops showing it.
    player.starterPackUntil = world.now();
    player.energy.grant(STARTER_ENERGY);
  }
  for (const { id, qty } of things(product)) addTo(player.items, id, qty);
  // Only the vault and the piggy bank add savings. A vault of 320 sold with 0 credits of its own
  // pays out 320; every other kind pays just the product's credits.
  const points = credits + (kind in saved ? saved[kind as keyof typeof saved] : 0);
  player.earnCredits(points);
  earnLoyalty(player, product.price);
  return points;
}

export const storeActions = answering<PlayerAsk>()({
  load_offers_new: (ask) => ({
    offers: {
      items: offered(ask.world).map((item) => ({
        ...itemRecord(ask, item),
        ...offerFields(ask.world, item),
      })),
      vitals: vitalsFor(ask.player),
      generals: hiredOffers(ask.picture),
      discount_range: { low: 20, high: 30 },
    },
    ...vaultOf(ask),
    ...piggyOf(ask),
    ...promoOf(ask),
    ...(ask.args[0] === 'sale' && { scroll_flag: 'singleton' as const }),
  }),

  load_credits: (ask) => ({
    user_credits: grouped(ask.player.credits),
    credit_list: packs(ask),
    icon_ids_per_num_offers: [1, 1, 2, 2, 3, 3, 4, 4, 5, 5],
    discount_time_left: 0,
    ...vaultOf(ask),
  }),

  // Spread into a new object, so the answer is an empty record rather than undefined when no vault
  // is on offer.
  get_credit_vault_data: (ask) => ({ ...vaultOf(ask) }),

  get_starter_pack(ask) {
    const { player, world, platform, picture } = ask;
    const [product] = sold(platform, 'starterpk');
    // An offer that ran out and one that was bought both come to zero or less, and are answered
    // alike.
    const left = player.starterPackUntil - world.now();
    if (!product || left <= 0) return { txn: false };
    return {
      txn: true,
      dollar_cost: String(product.price),
      dollar_cost_original: '9.99',
      discount: 50,
      payout_count: countIn(product),
      pack_id: product.id,
      offer_expiry: left,
      payout_array: {
        fp: { value: product.credits, image: picture('un_coin_200x200.png') },
        energy: { value: STARTER_ENERGY },
        items: things(product).map((item) => ({
          image: pictureOf(item).replace('inventory/', ''),
          name: item.name,
          qty: item.qty,
          attack: item.attack,
          defense: item.defense,
          inventory_type: item.type,
        })),
      },
    };
  },

  /** What was sold, and to whom, the store tells. A sale that is reported again has been credited, and says so. */
  validate_payment(ask) {
    const { world, platform, form } = ask;
    // Only the store's answer decides the product; the form supplies nothing but the receipt and
    // the order to ask about.
    const sale = askStore(platform, text(form.receipt), text(form.order_id));
    const product = sale && findProduct(sale.sku);
    if (!product) return refuse({ msg: 'The store knows nothing of this purchase.' });
    // The goods go to the account named in the sale, which may not be the one asking. The asker is
    // used only if that account isn't found.
    const player = world.player(sale.account) ?? ask.player;
    // Has to be read before the id is added below, or no sale would count as fresh.
    const fresh = !world.credited.has(sale.id);
    const points = fresh ? deliver(world, player, product) : product.credits;
    // Added after delivery, so a sale whose delivery throws isn't marked and can be reported
    // again.
    world.credited.add(sale.id);
    return {
      response: {
        ...(fresh && product.kind === 'itemcrate' && boughtCrate({ ...ask, player }, product.sku)),
        txn: true,
        msg: 'All that you paid for is yours.',
        offer_points: points,
        items: false,
      },
    };
  },
});
