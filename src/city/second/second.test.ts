/*
 * Plays through the second map in a running game: its scroll and arrows, red points, name tags,
 * refusals, the championships' board, the countdown of a new realm and the guides. Most tests
 * start a player of a chosen level with mapOf, bring a place into view with goTo, tap it and read
 * the screen. Some change configuration, season data or a server rule that the game reads live;
 * what later tests would also see is put back.
 */
import { expect, onTestFinished, test } from 'vitest';
import { commands, ruleInGame } from '../../../gateway/commands';
import type { Player } from '../../../gateway/player/player';
import { enterCity } from '../../../tests/city';
import { play } from '../../../tests/game';
import type { FEET } from '../../art/secondmap';
import { configDb } from '../../data/config/serverconfig';
import { getConfigStruct, getTips } from '../../data/configdata';
import { ATT_TYPE } from '../../data/constants';
import { getGuideValue, getProfileDb, getSecondScenePos, getServerTime, getZoneID, setTimeDiff } from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { postEvent } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { ScrollView, services, stage } from '../../engine';
import { recordEnterPrison } from '../../outings/prison/prison.dots';
import { FLYING_KITE_POP_AWARD_UI, ParamWrapper_SORP } from '../../proto';
import { backScene } from '../../shell/navigation';
import { shell } from '../../shell/shell';
import { entrance } from '../entrance';
import { dayscroll } from './dayscroll';
import { entranceinfotips } from './entranceinfotips';

type Name = keyof typeof FEET;
type Game = Awaited<ReturnType<typeof play>>;

/**
 * Looked up afresh on each call, because a journey replaces the scene and an old list would belong
 * to the one that was left.
 */
const list = () => stage.scene!.getComponentsInChildren(ScrollView)[0];
const tagOf = (name: Name) => stage.scene!.find(name)!.getChild('entranceinfotips')!;
/** Brings a place onto the screen. */
function goTo(name: Name): void {
  // Leaves the place 640 units in from the left edge of the view: one at x 1000 asks for an offset
  // of 360.
  list().scrollToOffset({ x: stage.scene!.find(name)!.x - 640 });
}
/**
 * Starts a new game each time, so a test may call it twice to compare two players. The default
 * chapter is far enough for the valley to be known.
 */
const mapOf = async (level: number, chapter = 5): Promise<Game> => {
  const game = await play({ level, chapter, stage: 1 });
  await game.go('SecondScene');
  return game;
};

test('the city leads there; the scroll opens in the morning, and a journey leaves it where it was', async () => {
  const game = await enterCity();
  game.tap('flygledebtn');
  await game.run(2);
  expect(stage.sceneName).toBe('SecondScene');
  // The scroll starts between its two ends, so there is an arrow on either side.
  expect([list().content!.x, game.node('arrowleft'), game.node('arrowright')]).toEqual([
    -980,
    expect.anything(),
    expect.anything(),
  ]);
  // What lies beside the screen is painted meanwhile.
  await game.run(1);
  // On loading, dayscroll opens just the leaves near the screen and then unrolls the others one
  // after another; a second has to be enough for the whole land.
  expect(
    stage
      .scene!.getComponentsInChildren(dayscroll)[0]
      .node.find('land')!
      .children.every(({ active }) => active),
  ).toBe(true);
  // The right arrow vanishes at the end of the scroll. The limit of five keeps the loop from
  // running on forever if it doesn't.
  for (let i = 0; i < 5 && game.node('arrowright'); i++) {
    await game.tap('arrowright');
    await game.run(1);
  }
  expect([game.node('arrowleft') !== null, game.node('arrowright')]).toEqual([true, null]);
  goTo('btnhighladder');
  // Read before the journey, since the list is gone once another scene is shown.
  const place = getSecondScenePos();
  await game.go('BagScene');
  backScene();
  await game.run(2);
  expect([stage.sceneName, list().content!.x]).toEqual(['SecondScene', place]);
  await game.tap('closebtn');
  await game.run(2);
  expect(stage.sceneName).toBe('MainScene');
  // Leaving through the close button forgets the place, unlike coming back from a journey: the
  // scroll is at its morning position again.
  await game.go('SecondScene');
  expect(list().content!.x).toBe(-980);
});

test('whose red point lies beyond the edge, the arrow there has one', async () => {
  const game = await mapOf(60);
  getProfileDb()!.stflyingkitedb!.ipopawardui = FLYING_KITE_POP_AWARD_UI;
  recordEnterPrison();
  // The data was changed by hand, so the pulse that makes the dots look again is posted by hand,
  // too.
  postEvent(userEvent.pulse);
  await game.run(0.5);
  // While the place itself is in sight its own dot is enough. Only after the scroll to
  // btnwartemple does it lie past the left edge, and the arrow speaks for it.
  expect([game.hasDot('btnFeiYuan'), game.hasDot('arrowleft')]).toEqual([true, false]);
  goTo('btnwartemple');
  await game.run(0.5);
  expect(game.hasDot('arrowleft')).toBe(true);
});

test.each([
  [2, 1, 170],
  [20, 3, 255],
])('at level %i the way there is lit once something there is open', async (level, chapter, light) => {
  const game = await play({ level, chapter });
  await game.go('MainScene');
  expect(stage.scene!.find('flygledebtn')!.getComponent(entrance)!.face.opacity).toBe(light);
});

test('tags tell what a level still keeps closed, and the valley has none before the campaign leads there', async () => {
  await mapOf(21, 2);
  // Opacity of the tag, and whether the line with the level is seen: 255 and false for an open
  // place, 170 and true for a closed one.
  const tag = (name: Name) => [tagOf(name).opacity, tagOf(name).find('lblOpenLv')?.activeInHierarchy];
  expect([tag('zhujianchi'), tag('yunwushan'), tag('btnwartemple')]).toEqual([
    [255, false],
    [170, true],
    [170, true],
  ]);
  expect(tagOf('yunwushan').getComponent(entranceinfotips)!.lblOpenLv.text).toBe(getTips('limitlvopen', 22));
  expect(tagOf('kulutou').active).toBe(false);
  await mapOf(40);
  expect([tagOf('kulutou').active, tag('btnwartemple')]).toEqual([true, [255, false]]);
});

// Each level lies below the one that the toast names. The ladder's row also shows that the
// player's zone takes part, as that is checked before the level.
test.each<[level: number, name: Name, tip: string, value?: number]>([
  [21, 'yunwushan', 'limitlvopen', 22],
  [21, 'xiuluochang', 'limitlvopen', 38],
  [21, 'btnhighladder', 'limitlvopen', 40],
  [17, 'lundaobtn', 'limitlvopen', 18],
])('at level %i %s says from when on it is open', async (level, name, tip, value) => {
  const game = await mapOf(level);
  goTo(name);
  await game.tap(name);
  expect(game.toast()).toContain(getTips(tip, value!));
});

test('the ladder tells of a table that is missing, and of a realm that takes no part', async () => {
  const game = await mapOf(40);
  goTo('btnhighladder');
  const zones = configDb.mCrossLadderListCF;
  // With an empty table the player's zone isn't in it, which is a different answer from having no
  // table at all, as below.
  configDb.mCrossLadderListCF = {};
  await game.tap('btnhighladder');
  expect(game.toast()).toContain(getTips('temporarynotopen'));
  configDb.mCrossLadderListCF = undefined as never;
  await game.run(3);
  await game.tap('btnhighladder');
  expect(game.toast()).toContain('mCrossLadderListCF');
  // The configuration is shared by the tests of this file, so the real table goes back.
  configDb.mCrossLadderListCF = zones;
});

test('no finger points to the valley before the campaign has opened it', async () => {
  await mapOf(16, 2);
  expect(stage.scene!.find('kulutou')!.getChild('click')).toBeNull();
});

test('a finger points to the valley until the player has been there', async () => {
  // Nothing points to what nobody has built.
  const game = await play({ level: 21, chapter: 5, stage: 1 });
  const { hasScene } = stage;
  // Pretends that the valley's scene exists while the map is built, and passes other names on to
  // the real function. It is put back before the tap.
  stage.hasScene = (name) => name === 'GhostValleyScene' || hasScene(name);
  await game.go('SecondScene');
  await game.run(1);
  stage.hasScene = hasScene;
  expect(stage.scene!.find('kulutou')!.getChild('click')).not.toBeNull();
  await game.tap('kulutou');
  // The tap itself records the visit and removes the finger, before the way to the scene is tried.
  expect(getGuideValue(WAKE_GUIDE_KEY.GUIDE_GHOST_VALLEY_FIRST)).toBeTruthy();
  expect(stage.scene!.find('kulutou')?.getChild('click') ?? null).toBeNull();
});

test('the board follows the season, the rest after it and the beginning of the next', async () => {
  const game = await mapOf(40);
  goTo('xiuluochang');
  const text = () => game.node('championshipinfobg')?.text ?? '';
  const season = getUserDb('championShipsSeasonInfoData')!;
  expect(text()).toContain(getTips('restofthesession'));
  expect(text()).toContain(`${season.igamers}${getTips('people')}`);
  const now = getServerTime();
  // The season ended 10 seconds ago and the next begins in 3605, so the board counts down from
  // 01:00:05. The pattern below leaves the last digit open for time that passes.
  Object.assign(season, { iendtime: now - 10, inextstarttime: now + 3605 });
  await game.run(0.1);
  expect(text()).toContain(getTips('nextopentime'));
  expect(text()).toMatch(/01:00:0\d/);
  // The next one should have begun: the server is asked, and tells what runs now.
  Object.assign(season, { inextstarttime: now - 5 });
  // Sets the server's clock 20 seconds ahead. The board waits 10 seconds after its last request
  // before it asks again, so it is now free to do so.
  setTimeDiff(now + 20 - Math.floor(services.now()));
  await game.run(1);
  expect(getUserDb('championShipsSeasonInfoData')!.inextstarttime).toBeGreaterThan(now);
  expect(text()).toContain(getTips('restofthesession'));
});

test('between two seasons the board announces the next one, and counts nobody', async () => {
  const running = ruleInGame(ParamWrapper_SORP.CMD_CHAMPION_GET_SEASON) as (player: Player) => object;
  // Puts the rule back even if an expectation fails, so that later tests get a running season.
  onTestFinished(() => commands({ CMD_CHAMPION_GET_SEASON: running }));
  // Keeps the usual answer and changes its end alone: a season that is over while the next has yet
  // to begin.
  commands({ CMD_CHAMPION_GET_SEASON: (player) => ({ ...running(player), iendtime: player.now - 10 }) });
  const game = await mapOf(40);
  goTo('xiuluochang');
  const { iseasonno } = getUserDb('championShipsSeasonInfoData')!;
  const { text } = game.node('championshipinfobg')!;
  expect(text).toContain(`下届：第 ${iseasonno + 1} 届`);
  expect(text).toContain(getTips('temporarynotopen'));
  expect(text).not.toContain(getTips('fullserviceparameters'));
});

test('a new realm sees how long its peace still lasts', async () => {
  const game = await mapOf(21);
  // Peace lasts 84,600 seconds from the opening, so a realm opened at this moment would see it end
  // right now. Adding 65 leaves 00:01:05 on the strip; taking 1 off puts the end a second into the
  // past, and the strip goes.
  const [zone, opened] = [getConfigStruct('mserverinfoMap', getZoneID())!, getServerTime() - 84_600];
  const was = zone.iopentime;
  zone.iopentime = opened + 65;
  await game.run(0.1);
  expect(game.node('countdwnbg')?.text).toMatch(/00:01:0\d/);
  zone.iopentime = opened - 1;
  await game.run(0.1);
  expect(game.node('countdwnbg')).toBeNull();
  zone.iopentime = was;
});

test('a guide points to the place that it tells of, and then leads there once', async () => {
  const game = await play({ level: 21, chapter: 4, stage: 1 });
  await game.go('SecondScene', { data: { indeguideid: 25 } });
  const guide = game.node('newguide');
  const place = game.node('zhujianchi')!;
  const touch = game.node('tochArea')!;
  expect(guide).not.toBeNull();
  // Compares the middles, as the touch area and the place may differ in width; they may lie less
  // than half a unit apart.
  expect(touch.x + touch.width / 2).toBeCloseTo(place.x + place.width / 2, 0);
  await game.tap('tochArea');
  await game.run(2);
  // The old guide has to be gone or to say something else; a missing node passes as well.
  expect(game.node('newguide')?.text).not.toBe(guide?.text);
  expect(game.scene()).toBe('DarkNightBattleFieldScene');
});

test('the lesson of the towers leads into the one that is open today', async () => {
  // The date matters: it decides which tower is open, and with it the name in the lesson and the
  // atttype handed to the valley.
  const game = await play({ level: 60, chapter: 12, date: '2026-03-03T12:00' });
  await game.go('SecondScene', { data: { indeguideid: 50 } });
  expect(game.node('newguide')!.text).toContain('流火塔');
  await game.tap('tochArea');
  await game.run(2);
  expect([game.scene(), shell.SceneData.data]).toEqual(['GhostValleyScene', { indeguideid: 51, atttype: ATT_TYPE.ATT_FIRE }]);
});
