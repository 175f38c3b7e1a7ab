/*
 * Builds the screen of a tower to climb: a list of levels in the middle, a ranking board on the
 * left, and notices and medals on the right. ranking and tallies each return a node that carries
 * its own component, valleyranking or valleytallies, and the default export fetches both for
 * ghostvalleyscene. footsteps needs no controller for its loop, as each pair of soles runs an
 * action of its own. The backdrop gets no picture here and is handed on together with
 * valleyScenery.
 */
import { emblem } from '../../src/art/emblem';
import { SLABS, slabPath, slabs, soles, valleyScenery } from '../../src/art/ghostvalley/valley';
import { closeMedal, noticeBand, signMedal } from '../../src/art/kit';
import { lacquerBoard, rowSheen } from '../../src/art/limelight';
import { ghostvalleyscene } from '../../src/contests/ghostvalley/ghostvalleyscene';
import { type RankLine, valleyranking } from '../../src/contests/ghostvalley/valleyranking';
import { valleytallies } from '../../src/contests/ghostvalley/valleytallies';
import { delay, fadeTo, RichText, repeat, sequence } from '../../src/engine';
import { group, image, label, listView, pictureButton, pin, sceneRoot, titleSign, touchable } from '../../src/kit';
import { backdrop } from '../../src/shell/backdrop';
import buildLayer from '../prefabs/ghostvalley/ghostvalleylevelitem';
import { medal } from '../prefabs/mainscene/medal';

const BOARD = { width: 300, height: 470 };
/**
 * Five lines fit: line i stands at 160 - 58 * i, so the last is at -72 and ends at -99. A sixth at
 * -130 would run into the player's own rank at -146.
 */
const LINES = 5;

function line(i: number): RankLine {
  const namelab = label({
    name: 'namelab',
    size: 20,
    color: '#FFE6A8',
    align: 'left',
    anchor: [0, 0.5],
    x: -126,
    y: 11,
    width: 170,
  });
  const powernum = label({
    name: 'powernum',
    size: 17,
    color: '#D8B98A',
    align: 'left',
    anchor: [0, 0.5],
    x: -104,
    y: -14,
    width: 150,
  });
  const layerlab = label({ name: 'layerlab', type: 'number', size: 24, color: '#FFF0CC', x: 98, y: 8, width: 70 });
  // Starts hidden, so a line without data leaves no trace. Odd lines get a sheen behind the text;
  // for even ones group is passed null.
  const node = group(
    { name: 'leftrankitem', width: 270, height: 54, y: 160 - i * 58, active: false },
    i % 2 ? image(rowSheen(270, 54)) : null,
    namelab,
    image(emblem('sword'), { x: -116, y: -14, width: 18, height: 18 }),
    powernum,
    layerlab,
    label({ name: 'layerkey', tip: 'layeramount', size: 16, color: '#B8935A', x: 98, y: -16 }),
  );
  return { node, namelab, powernum, layerlab };
}

/** The ranking of the tower, on lacquer. */
function ranking() {
  const lines = Array.from({ length: LINES }, (_, i) => line(i));
  const own = { size: 20, color: '#FFE6A8' };
  const myrank = label({ name: 'myrank', type: 'number', text: '-', ...own, x: -8, y: -146 });
  const mylayer = label({ name: 'mylayer', type: 'number', text: '-', ...own, x: 112, y: -146 });
  const nodatatips = label({ name: 'nodatatips', tip: 'nodata', size: 20, color: '#B8935A', y: 30, active: false }).node;
  const details = group({ name: 'detailsbtn', width: 160, height: 50, y: -194 });
  const link = details.addComponent(RichText);
  Object.assign(link, { size: 21, align: 'center', text: '<color=#DCBC33><u>查看详情</u></color>' });
  touchable(details);
  return group(
    { name: 'ranking', ...BOARD, x: -480, y: 4 },
    image(lacquerBoard(BOARD.width, BOARD.height)),
    titleSign('通关排行', { y: BOARD.height / 2 - 4, scale: 0.8 }),
    ...lines.map(({ node }) => node),
    nodatatips,
    label({ name: 'myrankkey', tip: 'myrank', size: 18, color: '#B8935A', x: -82, y: -146 }),
    label({ name: 'mylayerkey', tip: 'layeramount', size: 18, color: '#B8935A', x: 62, y: -146 }),
    myrank,
    mylayer,
    details,
  ).with(valleyranking, { lines, nodatatips, myrank, mylayer });
}

/** What the player has to enter with, and when there will be more. */
function tallies() {
  const nodeItemLabelPos = group({ name: 'nodeItemLabelPos', width: 184, height: 46 });
  const lblCoinResumeTime = label({ name: 'lblCoinResumeTime', type: 'scenery', size: 20, y: -36 });
  const node = group({ name: 'tallies', width: 184, height: 46 }, nodeItemLabelPos, lblCoinResumeTime);
  pin(node, { top: 18, right: 190 });
  return node.with(valleytallies, { nodeItemLabelPos, lblCoinResumeTime });
}

/** Soles on the slabs beside the tower: one more pair every three seconds, until all fade. */
function footsteps() {
  const [beat, together] = [3, 6];
  const pairs = slabs.map(({ x, y, width }, i) => {
    // Slabs are measured from the top left with y downwards, nodes from the middle with y upwards:
    // a slab at 0, 0 lands at -width / 2, height / 2.
    const at = { x: x - SLABS.width / 2, y: SLABS.height / 2 - y };
    // The first three pairs are visible from the start, but only in the first round; after it they
    // fade in like the rest.
    const { node } = image(soles(), { name: 'soles', ...at, scale: width / 82, opacity: i < 3 ? 255 : 0 });
    // The waits add up to the same for each pair: 3 * i + 3 * (n - i) + 6, and with the fades 3 *
    // n + 7.5 seconds for n slabs. So all fade out together and the repeated rounds stay in step.
    const steps = [delay(beat * i), fadeTo(0.3, 235), delay(beat * (slabs.length - i) + together), fadeTo(1.2, 0)];
    node.runAction(repeat(sequence(...steps)));
    return node;
  });
  return group({ name: 'footsteps', x: 378, y: -62 }, image(slabPath()), ...pairs);
}

export default () => {
  const behind = group({ name: 'backdrop' }).addComponent(backdrop);
  // No space between cells, so the layers of the tower join up.
  const listLevel = listView({ name: 'listLevel', width: 640, height: 720, spaceY: 0, bar: false, cell: buildLayer });
  // The clouds above the tower are wider than its roofs.
  listLevel.list!.view!.width = 860;
  const [board, purse, steps] = [ranking(), tallies(), footsteps()];
  const lblActiveTips = group({ name: 'lblActiveTips', y: -26 }).addComponent(RichText);
  Object.assign(lblActiveTips, { size: 20, align: 'center' });
  const tipstitle = group(
    { name: 'tipstitle' },
    image(noticeBand(230, 66), { y: -13, width: 230, height: 66 }),
    label({ type: 'board', tip: 'activityisrunning', size: 20 }),
  );
  const activity = group({ name: 'activity', x: 470, y: 176 }, tipstitle, lblActiveTips);
  const nodeLevelPassFloatBox = group({ name: 'nodeLevelPassFloatBox', x: 470, y: 60, scale: 1.3 });
  const buttons = [
    medal('levelpassawardbtn', { pictures: [emblem('chest')], text: '过关礼', side: 68, x: 470, y: -90 }),
    medal('btnRank', { pictures: [emblem('rank')], text: '排行榜', side: 68, x: 470, y: -196 }),
  ];
  // The widened list reaches to -430 and the board spans -630 to -330, so they overlap; the board
  // comes later among the children and stays on top.
  return sceneRoot(
    behind,
    steps,
    listLevel,
    board,
    activity,
    nodeLevelPassFloatBox,
    group({ name: 'valleyways' }, ...buttons),
    purse,
    pin(pictureButton('btnHelp', signMedal('help', 54, 'gold')).node, { top: 14, right: 92 }),
    pin(pictureButton('btnClose', closeMedal(56)).node, { top: 14, right: 20 }),
  ).with(ghostvalleyscene, {
    listLevel,
    ranking: board.getComponent(valleyranking)!,
    tallies: purse.getComponent(valleytallies)!,
    lblActiveTips,
    tipstitle,
    nodeLevelPassFloatBox,
    footsteps: steps,
    scenery: { behind, of: valleyScenery },
  });
};
