/*
 * Plays the valley in a simulated game: tests open scenes and panels, tap nodes by name, let time
 * run and then compare the screen, the client's store and the gateway's records. knock and lineUp
 * hold the steps of a climb that the first test shares out. Where a test needs a certain height,
 * it writes the tower's record into the profile instead of fighting its way up. The two tables
 * check layersAround and isSkipping directly, without opening the scene.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { play } from '../../../tests/game';
import { pvelinepanel } from '../../battle/lineup/pvelinepanel';
import { getNumberValue } from '../../data/configdata';
import { GB_FIGHT_SKIP_TYPE } from '../../data/constants';
import { getFBInfo, getOnLineList, getOwnPet, getProfileDb, getSecrtTally, setFightSkipCfg } from '../../data/datamanager';
import { HOUR } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import { stage } from '../../engine';
import { ask } from '../../net/ask';
import {
  ATTR_CATEGORY_FIRE,
  create,
  INSTANCE_FIVE_ELEMENTS_FIRE,
  INSTANCE_GHOST_VALLEY,
  LEAGUE_FATWA_SKIP_PK,
  ParamWrapper_SORP,
  PK_RET_WIN,
  TInstanceDbSchema,
} from '../../proto';
import { ghostvalleylevelitem } from './ghostvalleylevelitem';
import { ghostvalleyscene } from './ghostvalleyscene';
import { isSkipping, layersAround, towers } from './towers';

// A fake clock left running by one test would otherwise still be ticking in the next.
afterEach(() => void vi.useRealTimers());

const CLIMBER = { level: 60, chapter: 12 };
type Game = Awaited<ReturnType<typeof play>>;

/** Opens the next layer's gate, wherever it stands. */
async function knock(game: Game): Promise<void> {
  const rows = stage.scene!.getComponentsInChildren(ghostvalleylevelitem);
  // Mode 1 marks the one layer that is next to be fought; passed ones bear 0 and later ones 2 or
  // 3.
  const row = rows.find(({ entry }) => entry?.mode === 1)!;
  const door = row.node.find('btnDoorArea')!;
  // Taps go by node name, and the rows' doors share theirs. The wanted door gets a name of its own
  // for the tap and its old one back, so that later lookups still find it.
  door.name = 'gate';
  await game.tap('gate');
  door.name = 'btnDoorArea';
  await game.run(1);
}
async function lineUp(game: Game): Promise<void> {
  const panel = stage.scene!.getComponentInChildren(pvelinepanel)!;
  expect(panel.foe.heads[0].node.activeInHierarchy).toBe(true);
  for (const i of [0, 1, 2, 3, 4]) panel.newGuideSelectPetOpe(i);
  await game.tap('okbtn');
  await game.run(1);
}

it('climbs from the gate to the result and up to the next layer', async () => {
  const game = await play(CLIMBER);
  await game.go('GhostValleyScene');
  await game.run(1);
  await knock(game);
  // Nobody has been here yet: the troupe is asked for at once.
  await lineUp(game);
  expect(game.node('ghostvalleylevelinfopanel')!.text).toContain('第1层');
  await game.tap('toggleSkipFight');
  expect(game.toast()).toBe('通过3层后可跳过战斗');
  // Read before the fight, since the check below expects exactly one fewer.
  const tallies = getSecrtTally();
  await game.tap('confirmbtn');
  await game.run(3);
  expect(stage.sceneName).toBe('FightScene');
  // A first win lifts the current layer from 0 to 1 and costs one tally.
  expect([getUserDb('pkReport')!.shpkret, getFBInfo(INSTANCE_GHOST_VALLEY)!.icurlv, getSecrtTally()]).toEqual([
    PK_RET_WIN,
    1,
    tallies - 1,
  ]);

  // Whoever has seen three layers may skip, and stays in the valley.
  game.gateway.everyone(1)[0].touch('minstancedb', INSTANCE_GHOST_VALLEY).imaxlv = 3;
  // The client's profile is set as well as the gateway's record. With 3 as the current layer, the
  // next gate is the fourth, as the title must say.
  getProfileDb()!.minstancedb[INSTANCE_GHOST_VALLEY] = create(TInstanceDbSchema, { icurlv: 3, imaxlv: 3 });
  await game.go('GhostValleyScene');
  await game.run(1);
  await knock(game);
  expect(game.node('ghostvalleylevelinfopanel')!.text).toContain('第4层');
  await game.tap('confirmbtn');
  await game.run(3);
  // A skipped fight changes no scene: the layer rises to 4 and the result appears over the valley.
  expect([stage.sceneName, getFBInfo(INSTANCE_GHOST_VALLEY)!.icurlv]).toEqual(['GhostValleyScene', 4]);
  expect(game.node('pveresult')).toBeTruthy();
  expect(game.node('lblCoinResumeTime')!.text).toMatch(/^00:\d\d:\d\d$/);
});
it('counts down to when its ranking closes, and not while only the result is on show', async () => {
  const game = await play({ ...CLIMBER, date: '2027-01-06T03:30' });
  await game.go('GhostValleyScene');
  await game.run(1);
  // At half past three 29 minutes and some seconds are left, so the ranking closes at four. The
  // hour added next leads to half past four, when the countdown must be gone.
  expect(game.node('activity')!.text).toMatch(/00:29:\d\d后结束/);
  game.later(HOUR);
  await game.go('GhostValleyScene');
  await game.run(1);
  expect(game.node('lblActiveTips')).toBeNull();
});

it('every storey bears its number, whichever guardian its row has shown before', async () => {
  const game = await play(CLIMBER);
  getProfileDb()!.minstancedb[INSTANCE_GHOST_VALLEY] = create(TInstanceDbSchema, { icurlv: 15, imaxlv: 15 });
  await game.go('GhostValleyScene');
  await game.run(1);
  const rows = stage.scene!.getComponentsInChildren(ghostvalleylevelitem).filter(({ node }) => node.activeInHierarchy);
  const offsets = rows.map(({ lblLevel, node }) => {
    const [board, storey] = [lblLevel.node.worldBox(), node.worldBox()];
    // Centres are compared, not left edges, so the widths of board and storey don't matter.
    return Math.round(board.x + board.width / 2 - storey.x - storey.width / 2);
  });
  // Every fifth storey has its board in the middle, the others to the sides by turns: 15 gives 0,
  // 16 gives 187 and 17 gives -187.
  const beside = (layer: number) => (layer % 5 ? (layer % 2 ? -187 : 187) : 0);
  expect(offsets).toEqual(rows.map(({ entry }) => beside(Number(entry!.row.lvl))));
});
it('a tally that comes back while nobody looks is counted once', async () => {
  const game = await play(CLIMBER);
  const [player] = game.gateway.everyone(1);
  // 1795 seconds are five short of half an hour, and the ten added below carry it over. So 5 must
  // become 6, once, with the client and the gateway alike.
  const state = { isecrettally: 5, ilastwritesecrettallytime: player!.now - 1795 };
  game.gateway.ledger.run(() => Object.assign(player!.profile, state));
  Object.assign(getProfileDb()!, state);
  await game.go('GhostValleyScene');
  await game.run(1);
  game.later(10);
  // The heartbeat goes out after the jump in time but before the scene runs on, so server and
  // client both come upon the returned tally.
  ask(ParamWrapper_SORP.CMD_HEARTBEAT, {}, undefined, { waiting: false });
  await game.run(8);
  expect([getSecrtTally(), player!.profile.isecrettally]).toEqual([6, 6]);
  // The countdown has begun anew at just under half an hour.
  expect(game.node('lblCoinResumeTime')!.text).toMatch(/^00:29/);
});
it('shows the first through a layer, and their fight', async () => {
  const game = await play(CLIMBER);
  await game.go('GhostValleyScene');
  await game.run(1);
  await game.open('ghostvalley/ghostvalleyfirstdownpanel', 1, towers[0]);
  await game.run(1);
  const [first] = getUserDb('ghostpkReportdb')!.vpkreporthotinfo;
  expect(game.node('ghostvalleyfirstdownpanel')!.text).not.toContain('虚位以待');
  await game.tap('btnPlay');
  await game.run(3);
  // The stored fight is watched, not fought again: the report on show has the result that came
  // with the first seat.
  expect([stage.sceneName, getUserDb('pkReport')!.shpkret]).toEqual(['FightScene', first!.stpkreport!.shpkret]);
  await game.go('GhostValleyScene');
  await game.open('ghostvalley/ghostvalleyfirstdownpanel', 100, towers[0]);
  await game.run(1);
  // Nobody has passed layer 100, so all three seats say that they are free.
  expect(game.node('ghostvalleyfirstdownpanel')!.text.match(/虚位以待/g)).toHaveLength(3);
  // What isn't known of a layer isn't taken from the one before.
  await game.tap('btnclose');
  await game.run(1);
  // Offline no answer comes. The seats must then stay nameless, because calling them free is a
  // statement that only an answer allows.
  await game.offline(async () => void (await game.open('ghostvalley/ghostvalleyfirstdownpanel', 1, towers[0])));
  expect(game.node('ghostvalleyfirstdownpanel')!.text).not.toContain('虚位以待');
});

// The modes read from the lowest layer up, while the index counts from the top. With 19 passed, 15
// to 19 are behind, 20 is next, 21 to 25 are visible and 26 and 27 lie in clouds, which puts the
// next one at index 7. With all passed there is no next one, hence -1.
it.each([
  // Passed below, then the next one, five that can be seen, and two in clouds.
  ['a newcomer', 0, 100, '1 22222 33', 7],
  ['somebody on the way', 19, 100, '00000 1 22222 33', 7],
  ['two below the top', 97, 100, '00000 1 22', 2],
  ['all of it', 100, 100, '00000', -1],
])('%s sees so many layers', async (_, passed, height, seen, at) => {
  await play(CLIMBER);
  getProfileDb()!.minstancedb[INSTANCE_GHOST_VALLEY] = create(TInstanceDbSchema, { icurlv: passed });
  const around = layersAround(towers[0])!;
  expect([
    around.layers
      .map(({ mode }) => mode)
      .reverse()
      .join(''),
    around.at,
  ]).toEqual([seen.replaceAll(' ', ''), at]);
  // The lowest layer shown is the fifth last passed: 19 gives 15 and 100 gives 96, while a
  // newcomer's -4 is raised to 1.
  expect(Number(around.layers.at(-1)!.row.lvl)).toBe(Math.max(1, Math.min(passed - 4, height - 4)));
});

// From layer 5 either the player's choice or the flag on the record is enough to skip. At layer 2,
// below the three required, both together are not.
it.each([
  ['the player wants to see them', 5, 0, 0, false],
  ['he doesn’t', 5, 1, 0, true],
  ['the tower’s record says so', 5, 0, LEAGUE_FATWA_SKIP_PK, true],
  ['nobody may skip yet', 2, 1, LEAGUE_FATWA_SKIP_PK, false],
])('fights are skipped or not: %s', async (_, icurlv, chosen, iifskip, expected) => {
  await play(CLIMBER);
  setFightSkipCfg(GB_FIGHT_SKIP_TYPE.SCHOOL, chosen);
  getProfileDb()!.minstancedb[INSTANCE_GHOST_VALLEY] = create(TInstanceDbSchema, { icurlv, iifskip });
  expect(isSkipping(towers[0])).toBe(expected);
});

it('opens towers on their days, and leads whoever has never been there', async () => {
  const game = await play({ ...CLIMBER, date: '2026-03-03T12:00' });
  const { msysguiderecord: guides } = getProfileDb()!.stsysguiderecorddb!;
  // Marked as seen, so that the guide stays away until the mark is deleted further down.
  guides[5001] = 1;
  await game.open('ghostvalley/ghostvalleyselectpanel');
  await game.tap('woodbtn');
  expect([game.toast(), stage.sceneName]).toEqual(['周三/六/日开启', 'Hall']);
  await game.tap('btnclose');
  // On a Tuesday fire burns, and the guide points there.
  delete guides[5001];
  // Not while nobody would be let in.
  const owned = getOwnPet()!;
  // A copy, since the loop deletes the fire people from the live profile; it is also what brings
  // them back afterwards.
  const people = { ...owned };
  for (const [number, { iid }] of Object.entries(people))
    if (getNumberValue('petbase', iid, 'attr_category') === ATTR_CATEGORY_FIRE) delete owned[Number(number)];
  await game.open('ghostvalley/ghostvalleyselectpanel');
  await game.run(1);
  expect(game.node('tochArea')).toBeNull();
  await game.tap('btnclose');
  Object.assign(owned, people);
  await game.open('ghostvalley/ghostvalleyselectpanel');
  await game.run(1);
  await game.tap('tochArea');
  await game.run(4);
  const { tower } = stage.scene!.getComponent(ghostvalleyscene)!;
  expect(tower.instance).toBe(INSTANCE_FIVE_ELEMENTS_FIRE);
  // Through the gate, and the strongest of them to their places.
  for (const _ of ['gate', 'general']) {
    await game.tap('tochArea');
    await game.run(2);
  }
  await game.tap('okbtn');
  // Places may be there without anybody in them, so only those with an iid count.
  expect(Object.values(getOnLineList(tower.lineUp) ?? {}).filter(({ iid }) => iid)).not.toHaveLength(0);
  // Whoever stands in his place already is led into the fight.
  await game.go('GhostValleyScene', { data: { indeguideid: 51, atttype: tower.kind } });
  await game.run(2);
  for (const _ of ['gate', 'fight']) {
    await game.tap('tochArea');
    await game.run(2);
  }
  // The guided taps have led to a fight that was won, as the tower's record shows.
  expect(getFBInfo(tower.instance)!.icurlv).toBeGreaterThan(0);
});
