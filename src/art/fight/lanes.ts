import { fade } from '../brush';
import { picture } from '../kit/base';
import { glow } from '../kit/surface';
import { SIDES, type Side } from './sides';
import { footboard } from './theatre';

/** A fighter's place on the ground; a dashed one once he has fallen. */
export const placeRing = (kind: Side | 'fallen') =>
  picture(`fight/place/${kind}`, 168, 50, (brush) => {
    const fallen = kind === 'fallen';
    brush.lineWidth = fallen ? 2.6 : 2;
    brush.strokeStyle = fallen ? '#FFF3D0' : fade(SIDES[kind][1], 0.75);
    if (fallen) brush.setLineDash([13, 9]);
    for (const [across, down] of fallen
      ? [[80, 22]]
      : [
          [80, 22],
          [72, 19],
        ]) {
      brush.beginPath();
      brush.ellipse(84, 25, across!, down!, 0, 0, Math.PI * 2);
      brush.stroke();
      brush.lineWidth = 1;
    }
  });

/** The light of a lamp on whoever it stands on; it brightens what lies below. */
export const lampPool = () =>
  picture('fight/lamp', 260, 260, (brush) => {
    brush.fillStyle = glow(
      brush,
      130,
      130,
      130,
      fade('#FFD890', 0.62),
      fade('#FFC870', 0.46),
      fade('#F0A850', 0.16),
      fade('#E09040', 0),
    );
    brush.fillRect(0, 0, 260, 260);
  });

/** The board at the stage's foot, without the curtains: the line of fighters needs their room. */
export const stageFoot = () =>
  picture('fight/foot', 1664, 90, (brush) => {
    brush.translate(0, -630);
    footboard(brush);
  });
