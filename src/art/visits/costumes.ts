/*
 * Builds a round medal showing a beauty's dress: the medal first, then a lit disc, then the figure
 * clipped to that disc.
 */
import type { Picture } from '../../engine/picture';
import { medalPicture } from '../kit';
import { glow } from '../kit/surface';
import { beautyFigure } from '../puppet';
import { drawFigure } from '../puppet/still';

export const COSTUME_MEDAL = 76;

/** A dress on a round medal. The woman's face is left out: it is the same in every dress. */
export const costumeMedal = (beauty: number, skin: string): Picture => ({
  key: `visits/costume/${beauty}/${skin}`,
  width: COSTUME_MEDAL,
  height: COSTUME_MEDAL,
  paint: (brush) => {
    const half = COSTUME_MEDAL / 2;
    medalPicture('plum', COSTUME_MEDAL).paint!(brush);
    brush.save();
    brush.beginPath();
    brush.arc(half, half, half * 0.78, 0, Math.PI * 2);
    brush.clip();
    brush.fillStyle = glow(brush, half, half * 0.8, half, '#FFFAE6', '#F6DDA8');
    brush.fillRect(0, 0, COSTUME_MEDAL, COSTUME_MEDAL);
    const scale = 0.42;
    brush.translate(half - 2, half + 176 * scale);
    brush.scale(scale, scale);
    const hidden = ['halo', 'ground', 'canopy', 'load', 'thing', 'farthing'];
    // `within` is given in the figure's own units, hence the division by `scale`. Heights -270 and
    // -60 land at about -1.5 and 86.7 on the medal, so the range covers all of its 76 pixels.
    drawFigure(brush, beautyFigure(beauty), { skin, hidden, within: [-half / scale, -270, half / scale, -60] });
    brush.restore();
  },
});
