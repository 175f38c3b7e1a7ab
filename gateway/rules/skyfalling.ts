/*
 * Watches purchases for the products of the player's current offer: one payment brings the award
 * and marks the gift's place in the record, and any mark at all blocks the other gifts too.
 */
import { encodeText, KPI_ACTIVE_SKY_FALLING, KpiActiveDbSchema, NotifyType_Kpi } from '../../src/proto';
import type { Player } from '../player/player';
import { onlyOnce, whenPaid } from '../player/purchases';

/** Somebody who comes to whoever pays for him, once, with one gift of several: each gift has a product of its own. */

const offerOf = ({ conf, profile }: Player) => {
  const record = profile.stkpidb?.mstkpiactivedb[KPI_ACTIVE_SKY_FALLING];
  const offers = conf.mtypekpiactivecf[KPI_ACTIVE_SKY_FALLING]?.mkpiactivecf;
  return { record, offer: offers?.[record?.iactiveid ?? 0] };
};
/**
 * Places count from 1, so that 0 can mean "not in this offer": the second gift gives 2, no match
 * gives -1 + 1 = 0.
 */
const placeOf = (offer: ReturnType<typeof offerOf>['offer'], product: number): number =>
  (offer?.vgift.findIndex(({ itotalcount }) => itotalcount === product) ?? -1) + 1;

onlyOnce((player, product) => {
  const { record, offer } = offerOf(player);
  // For products that belong elsewhere the answer is undefined, not false.
  return placeOf(offer, product) ? Object.keys(record?.mrecord ?? {}).length > 0 : undefined;
});

whenPaid((player, { iskuid }) => {
  const { record, offer } = offerOf(player);
  const place = placeOf(offer, iskuid);
  if (!record || !offer || !place) return;
  player.award(offer.iconsumeid);
  record.mrecord[place] = 1;
  player.changes.note(NotifyType_Kpi, KPI_ACTIVE_SKY_FALLING, encodeText(KpiActiveDbSchema, record));
});
