import {
  COMMCONF_WISH_CALL_GRADE_FLOOR_NUMS,
  COMMCONF_WISH_CALL_MONEY_DAY_MAX_TIMES,
  COMMCONF_WISH_CALL_SHELL_MONEY,
  COMMCONF_WISH_CALL_TEN_NOR_DISCOUNT,
  COMMCONF_WISH_CALL_WISH_LIST,
  ITEMID_SHELL_MONEY,
  ITEMID_WISHCALL,
  LOTTERY_OP_LOTTERY,
  LOTTERY_OP_WISHCALL,
  LOTTERY_WISHCALL_WANTED,
  type TLotteryDb,
} from '../../src/proto';
import { fail } from '../commands';
import { common, commonNumber } from '../conf/common';
import { KEEPSAKE } from '../conf/items';
import { everyMorning } from '../player/daily';
import { keepOutcome, tellAgain } from '../player/outcomes';
import type { Player } from '../player/player';
import { recruited } from '../player/recruits';
import { pickWeighted } from '../store/random';
import { byKey, list, num, rowsWith } from '../store/tables';
import { tellZone } from '../world/news';
import { otherDraws } from './recruiting';

/** Wishes: whoever is wished for comes by chance, and for certain after so many draws. */

const TEN = 10;
/** How often in ten thousand draws the one who is wished for just comes along. */
export const WISHED = 150;
const CAME_TRUE = 121;

/** For this draw: `ifreetimes` are today's draws for jade, `ifreeyettimes` is the wish, `iacmtimes` counts towards it. */
function recordOf(player: Player): TLotteryDb {
  const record = player.touch('mlotterydb', LOTTERY_WISHCALL_WANTED);
  record.itype = LOTTERY_WISHCALL_WANTED;
  return record;
}
everyMorning((player) => {
  recordOf(player).ifreetimes = 0;
});

/** Takes slips, or jade where there are too few and the day still allows it. */
function pay(player: Player, record: TLotteryDb, count: number): void {
  const slips = player.count(ITEMID_WISHCALL);
  const left = commonNumber(COMMCONF_WISH_CALL_MONEY_DAY_MAX_TIMES) - record.ifreetimes;
  if (slips >= count || left < count) return player.charge(ITEMID_WISHCALL, count);
  const times = count === TEN ? commonNumber(COMMCONF_WISH_CALL_TEN_NOR_DISCOUNT) : 1;
  player.charge(ITEMID_SHELL_MONEY, times * commonNumber(COMMCONF_WISH_CALL_SHELL_MONEY));
  record.ifreetimes += count;
}

function draw(player: Player, record: TLotteryDb): void {
  // A wish is known by the keepsake of the general.
  const general = record.ifreeyettimes && byKey('t_general_base').get(record.ifreeyettimes - KEEPSAKE);
  record.iacmtimes++;
  record.ilifetimes++;
  const { random } = player;
  const patience = general ? (list(common[COMMCONF_WISH_CALL_GRADE_FLOOR_NUMS])[num(general.grade)] ?? 0) : 0;
  if (general && (record.iacmtimes >= patience || random() * 10_000 < WISHED)) {
    record.iacmtimes = 0;
    player.award(num(general.general_id), 1);
    recruited(player, num(general.general_id));
    return tellZone(player, CAME_TRUE, { general: general.name });
  }
  const found = pickWeighted(rowsWith('t_lottery_pool', 'pool_id', LOTTERY_WISHCALL_WANTED), (row) => num(row.rate), random)!;
  player.award(num(found.award_id), num(found.award_num));
  recruited(player, num(found.award_id));
}

otherDraws.set(LOTTERY_WISHCALL_WANTED, (player, { ioptype, ilotterynums }) => {
  if (!player.profile.stchargedb?.stlimitshopchargeactivedb?.iactiveid) fail('NOT_NOW');
  const record = recordOf(player);
  if (ioptype === LOTTERY_OP_WISHCALL) {
    if (!list(common[COMMCONF_WISH_CALL_WISH_LIST]).includes(ilotterynums)) fail('RET_INVALIDPARAM');
    record.ifreeyettimes = ilotterynums;
    return { stlotterydb: record };
  }
  if (ioptype === LOTTERY_OP_LOTTERY && !ilotterynums) {
    const { vawardlist } = tellAgain(player, 'wish', ITEMID_WISHCALL, ITEMID_SHELL_MONEY);
    return { stlotterydb: record, vawardlist };
  }
  if (ioptype !== LOTTERY_OP_LOTTERY || (ilotterynums !== 1 && ilotterynums !== TEN)) fail('RET_INVALIDPARAM');
  if (player.freeGrids() < ilotterynums) fail('ROSTER_FULL');
  pay(player, record, ilotterynums);
  for (let i = 0; i < ilotterynums; i++) draw(player, record);
  keepOutcome(player, 'wish');
  return { stlotterydb: record };
});
