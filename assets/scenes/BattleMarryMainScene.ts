/*
 * Builds the node tree of the main screen of a marriage tournament and wires it to its components.
 * The nodes are made first, most of them inactive or empty until a component uses them, and are
 * then joined under one root. The battlemarrymainscene component on that root receives the parts
 * it drives, among them the timeline, the stand, the two plates and the two talk boards. The
 * marrystage component shares several of the same nodes, so one node may be reached from two
 * places.
 */
import { emblem } from '../../src/art/emblem';
import { nameBoard, signMedal } from '../../src/art/kit';
import { generalFigure } from '../../src/art/puppet';
import { greatDrum } from '../../src/art/tournament/drum';
import { glory, roundStage, squareScenery, stageFloor } from '../../src/art/tournament/scenery';
import { weddingFigure } from '../../src/art/tournament/wedding';
import { battlemarrymainscene } from '../../src/contests/tournament/battlemarrymainscene';
import { marrystage } from '../../src/contests/tournament/marrystage';
import { marrytimeline } from '../../src/contests/tournament/marrytimeline';
import type { statusitem } from '../../src/contests/tournament/statusitem';
import type { talkboard } from '../../src/contests/tournament/talkboard';
import { Figure, type FigureData, type Node } from '../../src/engine';
import {
  add,
  answersAt,
  atFoot,
  button,
  group,
  image,
  label,
  type Place,
  pictureButton,
  pin,
  sceneRoot,
  touchable,
  valueBar,
  wayBack,
} from '../../src/kit';
import { backdrop } from '../../src/shell/backdrop';
import type { processitem } from '../../src/shell/widgets/processitem';
import buildTalk from '../prefabs/beauty/talkitem1';
import buildStep from '../prefabs/duelmarry/processitem';
import buildPlate from '../prefabs/duelmarry/statusitem';
import { medal } from '../prefabs/mainscene/medal';

/** The matchmaker, who belongs to no roster. */
const MATCHMAKER = 20_073;
/**
 * STAGE places the middle round stage, the glory behind it, marrynode, doingnode and the two
 * labels under them, so moving it shifts all of these together.
 */
const [STAGE, SIDE, MATCH] = [
  { x: 0, y: -148 },
  { x: 352, y: -182 },
  { x: -428, y: -172 },
];
const STEPS = ['bride', 'tournament', 'champion', 'matchmaker'];
/**
 * Distance between neighbouring steps. With four steps the centres fall at -321, -107, 107 and
 * 321, and the bar is 3 * 214 + 60 = 702 wide, so it runs 30 past the outer centres on both sides.
 */
const STEP = 214;

/**
 * Returns the Figure component and not its node, so a caller that needs the node takes it from the
 * result, as wedding.node does below.
 */
const figure = (name: string, data: FigureData, place: Place = {}) => {
  const node = group({ name, ...place });
  const result = node.addComponent(Figure);
  result.data = data;
  return result;
};
const board = (text: ReturnType<typeof label>, place: Place) =>
  group(place, image(nameBoard(116, 38), { name: 'board', y: -2 }), text);

function timeline() {
  // The offset 1.5 is half of the last index, 3, and centres exactly four steps. A longer or
  // shorter STEPS needs another offset here and another factor in the bar's width.
  const steps = STEPS.map((sign, i) => buildStep({ x: (i - 1.5) * STEP }, sign));
  const bar = valueBar('red', { name: 'progressnode', width: 3 * STEP + 60, height: 14 });
  const node = group({ name: 'timeline', y: 258 }, bar, ...steps);
  // The step's class is imported as a type only, so it is looked up by its registered name. The
  // non-null mark hides a prefab that lacks the component.
  const items = steps.map((step) => step.getComponent<processitem>('processitem')!);
  return node.with(marrytimeline, { steps: items, bar }).getComponent(marrytimeline)!;
}

export default () => {
  const behind = group({ name: 'backdrop' }).addComponent(backdrop);
  // Here place.y means the floor on which a figure stands, and the picture is lowered by
  // stageFloor(width) to bring its floor there. The y must follow the spread of place, or the raw
  // value would win.
  const stage = (width: number, place: Place = {}) =>
    image(roundStage(width), { name: 'roundstage', ...place, y: (place.y ?? 0) - stageFloor(width) });
  const redbg = image(glory(), { name: 'redbg', x: STAGE.x, y: STAGE.y + 220, additive: true, active: false }).node;
  // Both this figure and the marrynode around it start inactive, so switching on just one of them
  // doesn't bring the wedding into view.
  const wedding = figure('marryAniNode', weddingFigure(), { y: 6, scale: 0.86, active: false });
  const marrynode = group({ name: 'marrynode', ...STAGE, active: false }, wedding);
  const drum = figure('drum', greatDrum());
  const drumnode = group(
    { name: 'drumnode' },
    drum,
    board(label({ type: 'board', tip: 'arena' }), { name: 'lblStrArena', y: 288 }),
  );
  const doingplace = group({ name: 'place', width: 560, height: 380 });
  // The anchor lies at the middle of the lower edge, so the box rises from the floor: from y -148
  // up to 232. Its inner place is the empty holder that marrystage receives as doingplace.
  const doingnode = group({ name: 'doingnode', ...STAGE, width: 520, height: 380, anchor: [0.5, 0] }, doingplace);
  const idleplace = group({ name: 'place', width: 260, height: 260 }, drumnode);
  const idlenode = group({ name: 'idlenode', ...SIDE, width: 240, height: 260, anchor: [0.5, 0] }, stage(230), idleplace);
  const matchmaker = figure('figure', generalFigure(MATCHMAKER), { scale: 0.86 });
  const yuelao = group({ name: 'yuelao', width: 220, height: 290, anchor: [0.5, 0] }, matchmaker);
  for (const node of [doingnode, idlenode, yuelao]) touchable(node);
  const yuelaonode = group({ name: 'yuelaonode', ...MATCH }, stage(230), yuelao);
  const lblBridePrice = label({ name: 'lblBridePrice', type: 'board', tip: 'brideprice', size: 21 });
  const nameboard = board(lblBridePrice, { name: 'bridename', y: -28 });
  // This group has no children. It only carries marrystage, whose nodes hang elsewhere in the
  // tree.
  const stand = group({ name: 'stand' }).with(marrystage, {
    ...{ doingplace, idleplace, drumnode, drum, redbg, marryAniNode: wedding.node, nameboard },
  });

  // The first plate belongs to the middle stage and the second to the matchmaker. The scene
  // receives them in this same order.
  const plates = [buildPlate({ y: -84 }), buildPlate({ y: -84 })];
  add(doingnode, plates[0]);
  add(yuelaonode, board(label({ type: 'board', tip: 'moonold', size: 21 }), { name: 'lblStrMoonOld', y: -28 }), plates[1]);
  // The middle stage is a sibling of doingnode and not its child, so it has to be handed to
  // answersAt by reference.
  const middle = stage(480, STAGE);
  answersAt(doingnode, middle, plates[0]);
  // Relies on the name 'roundstage' that the stage helper gives to its picture; a new name there
  // must be repeated here and in the next lookup.
  answersAt(idlenode, idlenode.getChild('roundstage'));
  answersAt(yuelao, yuelaonode.getChild('roundstage'), plates[1]);
  const staytuned = board(label({ type: 'board', tip: 'staytuned' }), { name: 'lblStrStayTuned', y: -28, active: false });
  add(idlenode, staytuned);

  const namelab = label({ name: 'namelab', type: 'board', size: 21, width: 220 });
  const marrynamebg = group(
    { name: 'marrynamebg', x: STAGE.x - 187, y: STAGE.y - 28, active: false },
    image(nameBoard(250, 44)),
    namelab,
  );
  const getredpackettimelab = label({ name: 'getredpackettimelab', type: 'scenery', size: 26, y: STAGE.y - 84, active: false });

  const announcebtn = button('announcebtn', {
    kind: 'gold',
    tip: 'publishannounce',
    size: 23,
    width: 190,
    height: 60,
    x: 230,
    y: -296,
  });
  const selectWeddingbtn = button('selectWeddingbtn', {
    tip: 'holdweddingceremony',
    width: 190,
    height: 60,
    size: 23,
    x: 0,
    y: -296,
  });
  const selectweddingtimelab = label({ name: 'selectweddingtimelab', type: 'scenery', size: 20, y: 46 });
  add(selectWeddingbtn, selectweddingtimelab);
  // Both buttons stay hidden until something switches them on. Their edges lie at 95 and 135, so
  // they fit side by side when both are shown.
  announcebtn.node.active = selectWeddingbtn.node.active = false;

  const ways = group(
    { name: 'ways' },
    ...(
      [
        ['giftbtn', 'gift', 'processname1'],
        ['fightbtn', 'tournament', 'processname2'],
        ['crossfightbtn', 'champion', 'processname3'],
        ['btnExchangeMarket', 'market', 'betrothalmarket'],
      ] as const
    ).map(([name, sign, tip], i) => medal(name, { pictures: [emblem(sign)], tip, side: 68, size: 20, y: 156 - i * 112 })),
  );
  pin(ways, { right: 62 });
  const [brideTalk, matchmakerTalk] = [buildTalk(226), buildTalk(214)];
  const steps = timeline();
  const talkOf = (node: Node) => node.getComponent<talkboard>('talkboard')!;
  const plateOf = (node: Node) => node.getComponent<statusitem>('statusitem')!;
  talkOf(matchmakerTalk).face(-1);
  // Comes to (-520, 150), up and to the left of the matchmaker's floor point. The other talk board
  // keeps the position its prefab gives it.
  matchmakerTalk.setPosition(MATCH.x - 92, MATCH.y + 322);
  return sceneRoot(
    behind,
    redbg,
    middle,
    marrynode,
    stand,
    yuelaonode,
    idlenode,
    doingnode,
    marrynamebg,
    getredpackettimelab,
    steps,
    atFoot(selectWeddingbtn, announcebtn),
    ways,
    wayBack('closebtn'),
    pin(pictureButton('btnHelp', signMedal('help', 58, 'wood')).node, { left: 84, top: 13 }),
    brideTalk,
    matchmakerTalk,
  ).with(battlemarrymainscene, {
    scenery: { behind, at: squareScenery },
    timeline: steps,
    stand: stand.getComponent(marrystage)!,
    plates: [plateOf(plates[0]), plateOf(plates[1])],
    ...{ idlenode, staytuned, yuelaonode, marrynode, marrynamebg, namelab, lblBridePrice },
    ...{ brideTalk: talkOf(brideTalk), matchmakerTalk: talkOf(matchmakerTalk) },
    ...{ selectWeddingbtn: selectWeddingbtn.node, selectweddingtimelab, announcebtn },
    getredpackettimelab,
  });
};
