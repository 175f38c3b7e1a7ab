/*
 * Plays the league's guardian fights through the real panels, then checks the opening hours as
 * plain functions. The panel tests tap nodes by name and let game time run between taps. They also
 * write straight into the shared user and config data, so a panel has to be shown or opened again
 * before it reflects a change.
 */
import { expect, it } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { play } from '../../../tests/game';
import { pvelinepanel } from '../../battle/lineup/pvelinepanel';
import { configDb } from '../../data/config/serverconfig';
import { getUserDb } from '../../data/userdata';
import { stage } from '../../engine';
import { COMMCONF_LEAGUE_INSTANCE_OPEN_HOUR, ITEMID_LEAGUE_SHOP_MONEY, LEAGUE_INSTANCE_BIG } from '../../proto';
import { leaguebossinfopanel } from './leaguebossinfopanel';
import { leaguebossselectitem } from './leaguebossselectitem';
import { hoursOf, isWithin } from './openhours';

// Runs once per server class. The steps form one chain: the line-up, the payment and the return
// each rest on the state left by the step before.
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
  // Read before the fight, so the payment of 30 is checked as a difference and not against a fixed
  // balance.
  const before = game.item(ITEMID_LEAGUE_SHOP_MONEY);
  await game.tap('challengebtn');
  await game.run(4);
  expect(game.item(ITEMID_LEAGUE_SHOP_MONEY)).toBe(before + 30);
  const instance = getUserDb('leagueDataDB')!.minstanceinfo[LEAGUE_INSTANCE_BIG];
  expect(instance.icurhp).toBeLessThan(instance.ifullhp);
  await game.run(3);
  expect(stage.sceneName).toMatch(/FightScene/);
  // These parameters stand for a return from the fight: the guardian's panel has to be open again
  // without a tap on `copybtn`.
  await game.go('LeagueMainScene', { fromscene: 'FightScene', type: LEAGUE_INSTANCE_BIG });
  await game.run(3);
  expect([stage.sceneName, game.node('leaguebossinfopanel')?.text]).toEqual(['LeagueMainScene', expect.stringContaining('阿试')]);
  expect(game.node('challengebtn')?.enabled).toBe(true);
  // Nobody chooses his level.
  const panel = stage.scene!.getComponentInChildren(leaguebossinfopanel)!;
  // Levels 1 and 2 count as passed while `isellvl` still says 1; the label must show 3, the level
  // after the passed ones, and not the selected one.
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

it('wakes lamps in the hours that a server sets, and sends nobody against a guardian who isn’t there', async () => {
  const game = await play({ level: 40, chapter: 5, league: '慢慢来' });
  await game.go('LeagueMainScene');
  // Sets the hours before opening the panel, taps the first lamp without a veil, and returns its
  // label, the toast and whether `opennode` appeared.
  const lamp = async (hours: string) => {
    configDb.mzonecommcfMap![COMMCONF_LEAGUE_INSTANCE_OPEN_HOUR] = hours;
    await game.open('league/leaguebossselectpanel');
    const lamps = stage.scene!.getComponentsInChildren(leaguebossselectitem);
    const today = lamps.findIndex(({ veil }) => !veil.active);
    // The same index picks the node to tap and the component to read, so both lookups must list
    // the lamps in the same order.
    await game.tap('leaguebossselectitem', today);
    return [lamps[today]!.lblDays.text, game.toast(), game.node('opennode') !== null];
  };
  // Holds while the game's clock stands outside 3 to 5: the tap then answers with a toast and
  // opens nothing.
  expect(await lamp('3:5:6')).toEqual(['03:00至05:00开启', expect.stringContaining('03:00至05:00开启'), false]);
  await game.tap('btnclose');
  await game.run(4);
  expect(await lamp('')).toEqual(['', '', true]);
  await game.tap('btnclose');
  // With the record gone, opening the panel directly must leave neither button nor `opennode`
  // behind.
  delete getUserDb('leagueDataDB')!.minstanceinfo[LEAGUE_INSTANCE_BIG];
  await game.open('league/leaguebossinfopanel', LEAGUE_INSTANCE_BIG);
  expect([game.node('challengebtn'), game.node('opennode')]).toEqual([null, null]);
});

it('lamps whose hours run past midnight are open on both sides of it', () => {
  const openAt = (text: string) => {
    const [begin, end] = hoursOf(text);
    return [1, 4, 21].filter((hour) => isWithin(hour, begin, end));
  };
  // Hours 1, 4 and 21 are tried on each text. 20 to 2 wraps around midnight, so 21 and 1 are
  // inside and 4 is not; 3 to 5 takes only 4; 0 to 24 takes them all.
  expect(['20:2:3', '3:5:6', '0:24:24', ''].map(openAt)).toEqual([[1, 21], [4], [1, 4, 21], [1, 4, 21]]);
});
