/*
 * Runs the rivals' commands through a played game. Each test sets level, chapter and stage, fights
 * by the key zone_uin that a listing gave, and compares the lists before and after. As duels may
 * be lost, the tests follow the reported result instead of expecting a victory.
 */
import { expect, test } from 'vitest';
import { HOT_DATA_ENEMY_TIME, ITEMID_MONEY, PK_RET_WIN, PVE_PK_PLAYER, PVE_PK_REVENGE } from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { DAY } from '../store/clock';

const target = (ipktype: number, key: string) => {
  const [zone, spkuin] = key.split('_');
  return { ipktype, ipkzoneid: Number(zone), spkuin: spkuin! };
};

test('five rivals walk the map; who is beaten goes and leaves something', () => {
  const game = play({ level: 60, chapter: 4, stage: 1 });
  const rivals = () => Object.keys(game.do('CMD_PVE_RAND_PLAYER').stpveranddb!.mpverandplayer);
  const first = rivals();
  expect([first.length, rivals()]).toEqual([5, first]);

  const money = game.player.count(ITEMID_MONEY);
  const fights = first.map((key) => {
    const { stpkreport, stpveranddb } = game.do('CMD_PVE_PK_PLAYER', target(PVE_PK_PLAYER, key));
    const won = stpkreport!.shpkret === PK_RET_WIN;
    expect(stpveranddb!.mpverandplayer[key] === undefined).toBe(won);
    return won;
  });
  expect(game.player.count(ITEMID_MONEY)).toBe(money + 3000 * fights.filter(Boolean).length);
  // With five victories the list is empty, and this call draws new rivals, so there is somebody to
  // challenge for the sixth fight either way.
  const [anybody] = rivals();
  expect(game.send('CMD_PVE_PK_PLAYER', target(PVE_PK_PLAYER, anybody!)).code, 'five a day').toBe(codeOf('LIMIT_REACHED'));
  // The fights are used up by now, yet the answer is about the person: whether he is on the list
  // is checked before the limit.
  expect(game.send('CMD_PVE_PK_PLAYER', target(PVE_PK_PLAYER, '1_900060')).code).toBe(codeOf('RET_INVALIDPARAM'));
});

test('nobody is there before the map has opened for them', () => {
  expect(play({ chapter: 2 }).do('CMD_PVE_RAND_PLAYER').stpveranddb!.mpverandplayer).toEqual({});
});

test('who has beaten a player can be paid back until it succeeds', () => {
  const game = play({ level: 30, chapter: 4, stage: 1 });
  const enemies = () => game.do('CMD_PVE_GET_REVENGE_LIST').venemydata;
  for (let day = 0; day < 20 && !enemies().length; day++) game.wait(DAY);
  const card = enemies()[0].sthotdata!;
  expect(Number(card.mhotdata[HOT_DATA_ENEMY_TIME])).toBeGreaterThan(game.gateway.now() - DAY);
  const key = `${card.izoneid}_${card.suin}`;
  // Who was too weak has trained since.
  const { mallgeneral } = game.player.login;
  for (const general of Object.values(mallgeneral)) Object.assign(general.stpkattr!, { ihp: 1_000_000, iattack: 100_000 });
  // Revenge takes none of the five daily fights, so forty attempts don't run into the limit.
  for (let i = 0; i < 40; i++) {
    const { stpkreport } = game.do('CMD_PVE_PK_PLAYER', target(PVE_PK_REVENGE, key));
    if (stpkreport!.shpkret === PK_RET_WIN) break;
  }
  // The victory has struck him off the list.
  expect(game.send('CMD_PVE_PK_PLAYER', target(PVE_PK_REVENGE, key)).code).toBe(codeOf('RET_INVALIDPARAM'));
});
