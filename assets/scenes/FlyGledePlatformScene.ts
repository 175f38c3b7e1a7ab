/*
 * Lays out a meadow with the player's own kite, eight places for other kites, a start button and a
 * set of medals. The ships and the kite are made first, as components already fixed to their
 * nodes, and lie together in the background group. Controls are placed above, some at fixed places
 * and some pinned to the edges. At the end the canvas gets flygledeplatformscenecommon and then
 * flygledeplatformscene, which receives the first one along with the ships, the kite and the
 * labels.
 */
import { emblem } from '../../src/art/emblem';
import { closeMedal, currencyBar, signMedal } from '../../src/art/kit';
import { kitePicture } from '../../src/art/kites/kite';
import { sceneryFor } from '../../src/art/scenery';
import { RichText } from '../../src/engine';
import { answersAt, button, group, image, label, pictureButton, pin, sceneRoot } from '../../src/kit';
import { flygledeplatformscene } from '../../src/outings/kites/flygledeplatformscene';
import { flygledeplatformscenecommon } from '../../src/outings/kites/flygledeplatformscenecommon';
import { flygledeship } from '../../src/outings/kites/flygledeship';
import { launchkite } from '../../src/outings/kites/launchkite';
import { sharetipbox } from '../../src/outings/kites/sharetipbox';
import { scenerybehind } from '../../src/shell/backdrop';
import buildShip from '../prefabs/flygledeplatform/flygledeship';
import buildTips from '../prefabs/flygledeplatform/sharetipbox';
import { medal } from '../prefabs/mainscene/medal';

/** Where other kites fly, and how near: x, y and scale. */
const SKY = [
  [-290, 110, 1],
  [-120, 205, 0.7],
  [250, 130, 0.9],
  [60, 205, 0.7],
  [-470, 190, 0.75],
  [-455, 10, 1],
  [110, 90, 0.75],
  [420, 20, 1.05],
] as const;

/** The player's own kite on the stage in the meadow. */
function launcher() {
  const kite = image(kitePicture('bamboo'), { name: 'kite', y: 60 });
  const line = group({ name: 'line' });
  // kite and line are both children of this node and fields of launchkite; the line comes first
  // and so lies behind the kite.
  return group({ name: 'FlyGledeShipAction', y: -176 }, line, kite).with(launchkite, { kite, line }).getComponent(launchkite)!;
}

export default () => {
  const ships = SKY.map(([x, y, scale], i) => {
    const ship = buildShip().getComponent(flygledeship)!;
    ship.node.setPosition(x, y);
    // Every ship starts hidden; its slot in SKY decides its place, scale and name, from ship_0 to
    // ship_7.
    Object.assign(ship.node, { scale, active: false, name: `ship_${i}` });
    // The factor i * 7 % 5 runs 0, 2, 4, 1, 3 and then repeats, so the paces go 2.4, 3.1, 3.8,
    // 2.75, 3.45. Ships next to each other in the list never get the same one.
    Object.assign(ship, { pace: 2.4 + ((i * 7) % 5) * 0.35 });
    return ship;
  });
  const own = launcher();
  const background = group(
    { name: 'background' },
    scenerybehind(sceneryFor('FlyGledePlatformScene')),
    group({ name: 'nodeOtherShips' }, ...ships),
    own,
  );

  const openMarker = image(kitePicture('bamboo', 62), { name: 'openMarker', x: -86, y: 22, angle: -8, active: false }).node;
  // In a group of its own: whatever labels the button has all say what it does.
  const exclamationMark = group(
    { name: 'exclamationMark', x: 82, y: 3, active: false },
    label({ type: 'number', text: '！', size: 34, color: '#FFE08A' }),
  );
  const btnStartFlyGlede = button('btnStartFlyGlede', { tip: 'openstart', width: 210, height: 66, size: 28, y: -262 });
  btnStartFlyGlede.node.addChild(openMarker);
  btnStartFlyGlede.node.addChild(exclamationMark);
  // own.kite is readable here because launcher has already filled the fields of launchkite. The
  // picture lies outside the button's node, so it has to be tied to it.
  answersAt(btnStartFlyGlede, own.kite);
  const lblCountDown = group({ name: 'lblCountDown', y: -206, active: false }).addComponent(RichText);
  Object.assign(lblCountDown, { size: 22, align: 'center', outline: { color: '#2A120A', width: 4 } });

  const lblTravelTimes = label({ name: 'lblTravelTimes', type: 'scenery', size: 20, width: 170 });
  const btnRefresh = button('btnRefresh', { kind: 'wood', tip: 'refresh_', width: 170, height: 54, x: -500, y: -268 });
  // Defaults for the medals; a value given after the spread wins, so btnMessage moves from x 560
  // to 462, beside btnAccountQuery at the same height.
  const side = { side: 68, size: 17, x: 560 } as const;
  const ways = [
    medal('btnActionRank', { pictures: [emblem('kite')], tip: 'actionrank', ...side, y: 190 }),
    medal('btnMap', { pictures: [emblem('map')], tip: 'flygledemysterycastle', ...side, y: 92 }),
    medal('btnScoreExchange', { pictures: [emblem('shop')], tip: 'flygledemarket', ...side, y: -6 }),
    medal('btnRankList', { pictures: [emblem('rank')], tip: 'ranktitle', ...side, y: -104 }),
    medal('btnMessage', { pictures: [emblem('book')], tip: 'travelplayinfo', ...side, x: 462, y: -240 }),
    medal('btnAccountQuery', { pictures: [emblem('eye')], tip: 'accountquery', ...side, y: -240 }),
  ];
  const purse = group({ name: 'purse', width: 184, height: 46 });
  pin(purse, { top: 18, right: 190 });
  const sharetips = buildTips().getComponent(sharetipbox)!;
  const leftEdge = group({ name: 'leftEdge', y: -84 }, sharetips);
  pin(leftEdge, { left: 0 });
  const canvas = sceneRoot(
    background,
    group({ name: 'ways' }, ...ways),
    group({ name: 'travels', x: -500, y: -225 }, image(currencyBar(184, 34)), lblTravelTimes),
    btnRefresh,
    lblCountDown,
    btnStartFlyGlede,
    purse,
    leftEdge,
    pin(pictureButton('btnHelp', signMedal('help', 54, 'gold')).node, { top: 14, right: 92 }),
    pin(pictureButton('btnClose', closeMedal(56)).node, { top: 14, right: 20 }),
  );
  // Has to come before the next call, which looks this component up on the canvas and takes it as
  // present.
  canvas.with(flygledeplatformscenecommon, {});
  return canvas.with(flygledeplatformscene, {
    common: canvas.getComponent(flygledeplatformscenecommon)!,
    ...{ ships, background, kite: own, openMarker, btnRefresh, btnStartFlyGlede },
    ...{ lblTravelTimes, lblCountDown, exclamationMark, purse, sharetips },
  });
};
