import { expect, test } from 'vitest';
import { battle } from '../../../gateway/battle/battle';
import { monsters } from '../../../gateway/battle/fighter';
import type { Settings } from '../../../gateway/settings';
import { play } from '../../../tests/game';
import { FightType } from '../../data/constants';
import { getLoginDataOut, getOnLineList, getProfileDb, ownBeauties, ownGenerals } from '../../data/datamanager';
import { saveLocalUserData } from '../../data/localrecords';
import { getUserDb, setUserDb } from '../../data/userdata';
import { stage } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_MONEY,
  ITEMID_PRIMARY_WANTED,
  LINEUP_GENERAL_TEAM_PVE as itype,
  PK_RET_FAIL,
  PK_RET_WIN,
} from '../../proto';
import { resmanager } from '../../shell/resmanager';
import { foeline } from '../lineup/foeline';
import { advice } from './advice';

const HOUR = 3600;
const BOOKS = { [ITEMID_MONEY]: 1e6, [ITEMID_GENERAL_EXP_STUFF]: 1e6 };
/** Takes the place of somebody of fire. */
const SPEARWOMAN = 20_001;
const [NEEDLES, GOLDEN_CHEST] = [17, 1006];
/** Wooden ones, whom fire beats, and some without an element. */
const [WOOD, ARMOUR] = ['4013|4022|4043|4062', '3051'];
const told = () => advice().map(({ text }) => text);

/** No beauty is free to go with anybody. */
function takeBeauties(): void {
  for (const beauty of ownBeauties()) beauty.igeneralid ||= SPEARWOMAN;
}
/** Nothing lies there to be fetched, and only so many talents wait. */
function fetchAll(talents = 0): void {
  const profile = getProfileDb()!;
  takeBeauties();
  profile.stquickkilldb!.ifreetime = 0;
  for (const draws of Object.values(profile.mlotterydb)) draws.ifreetimes = 0;
  for (const trial of Object.values(profile.minstancedb)) trial.ipktimes = 9;
  getLoginDataOut('sttalentdb')!.italentnums = talents;
}

test.each<[string, Partial<Settings>, places: number, foes: string, ...told: string[]]>([
  ['an empty place comes first', { level: 12, items: BOOKS }, 4, ARMOUR, '空着位子', '还没练到头'],
  ['then somebody at home whom these foes fear', { items: { [SPEARWOMAN]: 1 } }, 5, WOOD, '鲜于烈替下', '雕影秘境'],
  ['then the free tries', {}, 5, ARMOUR, '雕影秘境'],
  ['then the runner, and whoever can rise', { level: 12, items: BOOKS }, 5, ARMOUR, '免费的速战', '还没练到头'],
])('after a defeat %s', async (_, settings, places, foes, ...words) => {
  const game = await play({ level: 40, chapter: 5, ...settings });
  const line = Object.entries(getOnLineList(itype)!).map(([place, { iid }]) => [place, iid]);
  ask(cmd.CMD_LINEUP_GENERAL_TEAM, { itype, mindexidlist: Object.fromEntries(line.slice(0, places)), iauraid: 0 });
  await game.run(0.5);
  takeBeauties();
  setUserDb('pkReport', battle(monsters(foes), monsters(foes), 1));
  expect(told()).toEqual(words.map((word) => expect.stringContaining(word)));
});

test.each<[string, Partial<Settings>['items'], told: string]>([
  ['whoever can pay for his next class', { [ITEMID_MONEY]: 1e6, [NEEDLES]: 100 }, '突破'],
  ['the chest in which the price of it lies', { [ITEMID_MONEY]: 1e6, [GOLDEN_CHEST]: 1 }, '打开金箱'],
  ['posters that nobody has torn', { [ITEMID_PRIMARY_WANTED]: 2 }, '榜没撕'],
  ['that all is done', {}, '没有更划算的'],
])('with everything free fetched a defeat names %s', async (_, items, word) => {
  await play({ level: 40, chapter: 5, items });
  setUserDb('pkReport', battle(monsters(ARMOUR), monsters(ARMOUR), 1));
  fetchAll();
  expect(told()).toEqual([expect.stringContaining(word)]);
});

test('the income of the camp is named once it pays for something', async () => {
  const game = await play({ level: 9, chapter: 5 });
  fetchAll();
  expect(told()).toEqual([expect.stringContaining('行营还在攒')]);
  game.later(8 * HOUR);
  expect(told()).toContainEqual(expect.stringContaining('行营进账够'));
});

/** A lost level stands on the screen, and with it what would help. */
async function lose(settings: Partial<Settings>, isFetched = true, foes = ARMOUR, talents = 0) {
  const game = await play({ level: 40, chapter: 5, ...settings });
  setUserDb('pkReport', battle(monsters(ARMOUR), monsters(foes), 1));
  takeBeauties();
  if (isFetched) fetchAll(talents);
  await game.open('pve/pveresult', FightType.Pve, PK_RET_FAIL);
  await game.run(3);
  return game;
}

test('whoever is told to stand otherwise finds everybody in place already, and fights on like that', async () => {
  // Water, fire and wood, each of whom somebody further behind would beat.
  const game = await lose({}, true, '4011|4012|4013');
  const standing = () => Object.values(getOnLineList(itype)!).map(({ iid }) => iid);
  const before = standing();
  const [{ text, from }] = advice();
  expect(text).toMatch(/次序|位子/);
  await game.tap('advice0');
  await game.run(1);
  await game.tap('pvelinepanel/okbtn');
  await game.run(4);
  expect(game.scene()).toBe('FightScene');
  expect(standing()).toEqual(from!.map((place) => before[place]));
});

test('the advice leads to the very chest, and what lies in it pays for the next class', async () => {
  const game = await lose({ items: { [ITEMID_MONEY]: 1e6, [GOLDEN_CHEST]: 1, 1001: 1 } });
  await game.tap('advice0');
  await game.run(2);
  expect(game.node('card')?.text).toContain('金箱');
  await game.tap('btnUse');
  await game.tap('openbtn');
  expect(game.item(NEEDLES)).toBeGreaterThan(0);
  expect(told()).toContainEqual(expect.stringContaining('突破'));
});

test('it leads to the page on which somebody breaks through', async () => {
  const game = await lose({ items: { [ITEMID_MONEY]: 1e6, [NEEDLES]: 100 } });
  await game.tap('advice0');
  await game.run(2);
  await game.tap('upclassbtn');
  expect(game.node('okbtn')).not.toBeNull();
});

test('it leads to the beauties who are free, and one of them goes along at once', async () => {
  const game = await lose({});
  for (const beauty of ownBeauties()) beauty.igeneralid = 0;
  const [{ text, way }] = advice();
  expect(text).toContain('搭档');
  await game.go(way![0], { data: way![1] });
  await game.run(1);
  await game.tap('btnPutOn');
  expect(ownGenerals().filter(({ ibeautyid }) => ibeautyid)).toHaveLength(1);
});

test('it leads to the talents, where a point can be spent at once', async () => {
  const game = await lose({}, true, ARMOUR, 5);
  await game.tap('advice0');
  await game.run(2);
  await game.tap('addbtn', 0);
  await game.tap('btnsave');
  expect(game.node('pettalentpanel')?.text).toContain('1/10');
});

test.each([
  ['the free tries of the secret land', { level: 40 }, 'pvechallengepanel'],
  ['the free runner', { level: 12, items: BOOKS }, 'pvequickkillpanel'],
])('it leads through the map to %s', async (_, settings, panel) => {
  const game = await lose(settings, false);
  await game.tap(told()[0].includes('免费') ? 'advice0' : 'advice1');
  await game.run(4);
  expect([game.scene(), game.node(panel) !== null]).toEqual(['PveMainScene', true]);
});

test('after each lost level the player sees whom he has met, chooses his order, and tries again at once', async () => {
  const game = await play({ level: 22, chapter: 4, stage: 6 });
  const watched = async () => {
    // The curtain rises.
    await game.run(4);
    for (let i = 0; i < 100 && !game.node('pveresult'); i++) {
      if (game.node('skipbtn')) game.tap('skipbtn');
      await game.run(1);
    }
    await game.run(4);
    return getUserDb('pkReport');
  };
  // Rested from the last fight.
  saveLocalUserData('lastpvewintime', 0);
  await game.go('PveMainScene');
  await game.run(2);
  game.tap('commTip');
  const first = await watched();
  expect(first?.shpkret).toBe(PK_RET_FAIL);
  await game.tap('linebtn');
  await game.run(0.5);
  const heads = stage.scene!.getComponentInChildren(foeline)!.heads.filter(({ node }) => node.active);
  expect(heads.map((head) => head.getPetId())).toEqual(first!.vpasgenerals.map(({ igeneralid }) => igeneralid));
  await game.tap('pvelinepanel/okbtn');
  const second = await watched();
  expect([stage.sceneName, second === first]).toEqual(['FightScene', false]);
  // What the battles show is there for the second, too.
  expect(resmanager.prefabCache.has('hurt')).toBe(true);

  // Once won it leads on as after the first try.
  game.empower();
  await game.tap('linebtn');
  await game.tap('pvelinepanel/okbtn');
  expect((await watched())?.shpkret).toBe(PK_RET_WIN);
  game.tap('clickarea');
  let light = false;
  for (let i = 0; i < 40; i++) {
    await game.run(0.1);
    light ||= game.node('pve_light_1') !== null;
  }
  expect([game.scene(), game.node('curlevel')?.text, light]).toEqual(['PveMainScene', expect.stringContaining('4-7'), true]);
});
