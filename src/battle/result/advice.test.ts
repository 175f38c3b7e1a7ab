import { expect, test } from 'vitest';
import { battle } from '../../../gateway/battle/battle';
import { monsters } from '../../../gateway/battle/fighter';
import type { Settings } from '../../../gateway/settings';
import { play } from '../../../tests/game';
import { getGeneralDb, getOnLineList, ownBeauties } from '../../data/datamanager';
import { setUserDb } from '../../data/userdata';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, ITEMID_GENERAL_EXP_STUFF, ITEMID_MONEY, LINEUP_GENERAL_TEAM_PVE as itype } from '../../proto';
import { advice } from './advice';

const BOOKS = { [ITEMID_MONEY]: 1e6, [ITEMID_GENERAL_EXP_STUFF]: 1e6 };
/** Takes the place of somebody of fire. */
const SPEARWOMAN = 20_001;
/** Wooden ones, whom fire beats, and some without an element. */
const [REEDS, ARMOUR] = ['2012|2015', '3051'];

test.each<[string, Partial<Settings>, places: number, foes: string, told: string]>([
  ['an empty place comes first', { level: 12, items: BOOKS }, 4, REEDS, '台上还空着位子'],
  ['then whoever can rise', { level: 12, items: BOOKS }, 5, REEDS, '还没练到头'],
  ['then somebody at home whom these foes fear', { items: { [SPEARWOMAN]: 1 } }, 5, REEDS, '换鲜于烈上台'],
  ['then whoever has come to the end of his class', {}, 5, ARMOUR, '突破'],
  ['then whoever could rise for more than the player has', { level: 9 }, 5, ARMOUR, '先收行营进账'],
])('after a defeat %s', async (_, settings, places, foes, told) => {
  const game = await play({ level: 40, chapter: 5, ...settings });
  const line = Object.entries(getOnLineList(itype)!).map(([place, { iid }]) => [place, iid]);
  ask(cmd.CMD_LINEUP_GENERAL_TEAM, { itype, mindexidlist: Object.fromEntries(line.slice(0, places)), iauraid: 0 });
  await game.run(0.5);
  setUserDb('pkReport', battle(monsters(foes), monsters(foes), 1));
  expect(advice()?.text).toContain(told);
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
