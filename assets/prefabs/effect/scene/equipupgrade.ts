/*
 * Builds a flash for a piece of equipment: a glow swells, eight sparks fly out in a circle, and a
 * word rises and fades. The work is in forgeLight, which takes name, word and colour, so other
 * effects can share it; the default export is one such use. Node and clip bear the same name.
 */
import { twinkle, wordArt } from '../../../../src/art/cells';
import { halo } from '../../../../src/art/shell';
import { ClipPlayer, course } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';
import { simpleani } from '../../../../src/shell/widgets/simpleani';

const SECONDS = 1.2;
const SPARKS = 8;
/**
 * The two ends of opacity. All parts begin at GONE, so nothing shows before the clip is played.
 */
const [GONE, LIT] = [0, 255];

/** A piece comes out of the fire: light bursts from it, sparks fly, and a word tells what it has gained. */
export function forgeLight(name: string, word: string, colour: string) {
  const glow = image(halo(), { name: 'glow', width: 130, height: 130, additive: true, opacity: GONE });
  const text = image(wordArt(word, colour, 30), { name: 'word', opacity: GONE });
  const sparks = Array.from({ length: SPARKS }, (_, i) =>
    image(twinkle(colour), { name: `spark${i}`, width: 22, height: 22, additive: true, opacity: GONE }),
  );
  const node = group({ name }, glow, ...sparks, text);
  const player = node.addComponent(ClipPlayer);
  const flights = sparks.flatMap((_, i) => {
    // Each spark flies 62 outwards in its own direction: spark 2 of 8 turns a quarter circle and
    // goes straight up to y 62.
    const turn = (i / SPARKS) * Math.PI * 2;
    // Starts are staggered at 0.1, 0.16 and 0.22, so the last spark is out at 0.92, well within
    // SECONDS.
    const start = 0.1 + (i % 3) * 0.06;
    return [
      course(`spark${i}`, 'x', [start, 0, 'out'], [start + 0.7, 62 * Math.cos(turn)]),
      course(`spark${i}`, 'y', [start, 0, 'out'], [start + 0.7, 62 * Math.sin(turn)]),
      course(`spark${i}`, 'opacity', [start, LIT], [start + 0.4, LIT], [start + 0.7, GONE]),
    ];
  });
  player.clips = [
    {
      name,
      seconds: SECONDS,
      tracks: [
        course('glow', 'scale', [0, 0.3, 'out'], [0.35, 1.2], [SECONDS, 1.4]),
        course('glow', 'opacity', [0, GONE], [0.15, LIT], [0.6, 160], [SECONDS, GONE]),
        course('word', 'y', [0.1, -18, 'out'], [0.5, 8], [SECONDS, 20]),
        course('word', 'opacity', [0.1, GONE], [0.3, LIT], [0.9, LIT], [SECONDS, GONE]),
        ...flights,
      ],
    },
  ];
  return node.with(simpleani, { bEndHide: true });
}

export default () => forgeLight('equipupgrade', '强化', '#FFD05A');
