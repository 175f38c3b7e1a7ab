/*
 * Plays records of a battle report through a real action factory on a fixture scene and checks
 * what is left afterwards: the state of the units, the sounds, stray nodes and reported errors.
 * One game and one set of effects serve the whole run, while a fresh scene is entered before each
 * test, so units start from the same values. The helpers build on each other: `record` fills in a
 * message, `perform` plays it and counts its ends, and `changes` and `litter` read the outcome off
 * the scene. They share `game`, `scene`, `factory` and `errors`, which the hooks must have set
 * first.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { randomFrom } from '../../../gateway/store/random';
import duel, { type fightscene } from '../../../tests/fixtures/duel';
import { play } from '../../../tests/game';
import { type Node, reporter, stage } from '../../engine';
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
  AO_PLOT,
  AO_REBOUND,
  AO_RESURRECT_MULTI,
  ATTACK_ACT_AID,
  ATTACK_ACT_FENSHEN,
  ATTACK_ACT_MULTIDAMAGE,
  ATTACK_ACT_SELF,
  ATTACK_ACT_SHAREDAMAGE,
  ATTACK_ACT_SWAP,
  create,
  DIRECT_OTHER,
  DIRECT_SELF,
  type TAttackData,
  TAttackDataSchema,
  type TAttackObj,
} from '../../proto';
import { audiomanager } from '../../shell/music';
import { resmanager } from '../../shell/resmanager';
import type { beautyfight } from '../widgets/beautyfight';
import type { hero } from '../widgets/hero';
import type { actionfactory } from './actionfactory';

/** Skills of the tables: a plain one, a great one, one that wakes the fallen, and one that shields its own side. */
const [PLAIN, GREAT, WAKE, SHIELD] = [301, 151, 1124, 331];
/**
 * Loaded once before the first test. An effect for which no node can be had costs its record a
 * pause of 0.1 seconds and no error, so a name absent from this list need not show up as a
 * failure. The names ending in 11 and 13 are the impacts of the beauties' stages.
 */
const EFFECTS = [
  'skill01',
  'skill02',
  'skill03',
  'skill09',
  'skillhurt02',
  'skillhurt04',
  'skillhurt11',
  'skillhurt13',
  'skillhurt22',
  'skillhurt28',
  'beatyfieldskill1',
];
/** Effects that stay with their unit until somebody hides them. */
const LASTING = /^buff/;

let game: Awaited<ReturnType<typeof play>>;
/**
 * Replaced by `enter`, together with `factory`; a unit or node taken from an earlier scene must
 * not be kept across that call.
 */
let scene: fightscene;
let factory: actionfactory;
/**
 * Filled through the replaced `reporter.error`. That closure holds this very array, which is why
 * it is emptied in place and never assigned anew.
 */
const errors: unknown[][] = [];

/**
 * Puts a new scene on the stage, with one fighter a side or, with `lanes`, with all fighting at
 * once.
 */
async function enter(lanes = false): Promise<void> {
  const canvas = duel(lanes);
  // Whatever name is asked for, the stage gets the canvas built above, so the name given to
  // `loadScene` picks nothing here.
  stage.findScene = async () => () => canvas;
  await stage.loadScene('Fight');
  // A second of game time passes before the components are looked up.
  await game.run(1);
  scene = canvas.getComponent<fightscene>('fightscene')!;
  factory = canvas.getChild('root')!.getComponent<actionfactory>('actionfactory')!;
}

beforeAll(async () => {
  game = await play();
  // Errors caught while a record plays would otherwise pass unnoticed, since the record still
  // ends; collected here, they can be compared with an empty list.
  reporter.error = (...error) => void errors.push(error);
  // The loader's callback carries a flag, and the promise resolves once that flag is true; calls
  // before that are ignored.
  await new Promise<void>((done) => resmanager.loadFightSceneResource(EFFECTS, (finished) => finished && done()));
});
// Matches the single load in `beforeAll`; releasing after each test would leave the next one
// without its effects.
afterAll(() => resmanager.releaseFightSceneResource());
beforeEach(async () => {
  errors.length = 0;
  // Tests that need lanes call `enter(true)` after this, and their scene then takes the place of
  // this one.
  await enter();
});

/**
 * The message's own bookkeeping fields are left out and the rest is optional, so a case names just
 * what it changes.
 */
type Change = Partial<Omit<TAttackObj, '$typeName' | '$unknown'>>;
/**
 * The two nested fields are loosened as well, since `record` fills in their `blive` and `shpos`.
 */
type Given = Partial<Omit<TAttackData, '$typeName' | '$unknown' | 'vpasobj' | 'stiniobj'>> & {
  vpasobj?: Change[];
  stiniobj?: Change;
};
/** A record of the report: the left general strikes the right one, unless it says otherwise. */
const record = ({ vpasobj = [], stiniobj = {}, ...given }: Given) =>
  create(TAttackDataSchema, {
    shinitype: AO_GENERAL,
    shpasside: DIRECT_OTHER,
    stiniobj: { iid: 20001, blive: true, shpos: 1, ...stiniobj },
    vpasobj: vpasobj.map((change) => ({ blive: true, shpos: 1, ...change })),
    ...given,
  });

/** Plays records one after another, waits for the last spark, and tells how often they said that they were over. */
async function perform(...records: Given[]): Promise<number> {
  let ends = 0;
  for (const given of records) {
    const data = record(given);
    // Remembers the count before this record, so that the loop below can tell its end from those
    // of earlier records.
    const before = ends;
    // Looked up again for each record, because a swap or a death in the one before may have
    // changed who stands there. A record with `shpasside: 0` gets the left fighter as attacker and
    // as target.
    const [left, right] = [data.shiniside, data.shpasside].map((side) => scene.getFightHero(side === DIRECT_SELF));
    factory.createCompleteAttackAction(left, right, data, null, () => ends++);
    // Waits for at most 100 steps of 0.1, ten seconds in all. A record that never ends leaves the
    // count short, and the test fails on the number instead of hanging.
    for (let i = 0; ends === before && i < 100; i++) await game.run(0.1);
  }
  // The extra time also gives a second, unwanted callback the chance to arrive and be counted.
  await game.run(2.5);
  return ends;
}

/**
 * Keeps the order of the scene's list, so index 0 is the unit that records address as `shpos: 1`.
 */
const unitsOf = (isLeft: boolean) => scene.getFightHeroList(isLeft).map((node) => node.getComponent<hero>('hero')!);
/** What the battle has changed on each of the four. */
const changes = (): string[] =>
  [true, false].flatMap((isLeft) =>
    unitsOf(isLeft).flatMap((unit, i) => {
      // The first two status values count as nothing worth telling; 2 and 3 get a word.
      const status = ['', '', 'dead', 'gone'][unit.getHeroStatus()];
      // A fact is listed where it differs from the fixture's start: 1000 life, no shield, 20
      // anger, and of each side just the first unit on stage. Whatever matches yields false or an
      // empty string and is filtered out.
      const facts = [
        unit.getCurrentHp() !== 1000 && `life ${unit.getCurrentHp()}`,
        unit.getHudunValue() !== 0 && `shield ${unit.getHudunValue()}`,
        unit.getBeauty<beautyfight>()!.getCurrentAngry() !== 20 && `anger ${unit.getBeauty<beautyfight>()!.getCurrentAngry()}`,
        status,
        unit.node.active !== (i === 0) && (unit.node.active ? 'on stage' : 'off stage'),
      ].filter(Boolean);
      // An unchanged unit adds no line, so an empty list means that nothing happened to anybody.
      // After a blow of 300 with 10 anger the line reads `right 1: life 700, anger 30`.
      return facts.length ? [`${isLeft ? 'left' : 'right'} ${i + 1}: ${facts.join(', ')}`] : [];
    }),
  );
/** What still lies about on the field and in the holders. */
const litter = (): string[] => {
  // The parents of the two fighters of lane 0, where a piece may have hung something beside the
  // figure.
  const holders = [true, false].map((isLeft) => scene.getFightHero(isLeft, 0).parent!);
  // Inactive children are passed over, because a banner that is kept rests switched off under the
  // factory's node. Lasting buffs and the figures themselves belong there, too.
  const lying = (node: Node) =>
    node.children.filter((child) => child.active && !LASTING.test(child.name) && !child.getComponent('hero'));
  return [factory.node, ...holders, ...scene.getFightHeadList(true), ...scene.getFightHeadList(false)]
    .flatMap(lying)
    .map(({ name }) => name);
};

describe('each record is played to its end, and leaves everybody as the report says', () => {
  // Takes a unit from 1000 to 700 life.
  const hit: Change = { imodhp: -300 };
  // Carries both signs of a death, the loss of all 1000 life and `blive: false`.
  const fatal: Change = { imodhp: -1000, blive: false };
  // Addresses the same change to the second unit of the side, who is off stage at the start.
  const second = (change: Change): Change => ({ ...change, shpos: 2 });

  // Each row holds a name, the record, the lines expected from `changes`, and the sounds in the
  // order they are played. For two hits in one go the target goes from 1000 by 300 and 200 to 500
  // life, and from 20 by 3 and 4 to 27 anger, while the attacker pays his 51 once and ends at 949.
  // Anger stops at nothing: the beauty who spends 30 of her 20 ends at 0. Life may pass its start,
  // as 1110 after the waking skill shows.
  test.each<[string, Given, string[], string]>([
    [
      'a blow',
      { vpasobj: [{ ...hit, imodangry: 10 }], stiniobj: { imodangry: 5 } },
      ['left 1: anger 25', 'right 1: life 700, anger 30'],
      'hurt',
    ],
    ['a miss', { iskillid: -1, vpasobj: [{}] }, [], 'miss'],
    ['a deadly blow', { vpasobj: [fatal] }, ['right 1: life 0, dead, off stage'], 'hurt pet_die'],
    [
      'a skill that hurts its master, too',
      { iskillid: PLAIN, vpasobj: [hit], stiniobj: { imodhp: -50 } },
      ['left 1: life 950', 'right 1: life 700'],
      'skill_pre attack_43 hurt',
    ],
    ['a great skill', { iskillid: GREAT, vpasobj: [hit] }, ['right 1: life 700'], 'big_skill_pre attack_06 hurt'],
    [
      'a skill of two generals',
      { iskillid: GREAT, isupgeneral: 20005, vpasobj: [hit] },
      ['right 1: life 700'],
      'together_skill_pre attack_06 hurt',
    ],
    [
      'two hits in one go',
      {
        iskillid: PLAIN,
        vpasobj: [
          { ...hit, imodangry: 3 },
          { imodhp: -200, imodangry: 4 },
        ],
        stiniobj: { imodhp: -51, imodangry: 5 },
      },
      ['left 1: life 949, anger 25', 'right 1: life 500, anger 27'],
      'skill_pre attack_43 hurt attack_43 hurt',
    ],
    ['a skill that wakes the fallen', { iskillid: WAKE, shpasside: 0, vpasobj: [{ imodhp: 110 }] }, ['left 1: life 1110'], ''],
    [
      'a skill for its own side',
      { iskillid: SHIELD, shpasside: 0, shacttype: ATTACK_ACT_SELF, vpasobj: [{ imodshield: 200 }] },
      ['left 1: shield 200'],
      '',
    ],
    ['an ally takes the blow', { shacttype: ATTACK_ACT_AID, vpasobj: [second(hit)] }, ['right 2: life 700'], 'hurt'],
    [
      'an ally falls at the second hit',
      { iskillid: PLAIN, shacttype: ATTACK_ACT_AID, vpasobj: [second(hit), second({ imodhp: -700, blive: false })] },
      ['right 2: life 0, dead'],
      'skill_pre attack_43 hurt attack_43 hurt pet_die',
    ],
    ['an ally who is not there', { shacttype: ATTACK_ACT_AID, vpasobj: [{ ...hit, shpos: 5 }] }, ['right 1: life 700'], 'hurt'],
    [
      'another comes in',
      { shacttype: ATTACK_ACT_SWAP, vpasobj: [second(hit)] },
      ['right 1: gone, off stage', 'right 2: life 700, on stage'],
      'hurt',
    ],
    [
      'the damage is shared',
      { shacttype: ATTACK_ACT_SHAREDAMAGE, vpasobj: [hit, second({ imodhp: -100 })] },
      ['right 1: life 700', 'right 2: life 900'],
      'hurt',
    ],
    [
      'two hits are shared',
      {
        iskillid: PLAIN,
        shacttype: ATTACK_ACT_SHAREDAMAGE,
        vpasobj: [hit, hit, second({ imodhp: -100 }), second({ imodhp: -50 })],
      },
      ['right 1: life 400', 'right 2: life 850'],
      'skill_pre attack_43 hurt attack_43 hurt',
    ],
    [
      'a clone takes it',
      { iskillid: PLAIN, shacttype: ATTACK_ACT_FENSHEN, vpasobj: [{ ...hit, imodshield: 40 }] },
      ['right 1: shield 40'],
      'skill_pre attack_43 hurt',
    ],
    [
      'all are hit',
      { iskillid: PLAIN, shacttype: ATTACK_ACT_MULTIDAMAGE, vpasobj: [hit, second(fatal)] },
      ['right 1: life 700', 'right 2: life 0, dead'],
      'skill_pre attack_43 hurt',
    ],
    [
      'a beauty',
      { shinitype: AO_BEAUTY, iskillid: PLAIN, vpasobj: [hit], stiniobj: { imodangry: -30 } },
      ['left 1: anger 0', 'right 1: life 700'],
      'beauty_skill_pre beautyattack hurt',
    ],
    [
      'a beauty with a great skill',
      { shinitype: AO_BEAUTY, iskillid: GREAT, vpasobj: [fatal] },
      ['right 1: life 0, dead, off stage'],
      'beauty_skill_pre beautyattack hurt pet_die',
    ],
    ['a beauty without a target', { shinitype: AO_BEAUTY, iskillid: GREAT }, [], ''],
    [
      'poison',
      { shinitype: AO_BUFF, iskillid: PLAIN, vpasobj: [{ imodhp: -30, imodangry: -5 }] },
      ['right 1: life 970, anger 15'],
      '',
    ],
    [
      'another general chases',
      { shinitype: AO_CHASE, iskillid: PLAIN, isupgeneral: 20005, vpasobj: [hit] },
      ['right 1: life 700'],
      'skill_pre hurt',
    ],
    ['a blow comes back', { shinitype: AO_REBOUND, iskillid: PLAIN, vpasobj: [hit] }, ['right 1: life 700'], 'skill_pre'],
    ['a cure', { shinitype: AO_HEALS, shpasside: 0, iskillid: PLAIN, vpasobj: [{ imodhp: 30 }] }, ['left 1: life 1030'], ''],
    [
      'a cure for all',
      { shinitype: AO_HEALS_MULTI, shpasside: 0, iskillid: PLAIN, vpasobj: [{ imodhp: 30 }, second({ imodhp: 40 })] },
      ['left 1: life 1030', 'left 2: life 1040'],
      '',
    ],
    [
      'a cure by a beauty',
      {
        shinitype: AO_HEALS_MULTI,
        shpasside: 0,
        iskillid: PLAIN,
        stiniobj: { iid: 30001 },
        vpasobj: [second({ imodhp: 40 })],
      },
      ['left 2: life 1040'],
      'beauty_skill_pre beautyattack',
    ],
    [
      'the fallen come back',
      { shinitype: AO_RESURRECT_MULTI, shpasside: 0, iskillid: PLAIN, vpasobj: [second({ imodhp: 40 })] },
      ['left 2: life 1040, gone'],
      'skill_pre',
    ],
    ['both leave', { shinitype: AO_LEAVE }, ['left 1: gone, off stage', 'right 1: gone, off stage'], ''],
    ['one leaves', { shinitype: AO_LEAVE, shiniside: 1 }, ['right 1: gone, off stage'], ''],
    ['a death that is none', { shinitype: AO_FORCE_DEAD }, [], ''],
    ['an empty story', { shinitype: AO_PLOT }, [], ''],
    [
      'meteors',
      { shinitype: AO_BEAUTY_BATTLE_FIELD, iskillid: 1, vpasobj: [hit] },
      ['right 1: life 700'],
      'beauty_skill_pre hurt hurt',
    ],
    [
      "the beauties' strike",
      { shinitype: AO_BEAUTY_BATTLE_FIELD, iskillid: 2, vpasobj: [hit] },
      ['right 1: life 700'],
      'hurt hurt',
    ],
    ['the lotus', { shinitype: AO_BEAUTY_BATTLE_FIELD, iskillid: 3, vtrigbuff: [1] }, [], 'buff_04'],
    ['a kind that nobody knows', { shinitype: 99 }, [], ''],
  ])('%s', async (_name, given, units, sounds) => {
    // Keeps the run silent and records the names asked for.
    const heard = vi.spyOn(audiomanager, 'playSound').mockImplementation(() => {});
    const ends = await perform(given);
    expect(changes()).toEqual(units);
    // Order and repetition matter: a second hit has to bring its own `hurt`, and an empty string
    // demands silence.
    expect(heard.mock.calls.map(([name]) => name).join(' ')).toBe(sounds);
    // One end, nothing lying about and no error are compared together, so a failure shows all
    // three at once.
    expect([ends, litter(), errors]).toEqual([1, [], []]);
    heard.mockRestore();
  });
});

test('a battle of any length needs no more nodes than its first minute', async () => {
  // Counts the node itself, as the starting value of 1, and then everything below it.
  const nodes = (node: Node): number => node.children.reduce((sum, child) => sum + nodes(child), 1);
  // Between them the records use a plain blow, a critical great skill with a buff, and a beauty.
  // They take 1 life apiece, so the twelve records played here cannot bring down a unit with 1000.
  const minute: Given[] = [
    { vpasobj: [{ imodhp: -1, imodangry: 1 }] },
    { iskillid: GREAT, vtrigbuff: [1], vpasobj: [{ imodhp: -1, bcritical: true }] },
    { shinitype: AO_BEAUTY, iskillid: PLAIN, vpasobj: [{ imodhp: -1 }] },
  ];
  // Played twice before counting, so that pools and kept banners hold what a repetition asks for.
  await perform(...minute, ...minute);
  const first = nodes(stage.scene!);
  // The spy lets calls through to the real method and merely notes them.
  const made = vi.spyOn(resmanager, 'instantiate');
  await perform(...minute, ...minute);
  // The count alone would miss a node that was made and dropped again, so no call to `instantiate`
  // may have happened either.
  expect([nodes(stage.scene!), made.mock.calls]).toEqual([first, []]);
  made.mockRestore();
});

test('whatever is missing or fails, a record ends once', async () => {
  let ends = 0;
  // Without an attacker nothing is composed; an empty action takes the place of the play, and the
  // callback still comes. The next call does the same without a record, and both run side by side.
  factory.createCompleteAttackAction(null, scene.getFightHero(false), record({}), null, () => ends++);
  factory.createCompleteAttackAction(scene.getFightHero(true), scene.getFightHero(false), null, null, () => ends++);
  await game.run(0.1);
  expect(ends).toBe(2);
  // Stands in for the scene's life bar and throws when stepped. It needs no undoing, as the next
  // test enters a new scene.
  scene.createChangeHpAction = () => ({
    begin() {},
    step() {
      throw new Error('the bar has gone');
    },
  });
  // The array is evaluated from left to right, so the errors are counted after the play. One error
  // means that the failed record was not stepped again, and the callback came all the same.
  expect([await perform({ vpasobj: [{ imodhp: -1 }] }), errors.length]).toEqual([1, 1]);
});

test.each([false, true])('a damaged record ends once and leaves nothing (all at once: %s)', async (lanes) => {
  // Replaces the scene from `beforeEach`, which has one fighter a side.
  await enter(lanes);
  // A fixed seed makes a failure repeatable. Nothing else draws from this generator, so both runs
  // of the test meet the same sixty records.
  const random = randomFrom(7);
  // With four choices a draw of 0.6 gives index 2, the third. The arguments are evaluated before
  // the choice, so lists that are not picked use up draws as well.
  const pick = <T>(...all: T[]): T => all[Math.floor(random() * all.length)];
  // The values are drawn independently and may contradict each other, such as a loss of 5000 for
  // somebody who is said to live. Position 9 lies beyond the two units of a side.
  const touched = (): Change => ({
    shpos: pick(0, 1, 2, 9),
    blive: pick(true, false),
    imodhp: pick(0, 50, -5000),
    imodshield: pick(0, 30, -30),
    ipasskill: pick(0, PLAIN, 99_999),
  });
  // The scene is not renewed between records, so later ones also meet units whom earlier ones have
  // killed or sent away.
  for (let i = 0; i < 60; i++) {
    // A value that is listed twice is drawn twice as often.
    const given: Given = {
      shinitype: pick(1, 1, 2, 3, 4, 5, 6, 7, 8, 10, 11, 12),
      shacttype: pick(0, 1, 2, 3, 4, 5, 6),
      iskillid: pick(-1, 0, 1, 2, PLAIN, GREAT, WAKE, 99_999),
      shiniside: pick(0, 1),
      shpasside: pick(0, 1),
      isupgeneral: pick(0, 0, 20005, 5),
      vtrigbuff: pick([], [1], [1, 2, 3]),
      stiniobj: touched(),
      vpasobj: pick([], [touched()], [touched(), touched()], [touched(), touched(), touched(), touched()]),
    };
    // The units' state is not compared, since such a record has no right outcome; the record
    // itself is the message, so a failure can be played again.
    expect([await perform(given), litter(), errors], JSON.stringify(given)).toEqual([1, [], []]);
  }
});

test('whoever skips the battle finds nothing left of it, and is told nothing', async () => {
  const told = vi.fn();
  // The moments are spread over the course of a great skill with a buff, so that the stop falls
  // into different pieces of it. The rounds share one scene, and whatever one leaves behind shows
  // up in the next.
  for (const seconds of [0.5, 1.3, 2.2, 3.1]) {
    const data = record({ iskillid: GREAT, vtrigbuff: [1], vpasobj: [{ imodhp: -1 }] });
    factory.createCompleteAttackAction(scene.getFightHero(true), scene.getFightHero(false), data, null, told);
    await game.run(seconds);
    factory.stopFactory();
    // Stricter than `litter`, which passes over lasting buffs: after a stop these have to be gone,
    // too.
    const lying = factory.node.children.filter((node) => node.active);
    // The colour is compared because a blow tints its target, and a stop in the middle keeps the
    // action from turning it back.
    expect([lying.map(({ name }) => name), litter(), unitsOf(false)[0].node.color]).toEqual([[], [], '#ffffff']);
  }
  // Checked after all four rounds, so a callback that comes late from an earlier one is caught as
  // well.
  expect(told).not.toHaveBeenCalled();
});

test('a story holds the battle up until it has been heard', async () => {
  let ends = 0;
  // For a story the skill field says which one to tell; the empty story in the table above leaves
  // it at its default and ends without any tap.
  const data = record({ shinitype: AO_PLOT, iskillid: 10012 });
  factory.createCompleteAttackAction(scene.getFightHero(true), scene.getFightHero(false), data, null, () => ends++);
  await game.run(10);
  // After ten seconds the record is still open and the caption holds at least one character.
  expect([ends, game.node('contentlab')?.text]).toEqual([0, expect.stringMatching(/./)]);
  // Taps through the story, using the button whenever it is there and the conversation otherwise.
  // Forty taps are the limit, so a story that never closes fails the test below.
  for (let i = 0; i < 40 && !ends; i++) await game.tap(game.node('abtn') ? 'abtn' : 'conversation');
  expect([ends, game.node('conversation')]).toEqual([1, null]);
});

test('a buff that was put up twice goes with the second end', async () => {
  const flame = { iskillid: 481, vtrigbuff: [1], vpasobj: [{ imodhp: -1 }] };
  await perform(flame, flame);
  const lasting = () => factory.node.children.filter((node) => node.active && LASTING.test(node.name)).map(({ name }) => name);
  // Two records put up one light but two icons; the light is shared and its uses are counted.
  expect([lasting(), scene.icons]).toEqual([['buff05'], Array(2).fill([false, 481, 20, 2, 3, -1550])]);
  // The first end uses up one of the two, so the light has to stay.
  factory.hideBuffAni(5, false);
  expect(lasting()).toEqual(['buff05']);
  factory.hideBuffAni(5, false);
  expect(lasting()).toEqual([]);
  // Whoever resists control gets none.
  await perform({ ...flame, shimmunecontrol: 1 });
  // The two icons are those from before: the resisted buff added neither a light nor an icon.
  expect([lasting(), scene.icons.length]).toEqual([[], 2]);
});

test('the icon of a stun tells no amount, that of a weakness does', async () => {
  const hit = { vtrigbuff: [1], vpasobj: [{ imodhp: -1 }] };
  // The two records differ in nothing but the skill.
  await perform({ ...hit, iskillid: 181 }, { ...hit, iskillid: 121 });
  // The last value of an entry is the amount: 0 for the stun, -1050 for the weakness.
  expect(scene.icons).toEqual([
    [false, 181, 22, 1, 1, 0],
    [false, 121, 11, 2, 2, -1050],
  ]);
});

test('a shield goes with its last turn, and nobody is hurt', async () => {
  const own = { iskillid: SHIELD, shpasside: 0 };
  // The light of a shield is looked for among the active nodes, as one that was taken down may
  // still hang there.
  const light = () => factory.node.children.some((node) => node.active && node.name === 'buff06');
  await perform({ ...own, shacttype: ATTACK_ACT_SELF, vpasobj: [{ imodshield: 200 }] });
  expect([changes(), light()]).toEqual([['left 1: shield 200'], true]);
  // The loss of 200 brings the shield from 200 to 0. An empty list of changes also proves that
  // life stayed at 1000 and the loss did not run on into it.
  await perform({ ...own, shinitype: AO_BUFF, vpasobj: [{ imodshield: -200 }] });
  expect([changes(), light()]).toEqual([[], false]);
});

describe('where all fight at once', () => {
  // Runs after the outer hook, so the scene with lanes is the one that remains.
  beforeEach(() => enter(true));

  test('a blow for somebody who has fallen meanwhile still ends its record', async () => {
    // The unit falls outside any record, as if another lane had killed him before this blow
    // arrives.
    unitsOf(false)[0].setCurrentHp(0);
    expect([await perform({ vpasobj: [{ imodhp: -10 }] }), errors]).toEqual([1, []]);
  });

  test('all who are hit react on the field, and the fallen go', async () => {
    const all = [{ imodhp: -300 }, { imodhp: -1000, shpos: 2, blive: false }];
    expect(await perform({ iskillid: PLAIN, shacttype: ATTACK_ACT_MULTIDAMAGE, vpasobj: all })).toBe(1);
    // The first goes from 1000 to 700, the second to 0.
    expect(changes()).toEqual(['right 1: life 700', 'right 2: life 0, dead']);
  });

  // Counted once, the two leave 500 of 1000 life; counted twice they would leave none.
  const twice = [{ imodhp: -300 }, { imodhp: -200 }];
  test.each<[string, Given, string[]]>([
    ['two hits', { iskillid: PLAIN, vpasobj: twice, stiniobj: { imodhp: -51 } }, ['left 1: life 949', 'right 1: life 500']],
    [
      'a cure by a beauty',
      { shinitype: AO_HEALS_MULTI, shpasside: 0, iskillid: PLAIN, stiniobj: { iid: 30001 }, vpasobj: [{ imodhp: 40 }] },
      ['left 1: life 1040'],
    ],
  ])('%s count once', async (_name, given, units) => {
    // Likewise the attacker's 51 has to give 949 and not 898, and the cure of 40 has to give 1040
    // and not 1080.
    expect(await perform(given)).toBe(1);
    expect(changes()).toEqual(units);
  });

  test('lasting effects go with their lane', () => {
    const [unit] = unitsOf(false);
    // The same unit gets a light in two lanes, which have to be kept apart by lane and not by
    // unit.
    for (const lane of [0, 1]) factory.buffs.createBuffAni(unit, false, 39, lane);
    // Side 1 is the right one; its lane 0 is cleared and lane 1 must not notice.
    factory.hideAllBuffAni(1, 0);
    const lights = factory.node.children.filter(({ name }) => name === 'buff06');
    // Both nodes are still children. The light of lane 0 at 200 is switched off, the one of lane 1
    // at 300 still shines.
    expect(lights.map(({ active, x }) => [active, x])).toEqual([
      [false, 200],
      [true, 300],
    ]);
  });
});
