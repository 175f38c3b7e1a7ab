import { type BusEvent, postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { TSkuCF } from '../../proto';
import { doCharge } from '../../shell/charge';

/** What the player is about to pay for: `skuCF` is missing where he pays with jade. */
export interface Offer {
  readonly skuCF?: TSkuCF | null;
  /** Comes on top of the goods. */
  readonly giftNum?: number;
}
export type OfferEvent = BusEvent<Offer | undefined>;

/** Tells the panel around a buy button what is being bought, and buys it. */
export function buyProduct(skuCF: TSkuCF, giftNum?: number): void {
  postEvent(userEvent.rememberSkuCfg, { skuCF, giftNum } satisfies Offer);
  doCharge(skuCF.iskuid);
}
