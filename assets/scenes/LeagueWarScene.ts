/*
 * Builds both faces of the league war: a notice board for the time without a war, and a wide map
 * with banner, ranks and foot for the war itself. Land and house places share one set of
 * coordinates and lie in a scroll area, where warmap gets them together with buildHouse as the
 * builder of its cells. The default function makes both faces at once and hands the pieces to
 * leaguewarscene. What is added later is drawn over what came before, so the order of the
 * arguments counts.
 */
import { emblem } from '../../src/art/emblem';
import { cardPicture, nameBoard, sealPicture, signMedal, starPicture } from '../../src/art/kit';
import { enemyFrame, WAR_BANNER, warBanner } from '../../src/art/leaguewar/banner';
import { STRETCH, WAR_LAND, warDepth, warLand } from '../../src/art/leaguewar/land';
import { greatLantern, STARS, warHouse } from '../../src/art/leaguewar/lanterns';
import { sceneryFor } from '../../src/art/scenery';
import {
  add,
  button,
  dialogPanel,
  EVERYWHERE,
  figureOf,
  group,
  image,
  label,
  type Part,
  pictureButton,
  pin,
  put,
  row,
  sceneRoot,
  scrollArea,
  wayBack,
} from '../../src/kit';
import { leaguewarscene } from '../../src/league/war/leaguewarscene';
import { warmap } from '../../src/league/war/warmap';
import { scenerybehind } from '../../src/shell/backdrop';
import { titlesign } from '../../src/shell/widgets/titlesign';
import { chatsysitem } from '../../src/social/chatsysitem';
import buildChat from '../prefabs/chatsystem/chatsysitem';
import buildSearch from '../prefabs/effect/scene/search_01';
import buildHouse, { HOOK } from '../prefabs/league/leaguewarhouseitem';
import { medal } from '../prefabs/mainscene/medal';

/** Houses stand in two rows; those below stand a little to the right of those above. */
const PLACES = 20;
const COLUMN = 330;
const FIRST = 330;
/**
 * Upper houses stand this far left of their column's middle and lower ones this far right of it,
 * which puts the two 90 apart.
 */
const SHIFT = 45;
const [ABOVE, BELOW] = [64, -126];

const houses = () =>
  Array.from({ length: PLACES }, (_, i) => {
    // Even indexes stand above and odd ones below, two to a column: index 0 lands at (285, 64),
    // index 1 at (375, -126), index 2 at (615, 64) and index 19 at (3345, -126). The names count
    // from 1, so they run from pos1 to pos20.
    const isBelow = i % 2 === 1;
    const x = FIRST + COLUMN * Math.floor(i / 2) + (isBelow ? SHIFT : -SHIFT);
    return group({ name: `pos${i + 1}`, x, y: isBelow ? BELOW : ABOVE });
  });

/** The lake goes on beyond both ends, for screens that are wider than it. */
const STRETCHES = 8;
/** Height of the water below them, and how much of it lies behind them: stretched so far, its picture's edge is soft. */
const [DEPTH, SOFT] = [EVERYWHERE.height / 2, EVERYWHERE.height / 16];
const land = () => {
  // Begins one whole stretch to the left of the first column's edge, which is at 330 - 165 = 165.
  // The view is 720 high, so -360 is its lower edge when counted from the middle, and the land
  // starts WAR_LAND.below under that.
  const [x, y] = [FIRST - COLUMN / 2 - STRETCH, -360 - WAR_LAND.below];
  const { width, height } = WAR_LAND;
  // The depth comes first, so that the land covers its soft upper edge. It hangs from its upper
  // left corner, while the stretches stand on their lower left ones, each STRETCH further right;
  // eight such steps make up the width of the depth.
  return [
    image(warDepth(), { name: 'depth', anchor: [0, 1], x, y: y + SOFT, width: STRETCHES * STRETCH, height: DEPTH }),
    ...Array.from({ length: STRETCHES }, (_, i) =>
      image(warLand(i), { name: `land${i}`, anchor: [0, 0], x: x + STRETCH * i, y, width, height }),
    ),
  ];
};

/** Before the war the lanterns hang there already, but none of them burns. */
const unlit = () => {
  // A fresh set of nodes, apart from those in posnode, because a node can have only one parent.
  // The first eight places fill four columns, the last of them at x = 330 + 990 + 45 = 1365.
  const places = houses().slice(0, 8);
  // Each lantern hangs from HOOK by the middle of its upper edge, hence the anchor [0.5, 1]. HOOK
  // comes from the house prefab, so both kinds of house use one point.
  for (const [i, place] of places.entries())
    add(
      place,
      image(warHouse('own', false), { y: 37 }),
      image(greatLantern('own', i, STARS), { x: HOOK.x, y: HOOK.y, anchor: [0.5, 1] }),
    );
  return group({ name: 'unlit' }, ...places);
};

const THIEF = 20_043;
/** The board below the lake. */
const FOOT = { width: 700, height: 66 };

/** What tells about the war while there is none to be seen. */
function noticeboard(...notices: Part[]) {
  // Somebody with light feet, on his way.
  const thief = figureOf(THIEF, { tall: 128, x: -4, y: -44 });
  const scene = group(
    { name: 'picture', y: 34, scale: 0.9 },
    image(warHouse('own', false), { x: -170, y: 20 }),
    image(warHouse('enemy', false), { x: 140, y: 20 }),
    image(greatLantern('own'), { x: -132, y: 92, anchor: [0.5, 1], scale: 0.86 }),
    image(greatLantern('enemy'), { x: 178, y: 92, anchor: [0.5, 1], scale: 0.86 }),
  );
  // The notices come last, so they lie over the picture and the thief. They share the strip at the
  // foot of the panel, around y -104, so only one of them can be read at a time.
  return dialogPanel('enrollbodynode', { size: [640, 350], title: 'leaguewar', close: false, y: -10 }, scene, thief, ...notices);
}

export default () => {
  const posnode = group({ name: 'posnode' }, ...houses());
  const waiting = unlit();
  const ground = group({ name: 'land' }, ...land(), waiting);
  const listcontent = group({ name: 'listcontent', width: 1280, height: 720 }, ground, posnode);
  const view = scrollArea('map', { width: 1280, height: 720, horizontal: true }, listcontent);
  // with puts the component on the node but gives back the node, so the warmap is fetched
  // afterwards to receive its cell builder and to be passed on.
  view.node.with(warmap, { view, listcontent, posnode, land: ground });
  const map = view.node.getComponent(warmap)!;
  map.cell = buildHouse;

  // Before the war
  const text = { size: 24, width: 540, lines: 2, y: -104 } as const;
  // Keys written after the spread win over it. This tip keeps the common two lines at size 24,
  // while enrollsuccesstip takes one line at size 20 and moves down to -140, below its button.
  const normalplayertip = label({ name: 'normalplayertip', ...text });
  const enrollsuccesstip = label({ name: 'enrollsuccesstip', ...text, size: 20, lines: 1, y: -140 });
  const wide = { width: 220, height: 60, size: 25, y: -96 };
  const success = group(
    { name: 'enrollsuccessnode' },
    button('enrollsuccessbtn', { ...wide, y: -88, kind: 'jade', tip: 'enrollsuccess' }),
    enrollsuccesstip,
  );
  const enrollendstip = label({ name: 'enrollendstip', ...text, size: 20, lines: 1, y: -140 });
  const signup = group(
    { name: 'enrolltipnode' },
    button('enrolltipbtn', { ...wide, y: -88, tip: 'leagueenroll' }),
    enrollendstip,
  );
  const search = group({ name: 'searchnode', y: -108 }, buildSearch());
  const error = label({ name: 'enrollerrortip', ...text, tip: 'leaguewarenrollerrortip' });
  const close = label({ name: 'closetip', ...text, size: 30, tip: 'temporarynotopen' });
  const enrollbodynode = noticeboard(normalplayertip, success, signup, search, error, close);

  // The war
  const name = (side: number, field: string) =>
    label({ name: field, type: 'heading', color: '#FFF0CC', size: 24, x: side * 232, y: 8, width: 170, outline: true });
  // One formula serves both sides, with side -1 for the own league on the left and 1 for the enemy
  // on the right: names stand at -232 and 232, star counts at -356 and 356.
  const stars = (side: number, field: string) =>
    label({ name: field, type: 'number', color: '#FFE08A', size: 26, x: side * 356, y: 8, width: 50, outline: true });
  const [myleaguename, mystarnumlab] = [name(-1, 'myleaguename'), stars(-1, 'mystarnumlab')];
  const [enemyleaguename, enemystarnumlab] = [name(1, 'enemyleaguename'), stars(1, 'enemystarnumlab')];
  const titlelab = label({ name: 'titlelab', type: 'title', size: 31, y: 17, width: 210, height: 40 });
  const timelabel = label({ name: 'timelabel', type: 'number', size: 22, color: '#FFF0CC', y: -18, width: 200 });
  const banner = add(
    image(warBanner(), { name: 'banner', ...WAR_BANNER }),
    ...[myleaguename, mystarnumlab, enemyleaguename, enemystarnumlab, titlelab, timelabel],
    image(starPicture(true, 26), { x: -320, y: 9 }),
    image(starPicture(true, 26), { x: 320, y: 9 }),
  ).node;
  banner.addComponent(titlesign);
  pin(banner, { top: 4 });

  // Made ahead of their rows, because leaguewarscene takes the bare labels as a list from first to
  // third. The rows go down by 34 each: y is 36, 2 and -32.
  const leftrankitem = [0, 1, 2].map(() => label({ name: 'namelab', size: 20, width: 138, align: 'left', x: 22 }));
  const datanode = group(
    { name: 'datanode', active: false },
    ...leftrankitem.map((namelab, i) =>
      group({ name: 'leftrankitem', y: 36 - 34 * i }, image(sealPicture('一二三'[i], 30), { x: -72 }), namelab),
    ),
  );
  // Starts hidden just as datanode does, so the panel shows neither ranks nor this tip until one
  // of them is switched on.
  const nodatatiplab = label({ name: 'nodatatiplab', type: 'note', size: 20, tip: 'nodata', active: false });
  const ranks = group(
    { name: 'ranks', width: 196, height: 192 },
    image(cardPicture('normal', 196, 192), { name: 'bg' }),
    label({ name: 'leftpaneltitlelab', type: 'heading', size: 22, tip: 'achievementrank', y: 72 }),
    datanode,
    nodatatiplab,
    button('detailsbtn', { kind: 'wood', text: '查看详情', width: 144, height: 42, size: 18, y: -69 }),
  );
  // Stands clear of the chat, which reaches up to 8 + 54 = 62.
  pin(ranks, { left: 8, bottom: 70 });

  const bufflbl = label({ name: 'bufflbl', type: 'number', color: '#FFE08A', size: 22 });
  const challengelab = label({ name: 'challengelab', type: 'board', size: 21 });
  const challengenode = group({ name: 'challengenode', width: 190, height: 50 }, challengelab);
  const switchformationlab = label({ name: 'switchformationlab', type: 'button', size: 22, width: 140, y: 2 });
  const switchformation = button('switchformation', { width: 170, height: 58, x: FOOT.width / 2 - 94 });
  add(switchformation, switchformationlab);
  const foot = group(
    { name: 'foot', ...FOOT },
    image(nameBoard(FOOT.width, FOOT.height), { name: 'bg' }),
    row({ gap: 8, x: -FOOT.width / 2 + 176, y: 13 }, label({ type: 'board', size: 21, tip: 'buffuptip' }), bufflbl),
    label({
      ...{ type: 'note', color: '#F0D8A8', size: 18, text: '挑战据点废墟可激活或提升全联盟增益' },
      ...{ x: -FOOT.width / 2 + 176, y: -12, width: 330 },
    }),
    put(challengenode, { x: 78 }),
    switchformation,
  );
  pin(foot, { left: 74, bottom: 6 });
  const uinode = group({ name: 'uinode' }, banner, ranks, foot);

  // Always there, and at the foot, where they cover no house
  const ways = row(
    { name: 'ways', gap: 44 },
    medal('battlelog', { pictures: [emblem('log')], text: '战斗日志', side: 58, size: 19 }),
    medal('achievementaward', { pictures: [emblem('award')], text: '战绩奖励', ring: 'wood', side: 58, size: 19 }),
    medal('box2', { pictures: [emblem('treasure')], text: '战果宝箱', ring: 'teal', side: 58, size: 19 }),
  );
  pin(ways, { right: 20, bottom: 24 });
  const chat = buildChat();
  const chatnode = group({ name: 'chatnode', width: 392, height: 54 }, chat);
  // Lies in the same corner as the foot of uinode: it spans 14 to 406 from the left, the foot 74
  // to 774. Shown together, they would cover each other.
  pin(chatnode, { left: 14, bottom: 8 });
  const back = wayBack('backbtn');
  const help = pictureButton('btnHelp', signMedal('help', 52)).node;
  pin(help, { right: 20, top: 16 });
  const enemyredframe = image(enemyFrame(), { name: 'enemyredframe', width: 1280, height: 720, active: false }).node;
  // Held at all four edges, so that the frame follows the screen instead of staying at 1280 by
  // 720.
  pin(enemyredframe, { left: 0, right: 0, top: 0, bottom: 0 });

  // The red frame lies over the map but under the notices and buttons. The set of notices holds
  // nodes only, so normalplayertip is handed over twice: as a label for its text, and as a node
  // among the notices.
  return sceneRoot(
    add(scenerybehind(sceneryFor('LeagueWarScene'))),
    view,
    enemyredframe,
    ...[enrollbodynode, uinode, ways, chatnode, back, help],
  ).with(leaguewarscene, {
    ...{
      enrollbodynode,
      normalplayertip,
      enrollsuccesstip,
      enrollendstip,
      uinode,
      enemyredframe,
      titlelab,
      timelabel,
      chatnode,
      datanode,
    },
    ...{ enemyleaguename, enemystarnumlab, myleaguename, mystarnumlab, bufflbl, challengenode, challengelab, leftrankitem },
    notices: { success, search, signup, error: error.node, normal: normalplayertip.node, close: close.node },
    ...{ switchformationlab, nodatatiplab: nodatatiplab.node },
    map,
    waiting,
    box2: ways.getChild('box2')!,
    chat: chat.getComponent(chatsysitem)!,
  });
};
