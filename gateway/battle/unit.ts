import { type Bonus, lent } from '../player/strength';
import { byKey, pairs } from '../store/tables';
import type { Fighter, Team } from './fighter';
import { type Effect, type Skill, Value } from './skills';
import { Strength, Suit } from './suits';

export const FULL_ANGER = 100;
export const FIRST_ANGER = 30;

/** An effect that lasts. */
export interface Buff {
  readonly skill: Skill;
  readonly effect: Effect;
  /** What the effect takes or gives each turn, in points; of a shield what is left of it. */
  points: number;
  turns: number;
  /** Begun in one of the turns that it counts, which is left out. */
  fresh: boolean;
}

/** A fighter while the battle lasts. */
export class Unit {
  readonly maxHp: number;
  hp: number;
  anger: number;
  buffs: Buff[] = [];
  /** Skills that have brought him back already. */
  readonly risenBy = new Set<number>();
  /** Gave up a duel that didn't end. */
  left = false;
  /** Was held in his last turn, and won't be held again at once. */
  steady = false;
  damage = 0;
  heals = 0;
  /** Life that blows have taken, also what he has got back since. */
  lost = 0;
  /** What suits have made of him so far. */
  readonly suited = { cheered: 0, slowed: 0, blows: 0, missed: false, healed: false, saved: false, shield: 0, eager: false };
  /** The turn in which he last took a critical hit. */
  struckIn = 0;

  /** With what his formation lends him. */
  fighter: Fighter;

  constructor(
    private readonly himself: Fighter,
    /** From 1, in the order of the team. */
    readonly place: number,
    private readonly formation: readonly Bonus[],
  ) {
    this.fighter = { ...himself, attributes: lent(himself.attributes, formation) };
    this.maxHp = this.fighter.attributes.ihp;
    this.hp = this.maxHp;
    this.anger = himself.beauty ? FIRST_ANGER : 0;
  }

  /** Takes over the greatest of what the foe's formation gives him. */
  copyBonus({ formation }: Unit): void {
    const [greatest] = [...formation].sort(([, a], [, b]) => b - a);
    if (!greatest) return;
    this.fighter = { ...this.fighter, attributes: lent(this.himself.attributes, [...this.formation, greatest]) };
  }
  wears(suit: number): boolean {
    return this.fighter.suits?.has(suit) ?? false;
  }
  get alive(): boolean {
    return this.hp > 0 && !this.left;
  }
  get wounded(): boolean {
    return this.alive && this.hp < this.maxHp;
  }
  get stunned(): boolean {
    return this.buffs.some(({ effect }) => effect.value === Value.stun);
  }
  get shield(): number {
    return this.buffs.reduce((sum, { effect, points }) => sum + (effect.value === Value.shield ? points : 0), 0);
  }
  /** The oldest shield takes a blow first; answers how much all of them took. */
  absorb(damage: number): number {
    let left = damage;
    for (const buff of this.buffs) {
      if (buff.effect.value !== Value.shield) continue;
      const taken = Math.min(buff.points, left);
      buff.points -= taken;
      left -= taken;
    }
    return damage - left;
  }
  get attack(): number {
    const share = 1 + this.suited.cheered + this.changed(Value.attack);
    let points = 0;
    for (const { effect, points: more } of this.buffs) if (effect.value === Value.attack && !effect.percent) points += more;
    return this.fighter.attributes.iattack * share + points;
  }
  get speed(): number {
    return this.fighter.attributes.ispeed * (1 - this.suited.slowed + this.changed(Value.speed));
  }

  /** Defence against a profession: those who assist strike within. */
  defenceAgainst(profession: number): number {
    const { idefence, imdefence } = this.fighter.attributes;
    const hardened = this.wears(Suit.iron) ? Strength.iron.each * Math.min(Strength.iron.most, this.suited.blows) : 0;
    return (profession === 3 ? imdefence : idefence) * Math.max(0, 1 + hardened + this.changed(Value.defence));
  }

  /** How much lasting effects change a value, in parts of one. */
  changed(value: number): number {
    let sum = 0;
    for (const { effect } of this.buffs) if (effect.value === value && effect.percent) sum += effect.amount / 10_000;
    return Math.max(-0.8, sum);
  }

  /** A new effect of the same skill takes the place of the old one. */
  take(buff: Buff): void {
    const isOld = ({ skill, effect }: Buff) => skill.id === buff.skill.id && effect.slot === buff.effect.slot;
    this.buffs = [...this.buffs.filter((held) => !isOld(held)), buff];
  }
}

/** Attributes that the formation gives to a place. */
function formationAt(team: Team, place: number): Bonus[] {
  const { id, level } = team.formation ?? { id: 0, level: 1 };
  const row = byKey('t_aura_lvl', 'aura_id', 'lvl').get(1000 * id + level);
  const column = ['first', 'second', 'third', 'fourth', 'fifth'][place - 1];
  return pairs(row?.[`${column}_attr`]);
}

export const unitsOf = (team: Team): Unit[] =>
  team.fighters.map((fighter, i) => new Unit(fighter, i + 1, formationAt(team, fighter.place ?? i + 1)));

/** How much more a formation's people hurt another's, in parts of one. */
export function counters(ours: Team, theirs: Team): number {
  const row = byKey('t_aura_base').get(ours.formation?.id ?? 0);
  return (new Map(pairs(row?.counter_rate)).get(theirs.formation?.id ?? 0) ?? 0) / 10_000;
}
