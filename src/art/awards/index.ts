import { fade, scoop } from '../brush';
import { picture } from '../kit/base';
import { blend, goldLine, grain } from '../kit/surface';

/** A lacquered tray let into a panel's paper: goods lie on it, and light letters are read on it. */
export const trayPicture = (width = 200, height = 120) =>
  picture(
    'tray',
    width,
    height,
    (brush) => {
      const shape = () => scoop(brush, 1.5, 1.5, width - 3, height - 3, 9);
      brush.save();
      shape();
      brush.clip();
      brush.fillStyle = blend(brush, 0, 0, 0, height, '#22100A', '#2E160D', '#381C11');
      brush.fillRect(0, 0, width, height);
      grain(brush, 'wood', width, height, 0.5);
      for (let i = 1; i <= 5; i++) {
        brush.lineWidth = i * 3;
        brush.strokeStyle = 'rgba(10,2,0,0.13)';
        shape();
        brush.stroke();
      }
      brush.restore();
      brush.lineWidth = 1.4;
      brush.strokeStyle = '#1E0A06';
      shape();
      brush.stroke();
      goldLine(brush, 5, 5, width - 10, height - 10, 8, 1.1);
      // The paper's cut edge catches the light below.
      brush.lineWidth = 1;
      brush.strokeStyle = 'rgba(255,246,214,0.7)';
      brush.beginPath();
      brush.moveTo(12, height - 0.5);
      brush.lineTo(width - 12, height - 0.5);
      brush.stroke();
    },
    18,
  );

/** The band of dark silk on which new riches appear; it fades to both sides of the screen. */
export const awardBand = (width = 1100, height = 240) =>
  picture(
    'awardband',
    width,
    height,
    (brush) => {
      const across = (colour: string, most: number) =>
        blend(brush, 0, 0, width, 0, ...[0, 0.75, 1, 1, 1, 0.75, 0].map((share) => fade(colour, most * share)));
      brush.fillStyle = across('#3A0F0A', 0.93);
      brush.fillRect(0, 0, width, height);
      brush.fillStyle = across('#1A0503', 0.5);
      brush.fillRect(0, 0, width, 16);
      brush.fillRect(0, height - 16, width, 16);
      for (const [y, thick, colour] of [
        [5, 2.4, '#F0C05A'],
        [10, 1, '#C98F35'],
        [height - 11, 1, '#C98F35'],
        [height - 7.4, 2.4, '#F0C05A'],
      ] as const) {
        brush.fillStyle = across(colour, 0.95);
        brush.fillRect(0, y, width, thick);
      }
    },
    [2, 20, 2, 20],
  );
