import { expect, it } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { play } from '../../../tests/game';
import { pvelinepanel } from '../../battle/lineup/pvelinepanel';
import { getUserDb } from '../../data/userdata';
import { stage } from '../../engine';
import { ITEMID_LEAGUE_SHOP_MONEY, LEAGUE_INSTANCE_BIG } from '../../proto';
import { leaguebossinfopanel } from './leaguebossinfopanel';

it.each([Gateway, PlainServer])('a member fights the great guardian, is paid, and comes back to him (%o)', async (Server) => {
  const game = await play({ level: 40, chapter: 5, league: '慢慢来' }, Server);
  await game.go('LeagueMainScene');
  await game.tap('copybtn');
  await game.run(1);
  expect(game.node('lblLevel')!.text).toBe('第1层');
  await game.tap('challengebtn');
  await game.run(1);
  // Nobody has been lined up against guardians yet.
  const line = stage.scene!.getComponentInChildren(pvelinepanel)!;
  const guardians = getUserDb('leagueDataDB')!.minstanceinfo[LEAGUE_INSTANCE_BIG].vstbossinfo;
  expect(line.foe.heads.filter(({ node }) => node.active)).toHaveLength(guardians.length);
  line.newGuideSelectPetOpe(0);
  await game.tap('okbtn');
  await game.run(1);
  const before = game.item(ITEMID_LEAGUE_SHOP_MONEY);
  await game.tap('challengebtn');
  await game.run(4);
  expect(game.item(ITEMID_LEAGUE_SHOP_MONEY)).toBe(before + 30);
  const instance = getUserDb('leagueDataDB')!.minstanceinfo[LEAGUE_INSTANCE_BIG];
  expect(instance.icurhp).toBeLessThan(instance.ifullhp);
  await game.run(3);
  expect(stage.sceneName).toMatch(/FightScene/);
  await game.go('LeagueMainScene', { fromscene: 'FightScene', type: LEAGUE_INSTANCE_BIG });
  await game.run(3);
  expect([stage.sceneName, game.node('leaguebossinfopanel')?.text]).toEqual(['LeagueMainScene', expect.stringContaining('阿试')]);
  expect(game.node('challengebtn')?.enabled).toBe(true);
  // Nobody chooses his level.
  const panel = stage.scene!.getComponentInChildren(leaguebossinfopanel)!;
  Object.assign(getUserDb('leagueDataDB')!.minstanceinfo[LEAGUE_INSTANCE_BIG], { isellvl: 1, mpasslvl: { 1: 1, 2: 1 } });
  panel.show(panel.father, LEAGUE_INSTANCE_BIG);
  await game.run(1);
  expect(game.node('lblLevel')!.text).toBe('第3层');
  // Nobody is sent against one who is down.
  getUserDb('leagueDataDB')!.minstanceinfo[LEAGUE_INSTANCE_BIG].icurhp = 0;
  panel.show(panel.father, LEAGUE_INSTANCE_BIG);
  await game.run(1);
  expect(game.node('challengebtn')?.enabled).toBe(false);
});
