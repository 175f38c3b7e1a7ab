/*
 * Tests battles by fighting them with fixed seeds and reading the reports they return. Teams come
 * from the neighbours of the first zone and from the campaign's monsters. The central tool is
 * replay, which works through a report record by record and throws or fails when life, shields or
 * totals disagree; several tests run it on top of their own checks. The others compare reports as
 * text or count wins over many seeds, so their bounds hold for these seeds and tables.
 */
import { describe, expect, it } from 'vitest';
import * as proto from '../../src/proto';
import { clone, copy, encode, type TPKReport, TPKReportSchema } from '../../src/proto';
import { play } from '../doors/client';
import { list, rows } from '../store/tables';
import { neighbours } from '../world/people';
import { battle } from './battle';
import { type Fighter, fighterOf, monsters, scaled, type Team, teamOfNeighbour } from './fighter';
import { skillsOf } from './skills';
import { Suit } from './suits';

const [strong, weak] = [teamOfNeighbour(neighbours(1)[2]), teamOfNeighbour(neighbours(1).at(-1)!)];
const others = neighbours(1).slice(0, 40).map(teamOfNeighbour);
/**
 * Flattens rounds, turns and attacks into one list and keeps their order, which replay depends on.
 */
const recordsOf = (report: TPKReport) =>
  report.vonerounddata.flatMap(({ vpksingle }) => vpksingle.flatMap(({ vattack }) => vattack));

/**
 * A string lets two whole reports be compared with a plain equality.
 */
const bytesOf = (report: TPKReport) => Buffer.from(encode(TPKReportSchema, report)).toString('hex');

/** The teams with beauties of all natures by their sides. */
const withBeauties = (team: Team): Team => ({
  ...team,
  battlefield: 1,
  fighters: team.fighters.map((fighter, i): Fighter => {
    // Consecutive ids, one for each fighter; every one of them must exist in the table, or the
    // next lookup gives undefined and the row's fields can't be read.
    const beauty = 30_005 + i;
    const row = rows('t_beauty_base').find(({ beauty_id }) => Number(beauty_id) === beauty)!;
    return { ...fighter, beauty, beautySkills: skillsOf(`${row.skill_id}:1|${row.pri_skill}:1`) };
  }),
});

/** Plays a report as the client does and gives the life that is left; throws when the numbers don't fit. */
function replay(report: TPKReport): { left: number[]; right: number[] } {
  // Index 0 is the side that begins, 1 the other. Damage is booked to the side that dealt it,
  // heals to the side that received them.
  const [damage, heals] = [
    [0, 0],
    [0, 0],
  ];
  // Everybody starts with the life that the report itself states.
  const sides = [report.vinigenerals, report.vpasgenerals].map((units) => units.map(({ ihp }) => ihp));
  const shields = sides.map((units) => units.map(() => 0));
  const change = (side: number, touched: proto.TAttackObj) => {
    const units = sides[side === proto.DIRECT_SELF ? 0 : 1];
    // Places count from 1, the arrays from 0. A place that doesn't exist gives undefined plus a
    // number, which is NaN and is caught in the next line.
    const left = units[touched.shpos - 1] + touched.imodhp;
    if (Number.isNaN(left) || left < 0) throw new Error(`place ${touched.shpos} would have ${left}`);
    // The comparison with 0 binds tighter than the inequality: whoever has life left must be
    // marked alive, and whoever has none must not.
    if (left > 0 !== touched.blive) throw new Error(`place ${touched.shpos} has ${left} and blive ${touched.blive}`);
    units[touched.shpos - 1] = left;
    const index = side === proto.DIRECT_SELF ? 0 : 1;
    // A change of -30 on side 0 adds 30 to damage[1]. Zero falls to the heals and adds nothing.
    if (touched.imodhp < 0) damage[1 - index] -= touched.imodhp;
    else heals[index] += touched.imodhp;
    shields[index][touched.shpos - 1] += touched.imodshield;
    if (shields[index][touched.shpos - 1] < 0) throw new Error(`place ${touched.shpos} has less than no shield`);
  };
  for (const record of recordsOf(report)) {
    for (const touched of record.vpasobj) change(record.shpasside, touched);
    // The one who acts is changed separately only when the other side was touched; for a record
    // within one side, vpasobj alone counts.
    if (record.shiniside !== record.shpasside) change(record.shiniside, record.stiniobj!);
  }
  for (const [i, units] of [report.vinigenerals, report.vpasgenerals].entries()) {
    // The totals in the report stand at each unit, so they are added up per side before they are
    // compared with what the records gave.
    const sum = (name: 'icountdamage' | 'icountheals') => units.reduce((all, unit) => all + unit[name], 0);
    expect([sum('icountdamage'), sum('icountheals')]).toEqual([damage[i], heals[i]]);
  }
  // Whoever left the stage has lost, whatever life he has.
  for (const { shinitype, shpasside, vpasobj } of recordsOf(report)) {
    // Comes after the sums, because life lost by leaving is nobody's damage.
    if (shinitype === proto.AO_LEAVE) sides[shpasside === proto.DIRECT_SELF ? 0 : 1][vpasobj[0].shpos - 1] = 0;
  }
  return { left: sides[0], right: sides[1] };
}

describe('a battle', () => {
  it('is the same for the same seed, and another for another', () => {
    const bytes = (seed: number) => bytesOf(battle(strong, others[3], seed));
    // Each call fights anew, so this would also catch state carried over from one battle to the
    // next.
    expect(bytes(7)).toBe(bytes(7));
    expect(bytes(7)).not.toBe(bytes(8));
  });

  it('ends with one side down, and every number adds up', () => {
    for (let seed = 0; seed < 2000; seed++) {
      // Seed 0 pairs teams 0 and 3, seed 1 pairs 1 and 10. With 40 teams none meets itself: the
      // two indexes differ by 6 * seed + 3, which is odd and so no multiple of 40.
      const [a, b] = [others[seed % others.length], others[(seed * 7 + 3) % others.length]];
      const report = battle(withBeauties(a), withBeauties(b), seed);
      const { left, right } = replay(report);
      const won = report.shpkret === proto.PK_RET_WIN;
      // The losers must all be at 0 and at least one winner above it, so a battle can't end with
      // both sides down or both standing.
      expect((won ? right : left).every((hp) => hp === 0)).toBe(true);
      expect((won ? left : right).some((hp) => hp > 0)).toBe(true);
      expect(report.vonerounddata.length).toBeLessThan(12);
    }
  });

  it('favours the stronger', () => {
    // Counts the wins of the first team over the seeds 0 to 39.
    const wins = (a: Team, b: Team) =>
      Array.from({ length: 40 }, (_, seed) => battle(a, b, seed)).filter(({ shpkret }) => shpkret === proto.PK_RET_WIN).length;
    // Tried both ways round, so that the win can't come from being the one who begins.
    expect([wins(strong, weak), wins(weak, strong)]).toEqual([40, 0]);
  });

  it('lets equals win half of the time, and the better element far more often', () => {
    // Levels everything but the element: one formation for all, one element for the whole team.
    const as = (team: Team, element: number): Team => ({
      ...team,
      formation: { id: 1, level: 1 },
      fighters: team.fighters.map((fighter) => ({ ...fighter, element })),
    });
    // The same team stands on both sides, so only the elements differ. With 400 seeds, each of the
    // 40 teams fights itself ten times.
    const wins = (ours: number, theirs: number) =>
      Array.from({ length: 400 }, (_, seed) => battle(as(others[seed % 40], ours), as(others[seed % 40], theirs), seed)).filter(
        ({ shpkret }) => shpkret === proto.PK_RET_WIN,
      ).length;
    // Allows 161 to 239 wins out of 400 between equals.
    expect(Math.abs(wins(1, 1) - 200)).toBeLessThan(40);
    expect([wins(1, 2) > 250, wins(2, 1) < 150]).toEqual([true, true]);
  });

  it('ends a duel of two who cannot hurt each other when one of them leaves', () => {
    const [first] = strong.fighters;
    // Works on a clone, since strong is shared by other tests. An attack of 1 against defences of
    // a million leaves no way to win by blows.
    const attributes = Object.assign(clone(proto.TPkAttrSchema, first!.attributes as proto.TPkAttr), {
      iattack: 1,
      idodge: 1e6,
      idefence: 1e6,
      imdefence: 1e6,
    });
    const wall = { ...first!, skills: [], attributes };
    const report = battle({ fighters: [wall] }, { fighters: [wall] }, 3);
    // The last record has to be somebody leaving, which shows that the duel did not end by damage.
    expect(recordsOf(report).at(-1)!.shinitype).toBe(proto.AO_LEAVE);
    const { left, right } = replay(report);
    // Replay sets whoever left to 0, so this ties the result to the right one of the two.
    expect(report.shpkret === proto.PK_RET_WIN ? right : left).toEqual([0]);
    // A fighter marked with stays doesn't give way, so the other has to lose, whatever the seed.
    const boss = { fighters: [{ ...wall, stays: true }] };
    expect([1, 2, 3, 4].map((seed) => battle({ fighters: [wall] }, boss, seed).shpkret)).toEqual(
      Array(4).fill(proto.PK_RET_FAIL),
    );
  });

  it.each(rows('t_aura_base').slice(1))('feels the formation $name, each general at the place where he stands', ({ aura_id }) => {
    const formation = { id: Number(aura_id), level: 10 };
    const someone = strong.fighters[0];
    // As fast as he is, and a little faster than a small bonus makes him; they strike from outside and within.
    const foes = [1, 1.07].flatMap((more) => {
      // Copied with the new speed, so that someone keeps his own for the fights.
      const attributes = copy(someone.attributes as proto.TPkAttr, { ispeed: more * someone.attributes.ispeed });
      return [1, 3].map((profession) => ({ fighters: [{ ...someone, profession, attributes }] }));
    });
    // Joins 60 fights into one text, 15 against each of the four foes. Two places give the same
    // text only if all 60 went alike.
    const fight = (place: number, given = formation) =>
      Array.from({ length: 60 }, (_, seed) => {
        const report = battle({ fighters: [{ ...someone, place }], formation: given }, foes[seed % 4], seed);
        // The result is left out; the rounds and the own side's figures are enough to tell places
        // apart.
        return JSON.stringify([report.vonerounddata, report.vinigenerals]);
      }).join();
    // The yardstick: the same fights without a bonus, which no place of the formation may equal.
    const bare = fight(1, { id: 0, level: 1 });
    const row = rows('t_aura_lvl').find(({ aura_id: id, lvl }) => id === aura_id && lvl === '10')!;
    const columns = [row.first_attr, row.second_attr, row.third_attr, row.fourth_attr, row.fifth_attr];
    const fights = columns.map((_, i) => fight(i + 1));
    expect(fights).not.toContain(bare);
    // Places with the same bonus fight alike, and no others.
    expect(fights.map((one) => fights.indexOf(one))).toEqual(columns.map((column) => columns.indexOf(column)));
  });

  it('knows the bonds of the troupe', () => {
    const { mallgeneral } = play({ level: 40 }).player.login;
    // The generals that a new player of this level already has; the bond is chosen so that exactly
    // one of its members isn't among them.
    const own = new Set(Object.values(mallgeneral).map(({ iid }) => iid));
    // Somebody who is missing for a bond in attack with one of the first.
    const bond = rows('t_fate_conf').find(
      ({ attr_type, general_id }) => attr_type === '18' && list(general_id).filter((id) => !own.has(id)).length === 1,
    )!;
    const [missing, friend] = [
      list(bond.general_id).find((id) => !own.has(id))!,
      list(bond.general_id).find((id) => own.has(id))!,
    ];
    // Starts a fresh player each time, with or without the missing one among his items, and reads
    // the attack of the friend who was there all along.
    const attack = (items: Record<number, number>) => {
      const { player } = play({ level: 40, items });
      const general = Object.values(player.login.mallgeneral).find(({ iid }) => iid === friend)!;
      return fighterOf(player, general).attributes.iattack;
    };
    expect(attack({ [missing]: 1 })).toBeGreaterThan(attack({}));
  });

  it('shows all that there is to see', () => {
    const kinds = new Set<number>();
    let resisted = 0;
    const acts = new Set<number>();
    for (let seed = 0; seed < 300; seed++) {
      const report = battle(withBeauties(others[seed % 40]), withBeauties(others[(seed + 5) % 40]), seed);
      for (const { shinitype, shacttype, iskillid, shimmunecontrol } of recordsOf(report)) {
        // Adds up a number from each record; it is enough that some record in the 300 battles has
        // one.
        resisted += shimmunecontrol;
        kinds.add(shinitype);
        // Folds records without an act of their own into three values: a skill id of -1 gives 99,
        // 0 gives 100, and a positive one such as 1203 gives 101.
        acts.add(shacttype || Math.min(iskillid, 1) + 100);
      }
    }
    const {
      AO_GENERAL,
      AO_BEAUTY,
      AO_BUFF,
      AO_CHASE,
      AO_REBOUND,
      AO_HEALS,
      AO_HEALS_MULTI,
      AO_RESURRECT_MULTI,
      AO_BEAUTY_BATTLE_FIELD,
    } = proto;
    expect([...kinds]).toEqual(
      expect.arrayContaining([
        AO_GENERAL,
        AO_BEAUTY,
        AO_BUFF,
        AO_CHASE,
        AO_REBOUND,
        AO_HEALS,
        AO_HEALS_MULTI,
        AO_RESURRECT_MULTI,
        AO_BEAUTY_BATTLE_FIELD,
      ]),
    );
    const { ATTACK_ACT_AID, ATTACK_ACT_FENSHEN, ATTACK_ACT_SELF, ATTACK_ACT_SHAREDAMAGE } = proto;
    expect(resisted).toBeGreaterThan(0);
    // Misses, plain blows and skills besides.
    expect([...acts]).toEqual(
      expect.arrayContaining([99, 100, 101, ATTACK_ACT_AID, ATTACK_ACT_FENSHEN, ATTACK_ACT_SELF, ATTACK_ACT_SHAREDAMAGE]),
    );
  });

  it('is over before it begins when a side is missing', () => {
    const none: Team = { fighters: [] };
    expect([battle(strong, none, 1).shpkret, battle(none, strong, 1).shpkret]).toEqual([proto.PK_RET_WIN, proto.PK_RET_FAIL]);
  });

  it('has somebody to fight on every level of the campaign', () => {
    // Levels with '0' for monsters are passed over; any other that yields no fighters is listed,
    // so a failure shows the rows themselves.
    const empty = rows('t_pve_lvl').filter((row) => row.monster !== '0' && !monsters(row.monster).fighters.length);
    expect(empty).toEqual([]);
  });

  it('foes on the road are as strong as they look, and only the last of a land towers over his companions', () => {
    for (const { map_id, lvl_id, monster } of rows('t_pve_lvl')) {
      const foes = monsters(monster);
      // The first land and levels without fighters are not measured.
      if (Number(map_id) < 2 || !foes.fighters.length) continue;
      const scores = foes.fighters.map(({ score }) => score);
      const look = scores.reduce((sum, score) => sum + score, 0);
      // Takes the neighbour whose power lies nearest to the sum of the foes' scores; what
      // difference remains is evened out by scaling.
      const [equal] = neighbours(1).toSorted((a, b) => Math.abs(a.power - look) - Math.abs(b.power - look));
      const { fighters } = teamOfNeighbour(equal);
      const wins = (share: number) => {
        // For foes of 1000 and a neighbour of 2000, a share of 0.65 scales his fighters by 0.325,
        // so the team counts for 650.
        const team = { fighters: fighters.map((fighter) => scaled(fighter, (share * look) / equal.power)) };
        return [1, 2, 3].filter((seed) => battle(team, foes, seed).shpkret === proto.PK_RET_WIN).length;
      };
      // At 65 percent of the foes' strength the team must lose with all three seeds, at 180
      // percent win with all three. The level's name in the message tells which one failed.
      expect([wins(0.65), wins(1.8)], `${map_id}-${lvl_id}`).toEqual([0, 3]);
      // Level 10 is exempt because its foes may be uneven. Elsewhere beyond the third land, scores
      // of 100 and 119 pass, 100 and 120 don't.
      if (Number(map_id) > 3 && lvl_id !== '10')
        expect(Math.max(...scores) / Math.min(...scores), `${map_id}-${lvl_id}`).toBeLessThan(1.2);
    }
  });

  it.each(Object.entries(Suit))('feels four pieces of the suit "%s", and the numbers still fit', (_name, suit) => {
    const wearing = (team: Team, ...suits: number[]): Team => ({
      ...team,
      fighters: team.fighters.map((one) => ({ ...one, suits: new Set(suits) })),
    });
    // A high rate of dodging, so that suits which answer a dodge get their chance.
    const nimble = (one: Fighter): Fighter => ({
      ...one,
      attributes: copy(one.attributes as proto.TPkAttr, { idodgerate: 3000 }),
    });
    // They burn, dodge, hinder and hide behind shields, so that every suit finds something to do.
    const foes = others
      .slice(0, 20)
      .map(({ fighters }) => wearing({ fighters: fighters.map(nimble), formation: { id: 2, level: 9 } }, Suit.tide, Suit.stove));
    const dressed = wearing(strong, suit);
    // Every fight is replayed, so wrong numbers fail the test even where the suit changes nothing.
    // A foe counts as felt when the same seed without the suit gives another report.
    const felt = foes.filter((foe, seed) => {
      const report = battle(dressed, foe, seed);
      replay(report);
      return bytesOf(report) !== bytesOf(battle(strong, foe, seed));
    });
    // One differing fight out of the twenty is enough, since a suit may need an occasion that not
    // every foe offers.
    expect(felt.length).toBeGreaterThan(0);
  });
});
