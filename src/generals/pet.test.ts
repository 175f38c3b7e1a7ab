/*
 * Builds the figure's prefab into an empty scene, tells it whom to show, and reads back the key of
 * the loaded data and the skin that is worn. Loading takes time, so `shown` lets everything settle
 * between the telling and the reading.
 */
import { beforeAll, expect, test } from 'vitest';
import build from '../../assets/prefabs/pet/petspine';
import { ready } from '../../tests/fixtures/ready';
import { emptyScene } from '../../tests/scene';
import { Figure, type Node, settled } from '../engine';
import { pet } from './pet';

const GENERAL = 20001;

let scene: Node;
beforeAll(async () => {
  await ready();
  scene = await emptyScene();
});

async function shown(tell: (figure: pet) => void): Promise<Figure> {
  const node = build();
  scene.addChild(node);
  tell(node.getComponent(pet)!);
  await settled();
  return node.getComponent(Figure)!;
}

// With the quality behind the id, 2000105 ends in 05 and gives form 2, while 2000103 gives form 0,
// which is raised to skin 01.
test.each<[string, (figure: pet) => void, string]>([
  ['his id', (figure) => figure.initHero(GENERAL), '01'],
  ['the id of his last form', (figure) => figure.initHero(10 * GENERAL + 3), '03'],
  ['his id with the quality 5', (figure) => figure.initHero(100 * GENERAL + 5), '02'],
  ['his id with another quality', (figure) => figure.initHero(100 * GENERAL + 3), '01'],
  ['somebody else’s of a golden quality', (figure) => figure.initHero(GENERAL, true, 6), '02'],
  ['somebody else’s of a red quality', (figure) => figure.initHero(GENERAL, true, 10), '03'],
  [
    'a form that is asked for while he is on his way',
    (figure) => {
      // The order counts: initHero puts the mode back to 0, so a form asked for before it would be
      // lost.
      figure.initHero(GENERAL);
      figure.resetSkinByMode(GENERAL, 2);
    },
    '02',
  ],
])('%s shows a general in his form', async (_, tell, skin) => {
  const { data, skin: worn } = await shown(tell);
  expect([data?.key, worn]).toEqual([expect.stringContaining(`general/${GENERAL}/0`), skin]);
});

test('a costume comes with the id, a shadow outlasts the way', async () => {
  const figure = await shown((general) => {
    general.setNodeColor('#14140F');
    // 20001002 splits into general 20001 and costume 2.
    general.initHero(1000 * GENERAL + 2);
  });
  expect([figure.data?.key, figure.node.color]).toEqual([expect.stringContaining(`general/${GENERAL}/2`), '#14140F']);
});
