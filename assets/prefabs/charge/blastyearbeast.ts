/*
 * Builds the page on which firecrackers are thrown at the beast: a board with total damage and
 * treasure boxes above, the beast in the middle, purses and fire buttons at the foot. The measures
 * derive from `PAGE`, so the page can change size without each place being set anew. Small helpers
 * make the parts that occur twice, and the default export puts them in order and hands the
 * component what it plays, fills or moves. The treasure boxes aren't made here; the component gets
 * their builder.
 */
import { burst, firework } from '../../../src/art/effect/pieces';
import { firecrackers, yearBeast } from '../../../src/art/fair/beast';
import { barPicture, buttonText, currencyBar, signMedal, stageFrame } from '../../../src/art/kit';
import { lacquerWell } from '../../../src/art/limelight';
import { flat, sceneryFor } from '../../../src/art/scenery';
import { getTips } from '../../../src/data/configdata';
import { type Clip, ClipPlayer, Figure, type FigureData, Layout } from '../../../src/engine';
import { add, button, group, image, label, pictureButton, row, touchable, window } from '../../../src/kit';
import { blastyearbeast } from '../../../src/offers/activities/beast/blastyearbeast';
import { spinectrl } from '../../../src/shell/widgets/spinectrl';
import { PAGE } from '../goodcharge/goodchargepanel';
import buildBox from './blastyearbeasttreasurebox';

const BOARD = { width: PAGE.width - 24, height: 112 };
/**
 * The 226 taken off leaves 175 to the left of the bar for the total and 51 to its right, once
 * `barX` has shifted it by 62.
 */
const BAR = { width: BOARD.width - 226, height: 20 };
const FOOT = { width: PAGE.width - 24, height: 92 };
/**
 * Middles of board and foot, each 10 inside the page's edge. On a page 500 high, TOP is (500 -
 * 112) / 2 - 10 = 184, and the board's upper edge is at 184 + 56 = 240, 10 below the page's 250.
 */
const [TOP, BOTTOM] = [(PAGE.height - BOARD.height) / 2 - 10, (FOOT.height - PAGE.height) / 2 + 10];
/**
 * Counts from the foot, so the beast keeps its distance to the buttons when the page grows. The
 * sparks and the critical hit take their places from it in turn.
 */
const BEAST = { x: 136, y: BOTTOM + 54 };

function figure(name: string, data: FigureData, x: number, y: number, scale: number): spinectrl {
  const node = group({ name, x, y, scale });
  // The figure has its data before `spinectrl` joins the node, so the controller comes to a node
  // that already has something to play.
  node.addComponent(Figure).data = data;
  return node.addComponent(spinectrl);
}

/**
 * Keys are time, value and sometimes easing. The picture bursts from 0.3 to 1.1 of its size in 0.3
 * seconds, then swells slowly to 1.3. It stays opaque until 0.35 and is gone at 0.8, the end of
 * the clip, so nothing is left over the beast. The empty path means the player's own node.
 */
const flash: Clip = {
  name: 'hit',
  seconds: 0.8,
  tracks: [
    {
      path: '',
      property: 'scale',
      keys: [
        [0, 0.3, 'out'],
        [0.3, 1.1],
        [0.8, 1.3],
      ],
    },
    {
      path: '',
      property: 'opacity',
      keys: [
        [0, 255],
        [0.35, 255],
        [0.8, 0],
      ],
    },
  ],
};
/** Over the beast: sparks, and for a great hit a whole sky of them. */
function hit(name: string, ...pictures: Parameters<typeof image>[0][]): ClipPlayer {
  const node = group({ name, x: BEAST.x - 60, y: BEAST.y + 208 }, ...pictures.map((each) => image(each, { additive: true })));
  const player = node.addComponent(ClipPlayer);
  // Both players hold the same clip object, so a change to it for one would show in the other.
  player.clips = [flash];
  return player;
}

/** How many strings, and what is spent. */
function fire(count: 1 | 10, kind: 'gold' | 'red', x: number) {
  // Has no picture yet; the component sets it through `crackerIcons`.
  const icon = image(null, { name: `iconFireCracker${count}`, x: 12, y: -13, width: 34, height: 34 });
  const body = button(`btnFire${count}`, { kind, width: 182, height: 68, x, y: BOTTOM });
  const line = { type: 'button', color: buttonText[kind], style: { spacing: 0 } } as const;
  // The labels become children of the button, so their places count from its middle and they move
  // with it. The count in their names keeps those of the two buttons apart.
  add(
    body,
    label({ ...line, name: `lblStrIgniteFireCracker${count}`, tip: 'ignitefirecrackers', size: 20, x: -38, y: 15, width: 88 }),
    label({ ...line, name: `lblStrTimes${count}`, text: getTips('Dtimes', count), size: 17, x: 47, y: 15, width: 80 }),
    label({ ...line, name: `lblStrConsume${count}`, tip: 'consume', size: 17, x: -28, y: -12, width: 50 }),
    icon,
    label({ ...line, type: 'number', text: String(count), size: 19, x: 44, y: -12, width: 34 }),
  );
  return { body, icon };
}

export default () => {
  const night = flat(sceneryFor('ChampionshipsLegendScene'), PAGE.width - 16, PAGE.height - 12);
  const skeletonYearBeast = figure('skeletonYearBeast', yearBeast(), BEAST.x, BEAST.y, 0.8);
  const skeletonFireCracker = figure('skeletonFireCracker', firecrackers(), -236, BEAST.y + 132, 1);
  // The order matters to whoever picks by index: first the plain hit, then the great one with a
  // firework added.
  const hits = [hit('firecracker1', burst('gold', 240)), hit('firecracker2', burst('fire', 300), firework('gold'))];

  const big = { type: 'title', outline: true } as const;
  const artwordCriticalHit = label({ ...big, name: 'artwordCriticalHit', text: '暴击', size: 44, color: '#FFB08A' });
  const lblDamage = label({ type: 'number', outline: true, name: 'lblDamage', text: '0', size: 48, color: '#FFF0A8' });
  // A row places word and number side by side, so a longer number doesn't run into the word. Its
  // Layout is handed over below.
  const critical = row({ name: 'nodeCriticalHit', x: BEAST.x - 190, y: 92, gap: 12 }, artwordCriticalHit, lblDamage);

  const left = -BOARD.width / 2 + 72;
  // The left end of the bar, not its middle: groove, fill, mask and boxes are all anchored at
  // their left edge.
  const barX = -BAR.width / 2 + 62;
  const lblDamageTotal = label({
    name: 'lblDamageTotal',
    type: 'number',
    size: 24,
    color: '#FFE6A8',
    x: left,
    y: TOP - 14,
    width: 120,
  });
  // The fill keeps its full width inside the window. Narrowing `prgBarMask` cuts it off from the
  // right instead of squeezing the picture.
  const fill = image(barPicture('red', 'fill', BAR.width, BAR.height), { ...BAR, anchor: [0, 0.5] });
  const prgBarMask = window({ name: 'prgBarMask', ...BAR, anchor: [0, 0.5], x: barX, y: TOP - 30 }, fill);
  // Starts where the bar starts and is as wide, so a share of the bar is also a place in here: a
  // box at half the damage belongs at x = BAR.width / 2.
  const nodeBoxesContainer = group({ name: 'nodeBoxesContainer', width: BAR.width, anchor: [0, 0.5], x: barX, y: TOP - 26 });

  // `x` is the middle of the ground. The three parts come back separately, because the ground has
  // to go under the other two while icon and amount are also fields.
  const purse = (name: string, x: number) => {
    const icon = image(null, { name: `icon${name}`, x: x - 48, y: BOTTOM + 20, width: 40, height: 40 });
    const amount = label({
      name: `lbl${name}Amount`,
      type: 'number',
      size: 19,
      color: '#FFF0CC',
      x: x + 12,
      y: BOTTOM + 20,
      width: 70,
    });
    return { icon, amount, ground: image(currencyBar(124, 32), { x, y: BOTTOM + 20 }) };
  };
  const [crackers, jade] = [purse('FireCrackers', -300), purse('JadeShell', -164)];
  const fact = { type: 'note', size: 16, color: '#FFE6A8' } as const;
  const lblFinishTurn = label({ ...fact, name: 'lblFinishTurn', x: -44, y: BOTTOM + 20, width: 104 });
  const lblActivityTime = label({ ...fact, name: 'lblActivityTime', x: -178, y: BOTTOM - 20, width: 372 });
  const [one, ten] = [fire(1, 'gold', 104), fire(10, 'red', 290)];
  // Whoever can't wait taps the beast.
  const hurry = group({ name: 'hurry', width: PAGE.width - 30, height: PAGE.height - BOARD.height - FOOT.height - 30, y: 4 });
  // No handler is given here. The area ends 19 above the foot, so it doesn't cover the fire
  // buttons.
  touchable(hurry);

  // Children are listed from back to front: the groove before its mask, a purse's ground before
  // icon and amount. In the fields, `crackerIcons` joins the purse's icon with those of both
  // buttons, so that one picture can be set on all three. `boxprefab` is the function itself, to
  // be called once for each box.
  return group(
    { name: 'blastyearbeast', ...PAGE },
    image(night, { name: 'night' }),
    image(stageFrame(PAGE.width, PAGE.height)),
    hurry,
    skeletonYearBeast,
    skeletonFireCracker,
    ...hits,
    image(lacquerWell(BOARD.width, BOARD.height), { y: TOP }),
    label({ ...fact, name: 'lblStrDamageTotal', tip: 'damagetotal', x: left, y: TOP + 18, width: 120 }),
    lblDamageTotal,
    image(barPicture('red', 'groove', BAR.width, BAR.height), { ...BAR, anchor: [0, 0.5], x: barX, y: TOP - 30 }),
    prgBarMask,
    nodeBoxesContainer,
    critical,
    image(lacquerWell(FOOT.width, FOOT.height), { y: BOTTOM }),
    ...[crackers, jade].flatMap(({ icon, amount, ground }) => [ground, icon, amount]),
    lblFinishTurn,
    lblActivityTime,
    one.body,
    ten.body,
    pictureButton('btnHelp', signMedal('help', 36), { x: 42 - PAGE.width / 2, y: TOP - BOARD.height / 2 - 28 }),
  ).with(blastyearbeast, {
    ...{ lblActivityTime, skeletonYearBeast, skeletonFireCracker, hits, artwordCriticalHit: artwordCriticalHit.node, lblDamage },
    nodeCriticalHit: critical.getComponent(Layout)!,
    ...{ lblFinishTurn, prgBarMask, lblDamageTotal, nodeBoxesContainer },
    ...{ lblFireCrackersAmount: crackers.amount, lblJadeShellAmount: jade.amount, iconJadeShell: jade.icon },
    ...{ crackerIcons: [crackers.icon, one.icon, ten.icon], boxprefab: buildBox },
  });
};
