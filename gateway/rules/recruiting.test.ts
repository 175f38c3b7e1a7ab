/*
 * Checks recruiting against the real tables and through played games: who hangs on which wall,
 * what the golden wall and its chest give, how the house fills up, what collecting pays and how
 * long a bowl may stay silent. Where privileges matter, a guest and a patron of the same level do
 * the same things side by side. Refusals are read with send, which hands back the code.
 */
import { expect, it } from 'vitest';
import {
  GENERAL_GOLD_LVL,
  GENERAL_GRADE_MYTH,
  ITEMID_ADVANCED_WANTED,
  ITEMID_DIVINE_JADE,
  ITEMID_SHELL_MONEY,
  LOTTERY_ADVANCED_WANTED,
  LOTTERY_FIRE_WANTED,
  LOTTERY_FRIENDSHIP_POINT_WANTED,
  LOTTERY_OP_LOTTERY,
  LOTTERY_PRIMARY_WANTED,
  LOTTERY_WATER_WANTED,
  LOTTERY_WOOD_WANTED,
  WORLD_MSG_LOTTERY,
} from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { byKey, num, rows, rowsWith } from '../store/tables';

/** Jailers of the story; nobody looks for them. */
const STORY = [20_067, 20_068];

it('everybody whom the regent looks for can be found on some wall', () => {
  const walls = [LOTTERY_PRIMARY_WANTED, LOTTERY_ADVANCED_WANTED, LOTTERY_FRIENDSHIP_POINT_WANTED];
  const found = new Set(walls.flatMap((wall) => rowsWith('t_lottery_pool', 'pool_id', wall)).map((row) => num(row.award_id)));
  const missing = rows('t_general_base').filter((row) => !found.has(num(row.general_id)));
  // The lists must match exactly. Somebody new without a wall fails here, and so does a jailer who
  // turns up on one.
  expect(missing.map((row) => num(row.general_id))).toEqual(STORY);
});

it('the chest beside the golden wall opens for those with the privilege, once for every fifty sheets', () => {
  const open = (game: ReturnType<typeof play>) => game.send('CMD_GET_PRIVILEGE_MAIL_LOTTERY_AWARD', {});
  const items = { [ITEMID_ADVANCED_WANTED]: 60 };
  const [guest, patron] = [play({ level: 20, items }), play({ level: 20, vip: 5, items })];
  for (const game of [guest, patron]) {
    // Nobody has drawn yet, so even the patron is refused: the privilege alone does not open the
    // chest.
    expect(open(game).code).toBe(codeOf('RET_INVALIDPARAM'));
    for (let i = 0; i < 5; i++)
      game.do('CMD_LOTTERY', { ioptype: LOTTERY_OP_LOTTERY, itype: LOTTERY_ADVANCED_WANTED, ilotterynums: 10 });
  }
  // The guest has drawn the same fifty sheets, so what he lacks is the privilege.
  expect(open(guest).code).toBe(codeOf('RET_INVALIDPARAM'));
  const { reply } = open(patron);
  expect(num(byKey('t_general_base').get(reply.vawardlist[0].iawardid)?.quality)).toBe(GENERAL_GOLD_LVL);
  // Opening sets the count back to 0, and the second try, made while this list is built, is
  // refused for want of another fifty.
  expect([reply.stlotterydb!.iacmtimes, open(patron).code]).toEqual([0, codeOf('RET_INVALIDPARAM')]);
  const news = patron.do('CMD_LOAD_WORLD_MSG', { itype: WORLD_MSG_LOTTERY, igetnum: 50 }).vworldmsg;
  expect(news[0].mparam).toMatchObject({ name: '阿试' });
});

it('the first golden poster of all shows somebody great, though no legend and no acquaintance', () => {
  const friend = 20_035;
  for (let seed = 1; seed <= 20; seed++) {
    const game = play({ level: 3, items: { [ITEMID_ADVANCED_WANTED]: 1, [friend]: 1 } });
    // Set after the game is made and before the draw, so that twenty different draws are tried.
    // One lucky draw would prove little.
    game.gateway.seed = seed;
    const { vawardlist } = game.do('CMD_LOTTERY', {
      ioptype: LOTTERY_OP_LOTTERY,
      itype: LOTTERY_ADVANCED_WANTED,
      ilotterynums: 1,
    });
    const found = byKey('t_general_base').get(vawardlist[0].iawardid)!;
    expect(num(found.quality)).toBe(GENERAL_GOLD_LVL);
    expect(num(found.grade)).toBeLessThan(GENERAL_GRADE_MYTH);
    expect(num(found.general_id)).not.toBe(friend);
  }
});

it('a full house takes nobody in, and more beds cost more each time', () => {
  const game = play({ level: 20, items: { [ITEMID_ADVANCED_WANTED]: 90, [ITEMID_SHELL_MONEY]: 130 } });
  const draw = () => game.send('CMD_LOTTERY', { ioptype: LOTTERY_OP_LOTTERY, itype: LOTTERY_ADVANCED_WANTED, ilotterynums: 10 });
  // Draws until the first refusal. The sheets have to outlast the beds, or the refusal would have
  // another reason; the code expected below makes sure of that.
  while (draw().code === 0);
  // Counted after the loop, so that the next refused draw can be shown to cost no sheets.
  const [posters, money] = [game.player.count(ITEMID_ADVANCED_WANTED), game.player.count(ITEMID_SHELL_MONEY)];
  expect([draw().code, game.player.count(ITEMID_ADVANCED_WANTED)]).toEqual([codeOf('ROSTER_FULL'), posters]);
  game.do('CMD_GENERAL_GRID_BUY', { itimes: 1 });
  game.do('CMD_GENERAL_GRID_BUY', { itimes: 1 });
  // The first purchase costs 50 and the second 80, which together use up the 130 given at the
  // start.
  expect(money - game.player.count(ITEMID_SHELL_MONEY)).toBe(50 + 80);
  expect(draw().code).toBe(0);
});

it('the first meeting pays once, and a costume must be one’s own', () => {
  const game = play({ level: 20, items: { 20005: 1, 20005001: 1 } });
  const money = game.player.count(ITEMID_SHELL_MONEY);
  const collect = (icollectid: number) => game.send('CMD_COLLECT_GENERAL_GET_AWARD', { icollectid }).code;
  // The calls run from left to right, so the second one meets what the first has already taken.
  // The third asks for something this player does not have.
  expect([collect(200_051), collect(200_051), collect(200_052)]).toEqual([
    0,
    codeOf('ALREADY_TAKEN'),
    codeOf('RET_INVALIDPARAM'),
  ]);
  expect(game.player.count(ITEMID_SHELL_MONEY) - money).toBe(10);
  // A costume is put on one particular general of the player, named by igeneralinsid; iid tells
  // only which general it is.
  const { igeneralinsid } = Object.values(game.player.login.mallgeneral).find(({ iid }) => iid === 20_005)!;
  const wear = (shskinid: number) => game.send('CMD_SET_GENERAL_SKIN', { igeneralinsid, shskinid }).code;
  // Costume 1 was among the items, 2 was not, and 0 is accepted without any item for it.
  expect([wear(1), wear(2), wear(0)]).toEqual([0, codeOf('RET_INVALIDPARAM'), 0]);
});

it('a bowl answers early for patrons, and at the latest at the fiftieth drop, whichever bowls they fell into', () => {
  const items = { [ITEMID_DIVINE_JADE]: 200 };
  const bowls = [LOTTERY_WATER_WANTED, LOTTERY_FIRE_WANTED, LOTTERY_WOOD_WANTED];
  const [guest, patron] = [play({ level: 12, items }), play({ level: 12, vip: 4, items })];
  const divine = (game: typeof guest, itype: number) =>
    game.send('CMD_LOTTERY', { ioptype: LOTTERY_OP_LOTTERY, itype, ilotterynums: 1 });
  // The patron below has the same level 12, so it is his vip level that opens the bowls early.
  expect(divine(guest, LOTTERY_WATER_WANTED).code).toBe(codeOf('LEVEL_TOO_LOW'));
  const great = new Set(bowls.flatMap((bowl) => rowsWith('t_lottery_pool', 'pool_id', bowl)).filter(({ gold }) => gold === '1'));
  // The drops go round the three bowls in turn. If each bowl kept its own count, a run without
  // luck could grow well past fifty.
  const hits = Array.from({ length: 200 }, (_, i) => {
    const { vawardlist } = divine(patron, bowls[i % 3]).reply;
    // Id and number must both match, so the same award in another quantity does not pass for a
    // great one.
    return [...great].some((row) =>
      vawardlist.some(({ iawardid, iawardnums }) => num(row.award_id) === iawardid && num(row.award_num) === iawardnums),
    );
  });
  // Turns the hits into lengths of unlucky runs: false, false, true, false is joined and split
  // into two pieces of 10 and 5 letters, which makes runs of 2 and 1. The unfinished run at the
  // end counts too.
  const vain = hits
    .join('')
    .split('true')
    .map((run) => run.length / 'false'.length);
  // At most 49 drops in a row may be in vain, so the fiftieth has to bring something great.
  expect(Math.max(...vain)).toBeLessThan(50);
});
