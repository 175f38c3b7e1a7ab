import { dice } from '../brush';
import { ridge } from '../scenery/nature';
import { outdoors } from '../scenery/outdoors';
import { type Scenery, skyLantern, wide } from '../scenery/stage';

const SCENE = 'kingspeak';
/** Where the ridges behind begin to dissolve. */
const FOOT = 610;

/** Above the clouds at daybreak: ridge behind ridge, and the lanterns of those who climbed before. */
export function kingsPeakScenery(): Scenery {
  const base = outdoors(SCENE, { air: 'dawn', water: 'clouds', horizon: 540, hills: 0, side: 1 });
  const ridges = wide(
    SCENE,
    'ridges',
    (brush) => {
      ridge(brush, {
        seed: 'kingsfar',
        peaks: [
          [-620, 330, 200],
          [-300, 250, 190],
          [60, 400, 240],
          [330, 300, 180],
          [640, 380, 230],
        ],
        foot: FOOT,
        colours: ['#9AA4C0', '#C8BCC4', '#F4DCC4'],
        opacity: 0.85,
      });
      ridge(brush, {
        seed: 'kingsnear',
        peaks: [
          [-740, 300, 210],
          [-480, 190, 150],
          [250, 170, 170],
          [520, 240, 170],
          [760, 330, 220],
        ],
        foot: FOOT + 20,
        colours: ['#4E8A8C', '#94B49C', '#F0D8B4'],
        near: true,
      });
      const roll = dice('kingslamps');
      for (let i = 0; i < 16; i++) skyLantern(brush, (roll() - 0.5) * 1500, 170 + roll() * 260, 4 + roll() * 6);
    },
    { depth: 0.2 },
    120,
    530,
  );
  const at = base.layers.findIndex(({ name }) => name === 'ground');
  return { ...base, layers: base.layers.toSpliced(at, 0, ridges) };
}
