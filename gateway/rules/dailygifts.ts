/*
 * Holds one gift of each registered kind ready per day. Features enter a function in dailyGifts;
 * the morning routine marks those kinds as ready in the profile, and the command marks one as
 * taken before it runs its function.
 */
import {
  AWARD_GET_STATUS_COMPLETED,
  AWARD_GET_STATUS_OVER,
  create,
  TDailyGiftDbSchema,
  TDailyGiftTypeDbSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { everyMorning } from '../player/daily';
import type { Player } from '../player/player';

/** Gifts that many a feature has ready once a day, by their kinds: `dailyGifts.set(DAILY_GIFT_DRAGON_PASS, (player) => …)`. */
export const dailyGifts = new Map<number, (player: Player) => void>();

const giftsOf = ({ profile }: Player) => (profile.stdailygifttypedb ??= create(TDailyGiftTypeDbSchema));

everyMorning((player) => {
  const { mdailygiftdb } = giftsOf(player);
  // Replaces yesterday's record, so gifts that weren't collected don't pile up.
  for (const kind of dailyGifts.keys()) {
    mdailygiftdb[kind] = create(TDailyGiftDbSchema, { irefreshtime: player.now, istatus: AWARD_GET_STATUS_COMPLETED });
  }
});

commands({
  CMD_GET_DAILY_GIFT_TYPE_AWARD(player, { itype }) {
    const give = dailyGifts.get(itype) ?? fail('RET_INVALIDPARAM');
    const gifts = giftsOf(player);
    const gift = gifts.mdailygiftdb[itype];
    // A kind without a record, for instance before its first morning, is refused in the same way.
    if (gift?.istatus !== AWARD_GET_STATUS_COMPLETED) fail('ALREADY_TAKEN');
    gift.istatus = AWARD_GET_STATUS_OVER;
    give(player);
    return { stdailygifttypedb: gifts };
  },
});
