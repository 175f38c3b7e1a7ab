import type { Brush, Picture } from '../../engine/picture';
import { curl, fade, INK, mix, scoop } from '../brush';
import { metalFrame, picture, type Quality, qualityColours } from './base';
import { blend, glow, gold, grain, raised, ring } from './surface';

function tileGround(brush: Brush, width: number, height: number, radius: number, light: string, dark: string): void {
  brush.save();
  scoop(brush, 2, 2, width - 4, height - 4, radius);
  brush.clip();
  const size = Math.max(width, height);
  brush.fillStyle = glow(
    brush,
    width / 2,
    height * 0.45,
    size * 0.72,
    mix(light, '#FFE8B4', 0.42),
    mix(light, '#FFE8B4', 0.12),
    light,
    mix(light, dark, 0.75),
    dark,
  );
  brush.fillRect(0, 0, width, height);
  grain(brush, 'leather', width, height, 0.28);
  brush.lineWidth = size * 0.014;
  brush.strokeStyle = fade('#FFE8B4', 0.26);
  brush.lineCap = 'round';
  for (const [x, y, mirrored] of [
    [0.2, 0.24, 0],
    [0.8, 0.24, 1],
    [0.2, 0.78, 1],
    [0.8, 0.78, 0],
  ] as const) {
    curl(brush, width * x, height * y, size * 0.075, 1.5, mirrored ? Math.PI : 0, mirrored === 1);
    brush.stroke();
  }
  brush.restore();
}

/** The ground and frame behind an item's emblem; the emblem keeps within 72 % of its side. */
export const tilePicture = (quality: Quality, side = 96) =>
  picture(`tile/${quality}`, side, side, (brush) => {
    const { metal, light, dark } = qualityColours[quality];
    tileGround(brush, side, side, side * 0.09, light, dark);
    metalFrame(brush, side, side, side * 0.055, side * 0.09, metal, quality >= 4);
  });

export const emptyTile = (side = 96) =>
  picture('tile/empty', side, side, (brush) => {
    brush.save();
    scoop(brush, 2, 2, side - 4, side - 4, side * 0.09);
    brush.clip();
    brush.fillStyle = glow(brush, side / 2, side / 2, side * 0.75, '#DCC69A', '#C9AE7C', '#A98A58');
    brush.fillRect(0, 0, side, side);
    grain(brush, 'paper', side, side);
    brush.restore();
    metalFrame(brush, side, side, side * 0.04, side * 0.09, '#A8865A', false);
  });

/** An empty tile with a lock before it. */
export const lockedTile = (side = 96) =>
  picture('tile/locked', side, side, (brush) => {
    emptyTile(side).paint?.(brush);
    brush.fillStyle = 'rgba(40,18,8,0.42)';
    scoop(brush, side * 0.06, side * 0.06, side * 0.88, side * 0.88, side * 0.09);
    brush.fill();
    lock(brush, side / 2, side * 0.52, side * 0.2);
  });

function lock(brush: Brush, x: number, y: number, size: number): void {
  brush.lineWidth = size * 0.42;
  brush.strokeStyle = INK;
  const shackle = () => {
    brush.beginPath();
    brush.arc(x, y - size * 0.25, size * 0.58, Math.PI, 0);
    brush.stroke();
  };
  shackle();
  brush.lineWidth = size * 0.24;
  brush.strokeStyle = '#E9D3A0';
  shackle();
  const body = () => scoop(brush, x - size, y - size * 0.25, size * 2, size * 1.4, size * 0.2);
  raised(brush, body, gold(brush, x - size, y - size * 0.25, size * 2, size * 1.4), 4, 1.5);
  brush.lineWidth = 1.6;
  brush.strokeStyle = INK;
  body();
  brush.stroke();
  brush.fillStyle = INK;
  brush.beginPath();
  brush.arc(x, y + size * 0.28, size * 0.22, 0, Math.PI * 2);
  brush.fill();
  brush.fillRect(x - size * 0.09, y + size * 0.28, size * 0.18, size * 0.5);
}

export const lockPicture = () => picture('lock', 36, 36, (brush) => lock(brush, 18, 19, 11));

/** The ground and frame of a general's card; its figure, name and stars stand before it. */
export const generalCard = (quality: Quality, width = 180, height = 262) =>
  picture(`generalcard/${quality}`, width, height, (brush) => {
    const { metal, light, dark } = qualityColours[quality];
    tileGround(brush, width, height, 14, light, dark);
    metalFrame(brush, width, height, 6.5, 14, metal, quality >= 4);
  });

/** The dark fade at the foot of a card that name and stars are read on. */
export const cardFoot = (width = 160, height = 110) =>
  picture('cardfoot', width, height, (brush) => {
    brush.fillStyle = blend(brush, 0, 0, 0, height, 'rgba(24,8,4,0)', 'rgba(24,8,4,0.62)', 'rgba(24,8,4,0.9)');
    brush.fillRect(0, 0, width, height);
  });

/** The round frame of a head. */
export const headFrame = (quality: Quality, side = 96) =>
  picture(`headframe/${quality}`, side, side, (brush) => {
    const { metal, light, dark } = qualityColours[quality];
    const middle = side / 2;
    const radius = middle - side * 0.06;
    brush.fillStyle = glow(brush, middle, middle, radius, mix(light, '#FFE8B4', 0.5), light, dark);
    brush.beginPath();
    brush.arc(middle, middle, radius, 0, Math.PI * 2);
    brush.fill();
    ring(brush, middle, middle, radius, side * 0.055, metal);
  });

/** Past red there is one frame more, for the generals who have come furthest: pearl and white gold. */
const pearlTile = (side = 96) =>
  picture('tile/pearl', side, side, (brush) => {
    tileGround(brush, side, side, side * 0.09, '#E6D6D0', '#7E4A5C');
    metalFrame(brush, side, side, side * 0.06, side * 0.09, '#FFF0C8', true);
  });

/** The quality whose metal a general's numbered frame is made of: there are more such numbers than qualities. */
const frameQuality = (number: number): Quality => (number >= 8 ? 6 : (Math.min(5, Math.max(1, number)) as Quality));

/** A quality's ring without a ground, for round pictures such as skills. */
const ringPicture = (quality: Quality, side = 96) =>
  picture(`ring/${quality}`, side, side, (brush) =>
    ring(brush, side / 2, side / 2, side * 0.45, side * 0.06, qualityColours[quality].metal),
  );

/** The frame that a sprite's name asks for, or null when the name is none of a frame. */
export function framePicture(name: string): Picture | null {
  const numbered =
    /^(frame_circle_|frame_|petframe_|goldframe_|circle_|headbg_|iteminfoframe_|equipinfoframe_|titlebg_|taskframe_)(\d+)$/.exec(
      name,
    );
  if (name === 'petframe_beauty') return tilePicture(4);
  if (name === 'frame_beautygalaxy') return headFrame(5);
  if (!numbered) return null;
  const number = Number(numbered[2]);
  const quality = Math.min(6, Math.max(1, number)) as Quality;
  switch (numbered[1]) {
    case 'frame_':
    case 'headbg_':
      return tilePicture(quality);
    case 'petframe_':
      return number > 8 ? pearlTile() : tilePicture(frameQuality(number));
    case 'frame_circle_':
      return headFrame(frameQuality(number));
    case 'circle_':
      return ringPicture(quality);
    default:
      return qualityBoard(quality);
  }
}

/** The strip in a quality's colour behind the name of an item, skin or task. */
export const qualityBoard = (quality: Quality, width = 240, height = 56) =>
  picture(
    `qualityboard/${quality}`,
    width,
    height,
    (brush) => {
      const { metal, light, dark } = qualityColours[quality];
      const shape = () => scoop(brush, 3, 2, width - 6, height - 7, 7);
      raised(brush, shape, dark, 4, 2);
      brush.save();
      shape();
      brush.clip();
      brush.fillStyle = blend(brush, 0, 0, width, 0, dark, light, mix(light, '#FFE8B4', 0.22), light, dark);
      brush.fillRect(0, 0, width, height);
      grain(brush, 'leather', width, height, 0.3);
      brush.restore();
      brush.lineWidth = 1.8;
      brush.strokeStyle = INK;
      shape();
      brush.stroke();
      brush.lineWidth = 1.5;
      brush.strokeStyle = mix(metal, '#FFF4C8', 0.45);
      scoop(brush, 6.5, 5.5, width - 13, height - 14, 6.5);
      brush.stroke();
    },
    [16, 16, 16, 18],
  );
