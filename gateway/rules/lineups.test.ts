import { expect, test } from 'vitest';
import {
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_GHOST_VALLEY,
  LINEUP_GENERAL_TEAM_PVE,
} from '../../src/proto';
import { play } from '../doors/client';
import { neighbours } from '../world/people';

const CAP = 40_011;

test('others see who guards a camp, and what he wears', () => {
  const game = play({ level: 30, chapter: 4, stage: 1 });
  const other = game.another('阿月');
  const [general] = Object.values(other.player.login.mallgeneral);
  other.player.award(CAP);
  other.player.equipment().at(-1)!.igeneralinsid = general!.igeneralinsid;
  const look = (spkuin: string) =>
    game.do('CMD_GET_LINEUP_TEAM', { itype: LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, ipkzoneid: 1, spkuin }).stlineupteaminfo!;
  const friend = Object.values(look(other.uin).mgeneralteam);
  const shown = friend.find(({ stgeneraldb }) => stgeneraldb!.igeneralinsid === general!.igeneralinsid);
  expect(shown?.mequipmentgrid[1]?.iequipmentid).toBe(CAP);
  const person = neighbours(1)[0];
  const team = Object.values(look(person.uin).mgeneralteam);
  expect(team.map(({ stgeneraldb }) => [stgeneraldb!.iid, stgeneraldb!.shlvl])).toEqual(
    person.generals.map((id) => [id, person.level]),
  );
  expect(game.send('CMD_GET_LINEUP_TEAM', { ipkzoneid: 1, spkuin: '77' }).code).toBeGreaterThan(0);
});

test('the valley is fought with the team of the campaign until another one is chosen for it', () => {
  const game = play({ level: 20, chapter: 3, items: { 20035: 1, 20001: 1 } });
  const [first, second] = Object.keys(game.player.login.mallgeneral).map(Number);
  const choose = (itype: number, ...team: number[]) =>
    game.do('CMD_LINEUP_GENERAL_TEAM', { itype, mindexidlist: Object.fromEntries(team.map((iid, i) => [i + 1, iid])) });
  const leader = () => game.player.login.mtypegeneralteam[LINEUP_GENERAL_TEAM_GHOST_VALLEY]?.mgeneralteam[1]?.iid;
  for (const general of [first!, second!]) {
    choose(LINEUP_GENERAL_TEAM_PVE, general);
    expect(leader()).toBe(general);
  }
  choose(LINEUP_GENERAL_TEAM_GHOST_VALLEY, first!);
  choose(LINEUP_GENERAL_TEAM_PVE, second!, first!);
  expect(leader()).toBe(first);
});
