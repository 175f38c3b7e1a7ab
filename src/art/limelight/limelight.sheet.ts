/*
 * Paints a contact sheet of the homes, three to a row in cells of 640 by 360, layering sky, lamp
 * light, land marks, boards, floor ring, curtain and banner in that order. Every cell works
 * between its own save and restore, so its clip and scale don't leak into the next.
 */
import {
  BOARDS,
  CURTAIN,
  floorRing,
  type HomeName,
  homes,
  LAMP,
  LAND,
  lampLight,
  landMarks,
  landSky,
  sideCurtain,
  silkBanner,
  stageBoards,
} from './index';

/** Every general's home as it stands behind him, without him. */
export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 3 * 640;
  canvas.height = 3 * 360;
  const brush = canvas.getContext('2d')!;
  for (const [i, name] of (Object.keys(homes) as HomeName[]).entries()) {
    brush.save();
    brush.translate((i % 3) * 640, Math.floor(i / 3) * 360);
    brush.beginPath();
    brush.rect(0, 0, 638, 358);
    brush.clip();
    // Scenes are laid out at twice the cell's size with 161 units cut off at the left, so the
    // lamp's centre at 161 + 960 lands 480 pixels into the cell.
    brush.scale(0.5, 0.5);
    brush.translate(-161, 0);
    brush.save();
    brush.scale(2, 2);
    landSky(name).paint!(brush);
    brush.restore();
    brush.save();
    brush.translate(161 + 960 - LAMP.side / 2, 306 - LAMP.side / 2);
    lampLight(name).paint!(brush);
    brush.restore();
    for (const paint of landMarks(name).parts!) paint(brush);
    brush.save();
    brush.translate(0, BOARDS.top);
    stageBoards().paint!(brush);
    brush.restore();
    brush.translate(161, 0);
    brush.save();
    brush.translate(960 - 215, 578 - 46);
    floorRing().paint!(brush);
    brush.restore();
    brush.save();
    brush.translate(1152, 0);
    sideCurtain(name).paint!(brush);
    brush.translate(12, 410);
    silkBanner(name === 'marsh' ? '返回' : '培养', name === 'marsh' ? 'jade' : 'red').paint!(brush);
    brush.restore();
    brush.restore();
  }
  void [CURTAIN, LAND];
};
