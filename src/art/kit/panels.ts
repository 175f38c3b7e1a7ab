import type { Brush, Picture } from '../../engine/picture';
import { curl, fade, GOLD, INK, scoop } from '../brush';
import { picture } from './base';
import type { ValanceMaker } from './hanging';
import { blend, gold, goldLine, grain, paper, raised, wood } from './surface';
import type { Valance } from './valances';

/** The gold fitting on a panel's upper left corner; the others are this one mirrored. */
function pin(brush: Brush, size: number): void {
  const arm = size * 0.3;
  const shape = () => {
    brush.beginPath();
    brush.moveTo(size * 0.16, 0);
    brush.lineTo(size * 0.86, 0);
    brush.quadraticCurveTo(size * 1.04, arm * 0.2, size * 0.9, arm * 0.55);
    brush.quadraticCurveTo(size * 0.66, arm * 0.5, size * 0.56, arm * 0.85);
    brush.quadraticCurveTo(arm * 1.25, arm * 1.25, arm * 0.85, size * 0.56);
    brush.quadraticCurveTo(arm * 0.5, size * 0.66, arm * 0.55, size * 0.9);
    brush.quadraticCurveTo(arm * 0.2, size * 1.04, 0, size * 0.86);
    brush.lineTo(0, size * 0.16);
    brush.arc(0, 0, size * 0.16, Math.PI / 2, 0, true);
    brush.closePath();
  };
  raised(brush, shape, gold(brush, 0, 0, size, size), 4, 1.5);
  brush.lineWidth = 1.5;
  brush.strokeStyle = INK;
  shape();
  brush.stroke();
  brush.lineWidth = 1.3;
  brush.strokeStyle = '#7A4A12';
  curl(brush, size * 0.72, arm * 0.42, arm * 0.3, 1.4, 0.4);
  brush.stroke();
  curl(brush, arm * 0.42, size * 0.72, arm * 0.3, 1.4, 1.2, true);
  brush.stroke();
  curl(brush, arm * 0.98, arm * 0.98, arm * 0.36, 1.5, 2.4);
  brush.stroke();
}

function corners(brush: Brush, x: number, y: number, width: number, height: number, size: number): void {
  for (const [right, down] of [
    [0, 0],
    [1, 0],
    [0, 1],
    [1, 1],
  ]) {
    brush.save();
    brush.translate(x + right * width, y + down * height);
    brush.scale(right ? -1 : 1, down ? -1 : 1);
    pin(brush, size);
    brush.restore();
  }
}

let maker: ValanceMaker | null = null;
/** Hands over the painter of valances. It is loaded after the log-in, whose panels have none. */
export function meetValanceMaker(who: ValanceMaker): void {
  maker = who;
}

function frame(name: string, width: number, height: number, cornerSize: number, valance?: Valance): Picture {
  return picture(
    valance ? `${name}/${valance}` : name,
    width,
    height,
    (brush) => {
      const outside = () => scoop(brush, 1, 1, width - 2, height - 2, 14);
      wood(brush, outside, 0, 0, width, height, (valance && maker?.woodOf(valance)) ?? '#4A2416');
      brush.lineWidth = 1.8;
      brush.strokeStyle = '#1E0A06';
      outside();
      brush.stroke();
      goldLine(brush, 4.5, 4.5, width - 9, height - 9, 13, 1.6);
      const sheet = () => scoop(brush, 15, 15, width - 30, height - 30, 10);
      paper(brush, sheet, 15, 15, width - 30, height - 30);
      brush.save();
      sheet();
      brush.clip();
      brush.fillStyle = fade('#DCA850', 0.15);
      brush.fillRect(15, 15, width - 30, height - 30);
      // The frame's own shadow on the paper, drawn as a few ever fainter lines.
      for (let i = 1; i <= 6; i++) {
        brush.lineWidth = i * 3.2;
        brush.strokeStyle = 'rgba(110,58,10,0.065)';
        sheet();
        brush.stroke();
      }
      if (valance) maker?.hang(brush, valance, 15, 15, width - 30, height - 30);
      brush.restore();
      goldLine(brush, 13, 13, width - 26, height - 26, 11, 1.8);
      brush.lineWidth = 1;
      brush.strokeStyle = '#1E0A06';
      scoop(brush, 15, 15, width - 30, height - 30, 10);
      brush.stroke();
      corners(brush, 0.5, 0.5, width - 1, height - 1, cornerSize);
    },
    62,
  );
}

/** A panel's wooden frame with its paper. Give the final size for paper lit from the panel's own middle. */
export const panelPicture = (width = 480, height = 360, valance?: Valance) => frame('panel', width, height, 46, valance);

export const dialogPicture = (width = 400, height = 280) => frame('dialog', width, height, 40);

/** Thickness of the frame around a lit stage. */
export const STAGE_FRAME = 13;

/** The panel's frame without its paper: what plays inside is seen through it. */
export const stageFrame = (width = 480, height = 360) =>
  picture(
    'stageframe',
    width,
    height,
    (brush) => {
      const inner = () => scoop(brush, STAGE_FRAME, STAGE_FRAME, width - STAGE_FRAME * 2, height - STAGE_FRAME * 2, 10);
      const outside = () => scoop(brush, 1, 1, width - 2, height - 2, 14);
      wood(brush, outside, 0, 0, width, height, '#4A2416');
      brush.lineWidth = 1.8;
      brush.strokeStyle = '#1E0A06';
      outside();
      brush.stroke();
      goldLine(brush, 4.5, 4.5, width - 9, height - 9, 13, 1.6);
      brush.save();
      inner();
      brush.clip();
      brush.clearRect(0, 0, width, height);
      for (let i = 1; i <= 8; i++) {
        brush.lineWidth = i * 4.4;
        brush.strokeStyle = 'rgba(24,6,2,0.1)';
        inner();
        brush.stroke();
      }
      brush.restore();
      goldLine(brush, STAGE_FRAME - 2, STAGE_FRAME - 2, width - STAGE_FRAME * 2 + 4, height - STAGE_FRAME * 2 + 4, 11, 1.8);
      corners(brush, 0.5, 0.5, width - 1, height - 1, 46);
    },
    62,
  );

/** How far `panelShadow` reaches beyond the panel on each side. */
export const PANEL_SHADOW = 44;

export const panelShadow = () =>
  picture(
    'panelshadow',
    240,
    240,
    (brush) => {
      const scale = brush.getTransform().a;
      brush.shadowColor = 'rgba(8,2,0,0.85)';
      brush.shadowBlur = 34 * scale;
      brush.shadowOffsetY = 6 * scale;
      brush.fillStyle = '#0C0301';
      brush.fillRect(PANEL_SHADOW + 4, PANEL_SHADOW + 4, 152 - 8, 152 - 8);
    },
    90,
  );

/** A wooden board with two gold lines: `radius` is its scooped corner. */
export function board(brush: Brush, width: number, height: number, radius: number, double: boolean): void {
  const shape = () => scoop(brush, 3, 2, width - 6, height - 8, radius);
  raised(brush, shape, '#2A120A', 5, 2.5, 'rgba(20,6,0,0.6)');
  wood(brush, shape, 3, 2, width - 6, height - 8, '#42200F');
  brush.lineWidth = 1.8;
  brush.strokeStyle = '#1E0A06';
  shape();
  brush.stroke();
  const inset = double ? 5 : 3.6;
  goldLine(brush, 3 + inset, 2 + inset, width - 6 - inset * 2, height - 8 - inset * 2, radius * 0.92, double ? 1.9 : 1.3);
  if (!double) return;
  brush.lineWidth = 0.8;
  brush.strokeStyle = fade('#E0AA3E', 0.5);
  scoop(brush, 12, 11, width - 24, height - 26, radius * 0.85);
  brush.stroke();
}

/** The board that carries a panel's name, with a scroll curl at either end. */
export const titleBoard = (width = 240, height = 64) =>
  picture(
    'titleboard',
    width,
    height,
    (brush) => {
      board(brush, width, height, 12, true);
      const middle = (height - 6) / 2 + 1;
      for (const side of [-1, 1]) {
        brush.save();
        brush.translate(side < 0 ? 0 : width, 0);
        brush.scale(-side, 1);
        brush.lineCap = 'round';
        for (const [colour, down, thick] of [
          ['#1E0A06', 1.2, 2.6],
          ['#F0C05A', 0, 2.1],
        ] as const) {
          brush.strokeStyle = colour;
          brush.lineWidth = thick;
          curl(brush, 26, middle + down, 6.5, 1.5, Math.PI * 1.5, true);
          brush.quadraticCurveTo(32, middle + 7 + down, 39, middle + 1 + down);
          brush.stroke();
        }
        brush.restore();
      }
    },
    [48, 26, 48, 28],
  );

/** A small board for names under buildings and figures. */
export const nameBoard = (width = 90, height = 34) =>
  picture('nameboard', width, height, (brush) => board(brush, width, height, 6, false), [14, 13, 14, 15]);

/** The dark veil behind panels: a plain colour at any size. */
export const shade = (opacity = 0.62) =>
  picture(
    `shade/${opacity}`,
    8,
    8,
    (brush) => {
      brush.fillStyle = `rgba(24,8,4,${opacity})`;
      brush.fillRect(0, 0, 8, 8);
    },
    2,
  );

/** The red silk that hangs from a dialog's title board. */
export const tassel = () =>
  picture('tassel', 18, 46, (brush) => {
    brush.lineWidth = 2;
    brush.strokeStyle = '#C08A34';
    brush.beginPath();
    brush.moveTo(9, 0);
    brush.lineTo(9, 14);
    brush.stroke();
    const silk = () => {
      brush.beginPath();
      brush.moveTo(5.5, 17);
      brush.quadraticCurveTo(2.5, 30, 3.5, 43);
      brush.lineTo(14.5, 43);
      brush.quadraticCurveTo(15.5, 30, 12.5, 17);
      brush.closePath();
    };
    raised(brush, silk, blend(brush, 2, 0, 16, 0, '#E8583A', '#C8301C', '#8A1E14'), 3, 1);
    brush.lineWidth = 1.4;
    brush.strokeStyle = INK;
    silk();
    brush.stroke();
    brush.lineWidth = 0.8;
    brush.strokeStyle = 'rgba(90,14,8,0.8)';
    for (const x of [6.4, 9, 11.6]) {
      brush.beginPath();
      brush.moveTo(x * 0.6 + 3.6, 20);
      brush.lineTo(x, 42);
      brush.stroke();
    }
    brush.beginPath();
    brush.ellipse(9, 15, 4.4, 3.4, 0, 0, Math.PI * 2);
    brush.fillStyle = GOLD;
    brush.fill();
    brush.lineWidth = 1.3;
    brush.strokeStyle = INK;
    brush.stroke();
  });

/** A gold line with a curl in its middle, between two parts of a panel. */
export const dividerPicture = (width = 240) =>
  picture('divider', width, 14, (brush) => {
    const middle = width / 2;
    brush.fillStyle = blend(brush, 0, 0, width, 0, 'rgba(176,126,60,0)', '#B07E3C', '#B07E3C', 'rgba(176,126,60,0)');
    brush.fillRect(0, 6.4, middle - 13, 1.2);
    brush.fillRect(middle + 13, 6.4, middle - 13, 1.2);
    brush.lineWidth = 1.4;
    brush.strokeStyle = '#B07E3C';
    curl(brush, middle - 5, 7, 4.6, 1.4, Math.PI);
    brush.stroke();
    curl(brush, middle + 5, 7, 4.6, 1.4, 0, true);
    brush.stroke();
  });

/** The dark strip that bars along a screen's edge and passing notices stand on. */
export const stripPicture = (width = 320, height = 44) =>
  picture(
    'strip',
    width,
    height,
    (brush) => {
      wood(brush, () => scoop(brush, 0, 0, width, height, 0.01), 0, 0, width, height);
      brush.fillStyle = gold(brush, 0, 0, width, 6);
      brush.fillRect(0, 3, width, 1.8);
      brush.fillStyle = '#1E0A06';
      brush.fillRect(0, 0, width, 1.6);
    },
    [20, 8, 20, 8],
  );

/** A soft dark band for toasts and notices over scenery, fading at both ends. */
export const noticeBand = (width = 480, height = 52) =>
  picture(
    'noticeband',
    width,
    height,
    (brush) => {
      brush.fillStyle = blend(
        brush,
        0,
        0,
        width,
        0,
        'rgba(36,14,6,0)',
        ...Array(7).fill('rgba(36,14,6,0.93)'),
        'rgba(36,14,6,0)',
      );
      brush.fillRect(0, 2, width, height - 4);
      brush.fillStyle = blend(brush, 0, 0, width, 0, 'rgba(224,170,62,0)', '#E0AA3E', '#FFE08A', '#E0AA3E', 'rgba(224,170,62,0)');
      brush.fillRect(0, 2, width, 1.4);
      brush.fillRect(0, height - 3.4, width, 1.4);
    },
    [150, 8, 150, 8],
  );

/** Dusk that gathers at the lower edge of a scene, under words that stand there. */
export const duskPool = () =>
  picture('duskpool', 240, 120, (brush) => {
    const dusk = brush.createRadialGradient(120, 120, 0, 120, 120, 120);
    dusk.addColorStop(0.4, 'rgba(36,14,6,0.88)');
    dusk.addColorStop(0.7, 'rgba(36,14,6,0.62)');
    dusk.addColorStop(1, 'rgba(36,14,6,0)');
    brush.fillStyle = dusk;
    brush.fillRect(0, 0, 240, 120);
  });

/** Plain rice paper, to be laid over whole scenes or used as a ground. */
export const paperTexture = (width = 320, height = 320) =>
  picture('papertexture', width, height, (brush) => {
    brush.fillStyle = '#F3E6C8';
    brush.fillRect(0, 0, width, height);
    grain(brush, 'paper', width, height);
  });
