/*
 * Builds the idle award panel: the host on the left, and around x 100 the level, progress, time
 * and a tray of ten slots. Each slot pairs an item cell with a flash whose clip event makes the
 * cell visible. Nothing is filled in here; the parts go to the component, the slots as whole
 * records of node, cell and flash.
 */
import { trayPicture } from '../../../src/art/awards';
import { ribbonPicture, signMedal } from '../../../src/art/kit';
import { hourglass } from '../../../src/art/map/hourglass';
import { pveidleawardpanel } from '../../../src/campaign/idle/pveidleawardpanel';
import { itemCell, playerHead } from '../../../src/common/cells';
import { ClipPlayer } from '../../../src/engine';
import { add, group, image, label, paperPanel, pictureButton, progressBar } from '../../../src/kit';
import { effectPrefab } from '../../../src/shell/effectprefab';
import { simpleani } from '../../../src/shell/widgets/simpleani';
import { hostRoom } from '../beauty/hostroom';
import buildFlash from '../luckdial/awardflash';

/** She keeps the hours. */
const KEEPER = 30019;
const SLOT = 74;
const TRAY = { width: 590, height: 214 };
/**
 * Centre of everything right of the host; the tray, slots, arrows and tip are placed from it.
 */
const LEFT = 100;

function slot(i: number) {
  const cell = itemCell({ size: SLOT });
  cell.setBgVisible(true);
  // Five to a line, two lines centred on the tray's y of -18. Slot 7 has column 7 % 5 = 2, so x is
  // 100 and y is -66.
  const node = group({ name: `slot${i}`, x: LEFT + ((i % 5) - 2) * 104, y: i < 5 ? 30 : -66, width: SLOT, height: SLOT }, cell);
  const burst = buildFlash();
  node.addChild(burst);
  burst.getComponent(simpleani)!.bcleanup = false;
  burst.getComponent(simpleani)!.bEndHide = true;
  const flash = burst.getComponent(ClipPlayer)!;
  // The cell is switched on by the flash, not by whoever plays it, so a clip without an event
  // would leave a hidden cell hidden.
  flash.onEvent = () => void (cell.node.active = true);
  return { node, cell, flash };
}

export default () => {
  const head = playerHead({ size: 84, x: -156, y: 158 });
  const lblLevel = label({ name: 'lblLevel', type: 'heading', size: 22, x: -54, y: 174, width: 90, align: 'left' });
  const bar = progressBar('gold', { width: 360, height: 20, x: 70, y: 142, text: true });
  const lblTime = label({
    name: 'lblTime',
    type: 'number',
    size: 24,
    color: '#B0301E',
    x: 336,
    y: 160,
    width: 130,
    align: 'left',
  });
  const sand = image(hourglass(), { name: 'glass', x: 246, y: 160, width: 30, height: 40 }).node;
  const sandglass = sand.addComponent(ClipPlayer);
  // One turn swings from -180 past upright to 8 at 0.9 seconds, then settles at 0 by 1.2.
  sandglass.clips = [
    {
      name: 'turn',
      seconds: 1.2,
      tracks: [
        {
          path: '',
          property: 'angle',
          keys: [
            [0, -180],
            [0.9, 8, 'inout'],
            [1.2, 0],
          ],
        },
      ],
    },
  ];
  // At the bar's own position and after it among the children, so the glow lies over the bar.
  const light = effectPrefab('effect/scene/kuosan').setPosition(70, 142);
  light.active = false;
  const lblTip = label({ name: 'lblTip', size: 18, x: LEFT, y: -160 });
  const doubleSign = add(
    image(ribbonPicture(64, 28), { name: 'double', x: LEFT - 160, y: -160, active: false }),
    label({ type: 'button', size: 17, text: '×2' }),
  ).node;
  const slots = Array.from({ length: 10 }, (_, i) => slot(i));
  const arrow = (name: string, sign: 'left' | 'right', x: number) =>
    pictureButton(name, signMedal(sign, 44, 'gold'), { x: LEFT + x, y: -18 }).node;
  // The offsets are half the tray's width, which puts the arrows on its edges at x -195 and 395.
  const [btnLeft, btnRight] = [arrow('btnLeft', 'left', -TRAY.width / 2), arrow('btnRight', 'right', TRAY.width / 2)];
  return paperPanel(
    'pveidleawardpanel',
    { size: [980, 470], title: 'idleaward', valance: 'bamboo' },
    hostRoom(KEEPER, { width: 246, height: 416, x: -350, y: -12, tall: 330, stands: -14, open: true }),
    head,
    lblLevel,
    bar,
    light,
    sand,
    lblTime,
    image(trayPicture(TRAY.width, TRAY.height), { ...TRAY, x: LEFT, y: -18 }),
    ...slots.map(({ node }) => node),
    btnLeft,
    btnRight,
    doubleSign,
    lblTip,
  ).with(pveidleawardpanel, {
    head,
    lblLevel,
    bar,
    lblExp: bar.label!,
    lblTime,
    lblTip,
    doubleSign,
    btnLeft,
    btnRight,
    slots,
    light: light.getComponent(simpleani)!,
    sandglass,
  });
};
