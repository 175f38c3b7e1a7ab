import { expect, test } from 'vitest';
import { battle } from '../../../gateway/battle/battle';
import { monsters } from '../../../gateway/battle/fighter';
import type { Settings } from '../../../gateway/settings';
import { play } from '../../../tests/game';
import { FightType } from '../../data/constants';
import { getGeneralDb, getLoginDataOut, getOnLineList, getProfileDb, ownBeauties } from '../../data/datamanager';
import { setUserDb } from '../../data/userdata';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_MONEY,
  LINEUP_GENERAL_TEAM_PVE as itype,
  PK_RET_FAIL,
} from '../../proto';
import { advice } from './advice';

const HOUR = 3600;
const BOOKS = { [ITEMID_MONEY]: 1e6, [ITEMID_GENERAL_EXP_STUFF]: 1e6 };
/** Takes the place of somebody of fire. */
const SPEARWOMAN = 20_001;
const [NEEDLES, GOLDEN_CHEST] = [17, 1006];
/** Wooden ones, whom fire beats, and some without an element. */
const [REEDS, ARMOUR] = ['2012|2015', '3051'];

test.each<[string, Partial<Settings>, places: number, foes: string, told: string]>([
  ['an empty place comes first', { level: 12, items: BOOKS }, 4, REEDS, '台上还空着位子'],
  ['then whoever can rise', { level: 12, items: BOOKS }, 5, REEDS, '还没练到头'],
  ['then somebody at home whom these foes fear', { items: { [SPEARWOMAN]: 1 } }, 5, REEDS, '换鲜于烈上台'],
  ['then whoever can pay for his next class', { items: { [ITEMID_MONEY]: 1e6, [NEEDLES]: 100 } }, 5, ARMOUR, '突破'],
  [
    'then the chest in which the price of it lies',
    { items: { [ITEMID_MONEY]: 1e6, [GOLDEN_CHEST]: 1 } },
    5,
    ARMOUR,
    '金箱没打开',
  ],
  ['the end of a class for which nothing is there, but talents wait', {}, 5, ARMOUR, '天赋点'],
])('after a defeat %s', async (_, settings, places, foes, told) => {
  const game = await play({ level: 40, chapter: 5, ...settings });
  const line = Object.entries(getOnLineList(itype)!).map(([place, { iid }]) => [place, iid]);
  ask(cmd.CMD_LINEUP_GENERAL_TEAM, { itype, mindexidlist: Object.fromEntries(line.slice(0, places)), iauraid: 0 });
  await game.run(0.5);
  setUserDb('pkReport', battle(monsters(foes), monsters(foes), 1));
  expect(advice()?.text).toContain(told);
});

test('the runner is named while he goes for nothing, and brings what is missing', async () => {
  const game = await play({ level: 9, chapter: 5 });
  await game.open('pve/pveresult', FightType.Pve, PK_RET_FAIL);
  await game.run(3);
  expect(game.node('pveresult')?.text).toContain('免费的速战');
  await game.tap('runbtn');
  await game.run(4);
  await game.tap('btnQuickKill');
  expect(advice().text).toContain('还没练到头');
});

test('the income of the camp is named once it pays for something', async () => {
  const game = await play({ level: 9, chapter: 5 });
  getProfileDb()!.stquickkilldb!.ifreetime = 0;
  expect(advice().text).toContain('行营还在攒');
  game.later(8 * HOUR);
  expect(advice()).toMatchObject({ text: expect.stringContaining('先收行营进账'), way: 'idlebtn' });
});

test('all is said to be done only once no talent waits for points', async () => {
  await play({ level: 40, chapter: 5 });
  expect(advice().text).toContain('天赋点');
  getLoginDataOut('sttalentdb')!.italentnums = 0;
  expect(advice().text).toContain('能练的都练了');
});

test('a beauty belongs beside the strongest', async () => {
  const game = await play({ level: 12, chapter: 5 });
  const team = Object.values(getOnLineList(itype)!).map(({ iid }) => getGeneralDb(iid)!);
  const [strongest, ...others] = team.toSorted((a, b) => b.iscore - a.iscore);
  const [beauty, ...strangers] = ownBeauties();
  for (const stranger of strangers) stranger.shfavorlvl = 0;
  ask(cmd.CMD_SET_BEAUTY, { igeneralinsid: others.at(-1)!.igeneralinsid, ibeautyid: beauty.iid });
  await game.run(0.5);
  expect(advice()).toMatchObject({ text: expect.stringContaining('美人站错了边'), petid: strongest.igeneralinsid });
});

test('the advice leads to the very chest, and what lies in it pays for the next class', async () => {
  const game = await play({ level: 40, chapter: 5, items: { [ITEMID_MONEY]: 1e6, [GOLDEN_CHEST]: 1, 1001: 1 } });
  setUserDb('pkReport', battle(monsters(ARMOUR), monsters(ARMOUR), 1));
  await game.open('pve/pveresult', FightType.Pve, PK_RET_FAIL);
  await game.run(3);
  await game.tap('bagbtn');
  await game.run(2);
  expect(game.node('card')?.text).toContain('金箱');
  await game.tap('btnUse');
  await game.tap('openbtn');
  expect(game.item(NEEDLES)).toBeGreaterThan(0);
  expect(advice().text).toContain('突破');
});

test('the advice leads to the page on which somebody breaks through', async () => {
  const game = await play({ level: 40, chapter: 5, items: { [ITEMID_MONEY]: 1e6, [NEEDLES]: 100 } });
  await game.open('pve/pveresult', FightType.Pve, PK_RET_FAIL);
  await game.run(3);
  await game.tap('petbtn');
  await game.run(2);
  await game.tap('upclassbtn');
  expect(game.node('okbtn')).not.toBeNull();
});
