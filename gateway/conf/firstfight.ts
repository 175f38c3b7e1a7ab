import { MODULE_ANSWER, PK_RET_WIN } from '../../src/proto';
import { battle } from '../battle/battle';
import { type Fighter, monster, monsters, type Team } from '../battle/fighter';
import { skillsOf } from '../battle/skills';
import { byKey, num } from '../store/tables';
import { part } from './part';

/** Who breaks out together in the prologue, each with the beauty at his side. */
const heroes = [
  { general: 20_003, beauty: 30_005 },
  { general: 20_031, beauty: 30_004 },
  { general: 20_035, beauty: 30_006 },
];

/** Two guards, and whoever leads the first part of the tower. Players meet them again, stronger. */
const guards = '1001|1002|1003';

/** Strong enough to show everything, against guards who hold out for a while. */
function hero({ general, beauty }: (typeof heroes)[number]): Fighter {
  const guard = monster(num(guards.split('|')[2]))!;
  const [base, row] = [byKey('t_general_base').get(general)!, byKey('t_beauty_base').get(beauty)!];
  return {
    ...guard,
    general,
    beauty,
    monster: 0,
    name: '',
    quality: num(base.quality),
    element: num(base.attr_category),
    profession: num(base.profession_type),
    skills: skillsOf(base.skill.replaceAll(/:\d+/g, ':1')),
    beautySkills: skillsOf(`${row.skill_id}:1|${row.pri_skill}:1`),
  };
}

/** The first battle that a new player watches. It is always the same, and always won. */
export function firstFight() {
  const team: Team = { fighters: heroes.map(hero), battlefield: 1 };
  for (let seed = 1; ; seed++) {
    const report = battle(team, monsters(guards), seed);
    if (report.shpkret === PK_RET_WIN) return report;
  }
}

export default part(MODULE_ANSWER, () => ({ mfakereport: { '1_2': firstFight() } }));
