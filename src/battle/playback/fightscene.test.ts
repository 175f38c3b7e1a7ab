import { afterEach, expect, test } from 'vitest';
import { battle } from '../../../gateway/battle/battle';
import { teamOfNeighbour } from '../../../gateway/battle/fighter';
import { neighbours } from '../../../gateway/people';
import { play } from '../../../tests/game';
import { FightType } from '../../data/constants';
import { setUserDb } from '../../data/userdata';
import { services, stage } from '../../engine';
import { clone, PK_RET_WIN, type TPKReport, TPKReportSchema } from '../../proto';
import { hero } from '../widgets/hero';
import type { battlestage } from './battlestage';
import type { fightscene } from './fightscene';

const [ours, theirs] = [teamOfNeighbour(neighbours(1)[2]!), teamOfNeighbour(neighbours(1)[9]!)];

/** Enters a battle from the city and waits for the first round. */
async function fight(report: TPKReport | undefined, fighttype: number = FightType.PvpFriend) {
  const game = await play({ level: 40, chapter: 5 });
  await game.go('MainScene');
  setUserDb('pkReport', report);
  await game.go('FightScene', { fromscene: 'MainScene', usefromscene: true, type: 3, data: { fighttype } });
  await game.run(3);
  return game;
}
const scene = () => stage.scene?.getComponent<battlestage>('battlestage') ?? null;

afterEach(() => services.storage.remove('mutifight'));

test.each([false, true])('a battle is watched to its end, and every life adds up (all at once: %s)', async (lanes) => {
  services.storage.set('mutifight', String(lanes));
  const report = battle(ours, theirs, 5);
  const left = report.vonerounddata.flatMap(({ vpksingle }) => vpksingle.flatMap(({ vattack }) => vattack));
  const game = await fight(report);
  expect([stage.sceneName, scene()!.getRound() > 0]).toEqual([lanes ? 'MutiFightScene' : 'FightScene', true]);
  for (let i = 0; i < 400 && !game.node('pveresult'); i++) await game.run(1);
  expect(game.node('pveresult')).not.toBeNull();
  expect(left.length).toBeGreaterThan(10);
  const standing = (isLeft: boolean) =>
    scene()!
      .getFightHeroList(isLeft)
      .filter((unit) => unit.getComponent(hero)!.getCurrentHp() > 0);
  const won = report.shpkret === PK_RET_WIN;
  expect([standing(true).length > 0, standing(false).length > 0]).toEqual([won, !won]);
  // From here back to where the player came from.
  await game.run(3);
  game.tap('clickarea');
  await game.run(3);
  expect([stage.sceneName, stage.timeScale]).toEqual(['MainScene', 1]);
});

test('only who holds an official rank has its flag shown', async () => {
  await fight(battle({ ...ours, career: 5 }, { ...theirs, career: 0 }, 5));
  const { left, right } = scene() as fightscene;
  expect([left, right].map(({ careerboard }) => careerboard.node.active && careerboard.node.parent !== null)).toEqual([
    true,
    false,
  ]);
});

test('a battle can be skipped, and watched again', async () => {
  const game = await fight(battle(ours, theirs, 6));
  game.tap('skipbtn');
  await game.run(4);
  expect(game.node('pveresult')).not.toBeNull();
  game.tap('fightagainbtn');
  await game.run(5);
  expect(game.node('pveresult')).toBeNull();
  expect(scene()?.isFightAgain()).toBe(true);
  game.tap('skipbtn');
  await game.run(4);
  expect(game.node('pveresult')).not.toBeNull();
});

const damages: Record<string, (report: TPKReport) => TPKReport | undefined> = {
  'no report': () => undefined,
  'an empty side': (report) => Object.assign(report, { vpasgenerals: [] }),
  'no rounds': (report) => Object.assign(report, { vonerounddata: [] }),
  'nobody known': (report) => {
    for (const unit of [...report.vinigenerals, ...report.vpasgenerals]) unit.igeneralid = 1;
    return report;
  },
  'places that nobody has': (report) => {
    for (const round of report.vonerounddata) round.shpaspos = 9;
    return report;
  },
};
test.each(Object.entries(damages))('a report with %s ends in the result or where the player came from', async (_, damage) => {
  const game = await fight(damage(clone(TPKReportSchema, battle(ours, theirs, 7))));
  for (let i = 0; i < 60 && stage.sceneName === 'FightScene' && !game.node('pveresult'); i++) await game.run(1);
  expect(Boolean(game.node('pveresult')) || stage.sceneName === 'MainScene').toBe(true);
});
