/*
 * Plays staged duels through battle() with fixed luck and checks the records against the figures
 * in the skill texts of the tables. A text is cut into clauses by regular expressions, and the
 * numbers captured go to the check that belongs to the matching clause. Most checks compare the
 * duel with a reference one, either without skills or with attributes already changed by the
 * promised percentage. Later blocks cover books that know each other, tenacity and critical
 * damage, the battlefield of the beauties, and rising after a fall. The expectations rest on the
 * chosen attack, defence, speed and life, so changing those constants shifts many of them.
 */
import { describe, expect, it } from 'vitest';
import * as proto from '../../src/proto';
import { copy, create, type TAttackData, type TAttackObj, type TPkAttr, TPkAttrSchema } from '../../src/proto';
import type { Random } from '../store/random';
import { num, rows } from '../store/tables';
import { battle } from './battle';
import type { Fighter, Team } from './fighter';
import { type Skill, skillAt, Trigger, Value } from './skills';

// Every clause of every skill's text is played, and has to do what it says.

const [ATTACK, DEFENCE, SPEED, LIFE] = [1e5, 4e4, 1000, 1.2e6];
/** Lets neither blows miss nor friends step in; below it lies what a skill makes likely. */
const PLAIN = 0.5;
/**
 * Each roll gives the same number, and an event happens when its chance lies above that number. A
 * roll of 0.299 lets a 30% chance through, one of 0.301 doesn't.
 */
const luck =
  (value: number): Random =>
  () =>
    value;

/**
 * What a test wants to differ from the standard fighter. Given attributes replace the whole set,
 * so attack, defence, speed and life beside them have no effect.
 */
interface Someone {
  readonly skills?: readonly Skill[];
  readonly beautySkills?: readonly Skill[];
  readonly attack?: number;
  readonly defence?: number;
  readonly speed?: number;
  readonly life?: number;
  readonly general?: number;
  readonly attributes?: TPkAttr;
}
/**
 * The rest is spread last and therefore wins over the defaults. Even an empty list of beautySkills
 * gives him a beauty, because an empty array is truthy; some checks of anger count on that.
 */
function someone({ attack = ATTACK, defence = DEFENCE, speed = SPEED, life = LIFE, ...more }: Someone = {}): Fighter {
  const attributes = { ihp: life, iattack: attack, idefence: defence, imdefence: defence, ispeed: speed };
  return {
    general: 20099,
    name: '',
    level: 50,
    quality: 5,
    score: 1,
    monster: 0,
    skin: 0,
    beauty: more.beautySkills ? 30001 : 0,
    beautyShape: 0,
    element: 0,
    profession: 1,
    attributes: create(TPkAttrSchema, attributes),
    skills: [],
    beautySkills: [],
    ...more,
  };
}
/** The skill as it is, but used at once and only once. */
const now = (skill: Skill): Skill => ({ ...skill, needsAnger: false, chance: 1, turn: 1 });

/**
 * Ordinary blows carry a skill id of 0 or less. A negative one is a miss, which duel() counts as a
 * blow of 0 so that the turns still line up.
 */
const isBlow = ({ shinitype, iskillid }: TAttackData) => shinitype === proto.AO_GENERAL && iskillid <= 0;
/** What a target has lost, its shields included. */
const lost = ({ imodhp, imodshield }: TAttackObj) => -imodhp - Math.min(0, imodshield);

/** A duel in which the left one has just used a skill: that, and what follows. */
function duel(ours: Someone, theirs: Someone = {}, random = PLAIN, allies: readonly Fighter[] = []) {
  // One percent more speed lets the left one begin. It stands before the spread, so a test can
  // still set another speed.
  const left: Team = { fighters: [someone({ speed: 1.01 * SPEED, ...ours }), ...allies] };
  // The second foe gives skills that strike several somebody else to hit.
  const report = battle(left, { fighters: [someone(theirs), someone()] }, luck(random));
  // Just the first round is looked at. Each entry is one act, made of the records that it caused,
  // in their order.
  const acts = report.vonerounddata[0].vpksingle.map(({ vattack }) => vattack);
  const blows = (side: number) =>
    acts
      .flat()
      .filter((record) => isBlow(record) && record.shiniside === side)
      .map((record) => (record.iskillid < 0 ? 0 : lost(record.vpasobj[0])));
  return { acts, all: acts.flat(), ours: blows(proto.DIRECT_SELF), theirs: blows(proto.DIRECT_OTHER) };
}
type Duel = ReturnType<typeof duel>;

/** A skill under test, and how its owner carries it. */
interface Case {
  /**
   * Keeps its own chance and turn, unlike the copy that the owner carries, which has gone through
   * now().
   */
  readonly skill: Skill;
  readonly own: Someone;
  readonly allies: readonly Fighter[];
}
/**
 * Picks the effects with that value and on that side; those without a duration are dropped as
 * well.
 */
type Kind = readonly [value: number, onFoe: boolean];
/** With only that kind of effect, so that no other one blurs what it does. */
function caseOf(whole: Skill, kind?: Kind): Case {
  // Without a kind the skill keeps all its effects, which checks of chance, damage or healing
  // need.
  const effects = whole.effects.filter(({ value, onFoe, turns }) => !kind || (value === kind[0] && onFoe === kind[1] && turns));
  const skill = { ...whole, effects };
  // Skills from 3000 to 3999 belong to beauties and have to be carried as such.
  const byBeauty = skill.id >= 3000 && skill.id < 4000;
  const own: Someone = byBeauty ? { beautySkills: [now(skill)] } : { skills: [now(skill)] };
  // A skill that names a partner gets him as an ally, recognised by his general's id.
  return { skill, own, allies: skill.partner ? [someone({ general: skill.partner })] : [] };
}
/**
 * Without a kind, later buff records of the same skill are passed over, so that its use is found
 * and not its aftermath. If the skill never came, the result is undefined and the caller fails on
 * reading it, which counts as a wrong text.
 */
const used = ({ all }: Duel, { id }: Skill, kind?: number) =>
  all.find(
    (record) => record.iskillid === id && (kind === undefined ? record.shinitype !== proto.AO_BUFF : record.shinitype === kind),
  )!;
/** Blows after the skill: those of a beauty's general begin in the same turn, before it. */
const after = (blows: readonly number[], { own }: Case) => (own.beautySkills ? blows.slice(1) : blows);

/** The next blows are as they would be in another duel, for so many turns and no longer. */
function like(found: readonly number[], during: readonly number[], plain: readonly number[], turns: number): void {
  // For two turns the first two values come from the changed duel and the next four from the plain
  // one. Both lists must be indexed by the same turns, which is why misses stay in as 0.
  const expected = [...during.slice(0, turns), ...plain.slice(turns)].slice(0, 6);
  // A difference of 1 is allowed for rounding. Too few blows fail too, since the lengths then
  // differ.
  expect(found.slice(0, 6).map((value, i) => Math.abs(value - expected[i]) <= 1)).toEqual(expected.map(() => true));
  // Without this, an effect too small to notice would pass as if it worked.
  expect(found[0]).not.toBe(plain[0]);
}
/** With that luck only what a skill has made likelier happens, for so many turns and no longer. */
const happens = (found: readonly boolean[], turns: number) =>
  expect(found.slice(0, 5)).toEqual(Array.from({ length: 5 }, (_, i) => i < turns));

/** The turns in which it comes by itself, with that luck. */
function turnsOf({ skill, own, allies }: Case, random: number): number[] {
  // Takes the skill without now(), because its own chance and first turn are what is measured.
  const free: Someone = own.beautySkills ? { beautySkills: [skill] } : { skills: [skill] };
  // The foe's attack of 1 keeps the owner alive for many turns. Acts are counted on the owner's
  // side alone, so the index plus 1 is his turn.
  const acts = duel(free, { attack: 1 }, random, allies).acts.filter(([first]) => first!.shiniside === proto.DIRECT_SELF);
  return acts.flatMap((act, i) =>
    act.some((record) => record.iskillid === skill.id && record.shinitype !== proto.AO_BUFF) ? i + 1 : [],
  );
}

/**
 * The yardstick for everything that a skill changes: the same duel with nobody using one.
 */
const plain = duel({}, {});
/**
 * Turns a percentage into a factor: 20 gives 1.2, and -25 gives 0.75.
 */
const changed = (rate: number) => 1 + rate / 100;

type Check = (test: Case, ...figures: number[]) => void;
/**
 * Groups captured by the expression become the figures of the check, in the order of the text;
 * some texts name the turns before the percentage. The expressions are anchored, because read()
 * takes clauses off the front.
 */
const clauses: readonly [text: RegExp, check: Check, kind?: Kind][] = [
  [
    /^出手时有([\d.]+)%的机会发动/,
    (test, percent) => {
      // For 30% the rolls are 0.299 and 0.301: just below the chance it comes again and again,
      // just above it never does.
      expect(turnsOf(test, percent / 100 - 0.001).length).toBeGreaterThan(5);
      expect(turnsOf(test, percent / 100 + 0.001)).toEqual([]);
    },
  ],
  [/^第1回合必定发动/, (test) => expect(turnsOf(test, 0.999)).toEqual([1])],
  [/^第(\d)回合起/, (test, turn) => expect(turnsOf(test, 0.3)[0]).toBe(turn)],
  [
    /^造成攻击([\d.]+)%的伤害/,
    ({ skill, own, allies }, percent) => {
      // Without defence the damage follows the attack, so dividing by an ordinary blow leaves the
      // skill's percentage. The match is to within 0.05.
      const [hit] = used(duel(own, { defence: 0 }, PLAIN, allies), skill).vpasobj;
      expect(lost(hit!) / duel({}, { defence: 0 }).ours[0]).toBeCloseTo(percent / 100, 1);
    },
  ],
  [
    /^其余对手各受其中([\d.]+)%/,
    ({ skill, own, allies }, percent) => {
      // The first entry is the main target, the second one of the others, who gets his share of
      // what the first lost.
      const [hit, other] = used(duel(own, {}, PLAIN, allies), skill).vpasobj;
      expect(lost(other!) / lost(hit!)).toBeCloseTo(percent / 100, 3);
    },
  ],
  [
    /^无视对手([\d.]+)%的双防/,
    ({ skill, own, allies }, percent) => {
      // Ignoring 30% of 40000 has to equal a foe with 28000 and the same skill without piercing.
      // Both go through the same rounding, so the values must match exactly.
      const soft = { defence: DEFENCE * changed(-percent) };
      const open = { ...skill, piercing: 0 };
      const [hit, same] = [duel(own, {}, PLAIN, allies), duel(caseOf(open).own, soft, PLAIN, allies)];
      expect(lost(used(hit, skill).vpasobj[0])).toBe(lost(used(same, skill).vpasobj[0]));
    },
  ],
  [
    /^并使对手双防降低([\d.]+)%，持续(\d)回合/,
    (test, percent, turns) => {
      // The reference foe has the lowered defence from the start; like() then takes his values for
      // the turns of the effect and the plain ones afterwards.
      const soft = duel({}, { defence: DEFENCE * changed(-percent) });
      like(after(duel(test.own, {}, PLAIN, test.allies).ours, test), soft.ours, plain.ours, turns);
    },
    [Value.defence, true],
  ],
  [
    /^并使对手攻击降低([\d.]+)%，持续(\d)回合/,
    ({ own, allies }, percent, turns) =>
      like(duel(own, {}, PLAIN, allies).theirs, duel({}, { attack: ATTACK * changed(-percent) }).theirs, plain.theirs, turns),
    [Value.attack, true],
  ],
  [
    /^并使对手速度降低([\d.]+)%，持续(\d)回合/,
    ({ own, allies }, percent, turns) => {
      // The foe is faster, unless the skill has slowed him down.
      const { acts } = duel(own, { speed: SPEED * changed(percent / 2) }, PLAIN, allies);
      // Two acts make a turn, so the even ones show who began it. For 20% the foe has 1100 against
      // 1010 and begins, until slowing brings him to 880. The first turn is cut off, because the
      // skill isn't in force until it has been used.
      const first = acts.filter((_, i) => i % 2 === 0).map(([record]) => record!.shiniside === proto.DIRECT_SELF);
      happens(first.slice(1), turns);
    },
    [Value.speed, true],
  ],
  [
    /^并使对手命中降低([\d.]+)%，持续(\d)回合/,
    ({ own, allies }, percent, turns) =>
      happens(
        duel(own, {}, 0.045 + percent / 100, allies).theirs.map((blow) => blow === 0),
        turns,
      ),
    [Value.accuracy, true],
  ],
  [
    /^并灼烧对手，(\d)回合内每回合受到相当于攻击([\d.]+)%的伤害/,
    ({ skill, own, allies }, turns, percent) => {
      // Burning is told in buff records under the id of the skill that lit it.
      const burns = duel(own, {}, PLAIN, allies).all.filter(
        (record) => record.shinitype === proto.AO_BUFF && record.iskillid === skill.id,
      );
      // Buff records in which nobody loses life would spoil the count of turns, so zeros are
      // dropped.
      const hurt = burns.flatMap(({ vpasobj }) => vpasobj.map(lost)).filter(Boolean);
      // Checks amount and duration at once: 20% for two turns must give exactly 20000 twice.
      expect(hurt).toEqual(Array.from({ length: turns }, () => Math.round((ATTACK * percent) / 100)));
    },
    [Value.life, true],
  ],
  [
    /^并使对手眩晕(\d)回合/,
    ({ own, allies }, turns) => expect(duel(own, {}, PLAIN, allies).theirs.length).toBe(plain.theirs.length - turns),
  ],
  [
    /^并扣去对手(\d+)点怒气/,
    ({ skill, own, allies }, points) => {
      // The change in the foe's anger also holds what he gains from being hit, so it can't be
      // compared with the text directly.
      const [hit] = used(duel(own, { beautySkills: [] }, PLAIN, allies), skill).vpasobj;
      // A skill that serves as the baseline. If the foe gains 10 from it and loses 15 under the
      // tested one, 25 points were taken.
      const calm = skillAt(111, 1)!;
      const [other] = used(duel({ skills: [now(calm)] }, { beautySkills: [] }), calm).vpasobj;
      expect(other!.imodangry - hit!.imodangry).toBe(points);
    },
  ],
  [
    /^(?:自身|同伴)攻击提升([\d.]+)%，持续(\d)回合/,
    (test, percent, turns) => {
      // The reference is a fighter who has the raised attack throughout; his values count just for
      // the turns of the effect.
      const strong = duel({ attack: ATTACK * changed(percent) });
      like(after(duel(test.own, {}, PLAIN, test.allies).ours, test), strong.ours, plain.ours, turns);
    },
    [Value.attack, false],
  ],
  [
    /^(?:自身|同伴)速度提升([\d.]+)%，持续(\d)回合/,
    ({ own, allies }, percent, turns) => {
      // For 20% the foe's 1100 beats 1010 but not the raised 1212, so the owner begins exactly
      // while the effect lasts.
      const { acts } = duel(own, { speed: SPEED * changed(percent / 2) }, PLAIN, allies);
      const first = acts.filter((_, i) => i % 2 === 0).map(([record]) => record!.shiniside === proto.DIRECT_SELF);
      happens(first.slice(1), turns);
    },
    [Value.speed, false],
  ],
  [
    /^(?:自身|同伴)暴击提升([\d.]+)%，持续(\d)回合/,
    (test, percent, turns) => {
      // For 20% the roll is 0.295: too high for the ordinary chance of a critical blow, low enough
      // once 20 points are added to it.
      const { all } = duel(test.own, {}, 0.095 + percent / 100, test.allies);
      const blows = all.filter((record) => isBlow(record) && record.shiniside === proto.DIRECT_SELF);
      happens(
        (test.own.beautySkills ? blows.slice(1) : blows).map(({ vpasobj }) => vpasobj[0].bcritical),
        turns,
      );
    },
    [Value.critical, false],
  ],
  [
    /^(?:自身|同伴)闪避提升([\d.]+)%，持续(\d)回合/,
    ({ own, allies }, percent, turns) =>
      happens(
        duel(own, {}, 0.045 + percent / 100, allies).theirs.map((blow) => blow === 0),
        turns,
      ),
    [Value.dodge, false],
  ],
  [
    /^(?:自身|同伴|全体)减伤提升([\d.]+)%，持续(\d)回合/,
    ({ own, allies }, percent, turns) =>
      like(
        duel(own, {}, PLAIN, allies).theirs,
        plain.theirs.map((blow) => blow * changed(-percent)),
        plain.theirs,
        turns,
      ),
    [Value.avoided, false],
  ],
  [
    /^并?反弹所受伤害的([\d.]+)%，持续(\d)回合/,
    ({ own, allies }, percent, turns) => {
      // Shields take their share first, and what never hurt doesn't come back.
      const { all } = duel(own, {}, PLAIN, allies);
      // A rebound record directly follows the blow that caused it. Life lost is negative there, so
      // the sum is near 0 when it fits: 20% of -5000 is -1000, against 1000 given back.
      const back = all.flatMap((record, i) => {
        if (record.shinitype !== proto.AO_REBOUND) return [];
        return Math.abs(lost(record.vpasobj[0]) + (all[i - 1].vpasobj[0].imodhp * percent) / 100) <= 1;
      });
      // The foe's blows within the duration; later ones must bring no rebound, or the lists differ
      // in length.
      const hurting = all.filter((record) => record.shiniside === proto.DIRECT_OTHER && isBlow(record)).slice(0, turns);
      expect(back).toEqual(hurting.flatMap(({ vpasobj }) => (vpasobj[0].imodhp ? true : [])));
    },
    [Value.rebound, false],
  ],
  [
    /^并?为(?:自身|同伴|全体同伴)恢复相当于攻击([\d.]+)%的气血/,
    ({ skill, own, allies }, percent) => {
      // The foe goes first and hits four times as hard, so that the owner is already wounded when
      // he heals; at full life there would be nothing to gain.
      const { all } = duel({ ...own, speed: SPEED }, { attack: 4 * ATTACK, speed: 2 * SPEED }, PLAIN, allies);
      const at = all.indexOf(used({ all } as Duel, skill));
      // A beauty who strikes gives it in a record of its own.
      const told = [all[at], ...(own.beautySkills ? [all[at + 1]] : [])];
      // Healing may stand with the one who acts or with a target, so both are gathered and the
      // amount has to be among them.
      const gained = told.flatMap((record) => [record.stiniobj!, ...record.vpasobj]).map(({ imodhp }) => imodhp);
      expect(gained).toContain(Math.round((ATTACK * percent) / 100));
    },
  ],
  [
    /^并?为(?:自身|同伴)套上相当于攻击([\d.]+)%的护盾，持续(\d)回合/,
    ({ skill, own, allies }, percent, turns) => {
      const points = Math.round((ATTACK * percent) / 100);
      // With an attack of 1 the foe hardly scratches the shield, so it lasts until its time is up.
      const { all } = duel(own, { attack: 1 }, PLAIN, allies);
      // Adds up the shield changes of everybody in a record, giving when positive and taking when
      // negative.
      const shields = all.map((record) =>
        [record.stiniobj!, ...record.vpasobj].reduce((sum, { imodshield }) => sum + imodshield, 0),
      );
      expect(Math.max(...shields)).toBe(points);
      // What is left of the shield ends with its last turn.
      const ends = all.findIndex(
        (record, i) => record.shinitype === proto.AO_BUFF && record.iskillid === skill.id && record.shturn === 0 && shields[i],
      );
      // The duration is measured in the foe's blows before the record that ends the shield.
      const blows = all.slice(0, ends).filter((record) => isBlow(record) && record.shiniside === proto.DIRECT_OTHER);
      // A sum of 0 means that all the points given were later used up or taken away.
      expect([blows.length, shields.reduce((sum, change) => sum + change, 0)]).toEqual([turns, 0]);
    },
    [Value.shield, false],
  ],
  [
    /^并?为(?:自身|同伴)增加(\d+)点怒气/,
    ({ skill, own, allies }, points) => {
      // Anger may go to the owner or to a companion, so the larger of the two changes counts. The
      // empty beautySkills come first and give way to those of the tested owner.
      const anger = (with_: Someone, { id }: Skill) => {
        const record = used(duel({ beautySkills: [], ...with_ }, {}, PLAIN, allies), { id } as Skill);
        return Math.max(record.stiniobj!.imodangry, record.vpasobj[0].imodangry);
      };
      const calm = skillAt(1126, 1)!;
      // A general's own skill changes his anger by being used, which the baseline skill measures;
      // for a beauty's skill nothing is subtracted.
      const before = own.beautySkills ? 0 : anger({ skills: [now(calm)] }, calm);
      expect(anger(own, skill) - before).toBe(points);
    },
  ],
  [
    /^每场战斗一次，(?:守护的刺客)?倒下时，?以([\d.]+)%的气血(?:重新)?站起/,
    ({ skill }, percent) => {
      // Carried as it is, without now(), since a fall sets it off and not a turn.
      const own = skill.trigger === Trigger.falls ? { skills: [skill] } : { beautySkills: [skill] };
      // A life of 1000 is gone with one blow, and makes 30% come out as 300, ten times the figure.
      // The list must hold a single entry, which proves the "once per battle".
      const risen = duel({ ...own, life: 1000 }).all.filter(({ shinitype }) => shinitype === proto.AO_RESURRECT_MULTI);
      expect(risen.map(({ vpasobj }) => vpasobj[0].imodhp)).toEqual([10 * percent]);
    },
  ],
];

/** First and highest level of each skill that somebody can use; the troupe's own are played below. */
const levels = new Map<number, number[]>();
// Ids from 10000 and those from 2000 to 2999 are left out.
for (const { skill_id, skill_lvl } of rows('t_skill_lvl')) {
  const id = num(skill_id);
  // The first level stays and the second entry is overwritten by each further row: levels 1, 2, 3
  // end as [1, 3]. This needs the rows of a skill in rising order of level.
  if (id < 10_000 && Math.floor(id / 1000) !== 2) levels.set(id, [levels.get(id)?.[0] ?? num(skill_lvl), num(skill_lvl)]);
}
const texts = new Map(rows('t_skill_lvl').map((row) => [`${row.skill_id}/${row.skill_lvl}`, row.current_desc]));

/** Splits a text into its clauses, each with the figures that it names; what nobody understands is left over. */
function read(text: string): { found: [number, number[]][]; rest: string } {
  const found: [number, number[]][] = [];
  for (let rest = text; ; ) {
    // The first expression that fits wins, so a new clause that overlaps an older one depends on
    // its place in the list.
    const index = clauses.findIndex(([clause]) => clause.test(rest));
    if (index < 0) return { found, rest };
    const [whole, ...figures] = clauses[index][0].exec(rest)!;
    found.push([index, figures.map(Number)]);
    // Removes what joins two clauses, so that the next one starts at the front again. Each pass
    // shortens the text, which ends the loop.
    rest = rest
      .slice(whole.length)
      .replace(/^来?，/, '')
      .replace(/^来$/, '');
  }
}

describe('skills do what their texts say', () => {
  // The set keeps a skill with a single level from being played twice.
  const cases = [...levels].flatMap(([id, [first, last]]) =>
    [...new Set([first!, last!])].map((level) => ({ skill: skillAt(id, level)!, text: texts.get(`${id}/${level}`)! })),
  );
  it('nothing in the texts is left out', () => {
    // A clause that no expression knows stays in the rest and fails here, instead of going
    // untested.
    expect(cases.map(({ text }) => read(text).rest).filter(Boolean)).toEqual([]);
    // Guards against passing on an empty or shrunken table.
    expect(cases.length).toBeGreaterThan(250);
  });
  it.each(clauses.map(([clause, check, kind], index) => [clause.source, index, check, kind] as const))(
    '%s',
    (_, index, check, kind) => {
      // Failures are gathered over all skills, so one wrong skill doesn't hide the others; the
      // report shows the first five.
      const wrong: string[] = [];
      for (const { skill, text } of cases) {
        for (const [clause, figures] of read(text).found) {
          if (clause !== index) continue;
          try {
            check(caseOf(skill, kind), ...figures);
          } catch (error) {
            wrong.push(`${skill.id}/${skill.level} ${text}: ${(error as Error).message.slice(0, 300)}`);
          }
        }
      }
      expect(wrong.slice(0, 5)).toEqual([]);
    },
  );
});

describe('books of the schools know each other', () => {
  // With a chance of 0 the book never comes by itself and matters just by being worn.
  const idle = (id: number): Skill => ({ ...skillAt(id, 1)!, chance: 0 });
  const books = rows('t_skill_base').filter(({ skill_id }) => num(skill_id) > 5100 && num(skill_id) < 5900);
  it.each(books.filter(({ co_desc }) => co_desc).map((row) => [row.co_desc, num(row.skill_id)]))('%s', (text, id) => {
    const [, name, percent] = /“(.+)”同时换上，发动的机会提高(\d+)%/.exec(text)!;
    const other = num(books.find(({ skill_name }) => skill_name === name)!.skill_id);
    const skill = skillAt(id, 1)!;
    // With a chance of 30% and 5 points more, a roll of 0.349 must bring the skill and 0.351 must
    // not. Beside another book, here the one with the id before it, even 0.301 is too high.
    const comes = (beside: number, more: number) =>
      duel({ skills: [skill, idle(beside)] }, { attack: 1 }, skill.chance + more).all.some(({ iskillid }) => iskillid === id);
    const more = Number(percent) / 100;
    expect([comes(other, more - 0.001), comes(other, more + 0.001), comes(id - 1, 0.001)]).toEqual([true, false, false]);
  });
  it.each(books.filter(({ counter_desc }) => counter_desc).map((row) => [row.counter_desc, num(row.skill_id)]))(
    '%s',
    (text, id) => {
      const [, name] = /遇到(.+)的秘籍，效果提高10%/.exec(text)!;
      const school = num(rows('t_sect').find(({ sect_name }) => sect_name === name)!.sect_id);
      // The foe wears the first book of a school, 5101 for school 1, and the whole course of the
      // duel becomes a text to compare.
      const fight = (theirs: number, random: number) =>
        JSON.stringify(duel({ skills: [now(skillAt(id, 1)!)] }, { skills: [idle(5001 + 100 * theirs)] }, random).acts);
      // The yardstick is a foe of the skill's own school: id 5302 gives 53 - 50 = 3. Three rolls
      // are tried, because a stronger effect may show at one and not at another.
      const felt = [1, 2, 3, 4, 5, 6, 7, 8].filter((theirs) =>
        [0.06, 0.21, PLAIN].some((random) => fight(theirs, random) !== fight(Math.floor(id / 100) - 50, random)),
      );
      // Exactly the named school may change the duel, so an advantage over a second one fails as
      // well.
      expect(felt).toEqual([school]);
    },
  );
});

it('tenacity shakes off what holds, and critical damage adds to critical blows', () => {
  const attributes = (more: Partial<TPkAttr>) => ({ attributes: copy(someone().attributes as TPkAttr, more) });
  const held = skillAt(5604, 1)!;
  const resisted = (itenacity: number) => used(duel({ skills: [now(held)] }, attributes({ itenacity })), held).shimmunecontrol;
  // Tenacity counts in ten-thousandths: against a roll of 0.5, 4900 is too little and 5100 is
  // enough.
  expect([resisted(4900), resisted(5100)]).toEqual([0, 1]);
  // These attributes replace the ones built by duel(), its small lead in speed included, so the
  // speed is given again. The roll of 0.09 makes the blow critical.
  const blow = (icritdamage: number) => duel(attributes({ icritdamage, ispeed: 2 * SPEED }), {}, 0.09).ours[0];
  // 3000 adds 0.3 to the usual factor of 1.5, so the blows stand as 1.8 to 1.5.
  expect(blow(3000) / blow(0)).toBeCloseTo(1.8 / 1.5, 3);
});

describe('the beauties open the battle', () => {
  // Two against three, so that effects on a whole team can be told from those on a single fighter.
  const field = (battlefield: number, courted: number) => {
    const [ours, theirs] = [
      [someone({ speed: 1.01 * SPEED }), someone()],
      [someone(), someone(), someone()],
    ];
    const report = battle({ fighters: ours, battlefield, courted }, { fighters: theirs }, luck(PLAIN));
    return report.vonerounddata[0].vpksingle.flatMap(({ vattack }) => vattack);
  };
  // Battlefields count from 1, the rows from 0.
  const row = (kind: number) => rows('t_beauty_battlefield')[kind - 1];
  const blowsOf = (records: readonly TAttackData[], side: number) =>
    records.filter((record) => isBlow(record) && record.shiniside === side).map(({ vpasobj }) => lost(vpasobj[0]));

  it('with meteors, one more for each beauty beyond those who teach it', () => {
    // The meteors are the very first record, before anybody acts.
    const total = (courted: number) => field(1, courted)[0].vpasobj.reduce((sum, hit) => sum + lost(hit), 0);
    const few = num(row(1).study_condition);
    const each = (num(row(1).external_value) * num(row(1).pvp_damage_ratio)) / 10_000;
    // Comparing with the bare threshold cancels the basic damage and leaves four beauties' worth.
    // The tolerance of 3 covers rounding over the three targets.
    expect(Math.abs(total(few + 4) - total(few) - 4 * each)).toBeLessThan(3);
    expect(field(1, few)[0].vpasobj.length).toBe(3);
  });
  // The second stage adds 300 attack and the beauties' extra; the third takes 8% off the foes'
  // blows, and an extra of 200 makes that 10%.
  it.each([
    [2, proto.DIRECT_SELF, (more: number) => duel({ attack: ATTACK + 300 + more }).ours],
    [3, proto.DIRECT_OTHER, (more: number) => plain.theirs.map((blow) => blow * changed(-8 - more / 100))],
  ])('with stage %i, which strengthens everybody for three turns', (kind, side, strong) => {
    // Played at the threshold and with six beauties beyond it, so both the basic value and the
    // growth are checked.
    for (const more of [0, 6]) {
      const records = field(kind, num(row(kind).study_condition) + more);
      const blows = side === proto.DIRECT_SELF ? plain.ours : plain.theirs;
      like(blowsOf(records, side), strong(more * num(row(kind).external_value)), blows, 3);
    }
  });
});

// With a life of 1000 each blow that lands fells him again, so a third rise would show. The order
// matters too: his own skill is spent before hers.
it('rises once by himself and once for his beauty, not more often', () => {
  const [own, hers] = [skillAt(1124, 1)!, skillAt(3105, 1)!];
  const { all } = duel({ skills: [own], beautySkills: [hers], life: 1000 });
  expect(all.filter(({ shinitype }) => shinitype === proto.AO_RESURRECT_MULTI).map(({ iskillid }) => iskillid)).toEqual([
    1124, 3105,
  ]);
});
