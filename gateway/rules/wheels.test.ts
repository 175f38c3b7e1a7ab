/*
 * Tries both wheels against the chances, prices and promises that players are told. Short cases go
 * through the client's commands, while the long runs call the rules directly within one ledger
 * run. The chances are read from the help texts, so a change in the prizes that the help doesn't
 * follow makes these tests fail. Other cases cover refreshes, the luck chest, the shared pool and
 * the news of what neighbours win.
 */
import { expect, it } from 'vitest';
import {
  ITEMID_LUCKY_TURNTABLE_HIGH as GOLDEN,
  ITEM_NO_TURN,
  ITEMID_LUCKY_TURNTABLE_SHOP,
  ITEMID_SHELL_MONEY as JADE,
  KPI_ACTIVE_LUCKY_TURNTABLE,
  KPI_ACTIVE_LUCKY_TURNTABLE_HIGH,
  LUCKY_TURNTABLE_MYSELF,
  LUCKY_TURNTABLE_MYSELF_OP_FROCE_REFRESH,
  LUCKY_TURNTABLE_MYSELF_OP_REFRESH,
  MSG_GIFT,
  ParamWrapper_SORP,
  TASK_STATUS_COMPLETED,
  TASK_TYPE_DAILY,
  ITEMID_LUCKY_TURNTABLE_MYSELF as TICKET,
  WORLD_MSG_LUCKY_TURNTABLE_LOTTERY,
} from '../../src/proto';
import { codeOf, ruleInGame } from '../commands';
import { fullLuck, greatPrizes, LUCK_CHEST, newRing } from '../conf/wheels';
import { play } from '../doors/client';
import { tasksOf } from '../player/tasks';
import { DAY, HOUR } from '../store/clock';
import { randomFrom } from '../store/random';
import { byKey } from '../store/tables';

/**
 * The daily task that the turns below must complete.
 */
const TURN_ONCE = 14;
const itype = LUCKY_TURNTABLE_MYSELF;
/**
 * Far enough on for the small wheel and for its ten turns at once.
 */
const veteran = { level: 40, chapter: 5 };
/**
 * Lending the client's own signature to the direct calls keeps their requests and replies typed by
 * command name.
 */
type Rules = ReturnType<typeof play>['do'];
/** Thousands of commands in the time of one. */
const atOnce = ({ gateway, player }: ReturnType<typeof play>, run: (act: Rules) => void): void =>
  gateway.ledger.run(() => run(((name, request) => ruleInGame(ParamWrapper_SORP[name])!(player, request as never)) as Rules));
/** Chances as the help says them. */
const percentages = (rule: number) =>
  [
    ...byKey('t_rule_desc')
      .get(rule)!
      .content.matchAll(/([\d.]+)%/g),
  ].map(([, text]) => Number(text));

it('the small wheel draws with the chances that its help tells, and never twice what is gone', () => {
  // The ring counts its chances in hundredths of a percent, so 1% in the help is 100 in a cell.
  const [best, fine, other] = percentages(20).map((share) => share * 100);
  const ring = newRing(randomFrom(5));
  // Twelve cells: one of the best, two fine ones and nine others. Sorting makes the order in the
  // ring irrelevant.
  expect(ring.map(({ icalcrate }) => icalcrate).sort((a, b) => a - b)).toEqual([best, fine, fine, ...Array(9).fill(other)]);

  const TURNS = 5000;
  // Each single turn costs one ticket, and the jade pays for new rings once the free one is used
  // up.
  const game = play({ ...veteran, items: { [TICKET]: TURNS, [JADE]: 100_000 } });
  const counts = new Map<number, number>();
  atOnce(game, (act) => {
    for (let i = 0; i < TURNS; i++) {
      const { iendidx, stluckyturntabledb } = act('CMD_LUCKY_TURNTABLE', { itype, iturnnums: 1 });
      const cell = stluckyturntabledb!.vluckyturntableitemlist[iendidx];
      counts.set(cell.icalcrate, (counts.get(cell.icalcrate) ?? 0) + 1);
      // A cell is gone after the turn if its prize is rare, and only then.
      expect(cell.istatus === ITEM_NO_TURN).toBe(cell.bisrecord);
      // A new ring replaces one that has lost a cell, so that each turn draws from a full one.
      // Otherwise the chances of the remaining cells would rise and the counts would drift from
      // the help.
      if (cell.bisrecord) act('CMD_REFRESH_LUCKY_TURNTABLE_LIST', { itype, ioptype: LUCKY_TURNTABLE_MYSELF_OP_REFRESH });
    }
  });
  // The margin is about three and a half standard deviations for 5000 turns at 1%, which are about
  // 0.0014 each.
  expect(Math.abs(counts.get(best!)! / TURNS - 0.01)).toBeLessThan(0.005);
  // Counts are kept by chance, not by cell, so this is the share of both fine cells together.
  expect(Math.abs(counts.get(fine!)! / TURNS - 0.09)).toBeLessThan(0.013);
});

it('turns count for the tasks of the day and for the targets of the activity hub', () => {
  const game = play({ ...veteran, items: { [TICKET]: 10, [GOLDEN]: 11 } });
  // A function, because the same three values are read before and after the turns.
  const counted = () => [
    tasksOf(game.player, TASK_TYPE_DAILY)!.mtasklist[TURN_ONCE].istatus === TASK_STATUS_COMPLETED,
    ...[KPI_ACTIVE_LUCKY_TURNTABLE, KPI_ACTIVE_LUCKY_TURNTABLE_HIGH].map(
      (type) => game.player.profile.stkpidb!.mstkpiactivedb[type].icurcount,
    ),
  ];
  expect(counted()).toEqual([false, 0, 0]);
  const prizeOf = (cell: { iitemid: number; iitemnum: number }) => ({ iawardid: cell.iitemid, iawardnums: cell.iitemnum });
  const small = game.do('CMD_LUCKY_TURNTABLE', { itype, iturnnums: 1 });
  const cells = small.stluckyturntabledb!.vluckyturntableitemlist;
  // A small turn brings two awards, the prize of the cell where the wheel stopped and the coins
  // for the shop.
  expect(small.vawardlist).toMatchObject([prizeOf(cells[small.iendidx]), { iawardid: ITEMID_LUCKY_TURNTABLE_SHOP }]);
  const great = game.do('CMD_LUCKY_TURNTABLE_HIGH', { iturnnums: 1 });
  expect(great.vawardlist).toMatchObject([prizeOf(greatPrizes[great.iendidx])]);
  game.do('CMD_LUCKY_TURNTABLE_HIGH', { iturnnums: 10 });
  // Ten turns at once count as ten: 1 + 10 make 11 on the great wheel.
  expect(counted()).toEqual([true, 1, 11]);
});

it('ten turns cost nine tickets, stop at the rarest prize, and ask for a level or a privilege', () => {
  const game = play({ ...veteran, items: { [TICKET]: 9 } });
  // Nine tickets are all there is, so ten turns pass only at the reduced price and leave 0.
  const { iendidx, stluckyturntabledb, vawardlist } = game.do('CMD_LUCKY_TURNTABLE', { itype, iturnnums: 10 });
  const { iitemid } = stluckyturntabledb!.vluckyturntableitemlist[iendidx];
  // The wheel may stop only at a cell whose prize is among those handed out.
  expect([game.player.count(TICKET), vawardlist.some(({ iawardid }) => iawardid === iitemid)]).toEqual([0, true]);
  expect(game.send('CMD_LUCKY_TURNTABLE', { itype, iturnnums: 1 }).code).toBe(codeOf('RET_NOTENOUGHITEM'));
  const items = { [TICKET]: 20 };
  // The same request from a fresh player each time, so that only level, chapter and VIP differ.
  const ten = (settings: Parameters<typeof play>[0]) =>
    play({ items, ...settings }).send('CMD_LUCKY_TURNTABLE', { itype, iturnnums: 10 }).code;
  // The first two differ only in the VIP level, which makes up for the missing level.
  expect([ten({ level: 16, chapter: 3 }), ten({ level: 16, chapter: 3, vip: 2 }), ten({ level: 10, chapter: 1 })]).toEqual([
    codeOf('LEVEL_TOO_LOW'),
    0,
    codeOf('LEVEL_TOO_LOW'),
  ]);
});

it('a new ring is free every four hours, else costs jade, and comes by itself once a day', () => {
  const game = play({ ...veteran, items: { [JADE]: 20 } });
  const refresh = (ioptype: number) => game.do('CMD_REFRESH_LUCKY_TURNTABLE_LIST', { itype, ioptype }).stluckyturntabledb!;
  // The first refresh uses the free one that a new wheel comes with; the second costs the 20 jade.
  const rings = [0, 1].map(() => refresh(LUCKY_TURNTABLE_MYSELF_OP_REFRESH).vluckyturntableitemlist);
  // The matcher asks that the first ring does not hold all cells of the second, so the two must
  // differ.
  expect([game.player.count(JADE), rings[0]]).toEqual([0, expect.not.arrayContaining(rings[1])]);
  game.wait(4 * HOUR);
  // Four hours are too early for the daily ring. The reply shows the old ring, with the free
  // refresh that has come due meanwhile.
  const before = refresh(LUCKY_TURNTABLE_MYSELF_OP_FROCE_REFRESH);
  expect([before.ifreerefreshnums, before.vluckyturntableitemlist]).toEqual([1, rings[1]]);
  game.wait(DAY);
  expect(refresh(LUCKY_TURNTABLE_MYSELF_OP_FROCE_REFRESH).vluckyturntableitemlist).not.toEqual(rings[1]);
});

it('the great wheel keeps its chances and its promise, and pays the crown out of a pool that all see', () => {
  const game = play({ ...veteran, items: { [GOLDEN]: 5000 } });
  const friend = game.another('阿月');
  const look = () => friend.do('CMD_LUCKY_TURNTABLE_HIGH_JACKPOT');
  // This help text gives the crown's chance first, then that of all treasures together.
  const [crown, treasures] = percentages(21);
  const share = (cells: typeof greatPrizes) => cells.reduce((sum, { icalcrate }) => sum + icalcrate, 0) / 100;
  // Dividing the sum by 100 turns the cells' unit into percent, as the help has it.
  expect([share([greatPrizes[0]]), share(greatPrizes.filter(({ bisfloor }) => bisfloor))]).toEqual([crown, treasures]);

  const found = new Map<number, number>();
  const TURNS = 5000;
  // The friend reads the pool here and after the run, which shows that it isn't one player's own.
  let pool = Number(look().stpool!.uimoneypool);
  atOnce(game, (act) => {
    for (let i = 1; i <= TURNS; i++) {
      // Emptied before each turn, so that what is found afterwards comes from this turn alone.
      game.player.awards = [];
      const { iendidx, stpool, vpoolrecord } = act('CMD_LUCKY_TURNTABLE_HIGH', { iturnnums: 1 });
      found.set(iendidx, (found.get(iendidx) ?? 0) + 1);
      // With a full luck of 100, turns 101, 201 and so on must give cell 0, the crown.
      if (i > 1 && i % fullLuck() === 1) expect(iendidx).toBe(0);
      if (!iendidx) {
        // The turn's own stake of 10 is in the pool before it is halved: 1001 would pay floor(1011
        // / 2) = 505.
        const half = Math.floor((pool + 10) / 2);
        expect(game.player.awards).toMatchObject([{ iawardid: JADE, iawardnums: half }]);
        expect(vpoolrecord[0].mparam).toMatchObject({ nick: game.player.profile.snick, num: String(half) });
      }
      // Carried over after every turn, since those without a crown change the pool as well.
      pool = Number(stpool!.uimoneypool);
    }
  });
  expect(Number(look().stpool!.uimoneypool)).toBe(pool);
  // The crown is left out, as the promised ones make it come more often than its own chance says.
  for (const [cell, { icalcrate }] of greatPrizes.entries())
    if (cell) expect(Math.abs((found.get(cell) ?? 0) / TURNS - icalcrate / 10_000), `cell ${cell}`).toBeLessThan(0.014);
});

it('the chest of a full luck opens once, and comes by letter when its wheel has gone', () => {
  const game = play({ ...veteran, items: { [GOLDEN]: 500 } });
  const turn = (times: number) => {
    for (let i = 0; i < times; i++) game.do('CMD_LUCKY_TURNTABLE_HIGH', { iturnnums: 10 });
  };
  const open = () => game.send('CMD_GET_LUCKY_TURN_TABLE_HIGH_AWARD', {});
  // 90 turns are not enough for a full luck.
  turn(9);
  expect(open().code).toBe(codeOf('RET_INVALIDPARAM'));
  turn(13);
  const chests = game.player.count(LUCK_CHEST);
  // After 220 turns the first chest leaves 120, the second leaves 20, and the third is refused.
  expect([open().reply.stluckyturntablehighdb!.ialreadytimes, open().code, open().code]).toEqual([
    120,
    0,
    codeOf('RET_INVALIDPARAM'),
  ]);
  expect(game.player.count(LUCK_CHEST) - chests).toBe(2);
  // 80 more turns on top of the 20 fill the luck to exactly 100, and that chest stays unopened.
  turn(8);
  game.wait(8 * DAY);
  const letters = game.do('CMD_READ_MSG', { nmsgtype: MSG_GIFT, igetnum: 50 }).vnewmsg;
  expect(letters.filter(({ stmsgtitle }) => stmsgtitle?.mparam.name === '大走马灯')).toHaveLength(1);
  // The count starts again at 1, so nothing of the old wheel's luck is left.
  expect(game.do('CMD_LUCKY_TURNTABLE_HIGH', { iturnnums: 1 }).stluckyturntablehighdb!.ialreadytimes).toBe(1);
});

it('what neighbours win reads like people: many names, many words, and the player among them', () => {
  const game = play({ ...veteran, items: { [TICKET]: 900 } });
  const wins = () => game.do('CMD_LOAD_WORLD_MSG', { itype: WORLD_MSG_LUCKY_TURNTABLE_LOTTERY, igetnum: 20 }).vworldmsg;
  const names = wins().map(({ mparam }) => mparam.nick);
  // Twenty wins from at least thirteen different names.
  expect([names.length, new Set(names).size > 12]).toEqual([20, true]);
  for (const [i, { ntemplateid, mparam }] of wins().entries()) {
    // Two messages in a row must not use the same wording. The last one is compared with undefined
    // and so passes.
    expect(ntemplateid).not.toBe(wins()[i + 1]?.ntemplateid);
    expect(byKey('t_title_template').get(ntemplateid)!.smsgcont).toContain('{item}');
    expect(mparam.item).not.toMatch(/^(x|$)/);
  }
  for (let i = 0; i < 100; i++) game.do('CMD_LUCKY_TURNTABLE', { itype, iturnnums: 1 });
  // The player's own win must stand first, before those of the neighbours.
  expect(wins()[0].mparam.nick).toBe(game.player.profile.snick);
});
