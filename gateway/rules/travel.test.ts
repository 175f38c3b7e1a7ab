/*
 * Plays the travel track through a simulated game: steps, waiting events, the closed road and boss
 * fights. The tests share no state; each starts its own player with play, moves the clock with
 * wait, and compares replies with the profile behind them. send is used where a refusal is
 * expected or tolerated, and its code is read.
 */
import { expect, test } from 'vitest';
import {
  PK_RET_WIN,
  TRAVEL_GRID_BOSS,
  TRAVEL_GRID_INPORTANT_GEN,
  TRAVEL_GRID_NORMAL_GEN,
  TRAVEL_GRID_ONE,
  TRAVEL_GRID_ONE_KEY,
} from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { DAY } from '../store/clock';
import { neighbours } from '../world/people';
import { eventRow, MOST_WAITING } from '../world/travel';

const boss = (game: ReturnType<typeof play>) => game.player.profile.sttravelbossdb!;

/** Walks day after day until a boss stands in the way. */
function meetBoss(game: ReturnType<typeof play>): void {
  // A missing boss and one with 0 life both count as none. The bound of 60 days ends the loop if
  // chance brings nobody.
  for (let day = 0; day < 60 && !game.player.profile.sttravelbossdb?.stbossinfo?.icurhp; day++) {
    // Waiting events take up the room for steps, so a full list would have the command refused and
    // no boss could be met.
    game.player.profile.sttravelgriddb!.vevent = [];
    game.wait(DAY);
    game.do('CMD_TRAVEL_GRID', { ionekey: TRAVEL_GRID_ONE_KEY });
  }
}

test('the steps of a day lead to events that wait, each told of in the tables', () => {
  const game = play({ level: 40, chapter: 6, stage: 3 });
  const one = game.do('CMD_TRAVEL_GRID', { ionekey: TRAVEL_GRID_ONE });
  expect(one.sttreasuremove).toMatchObject({ istargrid: 0, iendgrid: 1 });
  for (let day = 0; day < 8; day++) {
    // Once the list is full this is refused, which is fine here; the code is not looked at.
    game.send('CMD_TRAVEL_GRID', { ionekey: TRAVEL_GRID_ONE_KEY });
    game.wait(DAY);
  }
  const { vevent } = game.player.profile.sttravelgriddb!;
  expect(vevent.length).toBe(MOST_WAITING);
  expect(vevent.filter((event) => eventRow(event) === undefined)).toEqual([]);
  // A new day has passed since the last walk, so steps are there; the refusal comes from the lack
  // of room.
  expect(game.send('CMD_TRAVEL_GRID', { ionekey: TRAVEL_GRID_ONE_KEY }).code).toBe(codeOf('RET_TRAVEL_GRID_NO_MOVE_TIMES'));

  const letters = vevent.filter(({ iactualtype: kind }) => [TRAVEL_GRID_NORMAL_GEN, TRAVEL_GRID_INPORTANT_GEN].includes(kind));
  const keys = letters.map(({ irandtype, irandidx }) => `${irandtype}/${irandidx}`);
  expect(new Set(keys).size, 'no letter comes twice').toBe(keys.length);
  const { mgendb } = game.player.profile.stgentypedb!;
  expect(letters.every(({ irandtype, irandidx }) => mgendb[irandtype].mgenevent[irandidx])).toBe(true);
});

test('nobody meets anything before the road is open', () => {
  const game = play({ stage: 2 });
  // A closed road gives the same code as having no steps left.
  expect(game.send('CMD_TRAVEL_GRID', { ionekey: TRAVEL_GRID_ONE }).code).toBe(codeOf('RET_TRAVEL_GRID_NO_MOVE_TIMES'));
});

test('a boss keeps his wounds, and friends help to beat him', () => {
  const game = play({ level: 30, chapter: 8, stage: 1 });
  meetBoss(game);
  const { ibossid, ifullhp, icurhp } = boss(game).stbossinfo!;
  // Boss ids are a base divisible by 100 plus the chapter: 920_100 + 8 = 920_108, and % 100 gives
  // 8.
  expect([ibossid % 100, icurhp]).toEqual([8, ifullhp]);
  // Walking with the one-key option summons the boss without adding his event to the list.
  expect(game.player.profile.sttravelgriddb!.vevent.some(({ iactualtype }) => iactualtype === TRAVEL_GRID_BOSS)).toBe(false);

  // Life left after each fight, starting with the full one; every fight must begin where the one
  // before it ended.
  const lives = [ifullhp];
  const fight = (spkuin: string) => {
    const { stpkreport, sttravelbossdb, vawardlist } = game.do('CMD_PK_TRAVEL_BOSS', { ipkzoneid: 1, spkuin, ipknums: 1 });
    const left = sttravelbossdb!.stbossinfo!.icurhp;
    expect(stpkreport!.vpasgenerals[0].ihp).toBe(lives.at(-1));
    expect(left).toBeLessThan(lives.at(-1)!);
    expect([left === 0, vawardlist.length > 0]).toEqual(Array(2).fill(stpkreport!.shpkret === PK_RET_WIN));
    lives.push(left);
  };
  const refused = (spkuin: string) => game.send('CMD_PK_TRAVEL_BOSS', { ipkzoneid: 1, spkuin, ipknums: 1 }).code;
  for (let i = 0; i < 3; i++) fight(game.uin);
  expect(refused(game.uin)).toBe(codeOf('RET_PVE_TRAVEL_BOSS_NO_PK_NUMS'));

  const strongest = neighbours(1)[0];
  expect(refused(strongest.uin), 'a stranger').toBe(codeOf('RET_INVALIDPARAM'));
  // The handler lowers a counter before it refuses, so these numbers hold only if a refused
  // command leaves the profile as it was.
  expect(boss(game)).toMatchObject({ ipknums: 0, iassistnums: 3 });
  game.do('CMD_FRIEND_PROC_REQUEST', { brequest: true, mrequest: { [`1_${strongest.uin}`]: true } });
  while (lives.at(-1)) fight(strongest.uin);
  expect(refused(strongest.uin)).toBe(codeOf('RET_TRAVEL_GRID_NO_EVENT'));
});
