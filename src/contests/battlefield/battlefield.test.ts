/*
 * Tests the dark night battlefield from its clock and its rows up to whole visits. The first tests
 * call functions and prefabs directly; the later ones enter a city, set up guards or attackers by
 * request, walk through the scene by taps, and let time run so that answers and animations can
 * finish. Some reach into the gateway's own profile to make a state that taps alone wouldn't bring
 * about quickly. Client data, gateway data and the nodes on stage are then compared, so the order
 * of taps and waits matters.
 */
import { expect, it } from 'vitest';
import buildAward from '../../../assets/prefabs/darknightbattlefield/darknightbattlefieldallianceawardpanelitem';
import buildCards from '../../../assets/prefabs/darknightbattlefield/darknightbattlefieldrandomawardpanel';
import buildPlayer from '../../../assets/prefabs/darknightbattlefield/darknightbattlefieldrankitem';
import buildRow from '../../../assets/prefabs/darknightbattlefield/tcavespringrankawardcf';
import { enterCity } from '../../../tests/city';
import { configDb, getTips } from '../../data/configdata';
import { getCaveSpringDB, getOnLineList, ownGenerals } from '../../data/datamanager';
import { HOUR, MINUTE, midnight } from '../../data/times';
import { getUserDb, setUserDb } from '../../data/userdata';
import { LOOK, stage } from '../../engine';
import { ask } from '../../net/ask';
import { reqCaveSprintSignUp, reqLineUpGeneralTeam } from '../../net/requestprotocol';
import {
  CAVE_SPRING_REVENGE_PK,
  ParamWrapper_SORP as cmd,
  create,
  ITEMID_CAVE_SPRING_PK,
  ITEMID_SCORE_CAVE_SPRING,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_ATTACK,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  TPacketInfoCFSchema,
  TScoreRankPlayerSchema,
} from '../../proto';
import { makeCommAward } from '../../shell/factories';
import { shell } from '../../shell/shell';
import { darknightbattlefieldallianceawardpanelitem } from './darknightbattlefieldallianceawardpanelitem';
import { darknightbattlefieldrandomawardpanel } from './darknightbattlefieldrandomawardpanel';
import { darknightbattlefieldrankitem } from './darknightbattlefieldrankitem';
import type { darknightbattlefieldscene } from './darknightbattlefieldscene';
import { nextDailyAward, Phase, phaseAt } from './phases';
import { tcavespringrankawardcf } from './tcavespringrankawardcf';

const date = '2026-03-04T12:00:00+08:00';

it.each([
  [0, Phase.Ready, 2],
  [2 * HOUR - 1, Phase.Ready, 2],
  [2 * HOUR, Phase.Fight, 22],
  [22 * HOUR, Phase.Dispose, 24],
  [75 * HOUR, Phase.Fight, 94],
])('%i seconds after the first cycle began', (since, phase, end) => {
  // One cycle lasts 2 + 20 + 2 = 24 hours. A boundary belongs to the phase that begins there: at
  // exactly 2 hours the fight is on. After 75 hours three cycles are over and 3 hours of the
  // fourth have passed, so the fight ends at 72 + 22 = 94.
  const cycle = { ifirstbeginday: 1000, ireadytime: 2 * HOUR, ipktime: 20 * HOUR, idisposetime: 2 * HOUR };
  expect(phaseAt(cycle, 1000 + since)).toEqual({ phase, end: 1000 + end * HOUR });
  // A cycle whose phases all last no time has no phase to name.
  expect(phaseAt({ ...cycle, ireadytime: 0, ipktime: 0, idisposetime: 0 }, 1000 + since)).toBeNull();
});

it('pays every day at its hour, or at midnight', () => {
  const at = (day: number, hour: number, minute = 0) => midnight(2026, 3, day) + hour * HOUR + minute * MINUTE;
  // At 4:59 the award hour of 5 is still ahead today; at 5:00 sharp it counts as past, and the
  // next is tomorrow's. With hour 0 the next award falls on the coming midnight.
  expect(nextDailyAward(at(4, 4, 59), 5)).toBe(at(4, 5));
  expect(nextDailyAward(at(4, 5), 5)).toBe(at(5, 5));
  expect(nextDailyAward(at(4, 5), 0)).toBe(at(5, 0));
});

it('rows show silk for the first three, ranges for others, and as many things as they have room for', async () => {
  await enterCity({ date });
  // Five things are more than the three cells of the plain row and fewer than the six of the
  // league's row, so one gift tests both cutting off and filling up.
  const things = [1, 9, 16, 57, 56].map((iitemid) => ({ iitemid, iitemnum: 2 }));
  configDb.mpacketcfMap = { 7: create(TPacketInfoCFSchema, { vitemlist: things }) };
  const shown = (row: tcavespringrankawardcf) => row.allItems.map(({ node }) => node.active);
  const row = buildRow().getComponent(tcavespringrankawardcf)!;
  row.updateItem(0, { irankmin: 2, irankmax: 2, igiftid: 7 });
  expect([row.iconRank.node.active, row.iconRank.picture, shown(row)]).toEqual([true, row.silkBanners[1], [true, true, true]]);
  // Gift 8 isn't in the map, so the cells must be hidden again and keep nothing of the gift shown
  // before. A single place below the third is still written as a range.
  row.updateItem(1, { irankmin: 5, irankmax: 5, igiftid: 8 });
  expect([row.iconRank.node.active, row.lblRank.text, shown(row)]).toEqual([false, '5~5', [false, false, false]]);
  const league = buildAward().getComponent(darknightbattlefieldallianceawardpanelitem)!;
  league.updateItem(0, { irankmin: 1, irankmax: 3, igiftid: 7 });
  // The league's row puts its free cells first: 6 - 5 = 1 hidden cell at the left, then the five
  // things.
  expect([league.lblRank.text, shown(league)]).toEqual(['1~3', [false, true, true, true, true, true]]);

  const player = buildPlayer().getComponent(darknightbattlefieldrankitem)!;
  const record = create(TScoreRankPlayerSchema, { snick: '阿盏', iscore: 30, icavespringscore: 9 });
  player.setData(4, record, true);
  // With leagues asked for, the score label holds the league's name, or a notice for whoever has
  // none; the 30 points aren't shown. The power comes from icavespringscore.
  expect([player.lblRank.text, player.lblScore.text, player.lblPower.text]).toEqual(['4', '尚未加入联盟', '9']);
  // The rank in the record wins over the index, and bhideScore hides the score label whatever it
  // holds.
  player.updateItem(0, Object.assign(record, { rank: 1, bhideScore: true }));
  expect([player.silkBanner.node.active, player.lblScore.node.active]).toEqual([true, false]);
});

/**
 * Looked up at each call, because the scene on stage changes during a test.
 */
const scene = () => stage.scene!.getComponent<darknightbattlefieldscene>('darknightbattlefieldscene')!;

it('a first visit: the guide leads to the guards and to an opponent; a skipped fight hides three awards', async () => {
  const game = await enterCity({ level: 60, chapter: 8, date, items: { [ITEMID_CAVE_SPRING_PK]: 3 } });
  await game.tap('btnDarkNightBattleField');
  await game.run(3);
  expect(stage.sceneName).toBe('DarkNightBattleFieldScene');
  expect(game.node('newguide')).not.toBeNull();
  await game.tap('tochArea');
  await game.run(1);
  expect(game.node('pvelinepanel')).not.toBeNull();
  // Whoever has no guards can't go on without any.
  await game.tap('btnclose');
  expect(game.node('pvelinepanel')).not.toBeNull();
  const [first] = ownGenerals();
  reqLineUpGeneralTeam(LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, { 1: first!.igeneralinsid }, 0);
  await game.run(0.5);
  expect(getOnLineList(LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND)).toBeTruthy();
  await game.tap('btnclose');
  await game.run(2);
  expect(Number(game.node('lblMyRank')?.text)).toBeGreaterThan(100);
  await game.tap('tochArea');
  await game.run(1);
  expect(game.node('selectopponentpanel')?.text).toContain('战斗');

  await game.tap('toggleSkip');
  // The free fights are counted before the tap, since a skipped fight has to use up one of them,
  // even though the player holds three tickets.
  const before = getCaveSpringDB()!.ifreepknums;
  await game.tap('btnBattle');
  await game.run(3);
  expect(getCaveSpringDB()!.ifreepknums).toBe(before - 1);
  expect(game.item(ITEMID_SCORE_CAVE_SPRING)).toBeGreaterThan(0);
  const cards = stage.scene!.getComponentInChildren(darknightbattlefieldrandomawardpanel)!;
  expect([cards.isSelectedAward(), cards.cards.map(({ wen }) => wen.active)]).toEqual([false, [true, true, true]]);
  expect(game.node('fightagainbtn')!.text).toBe('重看');
  // The award and the amount held must be read before the choice: reveal() sets the list to null
  // as soon as the server agrees.
  const [, second] = getUserDb('randcommawardList')!;
  const held = game.item(second!.iawardid);
  // What never reached the server can be chosen once more.
  await game.offline(() => game.tap('btnAward_0'));
  expect(cards.isSelectedAward()).toBe(false);
  // This tap only counts if the lost request has cleared isAsking, as choose() ignores taps while
  // a request is open.
  await game.tap('btnAward_1');
  expect(game.item(second!.iawardid)).toBe(held + second!.iawardnums);
  expect(cards.cards.map(({ glow }) => glow.active)).toEqual([false, true, false]);
  // The other two cards start to turn 1 second after the choice, and their backs go 0.14 seconds
  // later, so 2 seconds are enough for all three.
  await game.run(2);
  expect(cards.cards.map(({ wen }) => wen.active)).toEqual([false, false, false]);
  // Once a card has been chosen, a tap on another does nothing.
  await game.tap('btnAward_2');
  expect(getUserDb('randcommawardList')).toBeNull();
  expect(scene().ranking!.imyrank).toBeGreaterThan(0);

  // Whoever wants to watch chooses who attacks.
  await game.run(4);
  await game.tap('clickarea');
  await game.run(1);
  expect(game.node('pveresult')).toBeNull();
  // The toggle was switched on for the first fight; this second tap switches it off, so the next
  // fight is played in its own scene.
  await game.tap('toggleSkip');
  reqLineUpGeneralTeam(LINEUP_GENERAL_TEAM_CAVE_SPRING_ATTACK, { 1: first!.igeneralinsid }, 0);
  await game.run(0.5);
  await game.tap('btnBattle');
  await game.run(1);
  await game.tap('okbtn');
  await game.run(3);
  expect([stage.sceneName, shell.SceneData.fromscene]).toEqual(['FightScene', 'DarkNightBattleFieldScene']);
});

it.each([
  [3, [-1, 0, 1]],
  [2, [-0.5, 0.5]],
  [1, [0]],
])('%i covered cards shine side by side, and then the chosen one alone', async (count, places) => {
  const game = await enterCity({ level: 60, chapter: 8, date });
  // The list has to be there before show(), which reads it once and treats an empty one as a
  // choice already made. It is put in by hand, with no fight behind it.
  setUserDb(
    'randcommawardList',
    [1, 9, 16].slice(0, count).map((id) => makeCommAward(id, 2)),
  );
  const panel = buildCards().getComponent(darknightbattlefieldrandomawardpanel)!;
  stage.scene!.addChild(panel.node);
  panel.show(panel.node);
  await game.run(1);
  const shown = panel.cards.filter(({ button }) => button.node.active);
  // Places are counted from the middle, in card distances: with two cards the last index is 1, so
  // they stand at 0 - 0.5 and 1 - 0.5. The third card stays hidden then.
  expect(shown.map(({ button, glow }) => [button.node.x / panel.apart, glow.active])).toEqual(places.map((x) => [x, true]));
  // Whoever has turned one before is refused: then none shines.
  await game.tap(`btnAward_${count - 1}`);
  // A refusal calls reveal() without a card, so no card matches and all the glows go out.
  expect(panel.cards.map(({ glow }) => glow.active)).toEqual([false, false, false]);
});

it('whose guards have all been called away can’t go on without others', async () => {
  const game = await enterCity({ level: 60, chapter: 8, date });
  const [{ igeneralinsid }] = ownGenerals();
  reqLineUpGeneralTeam(LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, { 1: igeneralinsid }, 0);
  await game.run(0.5);
  // Calls the general out of every line-up, which leaves the guards chosen a moment ago empty
  // again.
  ask(cmd.CMD_LOCK_GENERAL, { igeneralinsid, blockup: false, blineupalldown: true });
  await game.run(0.5);
  await game.go('DarkNightBattleFieldScene');
  await game.run(1);
  await game.tap('tochArea');
  await game.run(1);
  await game.tap('btnclose');
  // Closing is refused with a notice, and the line-up panel stays open.
  expect([game.toast(), game.node('pvelinepanel')]).toEqual([getTips('lineempty'), expect.anything()]);
});

it('between two nights opponents can be looked at, and whoever fights is told so and loses no fight', async () => {
  const game = await enterCity({ level: 60, chapter: 8, date: '2026-03-09T03:00:00+08:00' });
  reqLineUpGeneralTeam(LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, { 1: ownGenerals()[0]!.igeneralinsid }, 0);
  await game.run(1);
  await game.go('DarkNightBattleFieldScene');
  // Kept from before the attempt, to show that a fight refused outside the hours costs nothing.
  const free = getCaveSpringDB()!.ifreepknums;
  await game.tap('btnBattle');
  await game.run(1);
  await game.tap('toggleSkip');
  await game.tap('btnBattle');
  expect([game.toast(), getCaveSpringDB()!.ifreepknums]).toEqual([expect.stringContaining('时辰'), free]);
});

it('whom the player has met already, though he never heard of it, is no longer offered after the next try', async () => {
  const game = await enterCity({ level: 60, chapter: 8, date });
  game.empower();
  reqLineUpGeneralTeam(LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, { 1: ownGenerals()[0]!.igeneralinsid }, 0);
  await game.run(1);
  await game.go('DarkNightBattleFieldScene');
  await game.tap('btnBattle');
  await game.run(1);
  await game.tap('toggleSkip');
  // Emptied in the gateway's profile alone, so the client goes on offering opponents whom the
  // server no longer has on its list.
  game.gateway.everyone(1)[0]!.profile.stcavespringdb!.vplayer = [];
  await game.tap('btnBattle');
  await game.run(1);
  // The first try brings no result, but the next one must, so the refusal has to lead to opponents
  // who can be fought.
  expect(game.node('pveresult')).toBeNull();
  await game.tap('btnBattle');
  await game.run(1);
  expect(game.node('pveresult')).not.toBeNull();
});

it('whoever came while the player was away can be watched, and paid back', async () => {
  const game = await enterCity({ level: 60, chapter: 8, date });
  const [first] = ownGenerals();
  for (const team of [LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, LINEUP_GENERAL_TEAM_CAVE_SPRING_ATTACK])
    reqLineUpGeneralTeam(team, { 1: first!.igeneralinsid }, 0);
  reqCaveSprintSignUp();
  await game.run(1);
  const [me] = game.gateway.everyone(1);
  // With 1 health and 1 attack the player's generals are sure to be beaten by those who come
  // during the three days that follow.
  game.gateway.ledger.run(() => {
    for (const { stpkattr } of Object.values(me!.login.mallgeneral)) Object.assign(stpkattr!, { ihp: 1, iattack: 1 });
  });
  game.later(3 * 24 * HOUR);
  await game.go('DarkNightBattleFieldScene');
  // The records open on another tab, and after the replay the scene is a new one, so both taps are
  // needed twice.
  const showFoes = async () => {
    await game.tap('btnRecord');
    await game.tap('toggle_EnemyRecord');
  };
  await showFoes();
  await game.tap('btnPlay');
  await game.run(90);
  // The attacker's victory is none for the player.
  expect(game.node('pveresult')!.text).toContain('不敌');
  await game.tap('goonbtn');
  await game.run(3);
  await showFoes();
  await game.tap('revenge/btnBattle');
  await game.run(1);
  await game.tap('okbtn');
  await game.run(3);
  // The kind of fight shows that the revenge button was used, not an ordinary challenge.
  expect([stage.sceneName, getUserDb('caveSpringPkInfo')?.ipktype]).toEqual(['FightScene', CAVE_SPRING_REVENGE_PK]);
});

it('whoever taps the result of his last free fight away and taps on keeps his tickets until he has had a look', async () => {
  const game = await enterCity({ level: 60, chapter: 8, date, items: { [ITEMID_CAVE_SPRING_PK]: 3 } });
  const [first] = ownGenerals();
  for (const team of [LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, LINEUP_GENERAL_TEAM_CAVE_SPRING_ATTACK])
    reqLineUpGeneralTeam(team, { 1: first!.igeneralinsid }, 0);
  await game.run(0.5);
  await game.go('DarkNightBattleFieldScene');
  // Leaves one free fight in the gateway's profile, so the next fight after it costs a ticket.
  game.gateway.everyone(1)[0].profile.stcavespringdb!.ifreepknums = 1;
  scene().showSelectOpponentPanel();
  await game.run(1);
  await game.tap('toggleSkip');
  await game.tap('btnBattle', 1);
  await game.run(5);
  await game.tap('btnAward_1');
  await game.run(3);
  const tickets = game.item(ITEMID_CAVE_SPRING_PK);
  // Four quick taps may close the result but must not pay for another fight; only after LOOK
  // seconds does one tap cost one ticket.
  for (let i = 0; i < 4; i++) await game.tap('btnBattle', 1);
  expect([game.node('pveresult'), game.item(ITEMID_CAVE_SPRING_PK)]).toEqual([null, tickets]);
  await game.run(LOOK);
  await game.tap('btnBattle', 1);
  expect(game.item(ITEMID_CAVE_SPRING_PK)).toBe(tickets - 1);
});
