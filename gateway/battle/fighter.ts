import { scoreOf } from '../../src/generals/strength';
import { copy, type TGeneralDb, type TPkAttr } from '../../src/proto';
import type { Player } from '../player/player';
import { aptitudesOf, attributesOf, growthAt } from '../player/strength';
import { randomFrom, seedOf } from '../store/random';
import { byKey, fields, list, num } from '../store/tables';
import { beautyOfNeighbour, type Neighbour, trainingAt } from '../world/people';
import { type Skill, skillAt, skillsOf } from './skills';

/** Somebody in a battle, with everything that the rules ask of him. */
export interface Fighter {
  readonly general: number;
  /** Empty for the general's own name. */
  readonly name: string;
  readonly level: number;
  readonly quality: number;
  readonly score: number;
  /** Row of the table of monsters, 0 for a player's general. */
  readonly monster: number;
  readonly skin: number;
  /** The beauty at his side, 0 for none. */
  readonly beauty: number;
  readonly beautyShape: number;
  /** Water 1, fire 2, wood 3; any other number beats and fears nobody. */
  readonly element: number;
  /** Attack 1, defence 2, assist 3. */
  readonly profession: number;
  readonly attributes: Readonly<TPkAttr>;
  readonly skills: readonly Skill[];
  readonly beautySkills: readonly Skill[];
  /** Suits of which he wears at least four pieces. */
  readonly suits?: ReadonlySet<number>;
  /** His place in the line-up, from 1, when others before him are empty. */
  readonly place?: number;
  /** When a duel doesn't end, the other one has to give up. */
  readonly stays?: boolean;
  /** Of a giant with the life of thousands: each meets him for so many turns, and no blow takes more than it is worth. */
  readonly turns?: number;
}

/** A team in the order in which it steps forward. */
export interface Team {
  readonly fighters: readonly Fighter[];
  readonly formation?: { readonly id: number; readonly level: number };
  /** The beauties' battlefield: 1 meteor, 2 strike, 3 lotus. */
  readonly battlefield?: number;
  /** Beauties who have been courted: they strengthen the battlefield. */
  readonly courted?: number;
  readonly career?: number;
}

const natureSkill = 3000;

/** What a beauty can do: her nature's skill and her own. */
function beautySkills(id: number): Skill[] {
  const beauty = byKey('t_beauty_base').get(id);
  if (!beauty) return [];
  const own = [num(beauty.skill_id) || natureSkill + num(beauty.nature), num(beauty.pri_skill)];
  return own.map((skill) => skillAt(skill, 1)).filter((skill) => skill !== undefined);
}

/** An own general with all that he has learned and wears. */
export function fighterOf(player: Player, general: TGeneralDb): Fighter {
  const base = byKey('t_general_base').get(general.iid);
  const own = Object.values(general.mskill).filter((skill) => !skill.blockup);
  const learned = Object.values(general.mesoterica).map((id) => player.login.mesotericadb[id]);
  const skills = [...own, ...learned].map((skill) => skill && skillAt(skill.iesotericaid, Math.max(1, skill.shlvl)));
  return {
    general: general.iid,
    name: '',
    level: general.shlvl,
    quality: general.shqualitylvl,
    score: general.iscore,
    monster: 0,
    skin: general.shskinid,
    beauty: general.ibeautyid,
    beautyShape: player.login.mbeauty[general.ibeautyid]?.shskinid ?? 0,
    element: num(base?.attr_category),
    profession: num(base?.profession_type),
    attributes: general.stpkattr!,
    skills: skills.filter((skill) => skill !== undefined),
    beautySkills: beautySkills(general.ibeautyid),
    suits: new Set(
      Object.keys(general.msuit)
        .filter((key) => Number(key) % 10 === 4)
        .map((key) => Math.floor(Number(key) / 1000)),
    ),
  };
}

/** The team of a line-up; who stands behind an empty place keeps his own. */
export function teamOf(player: Player, lineUp: number): Team {
  const saved = player.login.mtypegeneralteam[lineUp];
  const fighters = Object.entries(saved?.mgeneralteam ?? {})
    .sort(([a], [b]) => Number(a) - Number(b))
    .flatMap(([place, { iid }]) => {
      const general = player.login.mallgeneral[iid];
      return general ? { ...fighterOf(player, general), place: Number(place) } : [];
    });
  const formation = player.login.mauradb[saved?.iauraid ?? 0];
  return {
    fighters,
    formation: { id: formation?.iid ?? 0, level: formation?.shlvl || 1 },
    battlefield: player.login.ibeautybattlefield,
    courted: Object.values(player.login.mbeauty).filter(({ shfavorlvl }) => shfavorlvl > 0).length,
    career: player.profile.stcareerdb?.icareerlv ?? 0,
  };
}

/** Monsters are as strong as generals of their level and growth, times their own rate; many fall sooner than those. */
export function monster(id: number): Fighter | undefined {
  const row = byKey('t_monster_conf').get(id);
  if (!row) return undefined;
  const growth = {
    iid: num(row.general_id),
    shlvl: num(row.lvl),
    shclasslvl: num(row.class_lvl),
    shstarlvl: num(row.star_lvl),
    shqualitylvl: num(row.quality_lvl),
  };
  const attributes = attributesOf(growth, aptitudesOf(growth, 0.25));
  for (const name of ['ihp', 'iattack', 'idefence', 'imdefence', 'ispeed'] as const) {
    const rate = (num(row.rate) / 100) * (name === 'ihp' ? num(row.life) / 100 : 1);
    attributes[name] = Math.max(1, Math.round(attributes[name] * rate));
  }
  const base = byKey('t_general_base').get(growth.iid);
  return {
    general: growth.iid,
    name: row.name,
    level: growth.shlvl,
    quality: growth.shqualitylvl,
    score: num(row.score),
    monster: id,
    skin: 0,
    beauty: 0,
    beautyShape: 0,
    element: num(row.attr_category) || num(base?.attr_category),
    profession: num(row.profession_type) || num(base?.profession_type),
    attributes,
    skills: skillsOf(row.skill),
    beautySkills: [],
  };
}

/** Somebody who enters with part of his life: he can't be healed beyond it. */
export const wounded = (fighter: Fighter, life: number): Fighter => ({
  ...fighter,
  attributes: copy(fighter.attributes as TPkAttr, { ihp: Math.max(1, Math.round(fighter.attributes.ihp * life)) }),
});

/** The team of a list "id|id" in the tables. */
export const monsters = (text: string | undefined): Team => ({
  fighters: list(text)
    .map(monster)
    .filter((fighter) => fighter !== undefined),
  formation: { id: 0, level: 1 },
});

/** Somebody whose strength is multiplied. */
export function scaled(fighter: Fighter, share: number): Fighter {
  const attributes = copy(fighter.attributes as TPkAttr);
  for (const name of ['ihp', 'iattack', 'idefence', 'imdefence', 'ispeed'] as const)
    attributes[name] = Math.max(1, Math.round(attributes[name] * share));
  return { ...fighter, attributes, score: Math.round(fighter.score * share) };
}

/** How many fighters a full team has. */
const TEAM = 5;
/** How far neighbours learn their skills. */
const SKILLED = 9;

const teams = new WeakMap<Neighbour, Team>();
/** The team of somebody whom the server plays: always the same one, and as strong as he is said to be. */
export function teamOfNeighbour(person: Neighbour): Team {
  const team = teams.get(person) ?? gather(person);
  teams.set(person, team);
  return team;
}

/** How strong each is beside the one before him: young teams are even, later the first gets the best of everything. */
const evenness = (power: number): number => 0.94 - 0.11 * Math.min(1, power / 300_000);

/** Each has grown as far as it takes to be as strong as he is; what others lend him is in his attributes alone. */
function gather(person: Neighbour): Team {
  const random = randomFrom(seedOf('team', person.zone, person.uin));
  const parts = person.generals.map((_, i) => evenness(person.power) ** i);
  const whole = parts.reduce((sum, part) => sum + part, 0);
  const fighters = person.generals.map((id, i): Fighter => {
    const base = byKey('t_general_base').get(id)!;
    const beauty = beautyOfNeighbour(person, i);
    const power = (person.power * parts[i]) / whole;
    const growth = growthAt(id, trainingAt(power * TEAM));
    const attributes = attributesOf(growth, aptitudesOf(growth, random()));
    const skills = fields(base.skill).filter(([, grade]) => num(grade) <= growth.shclasslvl);
    const fighter = {
      general: id,
      name: '',
      level: growth.shlvl,
      quality: growth.shqualitylvl,
      score: scoreOf(attributes),
      monster: 0,
      skin: 0,
      beauty,
      beautyShape: 0,
      element: num(base.attr_category),
      profession: num(base.profession_type),
      attributes,
      skills: skills
        .map(([skill]) => skillAt(num(skill), Math.min(SKILLED, 1 + Math.floor(person.level / 7))))
        .filter((skill) => skill !== undefined),
      beautySkills: beautySkills(beauty),
    };
    return scaled(fighter, power / fighter.score);
  });
  return { fighters, formation: { id: 1 + Math.floor(random() * 12), level: 1 + Math.floor(person.level / 10) } };
}
