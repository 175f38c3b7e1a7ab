/*
 * Plays a local game from the client's side and checks the wishing draw: how often the wished
 * general comes, what slips cost in the shops, and which currency pays for a draw. The drawing
 * cases state a wish before they draw, because the rules keep the wish, the count towards the
 * promise and the day's jade draws in one record of the player. Replies carry that record, so the
 * long run reads the counter from it.
 */
import { expect, it } from 'vitest';
import {
  COMMCONF_WISH_CALL_SHELL_MONEY,
  ITEMID_SHELL_MONEY as JADE,
  KPI_ACTIVE_SSR,
  LOTTERY_OP_LOTTERY,
  LOTTERY_OP_WISHCALL,
  SHOP_PRICETYPE_SHELL,
  ITEMID_WISHCALL as SLIP,
  LOTTERY_WISHCALL_WANTED as WISHES,
} from '../../src/proto';
import { codeOf } from '../commands';
import { commonNumber } from '../conf/common';
import { play } from '../doors/client';
import { contentsOf } from '../player/packets';
import { DAY } from '../store/clock';
import { byKey, rowsWith } from '../store/tables';
import { WISHED } from './wishes';

type Game = ReturnType<typeof play>;
const draw = (game: Game, ilotterynums: number) =>
  game.send('CMD_LOTTERY', { ioptype: LOTTERY_OP_LOTTERY, itype: WISHES, ilotterynums });
/**
 * For a wish, `ilotterynums` carries the keepsake id of the general and not a number of draws.
 */
const wish = (game: Game, chip: number) =>
  game.send('CMD_LOTTERY', { ioptype: LOTTERY_OP_WISHCALL, itype: WISHES, ilotterynums: chip });

it('whoever is wished for comes by the promised draw at the latest, and about as often as the help says', () => {
  expect(byKey('t_rule_desc').get(41)!.content).toContain(`${WISHED / 100}%`);
  const game = play({ level: 40, items: { [SLIP]: 999 } });
  // A draw is refused with ROSTER_FULL when fewer grids are free than draws are asked for, so the
  // long run needs room beforehand.
  game.player.login.stgeneralgridinfo!.inormalgridnums = 900;
  expect(wish(game, 80_020).code).toBe(codeOf('RET_INVALIDPARAM'));
  expect(wish(game, 80_035).reply.stlotterydb!.ifreeyettimes).toBe(80_035);
  const pool = rowsWith('t_lottery_pool', 'pool_id', WISHES).map(({ award_id, award_num }) => `${award_id}:${award_num}`);
  let [since, came] = [0, 0];
  for (let i = 0; i < 900; i++) {
    const { vawardlist, stlotterydb } = draw(game, 1).reply;
    since++;
    // Each slip brings one thing of the pool, as many of it as lie there.
    if (stlotterydb!.iacmtimes) {
      expect(vawardlist.map(({ iawardid, iawardnums }) => `${iawardid}:${iawardnums}`)).toEqual([expect.toBeOneOf(pool)]);
      continue;
    }
    // The counter is back at zero only when the wish came true, and that gives the general itself:
    // wish 80035 brings 20035.
    expect(vawardlist[0].iawardid).toBe(20_035);
    expect(since).toBeLessThanOrEqual(80);
    [since, came] = [0, came + 1];
  }
  expect(since).toBeLessThan(80);
  // Every 47 draws or so, with the promise.
  expect(came).toBeGreaterThan(11);
  // The promise alone would bring 11 in 900 draws (900 / 80), so more than 11 needs chance as
  // well; 900 / 47 is about 19.
  expect(came).toBeLessThan(32);
  // Each of them counts as called.
  expect(game.player.profile.stkpidb!.mstkpiactivedb[KPI_ACTIVE_SSR].icurcount).toBeGreaterThanOrEqual(came);
});

it('slips cost no more than the wish itself, and lie in a bag of the shop beside it', () => {
  const { conf, profile } = play({ level: 40 }).player;
  const sold = [...Object.values(conf.msaleitemcf), ...rowsWith('t_mystery_goods', 'iitemid', SLIP)]
    .filter(({ iitemid, ipricetype }) => Number(iitemid) === SLIP && Number(ipricetype) === SHOP_PRICETYPE_SHELL)
    .map((goods) => Number('iprice' in goods ? goods.iprice : goods.irawsalemoney) / Number(goods.iitemnum));
  // Math.max of an empty list is -Infinity and would pass the next check, so some offers must have
  // been found first.
  expect(sold.length).toBeGreaterThan(2);
  expect(Math.max(...sold)).toBeLessThanOrEqual(commonNumber(COMMCONF_WISH_CALL_SHELL_MONEY));
  const bags = conf.msigchargeactivecf[profile.stchargedb!.stlimitshopchargeactivedb!.iactiveid].vgift;
  const things = bags.flatMap(({ iskuid }) => contentsOf(conf.mskucf[iskuid].isendid).map(([id]) => id));
  expect(things).toContain(SLIP);
});

// Ten draws cost 900 jade, a single one 100. With 45 of the day's 50 jade draws used, 5 are left,
// fewer than ten, so slips are charged and 3 don't suffice.
it.each([
  // slips, jade, drawn today for jade, draws; code, slips and jade left
  ['slips pay for each draw', 12, 900, 0, 10, 0, 2, 900],
  ['jade pays for ten when slips lack, and leaves the slips', 3, 900, 0, 10, 0, 3, 0],
  ['a single slip goes before jade', 1, 900, 0, 1, 0, 0, 900],
  ['near the daily limit ten ask for slips', 3, 900, 45, 10, codeOf('RET_NOTENOUGHITEM'), 3, 900],
  ['a single draw may still be paid then', 0, 100, 49, 1, 0, 0, 0],
  ['beyond the limit jade is no help', 0, 900, 50, 1, codeOf('RET_NOTENOUGHITEM'), 0, 900],
  ['nor is too little of it', 0, 99, 0, 1, codeOf('RET_SHELL_MONEY_NO_ENOUGH'), 0, 99],
])('%s', (_, slips, jade, drawn, count, code, slipsLeft, jadeLeft) => {
  const game = play({ level: 40, items: { [SLIP]: slips, [JADE]: jade } });
  wish(game, 80_035);
  game.player.profile.mlotterydb[WISHES].ifreetimes = drawn;
  const { reply, code: result } = draw(game, count);
  // The pool may give jade itself; what was won is taken off so that only the price is compared.
  const won = (id: number) => reply.vawardlist?.find(({ iawardid }) => iawardid === id)?.iawardnums ?? 0;
  expect([result, game.player.count(SLIP), game.player.count(JADE) - won(JADE)]).toEqual([code, slipsLeft, jadeLeft]);
  game.wait(DAY);
  wish(game, 80_035);
  expect(game.player.profile.mlotterydb[WISHES].ifreetimes).toBe(0);
});
