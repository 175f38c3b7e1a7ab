/** What is sold to new players: the dearest goods appear one after the other. */
export interface Product {
  readonly sku: number;
  readonly limit: number;
}
interface Known {
  /** In hundredths. */
  readonly price: number;
  readonly bought: number;
}

/** At the first price, goods appear once the first of them is sold out; at the second, each once the one before it is. */
const [AFTER_FIRST, ONE_BY_ONE] = [648_00, 328_00];

/** `text` has a product and how often it is sold, like "41:1|42:2"; those that have to wait are left out. */
export function shownProducts(text: string, know: (sku: number) => Known): Product[] {
  const soldOut = new Map<number, boolean>();
  return text.split('|').flatMap((entry): Product[] => {
    const [sku, limit] = entry.split(':').map(Number);
    if (!sku || limit === undefined) return [];
    const { price, bought } = know(sku);
    if (price !== AFTER_FIRST && price !== ONE_BY_ONE) return [{ sku, limit }];
    const before = soldOut.get(price);
    if (before === false) return [];
    if (before === undefined || price === ONE_BY_ONE) soldOut.set(price, bought >= limit);
    return [{ sku, limit }];
  });
}
