/*
 * Enters the city at three levels and, on each screen size, rebuilds the main scene, lets it run
 * and measures what is visible. Medals from two bars are compared by face and name with every
 * other named entrance, and each overlap becomes a sentence, so a failure tells what covers what.
 */
import { expect, test } from 'vitest';
import { enterCity } from '../../tests/city';
import { getProfileDb } from '../data/datamanager';
import { type Node, stage } from '../engine';
import { create, TKingsPeakDbSchema } from '../proto';
import { showScene } from '../shell/navigation';
import { entrance } from './entrance';

const SCREENS = [
  [568, 320],
  [667, 375],
  [844, 390],
  [1280, 590],
  [1024, 768],
  [1280, 720],
] as const;

/** How far two things may come into each other: their boxes have some air around them. */
const AIR = 6;
/**
 * Boxes that lie apart give a negative overlap. Both directions must exceed the allowance: 10
 * across and 6 down is no meeting, 10 and 7 is one.
 */
function meet(one: Node, other: Node): boolean {
  const [a, b] = [one.worldBox(), other.worldBox()];
  const across = Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x);
  const down = Math.min(a.y + a.height, b.y + b.height) - Math.max(a.y, b.y);
  return across > AIR && down > AIR;
}

test.each([8, 30, 90])('the medals at the edges leave all that has a name to be read, at level %i', async (level) => {
  const game = await enterCity({ level, chapter: Math.ceil(level / 8), stage: 1 });
  getProfileDb()!.stkingspeakdb = create(TKingsPeakDbSchema, { ikingsjuelv: Math.floor(level / 30) });
  for (const [width, height] of SCREENS) {
    stage.resize(width, height);
    await showScene('MainScene');
    // An edgebar places its children in lateUpdate, so boxes are measured only after frames have
    // run.
    await game.run(3);
    const seen = stage.scene!.getComponentsInChildren(entrance).filter(({ lblName }) => lblName.node.activeInHierarchy);
    const within = (...bars: string[]) => seen.filter(({ node }) => bars.some((bar) => node.parent?.name === bar));
    const met = within('btn_top2', 'topbtns_2').flatMap((medal) =>
      seen
        .filter((other) => other !== medal)
        .filter((other) =>
          [medal.face, medal.lblName.node].some((part) => meet(part, other.face) || meet(part, other.lblName.node)),
        )
        .map((other) => `${medal.lblName.text} lies on ${other.lblName.text}`),
    );
    // The size stands on both sides merely to name the screen when this fails.
    expect([width, height, ...met]).toEqual([width, height]);
    if (level === 90)
      expect(seen.map(({ node }) => node.name)).toEqual(expect.arrayContaining(['btnWorldBoss', 'btn_highladder']));
  }
});
