/*
 * Checks what makes generals and beauties stronger and what the shops, posters and sign-in give,
 * by sending commands and reading the player's state afterwards. Every test builds its own game
 * with just the items it needs, so that leftovers can be counted exactly. Several expectations
 * hold a row of requests in one array; they run from left to right, and the later ones depend on
 * what the earlier ones did.
 */
import { describe, expect, it } from 'vitest';
import {
  GENERAL_GOLD_LVL,
  ITEMID_ADVANCED_WANTED,
  ITEMID_ENERGY,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_LVL_EXP_EQUIPMENT,
  ITEMID_MONEY,
  ITEMID_REDFLOWER,
  ITEMID_SHELL_MONEY,
  ITEMID_WITTY,
  LOTTERY_ADVANCED_WANTED,
  LOTTERY_OP_LOTTERY,
  LOTTERY_PRIMARY_WANTED,
} from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { DAY } from '../store/clock';

const rich = { [ITEMID_MONEY]: 10_000_000, [ITEMID_GENERAL_EXP_STUFF]: 1_000_000, [ITEMID_LVL_EXP_EQUIPMENT]: 1_000_000 };
/**
 * Finds a general by his kind and reads him anew at each call, so scores taken before and after a
 * command can be compared.
 */
const oneOf = (game: ReturnType<typeof play>, id: number) =>
  Object.values(game.player.login.mallgeneral).find(({ iid }) => iid === id)!;

describe('posters', () => {
  const draw = (game: ReturnType<typeof play>, itype: number, ilotterynums: number) =>
    game.send('CMD_LOTTERY', { ioptype: LOTTERY_OP_LOTTERY, itype, ilotterynums });

  it('bring somebody great with the first ten golden ones', () => {
    // One lucky draw would prove little, so fourteen seeds are tried, each with a new player whose
    // first ten draws these are.
    for (let seed = 1; seed < 15; seed++) {
      const game = play({ level: 3, items: { [ITEMID_ADVANCED_WANTED]: 10 } });
      game.gateway.seed = seed;
      const { reply } = draw(game, LOTTERY_ADVANCED_WANTED, 10);
      // Not each award has to be a general; the others may find nobody here, which is why the
      // check below tests for that first.
      const drawn = reply.vawardlist.map(({ itargetid }) => game.player.login.mallgeneral[itargetid]);
      expect(drawn.some((general) => general && general.shqualitylvl >= GENERAL_GOLD_LVL)).toBe(true);
      expect(game.player.count(ITEMID_ADVANCED_WANTED)).toBe(0);
    }
  });

  it('cost jade only where they lack', () => {
    const game = play({ level: 3, items: { [ITEMID_ADVANCED_WANTED]: 3, [ITEMID_SHELL_MONEY]: 700 } });
    // Jade is compared with what was there before the draw. Three posters cover three of the ten
    // draws, and the other seven cost 90 each, 630 of the jade at hand.
    const jade = game.player.count(ITEMID_SHELL_MONEY);
    expect(draw(game, LOTTERY_ADVANCED_WANTED, 10).code).toBe(0);
    expect([game.player.count(ITEMID_ADVANCED_WANTED), jade - game.player.count(ITEMID_SHELL_MONEY)]).toEqual([0, 7 * 90]);
  });

  it('are free once in a while, and never on credit', () => {
    const game = play({ level: 3 });
    let now = game.gateway.now();
    // Replaces the clock by a variable, so that adding a day to it is enough to move the gateway
    // on.
    game.gateway.now = () => now;
    expect(draw(game, LOTTERY_PRIMARY_WANTED, 1).code).toBe(codeOf('RET_NOTENOUGHITEM'));
    now += DAY;
    // After a day one draw is free; the second finds neither a free turn nor a poster.
    expect([draw(game, LOTTERY_PRIMARY_WANTED, 1).code, draw(game, LOTTERY_PRIMARY_WANTED, 1).code]).toEqual([
      0,
      codeOf('RET_NOTENOUGHITEM'),
    ]);
  });
});

describe('a general', () => {
  it('wears one piece on each place, and a piece has one wearer', () => {
    const game = play({ items: { ...rich, 40021: 2, 20005: 1 } });
    // Two pieces of the same kind, told apart by their unique number.
    const [helmet, other] = game.player.equipment();
    const [first, second] = [oneOf(game, 20_003), oneOf(game, 20_005)];
    const wear = (igeneralinsid: number, iuniqid: number) =>
      game.do('CMD_SET_EQUIPMENT', { igeneralinsid, vcostuniqid: [{ ipos: 1, iuniqid }] }).stgeneraldb!;
    // The score without equipment, to which the general must return exactly when his piece is
    // taken away.
    const naked = first.iscore;
    expect(wear(first.igeneralinsid, helmet!.iuniqid).iscore).toBeGreaterThan(naked);
    wear(first.igeneralinsid, other!.iuniqid);
    // The pieces are looked up again by number, since the objects from the start needn't show
    // later changes.
    expect(
      [helmet!, other!].map(({ iuniqid }) => game.player.equipment().find((piece) => piece.iuniqid === iuniqid)!),
    ).toMatchObject([{ igeneralinsid: 0 }, { igeneralinsid: first.igeneralinsid }]);
    // Giving the piece to the second general takes it from the first without a command of its own:
    // his place is empty and his score is back.
    wear(second.igeneralinsid, other!.iuniqid);
    expect(game.player.general(first.igeneralinsid)).toMatchObject({ iscore: naked, mequipgrid: { 1: { iuniqid: 0 } } });
    const before = game.player.general(second.igeneralinsid).iscore;
    // Improving a worn piece has to raise its wearer's score at once, without putting it on again.
    game.do('CMD_UP_LVL_EQUIPMENT', { ipos: 1, iuniqid: other!.iuniqid });
    expect(game.player.general(second.igeneralinsid).iscore).toBeGreaterThan(before);
  });
});

it('a beauty grows fond of flowers, and stands by one general at a time', () => {
  // The numbers are chosen for what is left: of 251 gifts, 250 go at once and one remains for the
  // refusal at the end.
  const game = play({ items: { 30005: 1, [ITEMID_REDFLOWER]: 100, [ITEMID_WITTY]: 251, [ITEMID_ENERGY]: 1 } });
  const ibeautyid = 30_005;
  expect(game.send('CMD_UPGRADE_BEAUTY_FAVOR_LVL', { ibeautyid }).code).toBe(codeOf('RET_NOTENOUGHITEM'));
  game.do('CMD_UPGRADE_BEAUTY_FAVOR', { ibeautyid, iflowernum: 30 });
  // Thirty flowers are worth 150 favour, five for each, and the favour isn't used up by the new
  // level.
  expect(game.do('CMD_UPGRADE_BEAUTY_FAVOR_LVL', { ibeautyid }).stbeautydb).toMatchObject({ shfavorlvl: 1, ifavor: 150 });
  // From the second level on, flowers alone are enough.
  for (const favour of [2, 3]) {
    game.do('CMD_UPGRADE_BEAUTY_FAVOR', { ibeautyid, iflowernum: 30 });
    expect(game.player.login.mbeauty[ibeautyid].shfavorlvl).toBe(favour);
  }
  const score = oneOf(game, 20_003).iscore;
  // Later levels take hundreds of gifts at once.
  game.do('CMD_UPGRADE_BEAUTY_GLAMOUR', { ibeautyid, shtype: 1, iitemnum: 250 });
  // The general gains from the beauty's charm although no command has set her beside him yet.
  expect(oneOf(game, 20_003).iscore).toBeGreaterThan(score);
  const numbers = [oneOf(game, 20_003), oneOf(game, 20_032)].map(({ igeneralinsid }) => igeneralinsid);
  for (const igeneralinsid of numbers) game.do('CMD_SET_BEAUTY', { igeneralinsid, ibeautyid });
  // Both asked for the same beauty, and the later one has her; the first is left with 0.
  expect(numbers.map((number) => game.player.general(number).ibeautyid)).toEqual([0, ibeautyid]);
  // Where a charm can't rise any more, gifts stay with who brings them.
  game.player.login.mbeauty[ibeautyid].vglamourdb[0].shlvl = 999;
  // The level is forced far up, so the refusal comes from the limit, and the one gift must still
  // be there.
  const { code } = game.send('CMD_UPGRADE_BEAUTY_GLAMOUR', { ibeautyid, shtype: 1, iitemnum: 1 });
  expect([code, game.player.count(ITEMID_WITTY)]).toEqual([codeOf('HIGHEST'), 1]);
});

it('a shop sells up to its limit, also to somebody who has just come', () => {
  const game = play({ level: 1, items: { [ITEMID_SHELL_MONEY]: 1_000_000 } });
  const sales = Object.values(game.gateway.conf.msaleitemcf);
  // Takes whichever sale has a limit and needs no VIP level, so the test doesn't hang on one
  // particular item.
  const sale = sales.find(({ ipricetype, ilimitbuynum, ilimitviplv }) => ipricetype === 1 && ilimitbuynum > 0 && !ilimitviplv)!;
  const buy = (ibuynum: number) => game.send('CMD_BUY_SALE_ITEM', { isaleid: sale.isaleid, ibuynum, ipricetype: 1 }).code;
  const money = game.player.count(ITEMID_SHELL_MONEY);
  // The whole limit goes in one purchase, so a single piece more is too many; a negative number
  // mustn't turn into a refund.
  expect([buy(sale.ilimitbuynum), buy(1), buy(-1)]).toEqual([0, codeOf('LIMIT_REACHED'), codeOf('RET_INVALIDPARAM')]);
  expect(game.player.count(ITEMID_SHELL_MONEY)).toBe(money - sale.irawsalemoney * sale.ilimitbuynum);
});

it('a day’s sign-in gives its gift once, and no day before its time', () => {
  const game = play();
  const sign = (idayidx: number) => game.send('CMD_GET_DAY_SIGN_ACTIVE_AWARD', { idayidx }).code;
  // Day 2 is asked for first, while day 1 is still the current one; after that day 1 is given once
  // and refused the second time.
  expect([sign(2), sign(1), sign(1)]).toEqual([codeOf('RET_INVALIDPARAM'), 0, codeOf('ALREADY_TAKEN')]);
});
