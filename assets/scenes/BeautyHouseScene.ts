/*
 * Builds the room in which a beauty is visited: two backgrounds, her figure, the medals, lanterns
 * and thermometer around her, and sliding sheets for her details and the list. Helpers return
 * their nodes together with the inner parts that change later. Six components for room, talk,
 * touch, game, energy and panels go onto the root first, each with the nodes it drives. The scene
 * component comes last, because it is given those six by looking them up on the same root.
 */
import { emblem } from '../../src/art/emblem';
import { bubblePicture, medalPicture, nameBoard, signMedal } from '../../src/art/kit';
import { FRONT, MOON, ROOM } from '../../src/art/rooms';
import { cordLantern, juiceJug, lampGlow, lampOil, OIL, oilGlass, SASH, sash } from '../../src/art/visits';
import { beautylist } from '../../src/beauties/beautylist';
import { beautyhousescene } from '../../src/beauties/house/beautyhousescene';
import { beautyinfopanel } from '../../src/beauties/house/beautyinfopanel';
import { beautyinfototalpanel } from '../../src/beauties/house/beautyinfototalpanel';
import { ENERGY_FOR_FAVOUR } from '../../src/beauties/house/favour';
import { houseenergy } from '../../src/beauties/house/houseenergy';
import { housegame } from '../../src/beauties/house/housegame';
import { housepanels } from '../../src/beauties/house/housepanels';
import { type Background, houseroom } from '../../src/beauties/house/houseroom';
import { housetalk } from '../../src/beauties/house/housetalk';
import { housetouch } from '../../src/beauties/house/housetouch';
import { Button, Particles, ProgressBar } from '../../src/engine';
import { weather } from '../../src/generals/scene/weather';
import { answersAt, group, image, label, pin, put, row, sceneRoot, toOwner, wayBack, window } from '../../src/kit';
import { progressbar } from '../../src/shell/widgets/progressbar';
import { talkitem } from '../../src/shell/widgets/talkitem';
import buildInfo from '../prefabs/beauty/beautyinfopanel';
import buildList from '../prefabs/beauty/beautylist';
import buildWoodwork from '../prefabs/common/woodwork';

/** She is 570 high; her feet are here. */
const HER = { x: 240, y: -296, scale: 1.9 } as const;
const SHEET = { x: -334, y: -22 } as const;
const LANTERNS = 10;

/** A room with its window, and what falls outside of it. */
function background(name: string, open: boolean): Background {
  // The picture starts empty and is returned as room, so it can be set later; only its size is
  // settled here.
  const room = image(null, { name: 'room', width: ROOM.width, height: ROOM.height });
  const air = group({ name: 'air' });
  air.addComponent(Particles);
  // An open room has a rectangular window cut from the edges in FRONT. The other one has a round
  // window, whose box is twice the moon's radius each way.
  const [width, height] = open ? [FRONT.right - FRONT.left, FRONT.foot - FRONT.top] : [MOON.radius * 2, MOON.radius * 2];
  // The window's measures count downwards from the top of the picture, while nodes count upwards
  // from the middle, hence 360 minus the value. A window from 100 to 300, for example, has its
  // middle at 200 and lands at y 160.
  const middle = open
    ? { x: (FRONT.left + FRONT.right) / 2, y: 360 - (FRONT.top + FRONT.foot) / 2 }
    : { x: MOON.x, y: 360 - MOON.y };
  // The group is itself moved by ROOM.x, so that shift is taken off again here. Without this the
  // window would be displaced twice.
  const view = window(
    { name: 'view', x: middle.x - ROOM.x, y: middle.y, width, height, shape: open ? 'rect' : 'ellipse' },
    air.with(weather),
  );
  const node = group({ name, x: ROOM.x, active: false }, room, view);
  return { node, room, air: air.getComponent(weather)!, size: [width, height] };
}

/** A large medal with its name below. */
function medal(name: string, x: number, y: number, face: string, tip: string, colour: 'red' | 'plum' | 'teal' = 'plum') {
  const plate = image(medalPicture(colour, 76));
  const words = label({ type: 'scenery', tip, size: 22, y: -44 });
  const node = group({ name, x, y, width: 80, height: 80 }, plate, image(emblem(face), { width: 48, height: 48 }), words);
  // The plate becomes the button's sprite, and the click goes to the owner instead of a handler in
  // this helper.
  node.addComponent(Button).onClick(toOwner).sprite = plate;
  // The words are centred at -44, below the lower edge of the 80 high box at -40, so they are
  // named separately as part of the medal.
  return answersAt(node, words);
}

/**
 * The oil is a filled picture inside the glass tube, and the flame and price are children of the
 * same tube, so hiding or moving the tube takes all of them along. It starts hidden.
 */
function thermometer() {
  const fill = image(lampOil(), { name: 'bar', ...OIL, mode: 'fill' });
  // Begins empty and fills upwards; the direction matches the vertical bar set below.
  fill.setFill(0, 'up');
  const flame = image(emblem('flame'), { name: 'flame', width: 40, height: 40 }).node;
  const tube = image(oilGlass(), { name: 'thermometer', ...OIL });
  tube.node.addChild(fill.node);
  tube.node.addChild(flame);
  const price = row(
    { name: 'price', y: OIL.height / 2 + 24, gap: 4 },
    image(juiceJug(), { width: 36, height: 36 }),
    label({ text: `x${ENERGY_FOR_FAVOUR}`, type: 'number', size: 26, color: '#FFF0CC', outline: true }),
  );
  tube.node.addChild(price);
  // The engine's ProgressBar works on the fill picture, and the progressbar widget is then pointed
  // at it. The caller gets the widget as oil.
  const bar = Object.assign(tube.node.addComponent(ProgressBar), { bar: fill, vertical: true });
  const oil = tube.node.addComponent(progressbar);
  oil.progressBar = bar;
  return { node: put(tube.node, { x: 590, y: 70, active: false }), oil, flame, price };
}

/** Ten lanterns on one cord. */
function favourCord() {
  // Heights run from 266 down to -58 in steps of 36. The cord reaches from 312 to -68, so it
  // passes behind all ten lanterns.
  const places = Array.from({ length: LANTERNS }, (_, i) => 266 - i * 36);
  const cord = image(
    {
      key: 'beautyhouse/cord',
      width: 4,
      height: 380,
      // Paints a dark strip 4 wide and a red one 2 wide over its middle, which leaves a dark edge
      // of 1 on both sides.
      paint: (brush) => {
        brush.fillStyle = '#2A120A';
        brush.fillRect(0, 0, 4, 380);
        brush.fillStyle = '#D8402A';
        brush.fillRect(1, 0, 2, 380);
      },
    },
    { y: 122 },
  );
  // Each lit lantern lies exactly over an unlit one and starts hidden, so showing favour only
  // means switching lit ones on. Index 0 is the topmost.
  const lit = places.map((y, i) => image(cordLantern(true), { name: `favour${i}`, y, active: false }).node);
  return {
    node: group({ name: 'favornode', x: -30 }, cord, ...places.map((y) => image(cordLantern(false), { y })), ...lit),
    lit,
  };
}

const banner = (glad: boolean, words: object) =>
  group({ x: 240, y: 40, active: false }, image(sash(glad), SASH), label({ type: 'title', size: 44, width: 340, ...words }));

export default () => {
  // The room component gets the two backgrounds in this order, the round window first. Both are
  // inactive when built.
  const bglist = [background('moon', false), background('front', true)] as const;
  const lamp = image(lampGlow(), { x: HER.x, y: 40, additive: true }).node;
  const flash = image(lampGlow(), { x: HER.x, y: 0, scale: 4, active: false }).node;
  const room = group({ name: 'room' }, ...bglist.map(({ node }) => node), lamp, flash);

  // The holder's anchor is at her feet. The scale of 1.9 is put on the inner figure alone, so the
  // holder's box stays 300 by 580 whatever is drawn in it.
  const beautyholder = group({ name: 'beautyposnode', x: HER.x, y: HER.y, width: 300, height: 580, anchor: [0.5, 0] });
  const figure = group({ name: 'figure', scale: HER.scale });
  beautyholder.addChild(figure);

  const lblName = label({ name: 'lblName', type: 'board', size: 28, x: 262, y: -328 });
  const natureicon = image(null, { name: 'natureicon', x: 176, y: -329, width: 46, height: 46 });
  const favour = favourCord();
  const glass = thermometer();
  const lblDating = label({ name: 'lblDating', type: 'number', size: 22, color: '#FFF0CC', outline: true, x: -24, y: 38 });
  const btnDating = medal('btnDating', -86, -280, 'knot', 'societyship', 'red');
  btnDating.addChild(lblDating.node);
  const btnGotoActive = medal('btnGotoActive', 72, -170, 'gift', 'getaward', 'red');
  // Hidden at first; the scene component receives this medal so that it can be shown.
  btnGotoActive.active = false;
  const medals = group(
    { name: 'medals', x: 516, width: 252 },
    btnDating,
    medal('btnGiveGift', 0, -280, 'gift', 'giftgive'),
    medal('charmpreviewbtn', 86, -280, 'heart', 'glamour'),
    btnGotoActive,
  );
  pin(medals, { right: -2 });
  const place = group({ name: 'energy' });
  const lblCountdown = label({ name: 'lblCountdown', type: 'number', size: 22, color: '#FFF0CC', outline: true, x: -10, y: -32 });
  const clock = group({ name: 'corner', width: 250, height: 60 }, place, lblCountdown);
  pin(clock, { right: -14, top: 14 });
  const nodeControlLayer = group(
    { name: 'nodeControlLayer' },
    image(nameBoard(150, 46), { x: 262, y: -330, width: 150, height: 46 }),
    lblName,
    natureicon,
    favour.node,
    glass.node,
    medals,
    clock,
  );

  const talklab = label({ name: 'talklab', size: 21, x: 128, y: 9, width: 216, grows: true, align: 'left' });
  const talkbg = image(bubblePicture('left', 256, 78), { name: 'talkbg', x: 128, width: 256, height: 78 });
  const bubble = group({ name: 'talk', x: 376, y: 230, active: false }, talkbg, talklab).with(talkitem, { talkbg, talklab });

  const info = put(buildInfo(), SHEET);
  // The sheet waits 720 above its place. The info panel inside already has its final offset, so
  // bringing this group to y 0 puts it at SHEET.
  const infototal = group({ name: 'beautyinfototalpanel', y: 720 }, info).with(beautyinfototalpanel, {
    beautyinfopanel: info.getComponent(beautyinfopanel)!,
  });
  const list = put(buildList(), { y: 0 });
  const arrow = image(signMedal('right', 48, 'gold')).node;
  const arrowbtn = group({ name: 'arrowbtn', x: -616, y: -22, width: 76, height: 76 }, arrow);
  arrowbtn.addComponent(Button).onClick(toOwner);
  // Starts far to the left at x -1100, while the arrow button stays a separate node and remains in
  // reach at x -616.
  const nodeBeautyList = group({ name: 'nodeBeautyList', x: -1100 }, list);

  const closebtn = wayBack('closebtn', { zIndex: 5 });
  const [bannerSuccess, bannerFail] = [banner(true, { text: '心意相通' }), banner(false, { tip: 'fetterfail' })];

  const node = sceneRoot(
    room,
    buildWoodwork(),
    beautyholder,
    nodeControlLayer,
    bubble,
    infototal,
    nodeBeautyList,
    arrowbtn,
    bannerSuccess,
    bannerFail,
    closebtn,
  );
  node.with(houseroom, { bglist, lamp, flash });
  node.with(housetalk, { bubble, talk: bubble.getComponent(talkitem)! });
  // What is called figure here is the holder with its fixed box. The scene component calls that
  // same node beautynode and uses figure for the scaled group inside it.
  node.with(housetouch, {
    figure: beautyholder,
    thermometer: glass.node,
    oil: glass.oil,
    flame: glass.flame,
    price: glass.price,
  });
  node.with(housegame, { room });
  node.with(houseenergy, { place, art: juiceJug(), lblCountdown });
  node.with(housepanels, { bannerSuccess, bannerFail });
  // The lookups on the root are evaluated before this component is added, so the six calls above
  // must stay ahead of it. Moved below, they would find nothing, and the non-null marks would hide
  // that.
  return node.with(beautyhousescene, {
    beautynode: beautyholder,
    figure,
    nodeControlLayer,
    nodeBeautyList,
    sidelist: list.getComponent(beautylist)!,
    infototal: infototal.getComponent(beautyinfototalpanel)!,
    info: info.getComponent(beautyinfopanel)!,
    lblName,
    natureicon,
    favornode: favour.node,
    favorEffectList: favour.lit,
    lblDating,
    btnGotoActive,
    arrow,
    arrowbtn,
    room: node.getComponent(houseroom)!,
    talk: node.getComponent(housetalk)!,
    touch: node.getComponent(housetouch)!,
    game: node.getComponent(housegame)!,
    energy: node.getComponent(houseenergy)!,
    panels: node.getComponent(housepanels)!,
  });
};
