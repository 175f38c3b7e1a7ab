import { ADVANTAGE, beats } from '../../src/battle/elements';
import {
  AO_BEAUTY,
  AO_BEAUTY_BATTLE_FIELD,
  AO_BUFF,
  AO_CHASE,
  AO_FORCE_DEAD,
  AO_GENERAL,
  AO_HEALS,
  AO_HEALS_MULTI,
  AO_LEAVE,
  AO_REBOUND,
  AO_RESURRECT_MULTI,
  ATTACK_ACT_AID,
  ATTACK_ACT_FENSHEN,
  ATTACK_ACT_MULTIDAMAGE,
  ATTACK_ACT_SELF,
  ATTACK_ACT_SHAREDAMAGE,
  create,
  DIRECT_OTHER,
  DIRECT_SELF,
  INBATTLE_BOTH,
  INBATTLE_SELF,
  type MessageInitShape,
  PK_RET_FAIL,
  PK_RET_WIN,
  type TAttackDataSchema,
  type TAttackObjSchema,
  type TOneRoundDataSchema,
  type TPKReport,
  TPKReportSchema,
  type TPkUserProfileSchema,
} from '../../src/proto';
import { type Random, randomFrom } from '../store/random';
import { byKey, num } from '../store/tables';
import type { Team } from './fighter';
import { amongBooks, areFriends, type Effect, type Skill, skillAt, Trigger, Value } from './skills';
import { Strength, Suit } from './suits';
import { type Buff, counters, FIRST_ANGER, FULL_ANGER, type Unit, unitsOf } from './unit';

/**
 * The rules of a battle. Two teams send one fighter each; the faster one begins each turn; who falls makes room for the
 * next of his team, and the winner stays with what life he has left. Water beats fire, fire wood, wood water. Blows build
 * up anger, and full anger lets a general do his best. What a skill does besides lasts for as many turns as its text says.
 */

type Attack = MessageInitShape<typeof TAttackDataSchema>;
type Touched = MessageInitShape<typeof TAttackObjSchema>;

/** Only the right side brings in somebody new; the protocol has no name for it. */
const INBATTLE_OTHER = 3;

/** Share of the attack that a plain blow takes from somebody without any defence. */
const BLOW = 0.42;
const SPREAD = 0.1;
const ANGER = { acting: 22, hurt: 16 };
const CHANCE = { critical: 0.1, dodge: 0.05, help: 0.12, share: 0.1, friend: 0.2, most: 0.6 };
const CRITICAL = 1.5;
/** From this turn of a duel on each blow is harder than the last, so that every duel ends. */
const PATIENCE = 8;
/** After this turn of a duel whoever has the smaller share of his life left leaves the stage. */
const LAST_TURN = 20;
const WOOD = 3;
const CHASE = 0.5;
const SHARED = 0.4;
const SPLASH = 0.3;
/** Battlefields of the beauties; the third is the lotus. */
const [METEORS, TROUPE] = [1, 2];

interface Change {
  hp?: number;
  shield?: number;
  anger?: number;
}

interface Blow {
  readonly target: Unit;
  readonly damage: number;
  readonly critical: boolean;
  readonly skill?: Skill;
  /** What it does to the anger of whoever it was meant for, besides the usual. */
  readonly anger: number;
}

interface Side {
  readonly direct: number;
  readonly team: Team;
  readonly units: readonly Unit[];
  /** The fighter who is in the duel now. */
  current: Unit;
  readonly counter: number;
  won: number;
}

/** Effects that last for so many of the foe's turns; all others last for turns of their holder. */
const guards: ReadonlySet<number> = new Set([Value.defence, Value.dodge, Value.avoided, Value.shield, Value.rebound]);

class Battle {
  private turn = 0;
  private attacks: Attack[] = [];
  /** Who acts first in this turn. */
  private leader: Unit | null = null;
  /** The blow that is struck now finds no shield. */
  private pierces = false;
  /** The blow that is struck now answers another one. */
  private answers = false;

  constructor(
    private readonly left: Side,
    private readonly right: Side,
    private readonly random: Random,
  ) {}

  fight(): TPKReport {
    const { left, right } = this;
    const rounds: MessageInitShape<typeof TOneRoundDataSchema>[] = [];
    for (const side of [left, right]) this.openSuits(side);
    let enters = INBATTLE_BOTH;
    while (left.current.alive && right.current.alive) {
      const [shinipos, shpaspos] = [left.current.place, right.current.place];
      const turns = this.duel(enters === INBATTLE_BOTH && rounds.length === 0);
      const leftWon = left.current.alive;
      const winner = leftWon ? left : right;
      winner.won++;
      this.attacks = turns.at(-1)!;
      this.shakeOff(winner);
      winner.current.suited.eager = winner.current.wears(Suit.wind) && this.random() < Strength.wind;
      rounds.push({
        shinipos,
        shpaspos,
        shentertype: enters,
        shpkret: leftWon ? PK_RET_WIN : PK_RET_FAIL,
        vpksingle: turns.map((vattack) => ({ vattack, iattacklen: vattack.length })),
        ipksinglelen: turns.length,
        shiniwinscore: left.won,
        shpaswinscore: right.won,
      });
      const [leftFell, rightFell] = [!left.current.alive, !right.current.alive];
      for (const side of [left, right]) this.stepForward(side);
      enters = leftFell && rightFell ? INBATTLE_BOTH : leftFell ? INBATTLE_SELF : INBATTLE_OTHER;
    }
    return create(TPKReportSchema, {
      vinigenerals: left.units.map(profileOf),
      vpasgenerals: right.units.map(profileOf),
      shpkret: left.current.alive ? PK_RET_WIN : PK_RET_FAIL,
      vonerounddata: rounds,
      stiniauradb: auraOf(left.team),
      stpasauradb: auraOf(right.team),
      iinicareerlv: left.team.career ?? 0,
      ipascareerlv: right.team.career ?? 0,
      iinibeautybattleid: left.team.battlefield ?? 0,
      ipasbeautybattleid: right.team.battlefield ?? 0,
    });
  }

  /** One fighter of each side, until one of them lies down for good. */
  private duel(first: boolean): Attack[][] {
    const turns = this.enter();
    const last = this.right.current.fighter.turns ?? LAST_TURN;
    for (this.turn = 1; this.left.current.alive && this.right.current.alive; this.turn++) {
      const lead = this.left.current.speed - this.right.current.speed || this.random() - 0.5;
      const fast = lead > 0 ? this.left : this.right;
      this.leader = fast.current;
      for (const side of [fast, this.opposite(fast)]) {
        this.attacks = [];
        if (first && this.turn === 1) this.battlefield(side);
        if (side.current.alive && this.opposite(side).current.alive) this.act(side);
        if (this.attacks.length) turns.push(this.attacks);
      }
      if (this.turn >= last && this.left.current.alive && this.right.current.alive) turns.push(this.leave());
    }
    return turns;
  }

  /** Ends a duel that nobody wins by force. */
  private leave(): Attack[] {
    const share = ({ current }: Side) => (current.fighter.stays ? 2 : current.hp / current.maxHp);
    const side = share(this.left) < share(this.right) ? this.left : this.right;
    const unit = side.current;
    this.attacks = [];
    this.record(side, side, { shinitype: AO_LEAVE, stiniobj: this.touch(unit, {}), vpasobj: [this.touch(unit, {})] });
    unit.left = true;
    return this.attacks;
  }

  /** What suits do for the whole battle. */
  private openSuits(side: Side): void {
    const foes = this.opposite(side).units;
    const worn = (suit: number) => side.units.some((unit) => unit.wears(suit));
    if (worn(Suit.sand)) {
      const fastest = foes.reduce((a, b) => (b.speed > a.speed ? b : a));
      fastest.suited.slowed = Strength.sand;
    }
    if (worn(Suit.tide)) {
      const weakest = side.units.reduce((a, b) => (b.hp < a.hp ? b : a));
      weakest.suited.shield = Math.round(weakest.maxHp * Strength.tide.ofLife);
    }
  }
  /** Two step up to each other; suits may already do something before the first turn. */
  private enter(): Attack[][] {
    const turns: Attack[][] = [];
    this.turn = 1;
    this.leader = null;
    for (const side of [this.left, this.right]) {
      const unit = side.current;
      const foe = this.opposite(side).current;
      if (!unit.alive || !foe.alive) continue;
      this.attacks = [];
      if (unit.wears(Suit.masks)) unit.copyBonus(foe);
      if (unit.suited.shield) {
        const effect = { ...PLAIN_EFFECT, value: Value.shield, turns: Strength.tide.turns };
        const buff: Buff = { skill: PLAIN, effect, points: unit.suited.shield, turns: effect.turns, fresh: false };
        unit.take(buff);
        this.tell(side, buff, { shield: buff.points });
        unit.suited.shield = 0;
      }
      if (unit.suited.eager) this.strike(side);
      unit.suited.eager = false;
      if (this.attacks.length) turns.push(this.attacks);
    }
    return turns;
  }
  /** A suit heals its wearer. */
  private heal(side: Side, share: number): void {
    const unit = side.current;
    this.record(side, side, {
      shinitype: AO_HEALS,
      stiniobj: standing(unit),
      vpasobj: [this.touch(unit, { hp: Math.round(unit.maxHp * share) })],
    });
  }

  private opposite(side: Side): Side {
    return side === this.left ? this.right : this.left;
  }

  /** What the other had done to him leaves the winner. */
  private shakeOff(side: Side): void {
    const unit = side.current;
    for (const buff of unit.buffs.filter(({ effect }) => effect.onFoe)) {
      buff.turns = 0;
      this.tell(side, buff, {});
    }
    unit.buffs = unit.buffs.filter(({ turns }) => turns > 0);
  }
  /** Somebody new comes in the place of whoever fell. */
  private stepForward(side: Side): void {
    if (side.current.alive) return;
    side.current.buffs = [];
    side.current = side.units.find((unit) => unit.alive) ?? side.current;
  }

  // A turn

  private act(side: Side): void {
    const [unit, foes] = [side.current, this.opposite(side)];
    unit.steady = unit.stunned;
    if (!unit.stunned) {
      const skill = this.choose(side);
      if (skill && !skill.aimsAtFoe) this.help(side, skill, AO_GENERAL);
      else this.strike(side, skill);
      if (unit.alive && foes.current.alive) this.beautyActs(side);
      if (!skill && unit.alive && foes.current.alive) this.chase(side);
    }
    if (unit.alive && foes.current.alive) this.lapse(side);
  }

  private mayCome({ trigger, turn }: Skill): boolean {
    return trigger === Trigger.turn && (turn === 0 || (turn === 1 ? this.turn === 1 : this.turn >= turn));
  }
  /** What is certain comes first, then the general's best, then what luck brings; undefined for a plain blow. */
  private choose(side: Side): Skill | undefined {
    const { current, units } = side;
    const together = ({ partner }: Skill) => !partner || units.some((unit) => unit.alive && unit.fighter.general === partner);
    const { skills } = current.fighter;
    const theirs = this.opposite(side).current.fighter.skills;
    const ready = skills
      .filter((skill) => this.mayCome(skill) && together(skill))
      .map((skill) => amongBooks(skill, skills, theirs));
    const others = ready.filter(({ needsAnger }) => !needsAnger);
    return (
      others.find(({ chance }) => chance >= 1) ??
      (current.anger >= FULL_ANGER ? ready.find(({ needsAnger }) => needsAnger) : undefined) ??
      others.find(({ chance }) => this.random() < chance)
    );
  }

  /** Lasting effects do their work at the end of the turns that they count, and run out. */
  private lapse(side: Side): void {
    for (const holder of [side, this.opposite(side)]) {
      const unit = holder.current;
      for (const buff of unit.buffs.filter(({ effect }) => guards.has(effect.value) === (holder !== side))) {
        if (!unit.alive) break;
        if (buff.fresh) buff.fresh = false;
        else this.wear(holder, buff);
      }
      unit.buffs = unit.buffs.filter(({ turns }) => turns > 0);
    }
    this.layDown(side);
  }
  private wear(side: Side, buff: Buff): void {
    buff.turns--;
    const { value, onFoe } = buff.effect;
    const isBurn = value === Value.life && onFoe && buff.points < 0;
    const left = isBurn && side.current.wears(Suit.well) ? Math.round(buff.points * Strength.well) : buff.points;
    if (value === Value.shield && !buff.turns) buff.points = 0;
    this.tell(side, buff, { hp: value === Value.life ? left : 0, shield: value === Value.shield ? buff.points - left : 0 });
  }
  private tell(side: Side, { skill, effect, turns }: Buff, change: Change): void {
    const unit = side.current;
    const target = this.touch(unit, change);
    this.record(side, side, {
      shinitype: AO_BUFF,
      iskillid: skill.id,
      shskilllvl: skill.level,
      shturn: turns,
      stiniobj: standing(unit, effect.slot),
      vpasobj: [target],
    });
  }

  /** A blow or a skill at whoever stands opposite. */
  private strike(side: Side, skill?: Skill): void {
    const foes = this.opposite(side);
    const [actor, target] = [side.current, foes.current];
    const isSure = actor.suited.missed && actor.wears(Suit.steelyard);
    actor.suited.missed = !skill && !isSure && this.random() < dodgeOf(actor, target);
    if (actor.suited.missed) return this.miss(side);
    const { damage, critical } = this.force(side, skill);
    this.pierces = actor.wears(Suit.shadow);
    const [reflected, before] = [target.changed(Value.rebound), target.hp];
    const wood = skill !== undefined && target.fighter.element === WOOD && this.random() < dodgeOf(actor, target);
    const resists = !wood && this.resists(target, skill);
    const { self, foe, slots } = this.apply(actor, wood ? undefined : target, skill, { resists });
    const { act, touched } = wood
      ? { act: ATTACK_ACT_FENSHEN, touched: [this.touch(target, {})] }
      : this.hit(side, { target, damage, critical, skill, anger: foe });
    this.pierces = false;
    if (target.hp < before) target.suited.blows++;
    const spent = skill?.needsAnger ? FULL_ANGER : 0;
    this.record(side, foes, {
      shinitype: AO_GENERAL,
      iskillid: skill?.id ?? 0,
      shskilllvl: skill?.level,
      isupgeneral: skill?.partner || undefined,
      shacttype: act,
      shimmunecontrol: resists ? 1 : undefined,
      vtrigbuff: slots,
      stiniobj: this.touch(actor, { ...self, anger: self.anger + ANGER.acting - spent }),
      vpasobj: touched,
    });
    this.rebound(foes, side, (before - target.hp) * reflected);
    this.fall(foes);
    this.fall(side);
    if (target.hp < before) this.afterBlow(side, actor, target, critical);
  }
  private miss(side: Side): void {
    const foes = this.opposite(side);
    this.record(side, foes, {
      shinitype: AO_GENERAL,
      iskillid: -1,
      stiniobj: this.touch(side.current, { anger: ANGER.acting }),
      vpasobj: [this.touch(foes.current, {})],
    });
    if (foes.current.wears(Suit.moon) && foes.current.wounded) this.heal(foes, Strength.moon);
  }
  /** How hard a blow is. Luck makes some of them critical; the first of these in a turn is softened by padding. */
  private force(side: Side, skill: Skill | undefined): { damage: number; critical: boolean } {
    const [actor, target] = [side.current, this.opposite(side).current];
    const critical = this.random() < criticalOf(actor, target);
    const softened = target.wears(Suit.padded) && target.struckIn !== this.turn ? Strength.padded : 1;
    if (critical) target.struckIn = this.turn;
    const harder = critical ? (CRITICAL + actor.fighter.attributes.icritdamage / 10_000) * softened : 1;
    return { damage: Math.round(this.damage(side, actor, target, skill?.hurt ?? 1, skill?.piercing ?? 0) * harder), critical };
  }
  /** Whoever was held in his last turn isn't held again at once, and the tenacious shake it off now and then. */
  private resists({ steady, fighter }: Unit, skill: Skill | undefined): boolean {
    if (!skill?.effects.some(({ value, onFoe }) => onFoe && value === Value.stun)) return false;
    const { itenacity } = fighter.attributes;
    return steady || (itenacity > 0 && this.random() < Math.min(CHANCE.most, itenacity / 10_000));
  }
  /** What suits make of a blow that has hit. */
  private afterBlow(side: Side, actor: Unit, target: Unit, critical: boolean): void {
    const foes = this.opposite(side);
    if (critical && actor.wears(Suit.candle)) {
      for (const friend of side.units)
        if (Math.abs(friend.place - actor.place) === 1) friend.suited.cheered = Math.max(friend.suited.cheered, Strength.candle);
    }
    if (foes.current !== target || !target.alive || !actor.alive) return;
    const { patches, stove } = Strength;
    if (target.wears(Suit.patches) && !target.suited.healed && target.hp < target.maxHp * patches.below) {
      target.suited.healed = true;
      this.heal(foes, patches.heals);
    }
    if (actor.wears(Suit.stove) && this.random() < stove.chance) {
      const effect = { ...PLAIN_EFFECT, slot: 1, value: Value.life, onFoe: true, turns: stove.turns };
      target.take({ skill: PLAIN, effect, points: -Math.round(actor.attack * stove.ofAttack), turns: stove.turns, fresh: false });
    }
    // An answer isn't answered.
    if (!critical || !target.wears(Suit.plea) || this.answers) return;
    this.answers = true;
    this.strike(foes);
    this.answers = false;
  }

  /** Decides who takes a blow: the one it was meant for, a friend who steps in, or several. */
  private hit(side: Side, { target, damage, critical, skill, anger }: Blow): { act: number | undefined; touched: Touched[] } {
    const meets = (unit: Unit, hurt: number, more = 0): Touched => ({
      ...this.touch(unit, { hp: -hurt, anger: ANGER.hurt + more }),
      bcritical: critical,
    });
    // What reaches those who wait never kills them.
    const partFor = (unit: Unit, share: number) => Math.min(Math.round(damage * share), unit.hp - 1);
    const waiting = this.opposite(side).units.filter((unit) => unit.alive && unit !== target);
    const guard = waiting.find((unit) => unit.fighter.profession === 2 && unit.hp > damage * 1.5);
    const ipasskill = guard?.fighter.skills.find(({ great }) => !great)?.id;
    const luck = this.random();
    if (guard && ipasskill && !skill && luck < CHANCE.help)
      return { act: ATTACK_ACT_AID, touched: [{ ...meets(guard, damage), ipasskill }] };
    if (guard && ipasskill && luck > 1 - CHANCE.share && damage < target.hp) {
      const part = partFor(guard, SHARED);
      const main = { ...meets(target, damage - part, anger), ipasskill };
      return { act: ATTACK_ACT_SHAREDAMAGE, touched: [main, this.touch(guard, { hp: -part })] };
    }
    const main = meets(target, damage, anger);
    // A skill of two partners also hurts all who wait, the river suit only the next of them.
    const river = skill && side.current.wears(Suit.river) ? waiting.slice(0, 1) : [];
    const [reached, share] = skill?.partner ? [waiting, SPLASH] : [river, Strength.river];
    const others = reached.map((unit) => this.touch(unit, { hp: -partFor(unit, share) }));
    return { act: others.length ? ATTACK_ACT_MULTIDAMAGE : undefined, touched: [main, ...others] };
  }

  private damage(side: Side, actor: Unit, target: Unit, ratio: number, piercing: number): number {
    const { profession, element, attributes } = actor.fighter;
    const defence = Math.max(0, target.defenceAgainst(profession) * (1 - piercing) - attributes.ipenetrate);
    const attack = actor.attack;
    const advantage = beats(element, target.fighter.element) ? ADVANTAGE : 0;
    const first = actor === this.leader && actor.wears(Suit.watch) ? Strength.watch : 0;
    const added = 1 + advantage + first + side.counter + attributes.iaddharm / 10_000 + actor.changed(Value.harm);
    const friends = this.opposite(side).units.filter((unit) => unit !== target && unit.alive);
    const covered = friends.some((unit) => unit.wears(Suit.umbrella)) ? Strength.umbrella : 0;
    const avoided = 1 - Math.min(0.75, covered + target.fighter.attributes.idecharm / 10_000 + target.changed(Value.avoided));
    const impatience = 1.25 ** Math.max(0, this.turn - PATIENCE);
    const spread = 1 + SPREAD * (2 * this.random() - 1);
    const plain = (BLOW * ratio * attack * attack) / Math.max(1, attack + 1.5 * defence);
    const least = target.fighter.turns ? 1 : target.maxHp * 0.01;
    return Math.max(least, plain * Math.max(0.1, added) * avoided * spread) * impatience;
  }

  // What skills do besides

  /** Lets the effects of a skill take hold: what they do to the actor at once, to the foe's anger, and which worked. */
  private apply(
    actor: Unit,
    target: Unit | undefined,
    skill: Skill | undefined,
    { resists = false, fresh = true, more = 0 } = {},
  ): { self: Required<Change>; foe: number; slots: number[] } {
    const self: Required<Change> = { hp: 0, shield: 0, anger: 0 };
    let foe = 0;
    const slots: number[] = [];
    for (const plain of skill?.effects ?? []) {
      const unit = plain.onFoe ? target : actor;
      if (plain.revives || !unit || (resists && plain.value === Value.stun)) continue;
      const effect = takingHold(plain, unit, more);
      if (!effect) continue;
      const { value, onFoe, turns, slot } = effect;
      slots.push(slot);
      const points = pointsOf(effect, actor);
      const shield = unit.shield;
      // This turn doesn't count any more.
      const begun = guards.has(value) === onFoe;
      if (turns) unit.take({ skill: skill!, effect, points, turns, fresh: fresh && begun });
      if (onFoe) foe += value === Value.anger ? points : 0;
      else {
        self.shield += unit.shield - shield;
        if (value === Value.anger) self.anger += points;
        if (value === Value.life && !turns) self.hp += points;
      }
    }
    return { self, foe, slots };
  }

  /** A skill for one's own good. */
  private help(side: Side, skill: Skill, kind: number, caster?: number): void {
    const unit = side.current;
    const { self, slots } = this.apply(unit, undefined, skill);
    const earned = kind === AO_GENERAL ? ANGER.acting - (skill.needsAnger ? FULL_ANGER : 0) : 0;
    // When a beauty heals, she heals every wounded friend.
    const wounded = caster && self.hp ? side.units.filter((friend) => friend !== unit && friend.wounded) : [];
    const others = wounded.map((friend) => this.touch(friend, { hp: self.hp }, unit));
    this.record(side, side, {
      shinitype: others.length ? AO_HEALS_MULTI : kind,
      iskillid: skill.id,
      shskilllvl: skill.level,
      shacttype: ATTACK_ACT_SELF,
      vtrigbuff: slots,
      stiniobj: standing(unit, caster),
      vpasobj: [this.touch(unit, { ...self, anger: self.anger + earned }), ...others],
    });
  }

  /** The beauty lends a hand now and then. */
  private beautyActs(side: Side): void {
    const { current } = side;
    const skill = current.fighter.beautySkills.find((each) => this.mayCome(each) && this.random() < each.chance);
    if (!skill) return;
    const caster = current.fighter.beauty;
    // A skill that only heals is played without her gesture.
    const onlyHeals = skill.effects.every(({ value, turns }) => value === Value.life && !turns);
    if (!skill.aimsAtFoe) return this.help(side, skill, onlyHeals ? AO_HEALS : AO_BEAUTY, caster);
    const foes = this.opposite(side);
    const target = foes.current;
    const damage = Math.round(this.damage(side, current, target, skill.hurt, skill.piercing));
    const [reflected, before] = [target.changed(Value.rebound), target.hp];
    const resists = this.resists(target, skill);
    const { self, foe, slots } = this.apply(current, target, skill, { resists });
    const { imodangry } = this.touch(current, { anger: self.anger });
    this.record(side, foes, {
      shinitype: AO_BEAUTY,
      iskillid: skill.id,
      shskilllvl: skill.level,
      shimmunecontrol: resists ? 1 : undefined,
      vtrigbuff: slots,
      stiniobj: { ...standing(current, caster), imodangry },
      vpasobj: [this.touch(target, { hp: -damage, anger: ANGER.hurt + foe })],
    });
    // Her name has been told.
    if (self.hp || self.shield) {
      const given = this.touch(current, { hp: self.hp, shield: self.shield });
      this.record(side, side, {
        shinitype: AO_HEALS,
        stiniobj: standing(current, caster),
        vpasobj: [given],
      });
    }
    this.rebound(foes, side, (before - target.hp) * reflected);
    this.fall(foes);
    this.fall(side);
  }

  /** A friend who is waiting adds a blow of his own. */
  private chase(side: Side): void {
    const { current, units } = side;
    const friend = units.find(
      (unit) => unit.alive && unit !== current && areFriends(unit.fighter.general, current.fighter.general),
    );
    const skill = friend?.fighter.skills[0];
    if (!friend || !skill || this.random() >= CHANCE.friend) return;
    const foes = this.opposite(side);
    const damage = Math.round(this.damage(side, friend, foes.current, CHASE, 0));
    this.record(side, foes, {
      shinitype: AO_CHASE,
      iskillid: skill.id,
      shskilllvl: skill.level,
      isupgeneral: friend.fighter.general,
      shsupgeneralskinid: friend.fighter.skin,
      stiniobj: standing(current),
      vpasobj: [this.touch(foes.current, { hp: -damage }, friend)],
    });
    this.fall(foes);
  }

  /** Part of what has just hurt somebody comes back, while both stand. */
  private rebound(from: Side, to: Side, share: number): void {
    const held = from.current.buffs.find(({ effect }) => effect.value === Value.rebound);
    const damage = Math.round(share);
    if (!held || damage < 1 || !from.current.alive || !to.current.alive) return;
    this.record(from, to, {
      shinitype: AO_REBOUND,
      iskillid: held.skill.id,
      shskilllvl: held.skill.level,
      stiniobj: standing(from.current),
      vpasobj: [this.touch(to.current, { hp: -damage })],
    });
  }

  /** The troupe of beauties opens the battle; the more of them the leader has courted, the stronger. */
  private battlefield(side: Side): void {
    const row = byKey('t_beauty_battlefield').get(side.team.battlefield ?? 0);
    const foes = this.opposite(side);
    if (!row || !side.current.alive || !foes.current.alive) return;
    const [unit, target] = [side.current, foes.current];
    const kind = num(row.battle_id);
    const most = num(row.max_value) || Number.POSITIVE_INFINITY;
    const more = Math.min(Math.max(0, (side.team.courted ?? 0) - num(row.study_condition)) * num(row.external_value), most);
    const record = {
      shinitype: AO_BEAUTY_BATTLE_FIELD,
      iskillid: kind,
      shskilllvl: 1,
      stiniobj: standing(unit),
    };
    const skill = skillAt(kind === METEORS ? 0 : kind === TROUPE ? 2001 : 2002, 1);
    const given = skill && side.units.map((friend) => this.apply(friend, undefined, skill, { fresh: false, more }).slots)[0];
    if (kind === METEORS) {
      // Meteors hit everybody, but kill only the one who fights.
      const hit = foes.units.filter(({ alive }) => alive).sort((a, b) => Number(b === target) - Number(a === target));
      const each = Math.round((Math.min(num(row.base_value) + more, most) * num(row.pvp_damage_ratio)) / 10_000 / hit.length);
      const vpasobj = hit.map((foe) => this.touch(foe, { hp: -(foe === target ? each : Math.min(each, foe.hp - 1)) }));
      this.record(side, foes, { ...record, shacttype: ATTACK_ACT_MULTIDAMAGE, vpasobj });
    } else if (skill?.aimsAtFoe) {
      const damage = Math.round(this.damage(side, unit, target, skill.hurt, 0));
      this.record(side, foes, { ...record, vpasobj: [this.touch(target, { hp: -damage })], vtrigbuff: given });
    } else this.record(side, side, { ...record, vpasobj: [this.touch(unit, {})], vtrigbuff: given });
    this.layDown(foes);
  }

  /** Battlefields and lasting effects leave whoever they kill standing. */
  private layDown(side: Side): void {
    const unit = side.current;
    if (unit.alive) return;
    this.record(side, side, {
      shinitype: AO_FORCE_DEAD,
      stiniobj: standing(unit),
      vpasobj: [this.touch(unit, {})],
    });
    this.fall(side);
  }

  /** Somebody who has lost all life may get up once more: by himself, or because his beauty won't have it. */
  private fall(side: Side): void {
    const unit = side.current;
    if (unit.alive) return;
    const rises = (skills: readonly Skill[], trigger: number) =>
      skills.find((skill) => skill.trigger === trigger && !unit.risenBy.has(skill.id) && this.random() < skill.chance);
    const own = rises(unit.fighter.skills, Trigger.falls);
    const hers = own ?? rises(unit.fighter.beautySkills, Trigger.guardedFalls);
    const effect = hers?.effects.find(({ revives }) => revives);
    if (!hers || !effect) return;
    unit.risenBy.add(hers.id);
    unit.buffs = [];
    const life = Math.max(1, Math.round((unit.maxHp * effect.amount) / 10_000));
    unit.hp = life;
    unit.heals += life;
    this.record(side, side, {
      shinitype: AO_RESURRECT_MULTI,
      iskillid: hers.id,
      shskilllvl: hers.level,
      stiniobj: standing(unit, own ? undefined : unit.fighter.beauty),
      vpasobj: [{ ...standing(unit), imodhp: life }],
    });
  }

  // Keeping the books

  /** Changes a unit and says what has changed; its shields have changed already, but for what they take of the damage. */
  private touch(unit: Unit, { hp = 0, shield = 0, anger = 0 }: Change, by?: Unit): Touched {
    const taken = hp < 0 && !this.pierces ? unit.absorb(-hp) : 0;
    const before = { hp: unit.hp, anger: unit.anger };
    unit.hp = Math.max(0, Math.min(unit.maxHp, unit.hp + hp + taken));
    if (!unit.hp && before.hp && unit.wears(Suit.chains) && !unit.suited.saved) {
      unit.suited.saved = true;
      unit.hp = 1;
    }
    unit.anger = Math.max(0, Math.min(FULL_ANGER, unit.anger + anger));
    if (hp > 0) (by ?? unit).heals += unit.hp - before.hp;
    if (hp < 0) {
      unit.lost += before.hp - unit.hp;
      this.credit(unit, before.hp - unit.hp, by);
    }
    return {
      ...standing(unit),
      imodhp: unit.hp - before.hp,
      imodshield: shield - taken,
      imodangry: unit.fighter.beauty ? unit.anger - before.anger : 0,
      bcritical: false,
    };
  }

  /** Damage counts for whoever stands opposite, unless somebody else did it. */
  private credit(hurt: Unit, damage: number, by?: Unit): void {
    const side = this.left.units.includes(hurt) ? this.right : this.left;
    (by ?? side.current).damage += damage;
  }

  private record(actor: Side, targets: Side, attack: Attack): void {
    this.attacks.push({
      shiniside: actor.direct,
      shpasside: targets.direct,
      ipasobjlen: attack.vpasobj?.length ?? 0,
      ...attack,
    });
  }
}

/** What suits do bears no skill's name. */
const PLAIN: Skill = {
  id: 0,
  level: 1,
  great: false,
  needsAnger: false,
  trigger: Trigger.turn,
  chance: 0,
  turn: 0,
  aimsAtFoe: false,
  hurt: 0,
  piercing: 0,
  partner: 0,
  effects: [],
};
const PLAIN_EFFECT: Effect = {
  slot: 0,
  value: Value.life,
  onFoe: false,
  revives: false,
  amount: 0,
  percent: false,
  ofAttack: false,
  turns: 0,
};

const chance = (plain: number, more: number, less: number, level: number, rate: number): number =>
  Math.max(0.02, Math.min(CHANCE.most, plain + (more - less) / (200 + 40 * level) + rate));

const dodgeOf = (actor: Unit, target: Unit): number => {
  const [a, t] = [actor.fighter.attributes, target.fighter.attributes];
  const mist = target.wears(Suit.mist) ? Strength.mist : 0;
  const rate = mist + (t.idodgerate - a.ihitrate) / 10_000 + target.changed(Value.dodge) - actor.changed(Value.accuracy);
  return chance(CHANCE.dodge, t.idodge, a.ihit, target.fighter.level, rate);
};

const criticalOf = (actor: Unit, target: Unit): number => {
  const [a, t] = [actor.fighter.attributes, target.fighter.attributes];
  const rate = (a.icriticalrate - t.icritblockrate) / 10_000 + actor.changed(Value.critical);
  return chance(CHANCE.critical, a.icritical, t.icritblock, actor.fighter.level, rate);
};

/** What of an effect takes hold of somebody, who may shake hindrances off sooner; undefined for nothing. */
function takingHold(effect: Effect, unit: Unit, more: number): Effect | undefined {
  const isHindrance = effect.onFoe && (effect.value === Value.stun || effect.value === Value.speed);
  const turns = effect.turns - Number(isHindrance && effect.turns > 0 && unit.wears(Suit.fur));
  return effect.turns && !turns ? undefined : { ...effect, amount: effect.amount + more, turns };
}

/** What an effect comes to in points; shares count from the attack of whoever causes it. */
function pointsOf(effect: Effect, actor: Unit): number {
  if (effect.ofAttack) return Math.round((actor.attack * effect.amount) / 10_000);
  return effect.percent ? 0 : effect.amount;
}

const auraOf = (team: Team) => ({ iid: team.formation?.id ?? 0, shlvl: team.formation?.level ?? 1 });

const profileOf = ({ fighter, maxHp, damage, heals }: Unit): MessageInitShape<typeof TPkUserProfileSchema> => ({
  igeneralid: fighter.general,
  ihp: maxHp,
  shlvl: fighter.level,
  ibeautyid: fighter.beauty,
  iscore: fighter.score,
  shiniangry: fighter.beauty ? FIRST_ANGER : 0,
  smonstername: fighter.name,
  icountdamage: damage,
  icountheals: heals,
  shqualitylvl: fighter.quality,
  imonsterid: fighter.monster,
  shbeautyshape: fighter.beautyShape,
  shskinid: fighter.skin,
});

/** Somebody in a record, by the id of the general or of whoever acts for him. */
const standing = ({ fighter, alive, place }: Unit, iid = fighter.general) => ({ iid, blive: alive, shpos: place });

const unhurt = ({ fighters }: Team): number[] => fighters.map(() => 1);

/** Fights a battle to its end. The same teams and seed, or luck, give the same report. */
export const battle = (left: Team, right: Team, seed: number | Random): TPKReport => fightOut(left, right, seed).report;

interface Outcome {
  readonly report: TPKReport;
  /** What each of the right team has left of the life with which he came, in parts of one; `own` is that of the left team. */
  readonly life: readonly number[];
  readonly own: readonly number[];
  /** What blows took from the right team, in the same parts: all of it only from those who fell, however much they healed. */
  readonly hurt: readonly number[];
}

/** The same, and in what state both teams are afterwards. */
export function fightOut(left: Team, right: Team, seed: number | Random): Outcome {
  const sideOf = (team: Team, other: Team, direct: number): Side => {
    const units = unitsOf(team);
    return { direct, team, units, current: units[0], counter: counters(team, other), won: 0 };
  };
  if (!left.fighters.length || !right.fighters.length) {
    const report = create(TPKReportSchema, { shpkret: left.fighters.length ? PK_RET_WIN : PK_RET_FAIL });
    return { report, life: unhurt(right), own: unhurt(left), hurt: right.fighters.map(() => 0) };
  }
  const theirs = sideOf(right, left, DIRECT_OTHER);
  const luck = typeof seed === 'number' ? randomFrom(seed) : seed;
  const ours = sideOf(left, right, DIRECT_SELF);
  const report = new Battle(ours, theirs, luck).fight();
  const leftOf = ({ units }: Side) => units.map(({ hp, maxHp }) => hp / maxHp);
  const hurt = theirs.units.map(({ hp, lost, maxHp }) => (hp ? Math.min(lost, maxHp - 1) / maxHp : 1));
  return { report, life: leftOf(theirs), own: leftOf(ours), hurt };
}
