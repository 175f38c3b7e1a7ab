import { emblem } from '../../../src/art/emblem';
import type { MedalRing } from '../../../src/art/kit';
import { edgebar } from '../../../src/city/edgebar';
import { entrance } from '../../../src/city/entrance';
import { winnerhead } from '../../../src/city/winnerhead';
import { playerHead } from '../../../src/common/cells';
import { group, window } from '../../../src/kit';
import { medal } from './medal';

/** Within the ring of a medal. */
const FACE = 40;

type Side = 'left' | 'right';

const entry = (name: string, text: string, emblemName: string, ring: MedalRing = 'red') =>
  medal(name, { pictures: [emblem(emblemName)], text, ring, note: true });

/** The emblem makes way for the winner's face, the words for his name. */
function tournament() {
  const head = playerHead({ name: 'winner', size: FACE * 1.2 });
  head.setFrameVisible(false);
  head.touch.active = false;
  const face = window({ y: 2, width: FACE, height: FACE, shape: 'ellipse', active: false }, head);
  const node = medal('btn_battlemarry', { pictures: [emblem('knot')], text: '招亲', note: true }, face);
  const way = node.getComponent(entrance)!;
  way.icons = [...way.icons!, face];
  way.lblName.node.width = 84;
  way.lblName.setStyle({ overflow: 'shrink' });
  return node.with(winnerhead, { head });
}

const bars = {
  /** Travels. */
  left: () => [
    entry('btnGhostvalley', '鬼谷', 'wraith', 'plum'),
    entry('btnDarkNightBattleField', '暗夜战场', 'lamp', 'blue'),
    entry('btnFairyland', '浮灯洲', 'cloud', 'teal'),
    entry('btn_marrypvpbtn', '花信招亲', 'knot'),
  ],
  /** Contests. Those that find no room move to the top, the last ones first: their names are short. */
  right: () => [
    entry('btnWorldBoss', '追巨影', 'fist', 'plum'),
    medal('pai_4', { pictures: [emblem('crown')], tip: 'topking' }),
    entry('btnNightPeak', '夜幕之巅', 'moon', 'plum'),
    entry('btn_championships', '七国会演', 'medal', 'green'),
    tournament(),
    entry('btnLuckDial', '走马灯', 'wheel'),
    entry('btn_highladder', '云梯榜', 'tower', 'teal'),
  ],
};

/** The entrances at one edge of the screen; its height is the room that they have. */
export default (side: Side = 'left') =>
  group({ name: side === 'left' ? 'btn_top2' : 'topbtns_2', width: 62, height: 280, anchor: [0.5, 1] }, ...bars[side]()).with(
    edgebar,
  );
