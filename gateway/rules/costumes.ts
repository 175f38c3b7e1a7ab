import { commands, fail } from '../commands';
// Its sales begin before they are looked at here.
import '../player/activities';
import { asTimePasses } from '../player/daily';
import { onlyOnce } from '../player/purchases';

onlyOnce(({ conf, login }, product) => {
  const sales = Object.values(conf.mbeautyskinactivecf).flatMap(({ vgift }) => vgift);
  const gift = sales.find(({ iskuid }) => iskuid === product);
  return gift && login.mbeautyskin[gift.ibeautyskinid] !== undefined;
});

/** Whoever has the costume that is on sale, from wherever, sees no more of the sale. */
asTimePasses((player) => {
  const mine = player.profile.stchargedb?.stbeautyskinactivedb;
  const sale = player.conf.mbeautyskinactivecf[mine?.iactiveid ?? 0];
  if (!mine || mine.ifinishtime || !sale?.vgift.every(({ ibeautyskinid }) => player.login.mbeautyskin[ibeautyskinid])) return;
  mine.ifinishtime = player.now;
  player.touch('stchargedb');
});

commands({
  /** She puts on a costume from her wardrobe; 0 is the dress she came in. */
  CMD_SET_BEAUTY_SHAPE(player, { ibeautyid, shshape }) {
    const beauty = player.beauty(ibeautyid);
    if (shshape && !player.login.mbeautyskin[100 * ibeautyid + shshape]) fail('RET_INVALIDPARAM');
    beauty.shskinid = shshape;
    player.touch('mbeauty', ibeautyid);
    return {};
  },
});
