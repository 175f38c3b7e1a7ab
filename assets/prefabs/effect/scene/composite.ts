/*
 * Builds a show of light in two parts around one moment, MEET. Before it, twelve sparks fly from
 * an oval into the middle while a glow gathers; at it, burst and ring spring outwards and the
 * pillar and rays come up. All is dark again at SECONDS. The clip finds the nodes by name and
 * isn't started here.
 */
import { burst, glow, pillar, ring, spark, sunburst } from '../../../../src/art/effect/pieces';
import { ClipPlayer, type Course, course } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';
import { simpleani } from '../../../../src/shell/widgets/simpleani';

const SECONDS = 2.1;
const SPARKS = 12;
/** Everybody has gone into the light. */
const MEET = 0.9;

/** A spark on its way into the middle. */
function flight(i: number): Course[] {
  // The sparks are spread evenly around the oval. Spark 1 stands at 30 degrees and so starts at
  // about x 286, y 135.
  const angle = (i / SPARKS) * Math.PI * 2;
  // Three waves, starting at 0, 0.12 and 0.24. All arrive at MEET, so the later ones fly faster.
  const from = (i % 3) * 0.12;
  const path = `spark${i}`;
  const [x, y] = [Math.cos(angle) * 330, Math.sin(angle) * 270];
  return [
    course(path, 'x', [from, x, 'in'], [MEET, 0]),
    course(path, 'y', [from, y, 'in'], [MEET, 0]),
    course(path, 'opacity', [0, 0], [from, 0], [from + 0.15, 255], [MEET - 0.05, 255], [MEET, 0]),
    course(path, 'scale', [from, 1.7], [MEET, 0.6]),
  ];
}

/** Lights from all sides meet, and a column of light stands where somebody new will come from. */
export default () => {
  // Opacity 0 keeps the lights unseen until the clip raises them, and additive blending lets
  // overlapping lights brighten each other.
  const light = { additive: true, opacity: 0 } as const;
  const node = group(
    { name: 'composite' },
    image(sunburst('gold', 760), { ...light, name: 'rays' }),
    image(glow('gold', 620), { ...light, name: 'glow' }),
    image(pillar('gold'), { ...light, name: 'pillar' }),
    image(ring('gold'), { ...light, name: 'ring' }),
    image(burst('gold', 420), { ...light, name: 'burst' }),
    ...Array.from({ length: SPARKS }, (_, i) => image(spark('gold', 52), { ...light, name: `spark${i}` })),
  );
  // Burst and ring are gone by 1.3 and 1.5, while glow, pillar and rays last until SECONDS.
  node.addComponent(ClipPlayer).clips = [
    {
      name: 'composite',
      seconds: SECONDS,
      tracks: [
        ...Array.from({ length: SPARKS }, (_, i) => flight(i)).flat(),
        course('glow', 'opacity', [0, 0], [MEET, 160], [MEET + 0.1, 255], [1.7, 210], [SECONDS, 0]),
        course('glow', 'scale', [0, 0.3], [MEET, 0.5, 'out'], [MEET + 0.3, 1.3], [SECONDS, 1.5]),
        course('burst', 'opacity', [MEET - 0.05, 0], [MEET, 255], [MEET + 0.4, 0]),
        course('burst', 'scale', [MEET, 0.4, 'out'], [MEET + 0.4, 1.9]),
        course('ring', 'opacity', [MEET - 0.05, 0], [MEET, 255], [MEET + 0.6, 0]),
        course('ring', 'scale', [MEET, 0.3, 'out'], [MEET + 0.6, 2.6]),
        course('pillar', 'opacity', [MEET, 0], [MEET + 0.2, 230], [1.8, 230], [SECONDS, 0]),
        course('pillar', 'scaleX', [MEET, 0.2, 'backout'], [MEET + 0.35, 1.3], [SECONDS, 0.7]),
        course('rays', 'opacity', [MEET, 0], [MEET + 0.25, 220], [1.8, 180], [SECONDS, 0]),
        course('rays', 'angle', [0, 0], [SECONDS, 40]),
      ],
    },
  ];
  node.addComponent(simpleani);
  return node;
};
