/*
 * Builds the seven-day login window: a scene with a guest on the left, a headline and the gifts of
 * one day on the right, and a row of seven lamps along the bottom. Each lamp is a node from
 * sevendayloginitem, but the panel component gets the lamps' components. Children are added from
 * back to front: shadow, scene, guest, words and gifts, lamps, then the frame and the close
 * button.
 */
import { steamers } from '../../../src/art/feast';
import { closeMedal, PANEL_SHADOW, panelShadow, rowPicture, stageFrame } from '../../../src/art/kit';
import { flat, sceneryFor } from '../../../src/art/scenery';
import { halo } from '../../../src/art/shell';
import { itemCell } from '../../../src/common/cells';
import { button, group, image, label, pictureButton, window } from '../../../src/kit';
import type { sevendayloginitem } from '../../../src/offers/welfare/sevendayloginitem';
import { sevendayloginpanel } from '../../../src/offers/welfare/sevendayloginpanel';
import buildDay from './sevendayloginitem';

const SIZE = { width: 1120, height: 568 };
/**
 * Ends 10 inside the outer size on each side, so the frame, drawn later at full size, covers the
 * edge of the scene.
 */
const INSIDE = { width: SIZE.width - 20, height: SIZE.height - 20 };
/** Where the guest stands. */
const FEET = { x: -284, y: -146 };
const RIGHT = 190;

/** Who invites, and what is said of them. */
const titles = [
  ['百步赴约', '隔着河也看得见的人，这回走过来了。'],
  ['热食七日', '天大的事，先咬一口。'],
  ['隔墙有耳', '三条街外，就听见你开门。'],
  ['七日同行', '近日有人来投奔，先把灯留着。'],
] as const;

export default () => {
  // All four headlines lie on the same spot and only the first starts visible. Showing another
  // means hiding this one, or the two would be drawn over each other. Node names count from 1, the
  // array from 0.
  const words = titles.map(([title, line], i) =>
    group(
      { name: `artlabel_${i + 1}`, x: RIGHT, y: 206, active: i === 0 },
      label({
        type: 'title',
        size: 62,
        color: '#C8301E',
        text: title,
        y: 12,
        style: { spacing: 12, outline: { color: '#FFF3D0', width: 7 } },
      }),
      label({ type: 'scenery', size: 22, text: line, y: -42 }),
    ),
  );
  // Shares FEET with the halo and the steamers, so moving that point moves the guest and the
  // surroundings together, except for the halo's height, which is set apart.
  const nodeSpine = group({ name: 'nodeSpine', ...FEET, scale: 0.96 });
  // Positions are relative to the gift board, not the window. The last cell is centred at 78 and
  // ends at 120, which leaves 20 before the button begins at 140.
  const awards = [0, 1, 2, 3].map((i) => itemCell({ name: `award${i}`, size: 84, x: -216 + 98 * i, y: -12 }));
  const lblDayTime = label({ name: 'lblDayTime', type: 'title', size: 34, color: '#2F7A5E', width: 36, height: 44 });
  const side = (text: string, x: number) => label({ type: 'heading', size: 24, color: '#2F7A5E', text, x });
  const btnGet = button('btnGet', { kind: 'jade', tip: 'getlab', x: 206, y: -12, width: 132, height: 58, size: 24 });
  const days = Array.from({ length: 7 }, (_, i) => {
    const day = buildDay();
    // Seven lamps at steps of 154 run from -462 to 462, so they are centred under the window.
    day.setPosition(-462 + 154 * i, -206);
    // The class is imported as a type only, which leaves nothing at run time, so the component is
    // looked up by its name. Renaming the class means changing this string as well.
    return day.getComponent<sevendayloginitem>('sevendayloginitem')!;
  });
  return group(
    { name: 'sevendayloginpanel', ...SIZE, y: -8 },
    image(panelShadow(), { width: SIZE.width + PANEL_SHADOW * 2, height: SIZE.height + PANEL_SHADOW * 2, y: -4 }),
    window(
      INSIDE,
      image(flat(sceneryFor('FightBeautyScene'), INSIDE.width, INSIDE.height)),
      image(halo(), { ...FEET, y: 60, width: 560, height: 560 }),
    ),
    image(steamers(), { x: FEET.x - 176, y: FEET.y + 40, scale: 0.86 }),
    image(steamers(), { x: FEET.x + 172, y: FEET.y + 46 }),
    nodeSpine,
    ...words,
    group(
      { x: RIGHT, y: 48 },
      image(rowPicture(false, 580, 190), { width: 580, height: 190 }),
      group({ x: -204, y: 62 }, side('第', -32), lblDayTime, side('天', 32)),
      ...awards,
      btnGet,
    ),
    ...days,
    image(stageFrame(SIZE.width, SIZE.height)),
    pictureButton('btnclose', closeMedal(), { x: SIZE.width / 2 - 8, y: SIZE.height / 2 - 8 }),
  ).with(sevendayloginpanel, { days, awards, lblDayTime, btnGet, titles: words, nodeSpine });
};
