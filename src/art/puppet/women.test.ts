/*
 * Checks that costumes agree in their parts, then steps standing figures through time by hand and
 * reads which part is swapped in for a mood or a sleeve.
 */
import { expect, test } from 'vitest';
import { Node } from '../../engine/node';
import { Figure } from '../../engine/widgets/figure';
import { beautyFigure } from './woman';
import { WOMEN } from './women';

function standing(id: number): Figure {
  const figure = new Node('woman').addComponent(Figure);
  figure.data = beautyFigure(id);
  figure.play('idle', true);
  return figure;
}

// Names are sorted because only the set matters, not the order in which the parts were listed.
test('a costume never shows parts of another one', () => {
  for (const id of WOMEN) {
    const { skins } = beautyFigure(id);
    const names = Object.keys(skins.default).sort();
    for (const skin of ['01', '02', '03']) expect(Object.keys(skins[skin]).sort(), `${id} in ${skin}`).toEqual(names);
  }
});

test('she blinks, but not out of a mood that lasts', () => {
  const figure = standing(30022);
  figure.update(2.65);
  expect(figure.swapped.get('mood')).toBe('mood-blink');
  figure.play('mood_shy', true, 1);
  expect(figure.swapped.get('mood')).toBe('mood-shy');
  figure.stop(1);
  // The swap is read only after time has moved on past the stop.
  figure.update(0.2);
  expect(figure.swapped.get('mood')).toBe('mood');
});

test('a wide sleeve changes its shape while the arm is raised, and hangs as before afterwards', () => {
  const figure = standing(30020);
  figure.play('greet');
  figure.update(0.4);
  const raised = figure.swapped.get('farsleeve');
  expect(raised).toMatch(/^farsleeve\d$/);
  figure.update(1.3);
  // No swap at all and a swap back to the plain sleeve both count as hanging.
  expect(figure.swapped.get('farsleeve') ?? 'farsleeve').toBe('farsleeve');
});
