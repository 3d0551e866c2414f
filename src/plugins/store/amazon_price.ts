const DOLLARS: Record<string, string> = { CDN: 'CAD', AUD: 'AUD', BRL: 'BRL' };
const CURRENCIES: Record<string, string> = { $: 'USD', '€': 'EUR', '£': 'GBP', '¥': 'JPY', '₹': 'INR' };

/** Amazon gives a price as one text, such as `CDN$6.99` or `4,99 €`. */
export function splitPrice(text: string): { price: string; currency: string } {
  const symbol = Object.keys(CURRENCIES).find((sign) => text.includes(sign));
  if (!symbol) return { price: text, currency: '' };
  const [before = '', after = ''] = text.split(symbol);
  return {
    price: after || before.trim(),
    currency: (symbol === '$' && DOLLARS[before]) || CURRENCIES[symbol]!,
  };
}
