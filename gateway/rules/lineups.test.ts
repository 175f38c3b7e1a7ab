import { expect, test } from 'vitest';
import { LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND } from '../../src/proto';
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
  const person = neighbours(1)[0]!;
  const team = Object.values(look(person.uin).mgeneralteam);
  expect(team.map(({ stgeneraldb }) => [stgeneraldb!.iid, stgeneraldb!.shlvl])).toEqual(
    person.generals.map((id) => [id, person.level]),
  );
  expect(game.send('CMD_GET_LINEUP_TEAM', { ipkzoneid: 1, spkuin: '77' }).code).toBeGreaterThan(0);
});
