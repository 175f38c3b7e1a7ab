/*
 * Plays the training commands through a whole game and checks replies, refusals and what the
 * player owns afterwards. Each test starts a game of its own with `play`, sets up generals by
 * writing to their records, and then sends commands. Where a refusal may come, `send` is used and
 * its code compared with `codeOf`; `do` serves where the reply itself is wanted. The expected
 * numbers come from the game's tables, so a change there can break a test without any change in
 * the rules.
 */
import { expect, it } from 'vitest';
import {
  COMMCONF_TALENT_POINT_RESET_COST_VAL,
  ITEMID_GANWUDAN,
  ITEMID_GENERAL_CLASS_UP,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  ITEMID_SOUL_FIRST,
  ITEMID_TALENT_POINT,
  LINEUP_GENERAL_TEAM_PVE,
  type TGeneralDb,
} from '../../src/proto';
import { teamOf } from '../battle/fighter';
import { codeOf } from '../commands';
import { commonNumber } from '../conf/common';
import { play } from '../doors/client';

type Game = ReturnType<typeof play>;

/**
 * Enough of everything that prices don't get in the way of the rule under test.
 */
const rich = {
  [ITEMID_MONEY]: 10_000_000,
  [ITEMID_GENERAL_EXP_STUFF]: 1_000_000,
  [ITEMID_GENERAL_CLASS_UP]: 1000,
  [ITEMID_GANWUDAN]: 1000,
  4101: 10,
};
const [RAISED, PURPLE, GOLDEN] = [20_003, 20_004, 20_006];
/**
 * Searches the player's generals anew at each call, so generals given away are gone from the
 * result. `id` is the kind of general, of which a player can own several.
 */
const allOf = (game: Game, id: number) => Object.values(game.player.login.mallgeneral).filter(({ iid }) => iid === id);
/**
 * Makes one cost list for each general, in the order of the places in the recipe. Despite its
 * name, `iid` carries the number of the single general here, not his kind.
 */
const give = (...generals: TGeneralDb[]) =>
  generals.map(({ igeneralinsid }) => ({ vcostlist: [{ iid: igeneralinsid, inums: 1 }] }));

it('a general rises five levels at once to the end of his class, then breaks through', () => {
  const game = play({ level: 30, items: rich });
  const general = allOf(game, RAISED)[0];
  // Level and class are set by hand, so the steps counted below don't depend on how a new player's
  // general begins.
  const { igeneralinsid } = Object.assign(general, { shlvl: 1, shclasslvl: 0 });
  const train = () => game.send('CMD_UPGRADE_GENERAL_LVL', { igeneralinsid });
  const levels = Array.from({ length: 4 }, () => train().reply.stgeneraldb!.shlvl);
  // Four rounds lead from 1 to 20, where the first class ends; the fifth is refused because the
  // level has reached `levelCap`.
  expect([...levels, train().code]).toEqual([5, 10, 15, 20, codeOf('HIGHEST')]);
  const { iscore } = game.player.general(igeneralinsid);
  const { stgeneraldb } = game.do('CMD_UPGRADE_GENERAL_CLASS', { igeneralinsid });
  expect(stgeneraldb).toMatchObject({ shlvl: 20, shclasslvl: 1, mskill: { 2: { blockup: false } } });
  expect(stgeneraldb!.iscore).toBeGreaterThan(iscore);
  // The new class has raised the cap, so the command that was refused before goes through.
  expect(train().code).toBe(0);
});

it('stars take a general beyond the levels of his last class', () => {
  const game = play({ level: 60, items: rich });
  // In his last class the quality alone sets the cap, and with `shqualitylvl` 5 that is reached at
  // level 100.
  const general = Object.assign(allOf(game, RAISED)[0], { shlvl: 100, shclasslvl: 5, shqualitylvl: 5 });
  const train = () => game.send('CMD_UPGRADE_GENERAL_LVL', { igeneralinsid: general.igeneralinsid }).code;
  expect(train()).toBe(codeOf('HIGHEST'));
  allOf(game, RAISED)[0].shqualitylvl = 6;
  // Beyond 100 the general gains a single level here, not five.
  expect([train(), allOf(game, RAISED)[0].shlvl]).toEqual([0, 101]);
});

it('a general rises in quality for others; what they had cost comes back, and he is collected in his new form', () => {
  const game = play({ items: { ...rich, [RAISED]: 1, [PURPLE]: 1, [GOLDEN]: 1 } });
  // A new player already has one general of this kind, so with the one from `items` there are two.
  // The first is raised and the second is left over.
  const [raised] = allOf(game, RAISED);
  const [golden, purple] = [allOf(game, GOLDEN)[0], allOf(game, PURPLE)[0]];
  // Gives the material something to pay back: only levels above 1 have cost coins.
  Object.assign(golden, { shlvl: 10 });
  const money = game.player.count(ITEMID_MONEY);
  const { vawardlist, stgeneraldb } = game.do('CMD_GENERAL_SAMSARA', {
    igeneralid: RAISED,
    iquality: 6,
    vspecost: give(raised!, golden, purple),
  });
  // The number of the general stays the same: the first one chosen is raised himself, not replaced
  // by a new one.
  expect(stgeneraldb).toMatchObject({ igeneralinsid: raised!.igeneralinsid, shqualitylvl: 6, shshape: 2 });
  // The keys are ten times the kind plus the form, so 200031 and 200032 stand for the old form and
  // the new.
  expect(game.player.login.mcollectgeneral).toMatchObject({ [10 * RAISED + 1]: 1, [10 * RAISED + 2]: 1 });
  expect([allOf(game, GOLDEN), allOf(game, PURPLE)]).toEqual([[], []]);
  // From level 1 to 5, and to 10: 60 and 730 coins.
  const back = vawardlist.find(({ iawardid }) => iawardid === ITEMID_MONEY)!.iawardnums;
  // Of the 790 coins four fifths come back, 632, while the rise itself costs 80,000.
  expect([back, game.player.count(ITEMID_MONEY)]).toEqual([Math.floor(790 * 0.8), money - 80_000 + back]);
});

it('nobody who is needed elsewhere is given away, nor the one who is raised', () => {
  const game = play({ items: { ...rich, [RAISED]: 2, [PURPLE]: 1, [GOLDEN]: 1, [ITEMID_SOUL_FIRST]: 1 } });
  // One from the start and two from `items`. The first stands in a line-up, which makes him
  // useless as material.
  const [onStage, raised, twin] = allOf(game, RAISED);
  const [golden, purple] = [allOf(game, GOLDEN)[0], allOf(game, PURPLE)[0]];
  const raise = (...materials: TGeneralDb[]) =>
    game.send('CMD_UPGRADE_GENERAL_QUALITY', { igeneralinsid: raised!.igeneralinsid, vspecost: give(...materials) }).code;
  const before = [game.player.count(ITEMID_MONEY), Object.keys(game.player.login.mallgeneral).length];
  expect(raise(onStage!, golden, purple)).toBe(codeOf('GENERAL_BUSY'));
  // Only CMD_GENERAL_SAMSARA lets the raised general fill a place himself; here he is refused as
  // his own material.
  expect(raise(raised!, golden, purple)).toBe(codeOf('RET_INVALIDPARAM'));
  // The third place stays empty, so something is still missing when the recipe is counted.
  expect(raise(twin!, golden)).toBe(codeOf('CHOOSE_FIRST'));
  // The command takes the coins before it looks at the generals, so this holds only if a refusal
  // undoes what was already charged.
  expect([game.player.count(ITEMID_MONEY), Object.keys(game.player.login.mallgeneral).length]).toEqual(before);
  expect(raise(twin!, golden, purple)).toBe(0);
  // A soul stands for somebody with one star, and no more are taken than are given.
  const soul = { vcostlist: [{ iid: ITEMID_SOUL_FIRST, inums: 1 }] };
  const { igeneralinsid } = raised!;
  const rest = allOf(game, RAISED).find((general) => general.igeneralinsid === onStage!.igeneralinsid)!;
  // The soul fills the first place and is charged before the second place turns out to hold a busy
  // general. That the soul is still there afterwards shows again that refusals undo everything.
  expect(game.send('CMD_UPGRADE_GENERAL_QUALITY', { igeneralinsid, vspecost: [soul, ...give(rest)] }).code).toBe(
    codeOf('GENERAL_BUSY'),
  );
  expect(game.player.count(ITEMID_SOUL_FIRST)).toBe(1);
});

it('practice gathers insight until the next level is understood', () => {
  const game = play({ level: 20, items: rich });
  const { igeneralinsid, iscore, mskill } = allOf(game, RAISED)[0];
  const skillid = mskill[1].iesotericaid;
  const practise = () => game.do('CMD_UP_LVL_SKILL', { igeneralinsid, skillid }).stesotericadb!;
  let skill = practise();
  // The first practice is done before the loop, so `tries` below 8 allows eight in all. The bound
  // keeps a skill that never rises from looping for ever.
  for (let tries = 1; skill.shlvl === 1; tries++) {
    expect(tries).toBeLessThan(8);
    const { ignosisval } = skill;
    skill = practise();
    // Compared only while the level is still 1, since insight starts again from 0 with the new
    // level.
    if (skill.shlvl === 1) expect(skill.ignosisval).toBeGreaterThan(ignosisval);
  }
  expect(skill).toMatchObject({ shlvl: 2, ignosisval: 0 });
  expect(game.player.general(igeneralinsid).iscore).toBeGreaterThan(iscore);
});

it('what a general has learned counts in battle', () => {
  const game = play({ level: 30, items: rich });
  // The team is built anew at each call, so `before` keeps the old values while later calls show
  // what was learned.
  const fighter = () => teamOf(game.player, LINEUP_GENERAL_TEAM_PVE).fighters[0];
  const { igeneralinsid, mskill } = allOf(game, fighter().general)[0];
  const before = fighter();
  game.do('CMD_UPGRADE_GENERAL_STAR', { igeneralinsid });
  const skillid = mskill[1].iesotericaid;
  // The loop has no body: the condition itself practises, until the skill leaves level 1.
  while (game.do('CMD_UP_LVL_SKILL', { igeneralinsid, skillid }).stesotericadb!.shlvl === 1);
  expect(fighter().attributes.iattack).toBeGreaterThan(before.attributes.iattack);
  expect(fighter().skills[0].hurt).toBeGreaterThan(before.skills[0].hurt);
});

it('a book has one reader, and a reader two books', () => {
  const game = play({ level: 20, items: { ...rich, 20005: 1 } });
  const [first, second] = [allOf(game, RAISED)[0], allOf(game, 20_005)[0]];
  // The books are written straight into the player's records, as getting them is not what is
  // tested.
  for (const id of [5101, 5102]) Object.assign(game.player.touch('mesotericadb', id), { iesotericaid: id, shlvl: 1 });
  const carry = (general: TGeneralDb, ipos: number, iesotericaid: number) =>
    game.do('CMD_SET_ESOTERICA', { igeneralinsid: general.igeneralinsid, ipos, iesotericaid });
  carry(first, 1, 5101);
  carry(first, 2, 5102);
  // Book 5101 is still with the first general. Giving it to the second must take it from the
  // first, whose place 1 then shows 0.
  carry(second, 1, 5101);
  const carried = () => [first, second].map(({ igeneralinsid }) => game.player.general(igeneralinsid).mesoterica);
  expect(carried()).toEqual([
    { 1: 0, 2: 5102 },
    { 1: 5101, 2: 0 },
  ]);
  game.do('CMD_CANCEL_ESOTERICA', { igeneralinsid: second.igeneralinsid, ipos: 1, iesotericaid: 5101 });
  // Both sides have to let go: the place of the general and the reader noted in the book.
  expect([carried()[1], game.player.login.mesotericadb[5101].igeneralinsid]).toEqual([{ 1: 0, 2: 0 }, 0]);
});

it('talents make everybody stronger, open each other, and can be taken back', () => {
  const game = play({ level: 20, items: { [ITEMID_TALENT_POINT]: 6, [ITEMID_SHELL_MONEY]: 1000 } });
  const points = () => game.player.login.sttalentdb!.italentnums;
  const [before, score] = [points(), allOf(game, RAISED)[0].iscore];
  const learn = (italentid: number, italentlvl: number) =>
    game.send('CMD_TALENT_UP_LVL', { italentid: 0, vtalentup: [{ italentid, italentlvl }] }).code;
  // Talent 102 is closed until 101 has been learned, so the same call succeeds further down.
  expect(learn(102, 1)).toBe(codeOf('RET_KINGS_PEAK_NO_UPGRADE'));
  // The calls run in this order: five levels are granted, a sixth is beyond the end, and a
  // negative level is no valid request.
  expect([learn(101, 5), learn(101, 6), learn(101, -1)]).toEqual([
    0,
    codeOf('RET_KINGS_PEAK_NO_UPGRADE'),
    codeOf('RET_INVALIDPARAM'),
  ]);
  expect(learn(102, 1)).toBe(0);
  // Five points went into 101 and one into 102.
  expect([points(), allOf(game, RAISED)[0].iscore > score]).toEqual([before - 6, true]);
  const jade = game.player.count(ITEMID_SHELL_MONEY);
  game.do('CMD_TALENT_RESET', { italenttype: 1 });
  // All six points return and the score falls back to where it was; only the fee for the reset is
  // lost.
  expect([points(), allOf(game, RAISED)[0].iscore, jade - game.player.count(ITEMID_SHELL_MONEY)]).toEqual([
    before,
    score,
    commonNumber(COMMCONF_TALENT_POINT_RESET_COST_VAL),
  ]);
  // What has once been open stays so.
  expect(learn(102, 1)).toBe(0);
});
