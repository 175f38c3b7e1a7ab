import { byKey, fields, list, num, type Row, rows } from '../store/tables';

/** What an effect changes. */
export const Value = {
  life: 1,
  attack: 2,
  defence: 3,
  speed: 4,
  critical: 5,
  accuracy: 6,
  dodge: 7,
  anger: 8,
  harm: 9,
  avoided: 10,
  stun: 11,
  shield: 12,
  rebound: 13,
} as const;

const GREAT = 2;
const REVIVES = 3;
/** How an effect's number counts. */
const PERCENT = 2;
const OF_ATTACK = 3;

export interface Effect {
  /** Place among the skill's effects, from 1: also that of its buff. */
  readonly slot: number;
  readonly value: number;
  readonly onFoe: boolean;
  readonly revives: boolean;
  readonly amount: number;
  readonly percent: boolean;
  readonly ofAttack: boolean;
  /** 0: at once and for good. */
  readonly turns: number;
}

/** When a skill may come. */
export const Trigger = { turn: 0, guardedFalls: 1, falls: 4 } as const;

export interface Skill {
  readonly id: number;
  readonly level: number;
  /** Gets a scene of its own. */
  readonly great: boolean;
  /** Comes with full anger, and then for sure. */
  readonly needsAnger: boolean;
  readonly trigger: number;
  /** All chances and shares are parts of one. */
  readonly chance: number;
  /** 1: only the first turn of a duel; above: from that turn on. */
  readonly turn: number;
  readonly aimsAtFoe: boolean;
  readonly hurt: number;
  readonly piercing: number;
  /** The general who has to stand in the same team. */
  readonly partner: number;
  readonly effects: readonly Effect[];
}

const share = (text: string | undefined): number => num(text) / 10_000;

function effectOf(row: Row, slot: number): Effect | undefined {
  const cell = (name: string) => num(row[`effect${slot}_${name}`]);
  if (!cell('type')) return undefined;
  return {
    slot,
    value: cell('valtype'),
    onFoe: cell('direct') === 1,
    revives: cell('type') === REVIVES,
    amount: cell('adjustval'),
    percent: cell('adjusttype') === PERCENT,
    ofAttack: cell('adjusttype') === OF_ATTACK,
    turns: cell('turn'),
  };
}

let levels: Map<string, Row> | undefined;
const known = new Map<string, Skill | undefined>();

/** A skill as it is at a level; undefined for a number that names none. */
export function skillAt(id: number, level: number): Skill | undefined {
  const key = `${id}/${level}`;
  if (known.has(key)) return known.get(key);
  levels ??= new Map(rows('t_skill_lvl').map((row) => [`${row.skill_id}/${row.skill_lvl}`, row]));
  const [base, row] = [byKey('t_skill_base').get(id), levels.get(key)];
  const great = num(base?.skilltype) === GREAT;
  const skill = base &&
    row && {
      id,
      level,
      great,
      needsAnger: great && num(row.trigger_type) === Trigger.turn && share(row.trigger_rate) >= 1,
      trigger: num(row.trigger_type),
      chance: share(row.trigger_rate),
      turn: num(row.trigger_turn),
      aimsAtFoe: row.skill_direct === '1',
      hurt: share(row.hurt_ratio),
      piercing: share(row.ignore_def),
      partner: num(base.sup_general),
      effects: [1, 2, 3].map((slot) => effectOf(row, slot)).filter((effect) => effect !== undefined),
    };
  known.set(key, skill);
  return skill;
}

/** Skills of a column "id:level|id:level". */
export const skillsOf = (text: string | undefined): Skill[] =>
  fields(text)
    .map(([id, level]) => skillAt(num(id), Math.max(1, num(level))))
    .filter((skill) => skill !== undefined);

/** The eight schools wrote four books each, numbered 5000 + 100 × school + place. */
const schoolOf = ({ id }: Skill): number => (id > 5100 && id < 5900 ? Math.floor(id / 100) - 50 : 0);
const [BESIDE, AGAINST] = [0.05, 1.1];

/** A school's third book comes more readily beside its fourth, and that does more to readers of the next school. */
export function amongBooks(skill: Skill, own: readonly Skill[], theirs: readonly Skill[]): Skill {
  const school = schoolOf(skill);
  const place = school && skill.id % 100;
  if (place === 3 && own.some(({ id }) => id === skill.id + 1)) return { ...skill, chance: skill.chance + BESIDE };
  if (place !== 4 || !theirs.some((other) => schoolOf(other) === 1 + (school % 8))) return skill;
  const effects = skill.effects.map((effect) => ({ ...effect, amount: Math.round(effect.amount * AGAINST) }));
  return { ...skill, hurt: skill.hurt * AGAINST, effects };
}

/** Whether two generals share a bond; such friends come running. */
export const areFriends = (a: number, b: number): boolean =>
  rows('t_fate_conf').some((fate) => {
    const generals = list(fate.general_id);
    return generals.includes(a) && generals.includes(b);
  });
