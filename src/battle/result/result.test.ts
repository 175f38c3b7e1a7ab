/*
 * Plays the result panel and its statistics inside a running game and checks what the player sees
 * and where taps lead. Each test writes into the user data what a battle would have left, opens
 * the panel, lets the verdict run out and looks at the visible nodes by name. All tests share one
 * game and its data, so what one leaves behind reaches the next; those that replace the battle
 * report put it back at their end.
 */
import { beforeAll, expect, test } from 'vitest';
import { battle } from '../../../gateway/battle/battle';
import { monsters, teamOfNeighbour } from '../../../gateway/battle/fighter';
import { cardOfNeighbour, neighbours } from '../../../gateway/world/people';
import { play } from '../../../tests/game';
import { getTips } from '../../data/configdata';
import { FightType } from '../../data/constants';
import { getProfileDb, getUin, mirror } from '../../data/datamanager';
import { getUserDb, setUserDb } from '../../data/userdata';
import { Component, Label, Node, stage } from '../../engine';
import { pethead } from '../../generals/pethead';
import {
  create,
  ITEMID_MONEY,
  PK_RET_FAIL,
  PK_RET_WIN,
  TBossIntrusionDbSchema,
  TBossIntrusionInfoSchema,
  TCaveSpringPkInfoSchema,
  TChampionShipsPkInfoSchema,
  TChampionShipsRoleDbSchema,
  TNightPeakReportSchema,
  TPKReportSchema,
  TPveLvlOutSchema,
} from '../../proto';
import { makeCommAward } from '../../shell/factories';
import { resmanager } from '../../shell/resmanager';
import { scenebase } from '../../shell/scenebase';
import { shell } from '../../shell/shell';
import { advice } from './advice';
import type { pveresult, ResultOptions } from './pveresult';
import { pveresultdamageitem } from './pveresultdamageitem';
import type { pveresultdamagepanel } from './pveresultdamagepanel';

/** Longer than any verdict takes. */
const VERDICT = 3;
/**
 * One entry of coins and one other item, so that a sum of the coins can be told from a sum of
 * everything.
 */
const awards = [makeCommAward(ITEMID_MONEY, 700), makeCommAward(5, 2)];
const [ours, theirs] = [neighbours(1)[2], neighbours(1)[9]];

let game: Awaited<ReturnType<typeof play>>;
beforeAll(async () => {
  game = await play({ level: 40, chapter: 5 });
  // Stays for the whole run: duels, world boss lines and statistics read this report.
  setUserDb('pkReport', battle(teamOfNeighbour(ours), teamOfNeighbour(theirs), 5));
  setUserDb('pkingPlayerHotDataMap', cardOfNeighbour(theirs, 0).mhotdata);
});

/** What a battle has left for its result. */
function leave(drops = awards): void {
  // Both places are filled, as campaign levels read pveLevelOut and the other fights
  // commawardList.
  setUserDb('commawardList', drops);
  setUserDb('pveLevelOut', create(TPveLvlOutSchema, { imapid: 3, ilvl: 4, vawardlist: drops }));
}
/**
 * Returns when the verdict and the reading time are over, so the hint is lit and the next tap
 * already goes on.
 */
async function show(type: number, won: boolean, options?: ResultOptions): Promise<pveresult> {
  const panel = (await game.open('pve/pveresult', type, won ? PK_RET_WIN : PK_RET_FAIL, options)) as pveresult;
  await game.run(VERDICT);
  return panel;
}
/**
 * Keeps the order of the names given, not that on the screen, which lets the expectations be plain
 * lists.
 */
const seen = (names: readonly string[]) => names.filter((name) => game.node(name));

const { Pve, PvpNight, PvpFriend, PvpComm, PvpChampionships, PvpMarray, PvpDark, PveYL } = FightType;
const duels: readonly number[] = [
  PvpDark,
  FightType.Pvp,
  FightType.PvePlayer,
  PvpMarray,
  PvpNight,
  PvpFriend,
  PvpComm,
  PvpChampionships,
];
const contests: readonly number[] = [PvpNight, PvpChampionships, FightType.PveWorldBoss];
/**
 * Fights that show no items even when the user data holds some: contests put their lines there,
 * the others bring none.
 */
const empty: readonly number[] = [...contests, PvpFriend, PvpComm, PvpMarray];

// The dark battlefield has a test of its own below, because its cards change the course.
test.each(Object.entries(FightType).filter(([, type]) => type !== PvpDark && type !== PveYL))('%s', async (_, type) => {
  const parts = ['playerpart', 'exppart', 'gains', 'resultwinnode', 'resultfailnode', 'contest'];
  const above = duels.includes(type) ? ['playerpart'] : type === Pve ? ['exppart', 'gains'] : ['exppart'];
  // The middle round matters: a defeat that still brought something shows its awards and not the
  // ways to grow.
  for (const [won, drops] of [
    [true, awards],
    [false, awards],
    [false, []],
  ] as const) {
    leave([...drops]);
    const panel = await show(type, won);
    const isEmpty = empty.includes(type) || !drops.length;
    // A won friendly fight has no items and yet shows the section of the winners, hence won is
    // asked before isEmpty.
    const below = contests.includes(type) ? 'contest' : won || !isEmpty ? 'resultwinnode' : 'resultfailnode';
    expect(seen(parts)).toEqual([...above, below]);
    const items = seen(['awardlist']).length
      ? panel.awardlist.node.getComponentsInChildren(Component).filter(({ node }) => node.name === 'item')
      : [];
    // A node carries several components and so turns up more than once; the set counts each item
    // one time. Two are expected, as many as there are awards.
    expect(new Set(items.map(({ node }) => node)).size).toBe(below === 'resultwinnode' && !isEmpty ? 2 : 0);
    const tip = contests.includes(type) ? 'fightbalance' : isEmpty ? 'upgradewaytip' : 'getawardtip';
    // Where nothing but honour was won there is no caption; whoever has lost a level reads what would help instead.
    const hints = type === Pve && !won ? advice().map(({ text }) => text) : [];
    expect(seen(['advice0', 'advice1']).map((name) => game.node(name)!.text)).toEqual(hints);
    if (!hints.length && (below !== 'resultwinnode' || !isEmpty)) expect(panel.tipslab.text).toBe(getTips(tip));
    else expect(panel.tipslab.node.active).toBe(false);
    // The result is left by a tap anywhere and has no cross. Other tests rely on this when they
    // tap btnclose to shut the statistics above it.
    expect(game.node('btnclose')).toBeNull();
    panel.hide();
    await game.run(0.2);
  }
});

test('a won level tells its experience and coins, a lost one nothing', async () => {
  leave();
  const gains = ({ explab, coinlab }: pveresult) => [explab.text, coinlab.text];
  const panel = await show(Pve, true);
  // The 700 coins alone; the two pieces of the other item must not be added.
  expect(gains(panel)[1]).toBe('+700');
  expect(Number(gains(panel)[0])).toBeGreaterThan(0);
  panel.hide();
  // The record of the won level is still there, so this shows that a defeat does not read it.
  expect(gains(await show(Pve, false))).toEqual(['+0', '+0']);
  panel.hide();
});

test.each([
  [PK_RET_FAIL, 0, 3, '不敌'],
  [PK_RET_FAIL, 2, 3, '惜败'],
  [PK_RET_WIN, 3, 0, '不敌'],
])(
  'a defeat has kind words where the losers have won a duel (%i, %i to %i)',
  async (shpkret, shiniwinscore, shpaswinscore, word) => {
    const before = getUserDb('pkReport');
    // The report decides who lost: in the third row the first side wins 3 to 0, so the losers have
    // no duel to their name and get the plain word.
    setUserDb('pkReport', create(TPKReportSchema, { shpkret, vonerounddata: [{ shiniwinscore, shpaswinscore }] }));
    const panel = await show(FightType.PveWarTemple, false);
    expect(panel.aniNode.find('fightresult/lost/ribbon/word')!.getComponent(Label)!.text).toBe(word);
    panel.hide();
    // Later tests draw their statistics from the report, so the real one has to return.
    setUserDb('pkReport', before);
  },
);

const role = (values: object) => setUserDb('championShipsRoleDb', create(TChampionShipsRoleDbSchema, values));
function shadow(ihurttotal: number): void {
  setUserDb('worldbossinfo', create(TBossIntrusionInfoSchema, { ibossid: 9 }));
  // The key 9 matches ibossid above; under any other the total would count as unknown and its line
  // would be missing.
  getProfileDb()!.stbossintrusiondb = create(TBossIntrusionDbSchema, { mbossdb: { 9: { ihurttotal } } });
}
const night = (values: object) => setUserDb('nightPeakPkReport', create(TNightPeakReportSchema, values));
test.each<[string, number, () => void, string[]]>([
  ['below the legends a score', PvpChampionships, () => role({ igradelvl: 13, itotalscore: 900 }), ['-15', '900']],
  ['among them a place', PvpChampionships, () => role({ igradelvl: 14, irankidx: 30 }), ['12', '30']],
  [
    'a night of stars',
    PvpNight,
    () => night({ igradelvlnew: 22, iwinnum: 3, inewlvlstar: 1, iaddaltarscore: 7 }),
    ['3', '★', '7'],
  ],
  [
    'a night of places',
    PvpNight,
    () => night({ igradelvlnew: 23, iwinnum: 4, ialtarrank: 6, iscore: 50 }),
    ['4', '6', '0', 'x50'],
  ],
  ['all that the shadow has lost', FightType.PveWorldBoss, () => shadow(30), ['', '30']],
  ['only this fight, where nobody counts them', FightType.PveWorldBoss, () => shadow(0), ['']],
])('a contest tells %s', async (_, type, prepare, values) => {
  // The same ground for every row, laid before prepare, which adds what sets the row apart.
  setUserDb('championShipsPkInfo', create(TChampionShipsPkInfoSchema, { iiniscore: -15 }));
  // With the new place 30 this gives the 12 expected among the legends: 42 - 30.
  mirror.championShipsoldrank = 42;
  prepare();
  const panel = await show(type, true);
  // Captions stand at even places and values at odd ones, and unused pairs are not active.
  const told = panel.contestlabs.filter(({ node }, i) => i % 2 && node.active).map(({ text }) => text);
  expect(told.length).toBe(values.length);
  // Looks for a part of the text, since a grade's name may stand before it. An empty string fits
  // everything and marks values that depend on the battle.
  for (const [i, value] of values.entries()) expect(told[i]).toContain(value);
  panel.hide();
});

/** Stands for the three covered cards of the dark battlefield. */
class darknightbattlefieldrandomawardpanel extends Component {
  chosen = false;
  told = () => {};
  /**
   * Binds the function to its target, because the result hands over a bare method that reads this.
   */
  setCallBack = (target: unknown, told: () => void) => (this.told = told.bind(target));
  isSelectedAward = () => this.chosen;
  show(): void {
    // Every new showing starts covered, so a choice from an earlier fight does not open the way
    // on.
    this.chosen = false;
  }
  choose(): void {
    this.chosen = true;
    this.told();
  }
}

test('on the dark battlefield a card is turned before the player goes on; who defended stands at the right', async () => {
  const path = 'darknightbattlefield/darknightbattlefieldrandomawardpanel';
  // Put into the cache under the very path that the result loads, so no file is needed.
  resmanager.scenePrefabCache.set(path, () => new Node('cards').with(darknightbattlefieldrandomawardpanel));
  // The player borrows a neighbour's card but keeps his own number, by which he can be found in
  // the report.
  const [me, other] = [{ ...cardOfNeighbour(ours, 0), suin: getUin() }, cardOfNeighbour(theirs, 0)];
  const scores = { iinicurscore: 1100, iiniscore: 20, ipascurscore: 900, ipasscore: 10 };
  // The player stands on the attacked side, so the attacker's victory passed to show below is his
  // defeat.
  const sides = { stinihotdatainfo: other, stpashotdatainfo: me };
  setUserDb('randcommawardList', [...awards, awards[0]]);
  setUserDb('caveSpringPkInfo', create(TCaveSpringPkInfoSchema, { ...scores, ...sides }));
  leave();
  const panel = await show(PvpDark, true);
  const { blocks, scores: told } = panel.duel;
  // The first block is the player's own. It stands at the right here, while the last lines of this
  // test find it at the left.
  expect(blocks[0].x).toBeGreaterThan(blocks[1].x);
  // The markup is cut out before comparing. The player's own score comes first: 900 with a loss of
  // 10, then the attacker's 1100 with a gain of 20.
  expect(told.map(({ text }) => text.replace(/<[^>]*>/g, ''))).toEqual([
    `${getTips('getscoretip')}  900 (-10)`,
    `${getTips('getscoretip')}  1100 (+20)`,
  ]);
  // Although awards were left, neither their list nor the ways to grow appear beside the cards.
  expect([panel.hintlab.node.active, seen(['resultwinnode', 'growth'])]).toEqual([false, []]);
  // A tap with the cards still covered must not close the result.
  await game.tap('clickarea');
  expect(panel.isShowing()).toBe(true);
  panel.node.getComponentInChildren(darknightbattlefieldrandomawardpanel)!.choose();
  // Lit at once by the callback, without another wait, since the verdict has already ended.
  expect(panel.hintlab.node.active).toBe(true);
  await game.tap('clickarea');
  expect(panel.isShowing()).toBe(false);
  // The next defeat elsewhere has nothing left of it.
  leave([]);
  const next = await show(FightType.PvePlayer, false);
  expect([seen(['cards']), next.duel.blocks[0].x < next.duel.blocks[1].x]).toEqual([[], true]);
  next.hide();
});

test('its buttons: statistics, again, and for instances back and onwards', async () => {
  leave();
  const buttons = ['hurtlistbtn', 'fightagainbtn'];
  const panel = await show(FightType.PvePlayer, true, { hidePlayAgain: true });
  // Left alone, the statistics button stands in the middle.
  expect([seen(buttons), panel.hurtlistbtn.x]).toEqual([['hurtlistbtn'], 0]);
  await game.tap('hurtlistbtn');
  await game.run(0.5);
  expect(game.node('pveresultdamagepanel')).not.toBeNull();
  await game.tap('btnclose');
  panel.hide();

  // An instance offers the second button only after a victory with tries left; each of the other
  // rows lacks one of the two.
  for (const [times, won, shown] of [
    [2, true, buttons],
    [0, true, ['hurtlistbtn']],
    [2, false, ['hurtlistbtn']],
  ] as const) {
    setUserDb('fbremaintimes', times);
    await show(FightType.PveFB, won);
    expect(seen(buttons)).toEqual(shown);
    panel.hide();
  }
  // Nobody is promised a level that is still closed.
  setUserDb('fbremaintimes', 2);
  for (const [hasNext, caption] of [
    [false, '再来一次'],
    [true, '下一关'],
  ] as const) {
    setUserDb('fbhasnext', hasNext);
    // The action given keeps the button there even without a next level, so that its caption can
    // be read in both rounds.
    await show(FightType.PveFB, true, { rightAction: () => {} });
    expect(game.node('fightagainbtn')!.text).toBe(caption);
    panel.hide();
  }
  let again = 0;
  await show(FightType.PveFB, true, { rightAction: () => again++ });
  setUserDb('fbremaintimes', 2);
  await show(FightType.PveFB, true, { rightAction: () => again++ });
  await game.tap('fightagainbtn');
  // Two results were shown but one tap made, so the action has run once, and the panel is closed.
  expect([again, panel.isShowing()]).toEqual([1, false]);
});

test('a tap hurries the verdict, the next one goes on', async () => {
  leave();
  // Opened directly, because the helper above would wait until the verdict is over.
  const panel = (await game.open('pve/pveresult', FightType.PveBOSS, PK_RET_WIN)) as pveresult;
  // Not awaited, so the speed is read while the verdict still plays.
  game.tap('clickarea');
  expect(stage.timeScale).toBe(3);
  // The end of the verdict sets the speed back, and the first tap has not closed anything.
  await game.run(VERDICT);
  expect([stage.timeScale, panel.isShowing()]).toEqual([1, true]);
  await game.tap('clickarea');
  expect(panel.isShowing()).toBe(false);

  // Nor does the haste go on where the player is led meanwhile.
  await game.open('pve/pveresult', FightType.PveBOSS, PK_RET_WIN);
  // The scene changes while time is still sped up, so the verdict's own end cannot be what sets it
  // back.
  game.tap('clickarea');
  await game.go('BagScene');
  expect([stage.timeScale, game.scene()]).toEqual([1, 'BagScene']);
});

test.each([
  ['petbtn', 'PetMainScene'],
  ['beautybtn', 'BeautyHouseScene'],
  ['groupbtn', 'WantedScene'],
])('after a defeat %s leads to where one grows', async (button, scene) => {
  leave([]);
  // Makes the noted scene void, so that the way back has to be MainScene.
  shell.SceneData.enable = false;
  await show(FightType.PvePlayer, false);
  // The stage is shared by all tests, so its real functions are kept and put back.
  const { hasScene, findScene } = stage;
  stage.hasScene = () => true;
  // An empty scene serves for every name; what counts is which one was asked for.
  stage.findScene = async () => () => new Node('Canvas').setSize(1280, 720).with(scenebase);
  await game.tap(button);
  await game.run(2);
  Object.assign(stage, { hasScene, findScene });
  expect([stage.sceneName, shell.SceneData.fromscene]).toEqual([scene, 'MainScene']);
});

test('the statistics show the element with which a monster has fought', async () => {
  const report = getUserDb('pkReport');
  // Of water, behind the face of somebody of fire.
  setUserDb('pkReport', battle(teamOfNeighbour(ours), monsters('4011'), 5));
  const panel = (await game.open('pve/pveresultdamagepanel')) as pveresultdamagepanel;
  // The right column holds the second side, here the monsters.
  const face = panel.columns[1].getComponentInChildren(pethead)!;
  // The picture has to follow the monster's element; the face alone would give that of fire.
  expect(face.attributebg.picture?.key).toBe(resmanager.picture('smallicon', 'attribute1')?.key);
  panel.hide();
  setUserDb('pkReport', report);
});

test('the statistics draw every fighter against the best of both sides', async () => {
  const report = getUserDb('pkReport')!;
  const panel = (await game.open('pve/pveresultdamagepanel')) as pveresultdamagepanel;
  // Read anew after each tab, because every change of the mode destroys the old rows.
  const rows = () => panel.columns.map(({ children }) => children.map((row) => row.getComponent(pveresultdamageitem)!.bar));
  for (const [tab, done] of [
    ['toggle1', 'icountdamage'],
    ['toggle2', 'icountheals'],
  ] as const) {
    await game.tap(tab);
    const values = [report.vinigenerals, report.vpasgenerals].map((side) => side.map((fighter) => fighter[done]));
    // The best of both sides together is the measure, so a side may well have no full bar.
    const most = Math.max(...values.flat());
    expect(rows().map((side) => side.map((bar) => bar.getCurProgress()))).toEqual(
      values.map((side) => side.map((value) => (most ? value / most : 0))),
    );
  }
  await game.tap('btnclose');
  expect(panel.isShowing()).toBe(false);
});
