import { INK } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold } from '../kit/surface';

/** A small paper lantern on its string, lit or not. */
export const paperLantern = (lit: boolean) =>
  picture(`fair/lantern/${lit}`, 40, 58, (brush) => {
    if (lit) {
      brush.fillStyle = glow(brush, 20, 28, 20, 'rgba(255,190,90,0.75)', 'rgba(255,150,60,0)');
      brush.fillRect(0, 6, 40, 44);
    }
    brush.strokeStyle = INK;
    brush.lineWidth = 1.6;
    brush.beginPath();
    brush.moveTo(20, 0);
    brush.lineTo(20, 12);
    brush.moveTo(20, 44);
    brush.lineTo(20, 57);
    brush.stroke();
    brush.beginPath();
    brush.ellipse(20, 28, 13, 14, 0, 0, Math.PI * 2);
    brush.fillStyle = lit
      ? glow(brush, 20, 26, 16, '#FFF0B0', '#F58A3A', '#C8341E')
      : blend(brush, 8, 14, 32, 42, '#D8D2C4', '#9C968A');
    brush.fill();
    brush.stroke();
    for (const x of [6, 0]) {
      brush.beginPath();
      brush.ellipse(20, 28, x, 14, 0, 0, Math.PI * 2);
      brush.globalAlpha = 0.45;
      brush.stroke();
      brush.globalAlpha = 1;
    }
    for (const y of [12, 40]) {
      brush.beginPath();
      brush.rect(13, y, 14, 5);
      brush.fillStyle = gold(brush, 13, y, 14, 5);
      brush.fill();
      brush.stroke();
    }
  });
