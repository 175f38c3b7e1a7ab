/*
 * Plays moments on bare nodes to check that hurrying or hiding them doesn't change how they end,
 * then taps through the level-up panel in a running city, where the first tap hurries and the
 * second closes. The last test feeds sayings to the line breaker. Time is moved on by hand, so
 * opacities can be compared as exact numbers.
 */
import { expect, test } from 'vitest';
import { enterCity } from '../../tests/city';
import { generalFigure } from '../art/puppet';
import { inLines } from '../beauties/gifts/petals';
import type { pveleveluppanel } from '../campaign/level/pveleveluppanel';
import { getProfileDb } from '../data/datamanager';
import { fadeIn, Node, stage } from '../engine';
import { Moment, open, shake, stamp } from './moment';

test('a moment goes its way second by second, or ends at once as it would have ended', () => {
  const scene = stage.scene ?? new Node('stage');
  const [late, shaken] = [new Node('late'), new Node('shaken').setPosition(40, -20)];
  late.opacity = 0;
  // The stamp begins last, at 1.2 s, and takes 0.14 + 0.11 s, so all is over after 1.45 s, far
  // within the 60 s that finish steps through.
  const moment = () =>
    new Moment(scene).at(1, late, open(0.3, 0.9), fadeIn(0.1)).at(1.2, late, stamp(3, 0.9)).at(0.5, shaken, shake(6, 0.3));
  const one = moment();
  one.play();
  expect(late.opacity).toBe(0);
  expect(one.finish()).toBe(true);
  expect([late.opacity, late.scale]).toEqual([255, 0.9]);
  expect([shaken.x, shaken.y]).toEqual([40, -20]);
  expect(one.finish()).toBe(false);
});

test('a moment waits until its panel can be seen, or its end is wanted', () => {
  const [panel, sign] = [new Node('panel'), new Node('sign')];
  panel.addChild(sign);
  sign.opacity = panel.opacity = 0;
  stage.keep(panel);
  // The sign is transparent too, but the hold asks only its parent; otherwise a moment that begins
  // with a fade could wait for itself.
  new Moment(sign).at(0, sign, fadeIn(1)).play();
  stage.frame(5);
  expect(sign.opacity).toBe(0);
  panel.opacity = 255;
  stage.frame(0.5);
  // Half of a one-second fade is 127.5; the five hidden seconds have not counted.
  expect(Math.round(sign.opacity)).toBe(128);
  sign.opacity = panel.opacity = 0;
  const wanted = new Moment(sign).at(0, sign, fadeIn(1));
  wanted.play();
  wanted.finish();
  expect(sign.opacity).toBe(255);
});

test('who taps before his new level is there sees it first; the next tap closes', async () => {
  const game = await enterCity({ level: 40, chapter: 5 });
  getProfileDb()!.iheadpic = 200_013;
  const panel = (await game.open('pve/pveleveluppanel', 9, 12)) as pveleveluppanel;
  // He has the looks of the general whose face he wears.
  expect([panel.hero.data!.key, panel.hero.skin]).toEqual([generalFigure(20_001).key, '03']);
  await game.run(0.1);
  await game.tap('underbg');
  expect(panel.isShowing()).toBe(true);
  expect(game.node('curlvLab')!.text).toBe('12');
  // A tap in the middle of the screen closes it, too.
  await game.tap('pveleveluppanel/hint');
  expect(panel.isShowing()).toBe(false);
});

test.each([
  ['金子自己不亮，得有人戴着笑。', '金子自己不亮，\n得有人戴着笑。'],
  ['你做过的蠢事我都记了，用的是好墨。', '你做过的蠢事\n我都记了，\n用的是好墨。'],
  ['', ''],
])('%s is broken where one draws breath', (words, lines) => expect(inLines(words)).toBe(lines));
