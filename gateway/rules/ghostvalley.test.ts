/*
 * Sends line-ups and challenges through a test client and compares the reply codes with what the
 * player's profile holds afterwards. Each test begins with a fresh game, and a team has to be
 * lined up before a layer can be fought. Layers are climbed in order, because a layer opens only
 * when the one before it is passed. The game's own clock is moved on, so that weekdays and weekly
 * counts can be checked at once.
 */
import { expect, it } from 'vitest';
import {
  INSTANCE_FIVE_ELEMENTS_FIRE as FIRE,
  LINEUP_GENERAL_FIVE_ELEMENTS_FIRE_ATTACK as FIRE_TEAM,
  HOT_DATA_NICK,
  PK_RET_FAIL,
  PK_RET_WIN,
  TASK_TYPE_GHOST_VALLEY_PK,
  TASK_TYPE_WEEK,
  LINEUP_GENERAL_TEAM_GHOST_VALLEY as TEAM,
  INSTANCE_GHOST_VALLEY as VALLEY,
} from '../../src/proto';
import { codeOf } from '../commands';
import { type Client, play } from '../doors/client';
import { DAY } from '../store/clock';

/**
 * Places count from 1 and at most five generals go in; without a list they are taken in the order
 * of their keys.
 */
function lineUp(game: Client, itype: number, generals = Object.keys(game.player.login.mallgeneral)): void {
  const mindexidlist = Object.fromEntries(generals.slice(0, 5).map((id, i) => [i + 1, Number(id)]));
  game.do('CMD_LINEUP_GENERAL_TEAM', { itype, mindexidlist, iauraid: 0 });
}
const climb = (game: Client, itype: number, ilvl: number) => game.send('CMD_INSTANCE_CHALLENGE', { itype, ilvl });

it('leads through the valley layer by layer, for a tally each time', () => {
  const game = play({ level: 60, chapter: 12 });
  const record = () => game.player.profile.minstancedb[VALLEY];
  expect(climb(game, VALLEY, 1).code).toBe(codeOf('RET_INIPKTEAMEMPTY'));
  lineUp(game, TEAM);
  // Nothing is passed yet, so layer 1 is the next one and 2 is refused.
  expect(climb(game, VALLEY, 2).code).toBe(codeOf('RET_INVALIDPARAM'));

  const tallies = game.player.profile.isecrettally;
  const { reply } = climb(game, VALLEY, 1);
  expect([reply.stpkreport!.shpkret, record().icurlv, game.player.profile.isecrettally]).toEqual([PK_RET_WIN, 1, tallies - 1]);
  expect(reply.vawardlist.length).toBeGreaterThan(0);
  expect(climb(game, VALLEY, 1).code).toBe(codeOf('RET_INVALIDPARAM'));

  // A defeat costs the same, and doesn't change the floor.
  for (const general of Object.values(game.player.login.mallgeneral)) {
    Object.assign(general.stpkattr!, { ihp: 1, iattack: 1 });
  }
  // A defeat returns before the record is touched, so the layer stays at 1 while a second tally is
  // gone.
  expect(climb(game, VALLEY, 2).reply.stpkreport!.shpkret).toBe(PK_RET_FAIL);
  expect([record().icurlv, game.player.profile.isecrettally]).toEqual([1, tallies - 2]);

  // Layer 2 is still the next one, so this request gets as far as the payment and fails there.
  game.player.profile.isecrettally = 0;
  expect(climb(game, VALLEY, 2).code).toBe(codeOf('RET_SECRET_TALLY_NOT_ENOUGH'));
});

it('counts layers for whoever asks: all of them, or those of the week', () => {
  const game = play({ level: 60, chapter: 12 });
  const count = (itasktype: number, category: number) => {
    const tasks = Object.values(game.do('CMD_GET_TASK_LIST', { itasktype }).sttasklist!.mtasklist);
    return tasks.find(({ itaskid }) => itaskid === category)!.icurcount;
  };
  lineUp(game, TEAM);
  for (const layer of [1, 2, 3]) climb(game, VALLEY, layer);
  expect([count(TASK_TYPE_GHOST_VALLEY_PK, 1), count(TASK_TYPE_WEEK, 5)]).toEqual([3, 3]);
  // A week later the count of the week is back at 0, while the valley's own total keeps its 3.
  game.wait(7 * DAY);
  expect([count(TASK_TYPE_GHOST_VALLEY_PK, 1), count(TASK_TYPE_WEEK, 5)]).toEqual([3, 0]);
});

it('lets into a tower only its own element, on its own days', () => {
  // Fire burns on Tuesdays, Fridays and Sundays. It is Wednesday.
  const game = play({ level: 60, chapter: 12, date: '2026-03-04T12:00', items: { 20003: 1, 20006: 1, 20010: 1, 20012: 1 } });
  lineUp(game, FIRE_TEAM, Object.keys(game.player.login.mallgeneral).reverse());
  expect(climb(game, FIRE, 1).code).toBe(codeOf('NOT_NOW'));
  game.wait(2 * DAY);
  const { vinigenerals } = climb(game, FIRE, 1).reply.stpkreport!;
  expect(vinigenerals.length).toBeGreaterThan(0);
  expect(vinigenerals.length).toBeLessThanOrEqual(3);
  // The tower keeps its progress under its own type, so the valley has no record at all.
  expect(game.player.profile.minstancedb[VALLEY]).toBeUndefined();
});

it('remembers the first three through a layer, neighbours and players alike', () => {
  const game = play({ level: 90, chapter: 12 });
  const firsts = (ilayer: number) =>
    game
      .do('CMD_GET_GHOST_PK_REPORT', { itype: VALLEY, ilayer })
      .stpkreport!.vpkreporthotinfo.map(({ sthotdata, stpkreport }) => [sthotdata!.mhotdata[HOT_DATA_NICK], stpkreport!.shpkret]);
  expect(firsts(1)).toHaveLength(3);
  expect(firsts(1).every(([, result]) => result === PK_RET_WIN)).toBe(true);
  expect(firsts(100)).toEqual([]);

  // Nobody has been so far yet.
  lineUp(game, TEAM);
  // Of the record, climbing reads the highest layer passed, so 99 opens layer 100 without 99
  // fights.
  game.player.touch('minstancedb', VALLEY).imaxlv = 99;
  for (const general of Object.values(game.player.login.mallgeneral))
    Object.assign(general.stpkattr!, { ihp: 1e8, iattack: 1e7, ispeed: 1e5 });
  expect(climb(game, VALLEY, 100).reply.stpkreport!.shpkret).toBe(PK_RET_WIN);
  // This list was empty when asked for earlier on the same day; the win was added to the list that
  // is held.
  expect(firsts(100)).toEqual([['阿试', PK_RET_WIN]]);
});
