/*
 * Checks in which order a battle of several lanes is played, and that it ends as its report says.
 * The first tests write short duels as letters, put a recorder in place of the attack action and
 * compare the sequence. The last ones play whole generated battles without the recorder and
 * compare everybody's life and anger with sums taken from the report. Both store the 'mutifight'
 * setting before the game starts and enter the fight from the main scene.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { battle } from '../../../gateway/battle/battle';
import { type Team, teamOfNeighbour } from '../../../gateway/battle/fighter';
import { neighbours } from '../../../gateway/world/people';
import { play } from '../../../tests/game';
import { FightType } from '../../data/constants';
import { setUserDb } from '../../data/userdata';
import { services, stage } from '../../engine';
import {
  AO_BEAUTY,
  AO_BUFF,
  AO_GENERAL,
  AO_PLOT,
  ATTACK_ACT_SELF,
  clone,
  create,
  DIRECT_OTHER,
  DIRECT_SELF,
  type TAttackData,
  TOneRoundDataSchema,
  type TPKReport,
  TPKReportSchema,
} from '../../proto';
import { actionfactory } from '../actions/actionfactory';
import type { BeautyRole } from '../actions/host';
import { hero } from '../widgets/hero';
import { mutifightscene } from './mutifightscene';

/** One letter a record, one word a turn: hit, beauty, plot, buff, a word to oneself. */
const kinds = {
  h: { shinitype: AO_GENERAL },
  s: { shinitype: AO_GENERAL, shacttype: ATTACK_ACT_SELF },
  g: { shinitype: AO_BEAUTY },
  p: { shinitype: AO_PLOT },
  b: { shinitype: AO_BUFF },
};
/**
 * Left and right are places counted from 1. Spaces part the turns: 'b h' is a turn with a buff and
 * then a turn with a hit, while 'bh' would be one turn with both.
 */
type Duel = readonly [left: number, right: number, turns: string];

const [ours, theirs] = [teamOfNeighbour(neighbours(1)[2]), teamOfNeighbour(neighbours(1)[9])];
function reportOf(left: number, right: number, duels: readonly Duel[]): TPKReport {
  // A generated battle supplies a whole report, of which only the team sizes and the rounds are
  // replaced. Cutting the arrays keeps the first fighters, so a size must not exceed the generated
  // team: a greater length would leave holes.
  const report = clone(TPKReportSchema, battle(ours, theirs, 5));
  report.vinigenerals.length = left;
  report.vpasgenerals.length = right;
  report.vonerounddata = duels.map(([shinipos, shpaspos, turns]) => {
    const vpksingle = turns.split(' ').map((turn) => ({
      vattack: [...turn].map((letter) => ({
        ...kinds[letter as keyof typeof kinds],
        shiniside: DIRECT_SELF,
        shpasside: DIRECT_OTHER,
      })),
    }));
    return create(TOneRoundDataSchema, { shinipos, shpaspos, vpksingle });
  });
  return report;
}

/**
 * 'h' and 's' share their shinitype, so it also counts whether shacttype is set: zero or absent
 * gives 'h'. A record that fits none of the kinds makes this throw.
 */
const letterOf = ({ shinitype, shacttype }: TAttackData) =>
  Object.entries(kinds).find(([, kind]) => kind.shinitype === shinitype && 'shacttype' in kind === Boolean(shacttype))![0];

/** What is played, record after record, as "left-right letter"; a bar stands for the banner of the last two. */
async function watch(report: TPKReport): Promise<{ seen: string[]; rounds: number }> {
  const seen: string[] = [];
  let rounds = 0;
  // Must be a plain function, because it needs the factory as its `this`. It draws nothing and
  // reports the end after 0.1 seconds, called on the owner that was passed in. Places arrive
  // counted from 0 and are written from 1.
  vi.spyOn(actionfactory.prototype, 'createCompleteAttackAction').mockImplementation(function (
    this: actionfactory,
    ...[, , record, owner, done, left = 0, right = 0]
  ) {
    seen.push(`${left + 1}-${right + 1}${letterOf(record!)}`);
    rounds = (this.fightScene as mutifightscene).getRound();
    this.scheduleOnce(() => done!.call(owner), 0.1);
  });
  vi.spyOn(mutifightscene.prototype, 'createBannerIn').mockImplementation((_names, done) => {
    seen.push('|');
    done();
  });
  services.storage.set('mutifight', 'true');
  const game = await play({ level: 40, chapter: 5 });
  await game.go('MainScene');
  setUserDb('pkReport', report);
  await game.go('FightScene', { fromscene: 'MainScene', usefromscene: true, type: 3, data: { fighttype: FightType.PvpFriend } });
  // Stops as soon as the result appears; after 60 rounds of waiting the expectation below fails
  // instead of the loop running on.
  for (let i = 0; i < 60 && !game.node('pveresult'); i++) await game.run(1);
  expect(game.node('pveresult')).not.toBeNull();
  return { seen, rounds };
}
// The spies sit on prototypes and the setting in shared storage, so both would reach into the next
// test.
afterEach(() => {
  vi.restoreAllMocks();
  services.storage.remove('mutifight');
});

// The expected text is the order of playing. In the first case lane one gives two hits, lane two
// gives two, and then lane one's next pair is made of the last hit of 1-1 and the only hit of 1-2.
test.each<[string, number, number, Duel[], string]>([
  [
    'two blows of a lane, then the next one',
    2,
    2,
    [
      [1, 1, 'h h h'],
      [1, 2, 'h'],
      [2, 2, 'h h h'],
    ],
    '1-1h 1-1h 2-2h 2-2h 1-1h 1-2h 2-2h',
  ],
  [
    'one foe against many',
    3,
    1,
    [
      [1, 1, 'h'],
      [2, 1, 'h'],
      [3, 1, 'h'],
    ],
    '1-1h 2-1h 3-1h',
  ],
  [
    'lanes of the longer side, also where somebody never fought',
    1,
    4,
    [
      [1, 1, 'h'],
      [1, 2, 'h'],
      [1, 4, 'h'],
    ],
    '1-1h 1-2h 1-4h',
  ],
  [
    'what comes before the first blow all at once',
    2,
    2,
    [
      [1, 1, 'b h'],
      [2, 2, 's b h'],
    ],
    '1-1b 2-2s 2-2b 1-1h 2-2h',
  ],
  [
    'stories and beauties on the way',
    2,
    2,
    [
      [1, 1, 'h p g h b h'],
      [2, 2, 'h'],
    ],
    '1-1h 1-1p 1-1g 1-1h 1-1b 2-2h 1-1h',
  ],
  [
    'a banner before the last two',
    2,
    2,
    [
      [1, 1, 'h'],
      [2, 2, 'h h h h h h'],
    ],
    '1-1h | 2-2h 2-2h 2-2h 2-2h 2-2h 2-2h',
  ],
  ['no banner for a lane of its own', 1, 1, [[1, 1, 'h h h h h']], '1-1h 1-1h 1-1h 1-1h 1-1h'],
])('%s', async (_, left, right, duels, expected) => {
  const { seen, rounds } = await watch(reportOf(left, right, duels));
  expect(seen.join(' ')).toBe(expected);
  // Rounds start at 1 and grow with each 'h' alone; the other letters do not count. The seven hits
  // of the first case give 8, which is read when the last record is handed over.
  expect(rounds).toBe(1 + seen.filter((each) => each.endsWith('h')).length);
});

/** Life and their beauties' anger that the report leaves to everybody, side by side. */
function leftBy({ vinigenerals, vpasgenerals, vonerounddata }: TPKReport): number[][][] {
  // Pairs of life and anger, the left side first. The changes are summed without any lower limit,
  // in the order of the report and not in that of playing.
  const left = [vinigenerals, vpasgenerals].map((side) => side.map(({ ihp, shiniangry }) => [ihp, shiniangry]));
  for (const { shiniside, shpasside, stiniobj, vpasobj } of vonerounddata.flatMap(({ vpksingle }) =>
    vpksingle.flatMap(({ vattack }) => vattack),
  )) {
    // Where attacker and target are on the same side, only the targets are counted; otherwise the
    // attacker's own change is added.
    const changed = [
      ...vpasobj.map((each) => [shpasside, each] as const),
      ...(shiniside === shpasside ? [] : [[shiniside, stiniobj!] as const]),
    ];
    for (const [side, { shpos, imodhp, imodangry }] of changed) {
      const one = left[side === DIRECT_SELF ? 0 : 1][shpos - 1];
      one[0] += imodhp;
      one[1] += imodangry;
    }
  }
  return left;
}

/**
 * Gives each fighter a beauty with an id of her own, from 30005 upwards. Team and fighters are
 * copied, so the teams shared with the tests above stay as they are.
 */
const accompanied = (team: Team): Team => ({
  ...team,
  fighters: team.fighters.map((fighter, i) => ({ ...fighter, beauty: 30_005 + i })),
});

test.each([3, 4, 8])(
  'lanes overtake each other, and yet everybody ends with the life and the anger that the report leaves him (%i)',
  async (seed) => {
    services.storage.set('mutifight', 'true');
    const game = await play({ level: 40, chapter: 5 });
    await game.go('MainScene');
    const report = battle(accompanied(ours), accompanied(theirs), seed);
    setUserDb('pkReport', report);
    await game.go('FightScene', {
      fromscene: 'MainScene',
      usefromscene: true,
      type: 3,
      data: { fighttype: FightType.PvpFriend },
    });
    const scene = stage.scene!.getComponent(mutifightscene)!;
    for (let i = 0; i < 400 && !game.node('pveresult'); i++) await game.run(1);
    const left = [true, false].map((isLeft) =>
      scene.getFightHeroList(isLeft).map((unit) => {
        const one = unit.getComponent(hero)!;
        return [one.getCurrentHp(), one.getBeauty<BeautyRole>()!.getCurrentAngry()];
      }),
    );
    // The sums are taken from the report after the battle has been played, so they rely on the
    // playing leaving its records unchanged.
    expect(left).toEqual(leftBy(report));
  },
);
