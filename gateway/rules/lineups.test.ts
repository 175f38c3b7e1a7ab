/*
 * Plays games through the command client and checks which generals are shown or fight for a kind
 * of team, also when nobody was chosen for that kind. Teams are set by command, and the outcome is
 * read from an answer or straight from the player's login record. Two ids must be kept apart: a
 * place in a team holds igeneralinsid, the number of one owned general, while stgeneraldb.iid says
 * which general it is. One test does without the client and measures generated neighbours against
 * the growth rules.
 */
import { expect, test } from 'vitest';
import { scoreOf } from '../../src/generals/strength';
import {
  LINEUP_GENERAL_CROSS_LADDER_DEFEND,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_GHOST_VALLEY,
  LINEUP_GENERAL_TEAM_PVE,
  RET_INIPKTEAMEMPTY,
  RET_OK,
  type TGeneralDb,
} from '../../src/proto';
import { teamOfNeighbour } from '../battle/fighter';
import { type Client, play } from '../doors/client';
import { aptitudesOf, attributesOf, growthAt } from '../player/strength';
import { neighbours } from '../world/people';
import { levelCap } from './training';

/**
 * Has to be a piece whose pos in t_equip is 1, since the first test looks for it in grid 1.
 */
const CAP = 40_011;

test('others see who guards a camp, and what he wears', () => {
  const game = play({ level: 30, chapter: 4, stage: 1 });
  const other = game.another('阿月');
  const [general] = Object.values(other.player.login.mallgeneral);
  other.player.award(CAP);
  // The award is expected to put the cap last. Setting igeneralinsid by hand is enough to have it
  // worn, because dressed() goes by that field alone.
  other.player.equipment().at(-1)!.igeneralinsid = general!.igeneralinsid;
  const look = (spkuin: string) =>
    game.do('CMD_GET_LINEUP_TEAM', { itype: LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, ipkzoneid: 1, spkuin }).stlineupteaminfo!;
  const friend = Object.values(look(other.uin).mgeneralteam);
  const shown = friend.find(({ stgeneraldb }) => stgeneraldb!.igeneralinsid === general!.igeneralinsid);
  expect(shown?.mequipmentgrid[1]?.iequipmentid).toBe(CAP);
  // His bonds with the other player's generals are shown, not those with the viewer's.
  const bonds = Object.values(other.player.login.mfate).filter(({ ifateid }) =>
    shown!.vfate.some((bond) => bond.ifateid === ifateid),
  );
  // With no bonds at all arrayContaining would accept any list, so the test also insists that
  // there are some.
  expect([bonds.length > 0, shown!.vfate]).toEqual([true, expect.arrayContaining(bonds)]);
  const person = neighbours(1)[0];
  const team = Object.values(look(person.uin).mgeneralteam);
  // Integer keys are listed in ascending order, so the places 1 to 5 come out in the order of
  // person.generals.
  expect(team.map(({ stgeneraldb }) => stgeneraldb!.iid)).toEqual(person.generals);
  expect(team.map(({ mequipmentgrid }) => Object.keys(mequipmentgrid).length)).toEqual([6, 6, 6, 6, 6]);
  expect(Math.min(...team.map(({ stgeneraldb }) => stgeneraldb!.shmasteruplvl))).toBeGreaterThan(0);
  expect(game.send('CMD_GET_LINEUP_TEAM', { ipkzoneid: 1, spkuin: '77' }).code).toBeGreaterThan(0);
});

test('whoever has nobody on the ladder is seen there with the guards of his camp, who fight for him', () => {
  const game = play({ level: 30, chapter: 4, stage: 1 });
  const other = game.another('阿月');
  const last = Object.values(other.player.login.mallgeneral).at(-1)!;
  // A single guard makes the fallback plain: nobody sets up a ladder team here, so exactly this
  // one general has to appear below.
  other.do('CMD_LINEUP_GENERAL_TEAM', { itype: LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, mindexidlist: { 1: last.igeneralinsid } });
  const question = { itype: LINEUP_GENERAL_CROSS_LADDER_DEFEND, ipkzoneid: 1, spkuin: other.uin };
  const team = game.do('CMD_GET_LINEUP_TEAM', question).stlineupteaminfo!.mgeneralteam;
  expect(Object.values(team).map(({ stgeneraldb }) => stgeneraldb!.iid)).toEqual([last.iid]);
});

test('nobody lines up nobody, and whoever has called everybody away is defended by his best people, whom others see', () => {
  const game = play({ level: 30, chapter: 4, stage: 1 });
  const challenger = game.another('阿月');
  const challenge = (one: Client, { uin }: Client) => one.send('CMD_FRIEND_PK', { ipkzoneid: 1, spkuin: uin }).code;
  // Number 0 stands for an empty place, so this team has a place but nobody in it.
  const empty = { itype: LINEUP_GENERAL_TEAM_PVE, mindexidlist: { 1: 0 } };
  expect(game.send('CMD_LINEUP_GENERAL_TEAM', empty).code).toBe(RET_INIPKTEAMEMPTY);
  // The same challenge succeeds before everybody is called away, which ties the later refusal to
  // the missing team.
  expect(challenge(game, challenger)).toBe(RET_OK);
  // Object.values gives a new array, so sorting it by falling score leaves the player's own record
  // alone.
  const everybody = Object.values(game.player.login.mallgeneral).sort((a, b) => b.iscore - a.iscore);
  for (const { igeneralinsid } of everybody) game.do('CMD_LOCK_GENERAL', { igeneralinsid, blineupalldown: true });
  // The two directions differ: without a team one can't attack, yet one can still be attacked.
  expect([challenge(game, challenger), challenge(challenger, game)]).toEqual([RET_INIPKTEAMEMPTY, RET_OK]);
  const question = { itype: LINEUP_GENERAL_TEAM_PVE, ipkzoneid: 1, spkuin: game.uin };
  const seen = challenger.do('CMD_GET_LINEUP_TEAM', question).stlineupteaminfo!.mgeneralteam;
  expect(seen[1]!.stgeneraldb!.igeneralinsid).toBe(everybody[0]!.igeneralinsid);
});

test('the guards of the battlefield go with the team of the campaign, from when there are any until others are chosen', () => {
  const game = play({ level: 30, chapter: 4, stage: 1 });
  const [one, other] = Object.values(game.player.login.mallgeneral).map(({ igeneralinsid }) => igeneralinsid);
  const guards = LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND;
  // Whatever kind is being set, the answer is the guards' team afterwards, as numbers of owned
  // generals in the order of their places.
  const choose = (itype: number, ...team: number[]) => {
    game.do('CMD_LINEUP_GENERAL_TEAM', { itype, mindexidlist: Object.fromEntries(team.map((iid, i) => [i + 1, iid])) });
    return Object.values(game.player.login.mtypegeneralteam[guards]?.mgeneralteam ?? {}).map(({ iid }) => iid);
  };
  // Setting the campaign's team doesn't create guards where there were none.
  expect(choose(LINEUP_GENERAL_TEAM_PVE, one, other)).toEqual([]);
  choose(guards, one, other);
  // The guards were the same as the campaign's team until now, so they follow it into the new
  // order.
  expect(choose(LINEUP_GENERAL_TEAM_PVE, other, one)).toEqual([other, one]);
  choose(guards, one);
  // One guard alone differs from the campaign's pair, which counts as a choice of its own and ends
  // the following.
  expect(choose(LINEUP_GENERAL_TEAM_PVE, one, other)).toEqual([one]);
});

test('neighbours have brought up their people as far as their strength takes, by the rules for everybody', () => {
  const people = [0, 45, 240].flatMap((day) => neighbours(1, day));
  // Sorted from weakest to strongest, so that the levels of the first fighters, collected here,
  // must never fall from one neighbour to the next. Equal levels are fine.
  const best = people
    .toSorted((a, b) => a.power - b.power)
    .map((person) => {
      const { fighters } = teamOfNeighbour(person);
      for (const { general, level, quality, score, attributes } of fighters) {
        const grown = growthAt(general, level);
        // Growing the general to the level again must give the same quality, or neighbours would
        // follow other rules than players.
        expect([grown.shlvl, grown.shqualitylvl]).toEqual([level, quality]);
        expect(level).toBeLessThanOrEqual(levelCap(grown as TGeneralDb));
        // Equipment, beauties and other things make up the rest of the score.
        const own = scoreOf(attributesOf(grown, aptitudesOf(grown, 0.5))) / score;
        // For a score of 1000 the general's own share must lie between 300 and 1350. The message
        // names the general, as the loop covers many.
        expect(own > 0.3 && own < 1.35, `${general} of level ${level} with ${score}: ${own}`).toBe(true);
        // One digit of precision allows a difference below 0.05: a score of 1000 may come with
        // attributes worth 950 to 1050.
        expect(scoreOf(attributes) / score).toBeCloseTo(1, 1);
      }
      return fighters[0]!.level;
    });
  expect(best).toEqual(best.toSorted((a, b) => a - b));
});

test('the valley is fought with the team of the campaign until another one is chosen for it', () => {
  const game = play({ level: 20, chapter: 3, items: { 20035: 1, 20001: 1 } });
  const [first, second] = Object.keys(game.player.login.mallgeneral).map(Number);
  const choose = (itype: number, ...team: number[]) =>
    game.do('CMD_LINEUP_GENERAL_TEAM', { itype, mindexidlist: Object.fromEntries(team.map((iid, i) => [i + 1, iid])) });
  const leader = () => game.player.login.mtypegeneralteam[LINEUP_GENERAL_TEAM_GHOST_VALLEY]?.mgeneralteam[1]?.iid;
  // Two rounds with different leaders show that the valley's team really follows, and didn't just
  // happen to begin with the right general.
  for (const general of [first!, second!]) {
    choose(LINEUP_GENERAL_TEAM_PVE, general);
    expect(leader()).toBe(general);
  }
  choose(LINEUP_GENERAL_TEAM_GHOST_VALLEY, first!);
  // The campaign is now led by the second general, so a valley team that still followed would
  // change its leader.
  choose(LINEUP_GENERAL_TEAM_PVE, second!, first!);
  expect(leader()).toBe(first);
});
