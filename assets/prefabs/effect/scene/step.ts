/*
 * Builds a dark veil with turning rays and a glow, an empty place for a figure, and a word that
 * slams down in front. One clip moves the light and the word and sends an event shortly before its
 * end; stepctrl gets the place and the background.
 */
import { wordArt } from '../../../../src/art/cells';
import { skillRays } from '../../../../src/art/growth';
import { shade } from '../../../../src/art/kit';
import { halo } from '../../../../src/art/shell';
import { ClipPlayer } from '../../../../src/engine';
import { stepctrl } from '../../../../src/generals/growth/stepctrl';
import { EVERYWHERE, group, image } from '../../../../src/kit';
import { simpleani } from '../../../../src/shell/widgets/simpleani';

/**
 * The rays' turn, the glow's last key and the event follow this length; the word's keys are fixed
 * and end at 2.3, so a shorter clip would cut them.
 */
const SECONDS = 2.4;

/** The stage darkens, light breaks out behind the general, and he strikes. */
export default () => {
  const veil = image(shade(0.78), { name: 'veil', ...EVERYWHERE });
  const rays = image(skillRays(0), { name: 'rays', y: 30, width: 880, height: 880, additive: true });
  const glow = image(halo(), { name: 'glow', y: 20, width: 760, height: 760, additive: true });
  // The rays and the glow lie inside this group, hence the paths 'bg/rays' and 'bg/glow' in the
  // clip.
  const bg = group({ name: 'bg' }, veil, rays, glow);
  // Empty here and handed to stepctrl; whatever is put in it stands 1.6 times as large.
  const petpos = group({ name: 'petpos', y: -214, scale: 1.6 });
  const word = image(wordArt('更上层楼', '#FFC24A', 92), { name: 'word', y: -262 });
  const node = group({ name: 'step' }, bg, petpos, word);
  const player = node.addComponent(ClipPlayer);
  // The word waits unseen at 2.6 times its size until 0.35, drops slightly below full size at
  // 0.55, and settles at 0.7.
  player.clips = [
    {
      name: 'step',
      seconds: SECONDS,
      // The scene goes on from here, before the effect hides itself.
      events: [{ time: SECONDS - 0.2, name: 'onAttack' }],
      tracks: [
        {
          path: 'bg/rays',
          property: 'angle',
          keys: [
            [0, 0],
            [SECONDS, 40],
          ],
        },
        {
          path: 'bg/glow',
          property: 'scale',
          keys: [
            [0, 0.2, 'out'],
            [0.45, 1.15, 'inout'],
            [SECONDS, 0.9],
          ],
        },
        {
          path: 'word',
          property: 'scale',
          keys: [
            [0, 2.6],
            [0.35, 2.6, 'in'],
            [0.55, 0.94, 'out'],
            [0.7, 1],
          ],
        },
        {
          path: 'word',
          property: 'opacity',
          keys: [
            [0, 0],
            [0.35, 0],
            [0.5, 255],
            [2.05, 255],
            [2.3, 0],
          ],
        },
      ],
    },
  ];
  node.addComponent(simpleani);
  return node.with(stepctrl, { petpos, bg });
};
