import type { Brush, Picture } from '../engine/picture';
import { fade, scoop } from './brush';
import { picture } from './kit/base';
import { blend, gold, goldLine, paper, raised, wood } from './kit/surface';

/** The tavern's window, through which the town talks. */

export const TAVERN = { width: 722, height: 582 } as const;
/** How far the wall goes on to the left, beyond the edge of the screen. */
export const TAVERN_WALL = 90;
/** The paper that the talk stands on, from the upper left of the window. */
const SHEET = { x: 126, y: 63, width: 578, height: 436 } as const;
const STRIPE = 47;

/** Striped cloth on a rod, with a scalloped hem. */
function awning(brush: Brush, width: number): void {
  const [top, hem] = [9, 42];
  const cloth = (from: number, to: number) => {
    brush.beginPath();
    brush.moveTo(from, top);
    brush.lineTo(from, hem);
    for (let x = from; x < to - 1; x += STRIPE) brush.arc(x + STRIPE / 2, hem, STRIPE / 2, Math.PI, 0, true);
    brush.lineTo(to, top);
    brush.closePath();
  };
  const end = Math.ceil(width / STRIPE) * STRIPE;
  const begin = width - end;
  raised(brush, () => cloth(begin, width), '#F6E7C4', 9, 6, 'rgba(16,4,0,0.7)');
  for (let x = begin, i = 0; x < width - 1; x += STRIPE, i++) {
    cloth(x, x + STRIPE);
    brush.fillStyle = i % 2 ? '#F8EBCB' : '#CC3A24';
    brush.fill();
    brush.fillStyle = blend(brush, 0, top, 0, hem + 22, 'rgba(60,16,4,0.42)', 'rgba(255,240,200,0.14)', 'rgba(60,16,4,0.2)');
    brush.fill();
    brush.lineWidth = 1.4;
    brush.strokeStyle = fade('#3A140A', 0.75);
    brush.stroke();
  }
  const rod = () => scoop(brush, -20, 1, width + 18, 12, 4);
  wood(brush, rod, -20, 1, width + 18, 12, '#5A2C18');
  goldLine(brush, -20, 3.4, width + 15, 7, 3, 1.3);
}

/** Wall, shelf for the tabs, paper and awning in one. */
export const tavernWindow = (): Picture => {
  const [width, height] = [TAVERN.width + TAVERN_WALL, TAVERN.height];
  const right = width - 12;
  return picture('tavernwindow', width, height, (brush) => {
    const wall = () => scoop(brush, -30, 16, right + 30, height - 26, 14);
    raised(brush, wall, '#2A120A', 12, 4, 'rgba(10,2,0,0.75)');
    wood(brush, wall, -30, 16, right + 30, height - 26, '#42200F');
    brush.lineWidth = 1.8;
    brush.strokeStyle = '#1E0A06';
    wall();
    brush.stroke();
    goldLine(brush, -26, 20, right + 22, height - 34, 13, 1.8);
    const [x, y] = [SHEET.x + TAVERN_WALL, SHEET.y];
    // The shelf of the tabs lies lower than the wall.
    const shelf = () => scoop(brush, -30, y + 2, x + 14, height - y - 26, 6);
    brush.fillStyle = 'rgba(16,4,0,0.34)';
    shelf();
    brush.fill();
    brush.lineWidth = 1;
    brush.strokeStyle = fade('#E0AA3E', 0.35);
    brush.stroke();
    const sheet = () => scoop(brush, x, y, SHEET.width, SHEET.height, 9);
    raised(brush, sheet, '#F7EBCF', 6, 2, 'rgba(16,4,0,0.6)');
    paper(brush, sheet, x, y, SHEET.width, SHEET.height, '#F9EFD6', 0.2);
    brush.lineWidth = 2.4;
    brush.strokeStyle = gold(brush, x, y, SHEET.width, SHEET.height);
    sheet();
    brush.stroke();
    brush.lineWidth = 0.9;
    brush.strokeStyle = 'rgba(150,104,52,0.6)';
    scoop(brush, x + 5, y + 5, SHEET.width - 10, SHEET.height - 10, 8);
    brush.stroke();
    awning(brush, width - 4);
  });
};

/** What somebody says; its tip points at the head to the left. The player's own words stand on jade. */
export const speechSheet = (own = false): Picture =>
  picture(
    `speech/${own ? 'own' : 'other'}`,
    64,
    44,
    (brush) => {
      const shape = () => {
        brush.beginPath();
        brush.moveTo(16, 2);
        brush.lineTo(56, 2);
        brush.quadraticCurveTo(62, 2, 62, 8);
        brush.lineTo(62, 35);
        brush.quadraticCurveTo(62, 41, 56, 41);
        brush.lineTo(16, 41);
        brush.quadraticCurveTo(10, 41, 10, 35);
        brush.lineTo(10, 24);
        brush.lineTo(2, 18);
        brush.lineTo(10, 14);
        brush.lineTo(10, 8);
        brush.quadraticCurveTo(10, 2, 16, 2);
        brush.closePath();
      };
      const [tint, line] = own ? ['#C4E6CF', '#4E9A78'] : ['#FFFBEE', '#B08552'];
      raised(brush, shape, tint, 3, 1.2, 'rgba(70,32,8,0.36)');
      paper(brush, shape, 0, 0, 64, 44, tint, 0.06);
      brush.lineWidth = 1.5;
      brush.strokeStyle = line;
      shape();
      brush.stroke();
    },
    [20, 28, 14, 12],
  );
