/*
 * Paints a silk awning in one of two colours, at the size the caller asks for. The layers depend
 * on their order: first the cloth, then folds, clouds and the beam's shadow clipped to it, then
 * the gold outline, and last the beam, which hides the top edge of the silk. The outline of the
 * cloth is a function because it is traced anew for the fill, the clip and the stroke.
 */
import type { Picture } from '../engine/picture';
import { curl, dice, fade } from './brush';
import { picture } from './kit/base';
import { blend, gold, raised, wood } from './kit/surface';

const silks = {
  red: ['#D8452E', '#8A1E14'],
  plum: ['#9A4E86', '#4E2150'],
} as const;

const BEAM = 16;
const SCALLOPS = 13;

/** The awning over a stall: silk that hangs from a beam, with clouds woven in and a scalloped foot. */
export const silkBanner = (silk: keyof typeof silks, width: number, height: number): Picture =>
  picture(`giftbanner/${silk}`, width, height, (brush) => {
    const [light, deep] = silks[silk];
    const foot = height - 20;
    const each = (width - 24) / SCALLOPS;
    const cloth = () => {
      brush.beginPath();
      brush.moveTo(12, BEAM - 4);
      brush.lineTo(width - 12, BEAM - 4);
      brush.lineTo(width - 12, foot);
      for (let i = 0; i < SCALLOPS; i++) {
        const x = width - 12 - i * each;
        // A curve of this kind goes half way to its control point, so a scallop hangs 15 below
        // `foot` and ends 5 above the picture's lower edge.
        brush.quadraticCurveTo(x - each / 2, foot + 30, x - each, foot);
      }
      brush.closePath();
    };
    raised(brush, cloth, blend(brush, 0, 0, 0, height, light, deep), 8, 4);
    brush.save();
    cloth();
    brush.clip();
    // Folds, by the light from behind.
    for (let i = 0; i <= SCALLOPS; i++) {
      // The folds are darkest where two scallops meet. There is one more fold than scallops, and
      // the outer halves of the first and last fall outside the clip.
      const x = 12 + i * each;
      brush.fillStyle = blend(brush, x - each / 2, 0, x + each / 2, 0, fade(deep, 0), fade('#2A0806', 0.3), fade(deep, 0));
      brush.fillRect(x - each / 2, 0, each, height);
    }
    const random = dice(silk);
    brush.strokeStyle = fade('#FFD98A', 0.34);
    brush.lineWidth = 1.6;
    for (let x = 40; x < width - 20; x += 62) {
      const y = 40 + random() * 36;
      curl(brush, x, y, 11, 1.6, Math.PI);
      brush.stroke();
      curl(brush, x + 17, y + 4, 8, 1.4, 0, true);
      brush.stroke();
    }
    brush.fillStyle = blend(brush, 0, BEAM, 0, BEAM + 22, 'rgba(30,6,2,0.5)', 'rgba(30,6,2,0)');
    brush.fillRect(0, BEAM, width, 22);
    brush.restore();
    // The clip has to be lifted before this stroke, or the outer half of the gold line would be
    // cut away.
    brush.lineWidth = 2.4;
    brush.strokeStyle = gold(brush, 0, 0, width, height);
    cloth();
    brush.stroke();
    const beam = () => {
      brush.beginPath();
      brush.roundRect(2, 2, width - 4, BEAM, 5);
    };
    raised(brush, beam, '#3A1B12', 5, 2);
    wood(brush, beam, 2, 2, width - 4, BEAM, '#6A3A22');
    brush.lineWidth = 1.6;
    brush.strokeStyle = '#2A120A';
    beam();
    brush.stroke();
  });
