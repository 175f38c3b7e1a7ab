/*
 * Plays the contest through from the city: a table check of the headcount first, then three runs
 * that each start on a fixed date. The runs move on by taps, scene changes and game.run, and read
 * the nodes a player would see. The long one builds on itself: its fight does the damage that
 * makes an award collectable, and its last part sets the remaining fights before each visit.
 */
import { expect, it } from 'vitest';
import { enterCity } from '../../../tests/city';
import { item } from '../../common/item';
import { getProfileDb, getSkillName, ownGenerals } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { Sprite, stage } from '../../engine';
import { ask } from '../../net/ask';
import { reqLineUpGeneralTeam } from '../../net/requestprotocol';
import { ITEMID_MONEY, ITEMID_SHELL_MONEY, LINEUP_GENERAL_TEAM_BOSS_INTRUSION, ParamWrapper_SORP } from '../../proto';
import { shell } from '../../shell/shell';
import { fallenPeople } from './crowd';
import type { worldbosspanel } from './worldbosspanel';

// Within zone 0 the count grows as the time runs out: 944 with 601 seconds left, 1110 with none.
it.each([
  [3600, 1, 820],
  [0, 0, 1110],
  [601, 0, 944],
])('with %i seconds left, zone %i counts %i who have left the stage', (left, zone, people) => {
  expect(fallenPeople(left, zone)).toBe(people);
});

const panel = () => stage.scene!.getComponentInChildren<worldbosspanel>('worldbosspanel')!;

it('from the city to the shadow: the places, a fight, and what the damage brings', async () => {
  const items = { [ITEMID_SHELL_MONEY]: 1000 };
  const game = await enterCity({ level: 60, chapter: 12, date: '2026-03-04T13:00:00+08:00', items });
  expect(game.node('btnWorldBoss')).toBeNull();
  const player = game.gateway.everyone(1)[0];
  game.gateway.ledger.run(() => {
    player.touch('stkingspeakdb').ikingsjuelv = 1;
    // Strong enough to do more damage than anybody else.
    for (const general of Object.values(player.login.mallgeneral))
      Object.assign(general.stpkattr!, { ihp: 5_000_000, iattack: 200_000, ihit: 100_000 });
  });
  // The ledger has changed the gateway's player; this hands the same value to the client's
  // profile. The city is then left and entered again, so that it is shown with it.
  getProfileDb()!.stkingspeakdb = player.profile.stkingspeakdb;
  await game.go('BagScene');
  await game.go('MainScene');
  await game.run(4);
  expect(game.node('btnWorldBoss')!.text).toContain('新');
  await game.tap('btnWorldBoss');
  await game.run(3);
  expect(stage.sceneName).toBe('WorldBossScene');
  expect(panel().node.getComponentsInChildren('ghostvalleyrankitem').length).toBeGreaterThan(4);
  expect(game.node('skillnode')!.text).toContain(getSkillName(panel().skills[0].skillid));
  const { text } = game.node('lblRemainTime')!;
  // One second more on the clock and a single frame are enough, because the panel's update redraws
  // the time as soon as the server time differs.
  game.later(1);
  stage.frame(1 / 12);
  expect(game.node('lblRemainTime')!.text).not.toBe(text);
  expect(game.node('mynode')?.text ?? game.node('ranking')?.text).toContain('未入榜');

  await game.tap('lblLookAward');
  await game.run(1);
  expect(game.node('worldbossrankawardpanel')?.text).toContain('伤害排行');
  await game.tap('btnclose');
  await game.run(1);

  const [first] = ownGenerals();
  // Puts the first general in place 1 of this contest's line-up, so that the confirmation further
  // down has somebody to send.
  reqLineUpGeneralTeam(LINEUP_GENERAL_TEAM_BOSS_INTRUSION, { 1: first!.igeneralinsid }, 0);
  await game.run(0.5);
  await game.tap('btnChallenge');
  await game.run(1);
  // Who closes the line-up without confirming stays here.
  await game.tap('btnclose');
  await game.run(1);
  expect(stage.sceneName).toBe('WorldBossScene');
  await game.tap('btnChallenge');
  await game.run(1);
  await game.tap('okbtn');
  await game.run(3);
  expect([stage.sceneName, shell.SceneData.fromscene]).toEqual(['FightScene', 'WorldBossScene']);
  expect(getUserDb('worldbossawarduiinfo')!.ihurtrankno).toBeGreaterThan(0);

  await game.go('WorldBossScene');
  await game.run(2);
  const money = game.item(ITEMID_MONEY);
  const [reach, damage] = panel().summaries;
  // The fight's damage has reached a step, so the first summary holds an uncollected award and
  // lights up.
  expect(reach!.nodeSelect.active).toBe(true);
  // The first gets more than the three cells hold.
  getUserDb('worldbossawarduiinfo')!.ihurtrankno = 1;
  damage!.loadInfo();
  expect(damage!.node.getComponentsInChildren(item).filter(({ node }) => node.active)).toHaveLength(4);
  reach!.node.name = 'reach';
  await game.tap('reach');
  expect(game.item(ITEMID_MONEY)).toBeGreaterThan(money);

  // After the free fights some more are sold.
  const comeWith = async (left: { ifreepktimes: number } | { ibuypktimes: number }) => {
    // The ledger gets the new number first, the request then brings it to the client, and the
    // scene is entered last, since the panel reads the profile as it loads.
    game.gateway.ledger.run(() => Object.assign(player.profile.stbossintrusiondb!, left));
    ask(ParamWrapper_SORP.CMD_BOSS_INTRUSION_INFO, {});
    await game.run(0.5);
    await game.go('WorldBossScene');
    await game.run(2);
    // A button whose node is switched off is not found and gives undefined; one that is shown but
    // can't be pressed gives false.
    return [game.node('btnChallenge')?.enabled, game.node('btnChallenge_pay')?.enabled];
  };
  expect(await comeWith({ ifreepktimes: 1 })).toEqual([true, undefined]);
  expect(await comeWith({ ifreepktimes: 0 })).toEqual([undefined, true]);
  const jade = game.item(ITEMID_SHELL_MONEY);
  // Read before the tap, because the fight scene replaces the panel and its label.
  const price = Number(game.node('lblChallengePrice')!.text);
  await game.tap('btnChallenge_pay');
  await game.run(1);
  await game.tap('okbtn');
  await game.run(3);
  expect([stage.sceneName, jade - game.item(ITEMID_SHELL_MONEY)]).toEqual(['FightScene', price]);
  expect(await comeWith({ ibuypktimes: 0 })).toEqual([undefined, false]);
});

it('one goes at noon, and whoever is at home sees the next one come', async () => {
  const game = await enterCity({ level: 60, chapter: 12, date: '2026-03-06T11:30:00+08:00' });
  const player = game.gateway.everyone(1)[0];
  game.gateway.ledger.run(() => Object.assign(player.touch('stkingspeakdb'), { ikingsjuelv: 1 }));
  getProfileDb()!.stkingspeakdb = player.profile.stkingspeakdb;
  await game.go('BagScene');
  await game.go('MainScene');
  await game.run(2);
  // The neighbours have brought it down by then.
  expect(game.node('btnWorldBoss')).toBeNull();
  // 1900 seconds are 31 minutes and 40 seconds, which takes the clock from 11:30 past noon without
  // a change of scene.
  game.later(1900);
  await game.run(62);
  expect(game.node('btnWorldBoss')!.text).toContain('新');
});

it('whoever waits before one until another comes sees the light of its element', async () => {
  const game = await enterCity({ level: 60, chapter: 12, date: '2026-03-03T11:59:00+08:00' });
  await game.go('WorldBossScene');
  await game.run(2);
  const sky = () => stage.scene!.find('backdrop')!.getComponentInChildren(Sprite)!.picture!.key;
  expect(sky()).toContain('tidepass');
  // From 11:59:00 this leads to about 12:00:10, past the end of the first shadow. The run of 5
  // then covers the 3 seconds that the panel waits before it asks for the next one.
  game.later(70);
  await game.run(5);
  expect(sky()).toContain('shadowpass');
});
