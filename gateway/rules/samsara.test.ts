/*
 * Plays whole games against the commands that dismiss, rebirth and convert generals, and checks
 * the books afterwards. A test prepares an untrained general, trains him by a fixed programme and
 * compares snapshots of the player's goods from before and after. Where a command has a preview,
 * it is asked first and must promise what the command then gives. Refusals are read as codes
 * through send, while do hands over the reply itself.
 */
import { expect, it } from 'vitest';
import {
  COMMCONF_GENERAL_DISMISS_MONEY,
  GENERAL_GOLD_LVL,
  GENERAL_LOCK_OP,
  ITEMID_FIVE_ELE_STONE,
  ITEMID_GANWUDAN,
  ITEMID_GENERAL_CLASS_UP,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_GENERAL_PULP_WASHING,
  ITEMID_GENERAL_PULP_WASHING_HIGH,
  ITEMID_MONEY,
  ITEMID_SOUL_FIRST,
  ITEMID_SOUL_STONE,
  LINEUP_GENERAL_TEAM_PVE,
  OP_CANCEL,
  OP_SET,
  type TGeneralDb,
} from '../../src/proto';
import { codeOf } from '../commands';
import { commonNumber } from '../conf/common';
import { KEEPSAKE } from '../conf/items';
import { play } from '../doors/client';

type Game = ReturnType<typeof play>;

/**
 * The first two also serve as goods: a general put among a game's items arrives as a member of the
 * roster.
 */
const [RAISED, PURPLE, OTHER] = [20_006, 20_004, 20_003];
const BEAUTY = 30_001;
const rich = {
  [ITEMID_MONEY]: 10_000_000,
  [ITEMID_GENERAL_EXP_STUFF]: 1_000_000,
  [ITEMID_GENERAL_CLASS_UP]: 1000,
  [ITEMID_GANWUDAN]: 1000,
  [ITEMID_GENERAL_PULP_WASHING]: 10,
  [ITEMID_GENERAL_PULP_WASHING_HIGH]: 10,
  [ITEMID_SOUL_FIRST]: 3,
  [ITEMID_SOUL_STONE]: 500,
  [ITEMID_FIVE_ELE_STONE]: 200,
  4101: 100,
};

/** Somebody nobody has trained yet, and who isn't needed anywhere. */
function beginner(game: Game, id: number): TGeneralDb {
  // Integer keys are listed in ascending order, so the last match is the copy with the highest
  // instance number, should the player own several.
  const all = Object.values(game.player.login.mallgeneral).filter(({ iid }) => iid === id);
  // This writes into the game's own record, not a copy. Level 1 and class 0 are the start from
  // which train reaches the values it asserts.
  return Object.assign(all.at(-1)!, { shlvl: 1, shclasslvl: 0 });
}
/**
 * Counts are copied into a plain object by item id, so a snapshot stays as it was while the game
 * goes on.
 */
const goods = ({ player }: Game): Record<number, number> =>
  Object.fromEntries(
    Object.values(player.login.mitemcategory).flatMap(({ mitem }) =>
      Object.values(mitem).map(({ iitemid, iitemcount }) => [iitemid, iitemcount]),
    ),
  );
/**
 * Only ids of the second snapshot are looked at, and unchanged ones drop out: 5 before and 3 after
 * gives -2, while an id new in the second counts in full.
 */
const gained = (before: Record<number, number>, after: Record<number, number>) =>
  Object.fromEntries(
    Object.entries(after)
      .map(([id, count]) => [id, count - (before[Number(id)] ?? 0)] as const)
      .filter(([, count]) => count),
  );
/**
 * As a map by id, two award lists can be compared whatever their order.
 */
const listed = (awards: readonly { iawardid: number; iawardnums: number }[]) =>
  Object.fromEntries(awards.map(({ iawardid, iawardnums }) => [iawardid, iawardnums]));

/** Everything that a general can learn, at its full price. */
function train(game: Game, { iid, igeneralinsid, mskill }: TGeneralDb): void {
  // The class step has to stand between the fourth and the fifth level-up; together they end at
  // level 25, which the last line of this function asserts.
  for (let i = 0; i < 4; i++) game.do('CMD_UPGRADE_GENERAL_LVL', { igeneralinsid });
  game.do('CMD_UPGRADE_GENERAL_CLASS', { igeneralinsid });
  game.do('CMD_UPGRADE_GENERAL_LVL', { igeneralinsid });
  game.do('CMD_UPGRADE_GENERAL_STAR', { igeneralinsid });
  // One ordinary and one high washing, so that both counters have something for a rebirth to
  // reset.
  for (const bhigh of [false, true]) game.do('CMD_GENERAL_PULP_WASHING', { igeneralinsid, bhigh });
  for (let i = 0; i < 5; i++) game.do('CMD_UP_LVL_SKILL', { igeneralinsid, skillid: mskill[1].iesotericaid });
  expect(game.player.general(igeneralinsid)).toMatchObject({ iid, shlvl: 25, shclasslvl: 1, shstarlvl: 1 });
}
/** The first star takes a golden and a purple one of his element. */
function addStar(game: Game, raised: TGeneralDb, ...given: TGeneralDb[]) {
  // The raised general's own number heads the cost list, followed by one entry for each general
  // given.
  const vspecost = [raised, ...given].map(({ igeneralinsid }) => ({ vcostlist: [{ iid: igeneralinsid, inums: 1 }] }));
  return game.do('CMD_GENERAL_SAMSARA', { igeneralid: raised.iid, iquality: 6, vspecost });
}

it('a rebirth gives back every coin of a general’s training, and he can do it all again', () => {
  const game = play({ level: 60, items: { ...rich, [RAISED]: 1, [PURPLE]: 1, [OTHER]: 1 } });
  const [general, golden, purple] = [RAISED, OTHER, PURPLE].map((id) => beginner(game, id)) as [
    TGeneralDb,
    TGeneralDb,
    TGeneralDb,
  ];
  const { igeneralinsid } = general;
  // Taken before the training, so whatever the training uses up must cancel out in the final
  // comparison.
  const before = goods(game);
  const skills = Object.values(general.mskill).map(({ iesotericaid }) => iesotericaid);
  train(game, general);
  addStar(game, general, golden, purple);
  // The preview has to come first: the rebirth wipes the recorded costs from which both lists are
  // made.
  const { vawardlist: promised } = game.do('CMD_GENERAL_REBORN_UI', { vgeneralinsid: [igeneralinsid] });
  const { vawardlist } = game.do('CMD_GENERAL_REBORN', { vgeneralinsid: [igeneralinsid] });
  expect(listed(vawardlist)).toEqual(listed(promised));
  // The generals given for his star come back as keepsakes; the rebirth costs a hundred stones.
  expect(gained(before, goods(game))).toEqual({
    [ITEMID_SOUL_STONE]: -100,
    [KEEPSAKE + OTHER]: 80,
    [KEEPSAKE + PURPLE]: 50,
  });
  // Quality returns to gold because the rebirth steps down from the present quality for as long as
  // a recorded cost exists for it.
  const reborn = game.player.general(igeneralinsid);
  expect(reborn).toMatchObject({ shlvl: 1, shclasslvl: 0, shstarlvl: 0, shqualitylvl: GENERAL_GOLD_LVL, shshape: 1 });
  expect(reborn).toMatchObject({ iwashingcount: 0, ihighwashingcount: 0, ignosisdancount: 0, vqualityconsume: {} });
  expect(Object.values(reborn.mskill).map(({ iesotericaid, shlvl }) => [iesotericaid, shlvl])).toEqual(
    skills.map((skill) => [skill, 1]),
  );
  // Nothing is left to give back.
  expect(game.send('CMD_GENERAL_REBORN', { vgeneralinsid: [igeneralinsid] }).code).toBe(codeOf('RET_INVALIDPARAM'));
  // The assertions at the end of train hold only if level, class and star really began from the
  // bottom again.
  train(game, reborn);
});

it('whoever goes home gives back four fifths of everything, his keepsakes and his shadow, and gets travel money', () => {
  const game = play({ level: 60, items: { ...rich, [RAISED]: 1 } });
  const general = beginner(game, RAISED);
  const { igeneralinsid } = general;
  const before = goods(game);
  train(game, general);
  // With the snapshots swapped, what was spent comes out positive, and a material that was used up
  // completely is still counted.
  const spent = gained(goods(game), before);
  const { vawardlist: promised } = game.do('CMD_GENERAL_DISMISS_UI', { igeneralinsid });
  const trained = goods(game);
  const { vawardlist } = game.do('CMD_GENERAL_DISMISS', { vgeneralinsid: [igeneralinsid] });
  // Each item is rounded down on its own: 4 give back 3, and a single one gives 0, which the next
  // line drops.
  const shares = Object.entries(spent).map(([id, count]) => [id, Math.floor(count * 0.8)] as const);
  const back = Object.fromEntries(shares.filter(([, count]) => count));
  // A golden general is worth 80 keepsakes, and four fifths of that are 64. The 50 soul stones are
  // added after the share is taken, so they aren't reduced.
  const all = { ...back, [KEEPSAKE + RAISED]: 64, [ITEMID_SOUL_STONE]: 50 };
  expect([listed(promised), listed(vawardlist)]).toEqual([all, all]);
  const price = commonNumber(COMMCONF_GENERAL_DISMISS_MONEY);
  // The award lists name the full refund, but the journey is paid from the player's own money, so
  // his purse grows by that much less.
  expect(gained(trained, goods(game))).toEqual({ ...all, [ITEMID_MONEY]: back[ITEMID_MONEY] - price });
  expect(game.player.login.mallgeneral[igeneralinsid]).toBeUndefined();
});

it('nobody is sent away who is needed: on stage, on a journey, behind a lock', () => {
  const game = play({ level: 60, items: { ...rich, [RAISED]: 2 } });
  const general = beginner(game, RAISED);
  const { igeneralinsid } = general;
  const team = () => game.player.login.mtypegeneralteam[LINEUP_GENERAL_TEAM_PVE].mgeneralteam;
  const onStage = team()[1].iid;
  const before = [goods(game), Object.keys(game.player.login.mallgeneral)];
  const tries = (vgeneralinsid: number[]) => [
    game.send('CMD_GENERAL_DISMISS', { vgeneralinsid }).code,
    game.send('CMD_GENERAL_REBORN', { vgeneralinsid }).code,
  ];
  const busy = codeOf('GENERAL_BUSY');
  // One busy general is enough to refuse the whole batch, even though the other is free.
  // Conversion isn't tried here, since a place in a line-up doesn't prevent it.
  expect(tries([igeneralinsid, onStage])).toEqual([busy, busy]);
  for (const state of [{ bfly: true }, { brewardsystem: true }, { ilockflag: GENERAL_LOCK_OP }]) {
    // The two flags are cleared on each round so that one reason is tested at a time. The lock
    // isn't cleared here, which is why it comes last.
    Object.assign(game.player.general(igeneralinsid), { bfly: false, brewardsystem: false }, state);
    const { code } = game.send('CMD_GENERAL_DISPLACE', { igeneralinsid });
    expect([...tries([igeneralinsid]), code]).toEqual([busy, busy, busy]);
  }
  // The duty checks run before any charge, so the refusals must leave both the goods and the
  // roster untouched.
  expect([goods(game), Object.keys(game.player.login.mallgeneral)]).toEqual(before);
  Object.assign(game.player.general(igeneralinsid), { brewardsystem: false });
  // The clinic can unlock generals and take them out of the line-up.
  for (const number of [igeneralinsid, onStage])
    game.do('CMD_LOCK_GENERAL', { igeneralinsid: number, blockup: false, blineupalldown: true });
  expect(Object.values(team()).map(({ iid }) => iid)).not.toContain(onStage);
  expect(game.send('CMD_GENERAL_DISMISS', { vgeneralinsid: [igeneralinsid, onStage] }).code).toBe(0);
});

it('the last one stays', () => {
  const game = play({ items: rich });
  const everybody = Object.keys(game.player.login.mallgeneral).map(Number);
  // Everybody has to be free first, because the duty check comes before the count and would answer
  // GENERAL_BUSY instead.
  for (const igeneralinsid of everybody) game.do('CMD_LOCK_GENERAL', { igeneralinsid, blockup: false, blineupalldown: true });
  const dismiss = (vgeneralinsid: number[]) => game.send('CMD_GENERAL_DISMISS', { vgeneralinsid }).code;
  // The calls run from left to right and depend on each other: the first must remove nobody, the
  // second leaves one general, and the third tries to send that one away.
  expect([dismiss(everybody), dismiss(everybody.slice(1)), dismiss(everybody.slice(0, 1))]).toEqual([
    codeOf('LAST_GENERAL'),
    0,
    codeOf('LAST_GENERAL'),
  ]);
});

it('somebody else may stand there after a conversion, with all that was learned; or nobody has changed', () => {
  const game = play({ level: 60, items: { ...rich, [RAISED]: 1, [BEAUTY]: 1 } });
  const general = beginner(game, RAISED);
  const { igeneralinsid } = general;
  train(game, general);
  game.do('CMD_SET_BEAUTY', { igeneralinsid, ibeautyid: BEAUTY });
  game.do('CMD_LINEUP_GENERAL_TEAM', { itype: LINEUP_GENERAL_TEAM_PVE, mindexidlist: { 1: igeneralinsid } });
  // A deep copy, because the level-up further down changes the live general.
  const before = structuredClone({ ...game.player.general(igeneralinsid) });
  const decide = (ioptype: number) => game.send('CMD_SET_GENERAL_DISPLACE', { igeneralinsid, ioptype });
  const { stgeneraldb: offered } = game.do('CMD_GENERAL_DISPLACE', { igeneralinsid });
  expect(offered!.iid).not.toBe(RAISED);
  expect(offered).toMatchObject({ igeneralinsid, shlvl: 25, shclasslvl: 1, shstarlvl: 1, shqualitylvl: GENERAL_GOLD_LVL });
  // Cancelling hands back the old general and discards the offer, so the OP_SET that follows finds
  // nothing to accept.
  expect(decide(OP_CANCEL).reply.stgeneraldb).toMatchObject({ iid: RAISED, iscore: before.iscore });
  expect(decide(OP_SET).code).toBe(codeOf('RET_NO_GENERAL'));
  const { iid } = game.do('CMD_GENERAL_DISPLACE', { igeneralinsid }).stgeneraldb!;
  // Two offers have used up all 200 stones, 100 each; cancelling the first returned nothing.
  expect(game.player.count(ITEMID_FIVE_ELE_STONE)).toBe(0);
  // What he has learned in the meantime isn't lost.
  game.do('CMD_UPGRADE_GENERAL_LVL', { igeneralinsid });
  // The offer only decides who he becomes. The rest is taken from the general as he is now, hence
  // level 30 and not the 25 he had when the offer was made.
  expect(decide(OP_SET).reply.stgeneraldb).toMatchObject({ iid, igeneralinsid, shlvl: 30 });
  expect(game.player.general(igeneralinsid).mskill[1]).toMatchObject({ igeneralid: iid, shlvl: before.mskill[1].shlvl });
  // Whoever he is now, he keeps his place and his companion.
  const { mbeauty, mtypegeneralteam: teams } = game.player.login;
  // The companion refers to him by general id and must follow the change, while the line-up holds
  // his instance number, which stays the same.
  expect([mbeauty[BEAUTY].igeneralid, teams[LINEUP_GENERAL_TEAM_PVE].mgeneralteam[1].iid]).toEqual([iid, igeneralinsid]);
  expect(game.send('CMD_GENERAL_DISPLACE', { igeneralinsid }).code).toBe(codeOf('RET_NOTENOUGHITEM'));
});
