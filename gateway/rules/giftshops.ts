import * as proto from '../../src/proto';
import { grown } from '../player/camp';
import { dailyGifts } from './dailygifts';

/** Whoever looks into one of the gift shops finds a little of what is needed next door. */
const gifts = [
  [proto.DAILY_GIFT_LIMIT_SHOP, proto.ITEMID_WISHCALL, 1],
  [proto.DAILY_GIFT_TREASURE_SHOP, 44, 1],
  [proto.DAILY_GIFT_SURPRISE_GIFT_SHOP, proto.ITEMID_SANDERS_FAN, 1],
  [proto.DAILY_GIFT_SURPRISE_MADE_SHOP, proto.ITEMID_MONEY, 5000],
] as const;
for (const [gift, item, count] of gifts) dailyGifts.set(gift, (player) => player.award(item, grown(player, item, count)));
