/*
 * Checks the two ranking panels in a running game, and the grade badge on its own. The first test
 * moves the clock from an early hour of a season to five days later and expects the altar to fill;
 * the second needs only the user data and a built prefab.
 */
import { expect, it } from 'vitest';
import buildBadge from '../../../assets/prefabs/nightpeak/nightpeakrankitem';
import { nightPeak } from '../../../gateway/conf/nightpeak';
import { play } from '../../../tests/game';
import { setUserDb } from '../../data/userdata';
import { stage } from '../../engine';
import { create, TNightPeakRoleInfoSchema } from '../../proto';
import { nightpeakaltarrankitem } from './nightpeakaltarrankitem';
import { nightpeakrankitem } from './nightpeakrankitem';

/**
 * Grade 23 is the altar itself, so the badge must show place 7 and not a countdown.
 */
const role = { igroupid: 1, irankno: 7, iwinmax: 12, igradelvl: 23 };

it('the altar is empty while a season is young; then it tells who stands there, and what its places are worth', async () => {
  // Sixty whole seasons after the first begin, plus 3600 seconds: one hour into season 61.
  const morning = nightPeak.ifirstbeginday + 60 * nightPeak.iintervaltime + 3600;
  const game = await play({ level: 40, date: new Date(morning * 1000).toISOString() });
  setUserDb('nightPeakRoleInfo', create(TNightPeakRoleInfoSchema, role));
  await game.open('nightpeak/nightpeakaltarpanel');
  await game.run(1);
  expect([game.node('nobody')?.text, game.node('lblMyRank')?.text]).toEqual([expect.stringContaining('虚位以待'), '未入榜']);
  expect(game.node('awards')?.text).toContain('灯坛第1名');
  await game.tap('btnclose');

  game.later(5 * 86_400);
  await game.open('nightpeak/nightpeakaltarpanel');
  await game.run(1);
  expect(game.node('nobody')).toBeNull();
  // The head gets a name of its own so that the tap can find it.
  stage.scene!.getComponentInChildren(nightpeakaltarrankitem)!.head.node.name = 'somebody';
  await game.tap('somebody');
  await game.run(1);
  expect(game.node('rankinglistpersonalinfopanel')).toBeTruthy();

  await game.open('nightpeak/nightpeakcombopanel');
  await game.run(1);
  expect([game.node('ranks')?.text, game.node('lblBest')?.text]).toEqual([expect.stringContaining('连胜'), '12连胜']);
});

it('a badge counts down to the altar, and tells the place there', () => {
  setUserDb('nightPeakRoleInfo', create(TNightPeakRoleInfoSchema, role));
  const badge = buildBadge().getComponent(nightpeakrankitem)!;
  // Gives the index of the visible sign (0 common, 1 altar, 2 flat altar) and the number's text,
  // or false when the number is hidden.
  const shown = (grade: number, flat: boolean) => {
    badge.setData(grade);
    badge.setHorizontalShow(flat);
    const { common, altar, altarflat, lblNumber } = badge;
    const signs = [common, altar, altarflat].map(({ active }) => active).indexOf(true);
    return [signs, lblNumber.node.active && lblNumber.text];
  };
  // Grade 0 is raised to 1 and reads 23 - 1 = 22, grade 22 reads 1, and 23 takes the place from
  // the role.
  expect([0, 22, 23].map((grade) => shown(grade, false))).toEqual([
    [0, '22'],
    [0, '1'],
    [1, '7'],
  ]);
  expect(shown(23, true)).toEqual([2, false]);
});
