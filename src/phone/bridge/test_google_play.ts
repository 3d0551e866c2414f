export const CANCELLED = 6777006;
export const REFUSED = 6777003;

type Operation = (input: never[], done: (value?: unknown) => void, fail: (reason: unknown) => void) => void;

export interface Store {
  platformId: string;
  operations: Record<string, Operation>;
  /** How the person ends the next order. */
  next: 'pays' | 'puts it off' | 'cancels' | 'is refused';
  payDebt(): void;
  /** Sales that the app hasn't closed. They outlive it. */
  open: string[];
}

type Token = (sale: { id: string; sku: string; account: string }) => string;

/** Google Play as its plug-in meets it on a phone. */
export function googlePlay(token: Token = ({ id }) => `token of ${id}`): Store {
  const PURCHASED = 1;
  const PENDING = 2;
  let tell: (news: object) => void;
  let accountId = '';
  let sku = '';
  let sales = 0;
  const debts: string[] = [];
  const tokenOf = (id: string) => token({ id, sku, account: accountId });
  const purchase = (id: string, getPurchaseState = PURCHASED) => ({
    orderId: getPurchaseState === PENDING ? '' : id,
    purchaseToken: tokenOf(id),
    productIds: [sku],
    getPurchaseState,
    acknowledged: false,
    accountId,
  });
  const update = (type: string, purchases: object[]) => tell({ type, data: { purchases } });
  const native: Store = {
    platformId: 'android',
    next: 'pays',
    open: [],
    payDebt() {
      const id = debts.pop()!;
      native.open.push(id);
      update('purchasesUpdated', [purchase(id)]);
    },
    operations: {
      setListener(_, done) {
        tell = done;
      },
      init: (_, done) => done(),
      getAvailableProducts: ([ids]: string[][], done) =>
        done(
          ids!.map((productId) => ({
            productId,
            title: 'Points (Morvaine)',
            formatted_price: '1,99 €',
            price_currency_code: 'EUR',
          })),
        ),
      getPurchases(_, done) {
        update(
          'setPurchases',
          native.open.map((id) => purchase(id)),
        );
        done();
      },
      getStorefront: (_, done) => done('DE'),
      buy([id, data], done, fail) {
        sku = id!;
        accountId = (data! as { accountId: string }).accountId;
        if (native.next === 'cancels') fail(`${CANCELLED}|USER_CANCELED`);
        else if (native.next === 'is refused') fail(`${REFUSED}|ITEM_ALREADY_OWNED`);
        else {
          done();
          sales += 1;
          debts.push(`t${sales}`);
          if (native.next === 'pays') native.payDebt();
          else update('purchasesUpdated', [purchase(`t${sales}`, PENDING)]);
        }
      },
      consumePurchase([used], done) {
        native.open = native.open.filter((id) => tokenOf(id) !== used);
        done();
      },
    },
  };
  return native;
}
