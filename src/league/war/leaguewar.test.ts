/*
 * Plays the league war through its scenes and panels against a gateway that lives in the test,
 * from signing up to opening the boxes. Most tests come in through enterWar, which ties the
 * client's clock to the gateway's; time then moves by gateway.wait, and game.run lets the scenes
 * catch up. Rare situations are made by hand, by changing the gateway's camps, leagues and
 * profiles or the client's own stores, before the next tap shows how the panels take it.
 */
import { expect, it } from 'vitest';
import { camps } from '../../../gateway/contests/war/camps';
import { leaguesOf } from '../../../gateway/world/leagues';
import { neighbours } from '../../../gateway/world/people';
import { play } from '../../../tests/game';
import { pvelinepanel } from '../../battle/lineup/pvelinepanel';
import { getProfileDb, setTimeDiff } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { services, stage } from '../../engine';
import { copy, create, LEAGUE_NORMAL_PLAYER, TLeaguePlayersDbSchema } from '../../proto';
import { leaguewarattackitem } from './leaguewarattackitem';
import { leaguewarattackpanel } from './leaguewarattackpanel';
import { leaguewarscene } from './leaguewarscene';
import { leaguewarsignuppanel } from './leaguewarsignuppanel';

/**
 * Read afresh at each call, in the order of the places, so that the index of a name is also that
 * member's row in the log.
 */
const ownNames = () => getUserDb('leagueBattleInfo')!.vpositioninfo.map(({ snick }) => snick);

/** A member at an hour of a Monday: of a neighbours' league, or the chief of his own with some more in it. */
async function enterWar(hour: string, league = '借伞铺', more = 0) {
  const game = await play({ level: 60, chapter: 12, league, date: `2026-03-02T${hour}` });
  const { data } = leaguesOf(game.gateway, 1).find((each) => each.data.sleaguename === league)!;
  // The newcomers go straight into the gateway's league before a scene is opened, so the client
  // meets them as members from the start.
  for (const { uin } of neighbours(2).slice(0, more))
    data.vplayers.push(create(TLeaguePlayersDbSchema, { izoneid: 2, suin: uin, itype: LEAGUE_NORMAL_PLAYER }));
  // The client reads the gateway's clock with no offset, so one wait moves both.
  services.now = () => game.gateway.now();
  setTimeDiff(0);
  await game.go('LeagueMainScene');
  await game.tap('fightbtn');
  await game.run(3);
  // Looked up at each call, because going to another scene replaces the component.
  const scene = () => stage.scene!.getComponent(leaguewarscene)!;
  // Moves the clock and no more; the caller must run the game afterwards before looking at the
  // scene.
  return { ...game, scene, later: (hours: number) => game.gateway.wait(hours * 3600) };
}

it('a night of war: steal a lantern, read of it in the log, and open a box when it is over', async () => {
  const game = await enterWar('15:00');
  const { scene } = game;
  expect([scene().titlelab.text, scene().challengelab.text]).toEqual(['战斗阶段', '进攻次数 2/2']);
  expect(game.node('switchformation')!.text).toBe('我方据点');
  // Some lanterns may have been stolen already.
  for (let place = 6; !game.node('btn1'); place++) {
    // A lantern already stolen opens a panel without btn1; that panel is closed before the next
    // place is tried.
    if (game.node('btnclose')) await game.tap('btnclose');
    await game.tap(`pos${place}`);
  }
  expect(game.node('leaguewarchallengepanel')!.text).toMatch(/战绩 90% \+\d+/);
  await game.tap('btn1');
  await game.run(1);
  const panel = stage.scene!.getComponentInChildren(pvelinepanel)!;
  // Testing the smallest strength covers the whole order: a single foe without any would fail it.
  expect(Math.min(...panel.foe.order.map(({ strength }) => strength))).toBeGreaterThan(0);
  panel.newGuideSelectPetOpe(0);
  await game.tap('toggleSkipFight');
  await game.tap('okbtn');
  await game.run(5);
  // The result lies over the scene; a tap leads back to it.
  await game.tap('clickarea');
  await game.run(1);
  expect(scene().challengelab.text).toBe('进攻次数 1/2');
  await game.tap('switchformation');
  expect([scene().bEnemyPos, game.node('pos1')!.text]).toEqual([false, expect.stringContaining(ownNames()[0])]);

  await game.tap('battlelog');
  await game.run(1);
  // Scrolls the list to the player's row by his index among the names, then finds the item that
  // shows him.
  stage.scene!.getComponentInChildren(leaguewarattackpanel)!.rows.setListStartIndex(ownNames().indexOf('阿试'));
  await game.run(1);
  const own = stage.scene!.getComponentsInChildren(leaguewarattackitem).find(({ lblnick }) => lblnick.text === '阿试')!;
  // The first slot names whom he attacked, so it must be somebody on the other side.
  expect(getUserDb('pkLeagueBattleInfo')!.vpositioninfo.map(({ snick }) => snick)).toContain(own.slots[0].nick.text);
  // Without the other one's card there is still a name.
  const entry = { info: own.positionInfo!, selattack: true, selmyteam: true };
  // The raids are copied, so the stored log keeps its cards. Without a card the item falls back to
  // sattacknick, which in his own attack is the player himself.
  const raids = entry.info.vattackinfo.map((raid) => copy(raid, { stpashotdatainfo: undefined }));
  own.updateItem(0, { ...entry, info: copy(entry.info, { vattackinfo: raids }) });
  expect(own.slots[0].nick.text).toBe('阿试');
  // The untouched entry goes back in before the replay, which takes the other side's data from
  // that card.
  own.updateItem(0, entry);
  await game.tap('playrecord1');
  await game.run(4);
  expect(stage.sceneName).toBe('FightScene');
  await game.go('LeagueWarScene');
  await game.run(2);
  expect(scene().leagueBoxRedPoint!.active).toBe(false);
  // Eight hours after 15:00 it is 23:00: the fighting is over and the red point tells of a box to
  // open.
  game.later(8);
  await game.run(12);
  expect([scene().titlelab.text, scene().leagueBoxRedPoint!.active]).toEqual(['战后清点', true]);
  await game.tap('box2');
  await game.run(1);
  await game.tap('boxnode');
  await game.run(1);
  expect(getUserDb('leagueBattleInfo')!.vvictorybox.map(({ snick }) => snick)).toContain('阿试');
  expect(scene().leagueBoxRedPoint!.active).toBe(false);
});

it('while its boxes are awaited, a war stays as the player looks at it', async () => {
  const game = await enterWar('23:00');
  // Camps are keyed by zone and league number, so the prefix 1/ picks those of the first zone.
  const [id, camp] = camps.all(game.gateway, '1/').find(([, { name }]) => name === '借伞铺')!;
  const { boxes } = camp;
  // Changes the boxes on the gateway alone; the client has to find out by itself.
  const give = (some: typeof boxes) =>
    game.gateway.ledger.run(() => Object.assign(camps.get(game.gateway, id)!, { boxes: some }));
  // Emptied before the scene is entered, so the client comes to a war that is over but has no
  // boxes yet.
  give([]);
  await game.go('LeagueWarScene');
  await game.tap('switchformation');
  // The waits add up to 2, 7 and 27 seconds. After each one the player's own side must still be in
  // view, not the enemy's again.
  for (const seconds of [2, 5, 20]) {
    game.gateway.wait(seconds);
    await game.run(1);
    expect([game.scene().titlelab.text, game.scene().bEnemyPos]).toEqual(['战后清点', false]);
  }
  give(boxes);
  // Nothing is tapped here: within a minute the open scene has to fetch the boxes on its own.
  game.gateway.wait(60);
  await game.run(1);
  expect(getUserDb('leagueBattleInfo')!.vvictorybox.length).toBe(boxes.length);
});

it('a lantern that a mate has just stolen is seen to be gone', async () => {
  const game = await enterWar('15:00');
  let place = 6;
  for (; !game.node('btn1'); place++) {
    if (game.node('btnclose')) await game.tap('btnclose');
    await game.tap(`pos${place}`);
  }
  await game.tap('btn1');
  await game.run(1);
  stage.scene!.getComponentInChildren(pvelinepanel)!.newGuideSelectPetOpe(0);
  const { ileagueid } = getUserDb('leagueBattleInfo')!.stpkleaguedata!;
  // The loop has already counted one past the opened lantern, and posts count from 0: if btn1 came
  // up at pos6, place is 7 and the post is posts[5]. All three stars go while the line-up panel is
  // still open.
  game.gateway.ledger.run(() => Object.assign(camps.get(game.gateway, `1/${ileagueid}`)!.posts[place - 2], { lost: 3 }));
  await game.tap('okbtn');
  await game.run(1);
  // The refusal must do two things: tell the player, and bring the new star count into the
  // client's data.
  expect([game.toast(), game.scene().pkLeagueBattleInfo!.vpositioninfo[place - 2]!.istarnum]).toEqual([
    expect.stringContaining('盟友抢先'),
    3,
  ]);
});

it('an officer signs a group up, and may think again while there is time', async () => {
  // Twelve more members are enough for a group of twelve but not for one of sixteen, which is what
  // the taps below rely on.
  const game = await enterWar('05:00', '慢慢来', 12);
  const panel = () => stage.scene!.getComponentInChildren(leaguewarsignuppanel)!;
  // Inside slow the ok button must still be dead; afterwards twelve are chosen without a tap and
  // it comes alive.
  await game.slow(async () => {
    await game.tap('enrolltipbtn');
    expect(panel().okbtn.interactable).toBe(false);
  });
  expect([panel().groupnumlab.text, panel().okbtn.interactable]).toEqual(['已选12人，每组12人', true]);
  await game.tap('toggle_16');
  expect(game.toast()).toContain('盟友还不够');
  // The refused size must not stay ticked: the choice is back at twelve, the second toggle.
  expect(panel().toggles.map(({ checked }) => checked)).toEqual([false, true, false, false]);
  // The topmost member stays at home.
  await game.tap('toggle');
  // Eleven of twelve is no full group, so it can't be sent.
  expect([panel().groupnumlab.text, panel().okbtn.interactable]).toEqual(['已选11人，每组12人', false]);
  await game.tap('toggle_6');
  await game.tap('okbtn');
  await game.run(1);
  expect(game.node('leaguewarsignuppanel')).toBeNull();
  // Opening the panel again must show the group that was sent, six of six, not the twelve offered
  // at first.
  await game.tap('enrollsuccessbtn');
  await game.run(1);
  expect(panel().groupnumlab.text).toBe('已选6人，每组6人');
  await game.tap('btnclose');
  // The next day nobody is signed up yet.
  for (const hours of [18, 2]) {
    game.later(hours);
    await game.run(12);
  }
  expect([game.node('enrollsuccessbtn'), game.node('enrolltipbtn') !== null]).toEqual([null, true]);
});

it('when somebody who was to go has left the league, another can go for him', async () => {
  const game = await enterWar('05:00', '慢慢来', 13);
  const panel = () => stage.scene!.getComponentInChildren(leaguewarsignuppanel)!;
  await game.tap('enrolltipbtn');
  await game.run(1);
  await game.tap('okbtn');
  await game.run(1);
  const { data } = leaguesOf(game.gateway, 1).find((each) => each.data.sleaguename === '慢慢来')!;
  // Entries of sjoininfo have the form zone_uin, which is what the filter below builds to find the
  // member.
  const left = getUserDb('leagueBattleInfo')!.sjoininfo.at(-1)!;
  data.vplayers = data.vplayers.filter(({ izoneid, suin }) => left !== `${izoneid}_${suin}`);
  await game.tap('enrollsuccessbtn');
  await game.run(1);
  // He was taken out of the gateway's league but not out of the client's sign-up, and still he no
  // longer counts among the chosen.
  expect([panel().groupnumlab.text, panel().okbtn.interactable]).toEqual(['已选11人，每组12人', false]);
  panel().members.setListStartIndex(12);
  await game.run(1);
  // The last of all hasn't been chosen yet.
  await game.tap('toggle', 3);
  expect(panel().groupnumlab.text).toBe('已选12人，每组12人');
  await game.tap('okbtn');
  await game.run(1);
  const goers = getUserDb('leagueBattleInfo')!.sjoininfo;
  // The group is full again, and whoever left is not in it.
  expect([goers.length, goers]).toEqual([12, expect.not.arrayContaining([left])]);
});

it('whoever has attacked as often as he may is refused and no longer invited, and finds the lake as he left it', async () => {
  const game = await enterWar('15:00');
  await game.tap('box2');
  expect(game.node('lblWhen')!.text).toContain('22:00');
  await game.tap('btnclose');
  // An offset unlike the usual one, so that coming back from the fight shows whether the place on
  // the map was kept.
  game.scene().map.view.scrollToOffset({ x: 700 });
  await game.run(1);
  // The used attacks are set on both sides: the gateway refuses by its own count, while the
  // client's screens go by the profile it holds.
  game.gateway.ledger.run(() => void (game.gateway.everyone(1)[0].profile.stleaguebattleselfdb!.ialreadypktime = 2));
  getProfileDb()!.stleaguebattleselfdb!.ialreadypktime = 2;
  await game.go('LeagueWarScene', { fromscene: 'FightScene' });
  await game.run(2);
  expect(game.scene().map.view.getScrollOffset().x).toBe(700);
  await game.tap('pos8');
  expect(game.node('leaguewarchallengepanel')!.text).not.toContain('未报名');
  // The challenge panel's buttons look at the stage, the sign-up and the stars left, not at the
  // attacks used. So the refusal comes later, at okbtn, and closes the line-up panel.
  await game.tap('btn1');
  await game.run(1);
  stage.scene!.getComponentInChildren(pvelinepanel)!.newGuideSelectPetOpe(0);
  await game.tap('okbtn');
  expect([game.toast(), game.node('pvelinepanel')]).toEqual([expect.stringContaining('次数已经用完'), null]);
  // With nobody signed up in the client's data, the same lantern now tells the player why he can't
  // attack.
  getUserDb('leagueBattleInfo')!.sjoininfo = [];
  await game.tap('pos8');
  expect(game.node('leaguewarchallengepanel')!.text).toContain('未报名');
  await game.go('MainScene');
  expect(game.node('warcry')?.text ?? '').not.toContain('偷灯');
  // One attack of two is free again, so the invitation has to return by itself.
  getProfileDb()!.stleaguebattleselfdb!.ialreadypktime = 1;
  await game.run(2);
  expect(game.node('warcry')!.text).toContain('偷灯');
});

it('the hall tells of each stage when it comes', async () => {
  const game = await play({ level: 60, chapter: 12, league: '借伞铺', date: '2026-03-02T11:50' });
  services.now = () => game.gateway.now();
  setTimeDiff(0);
  await game.go('LeagueMainScene');
  expect(game.node('leaguewartip')).toBeNull();
  // The waits add up: from 11:50 to 12:50, when the fighting is on, then to 22:50, when the tip
  // must be gone again.
  for (const [hours, text] of [
    [1, '战斗阶段'],
    [10, undefined],
  ] as const) {
    game.gateway.wait(hours * 3600);
    await game.run(2);
    expect(game.node('leaguewartip')?.text).toBe(text);
  }
});
