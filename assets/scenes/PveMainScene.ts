/*
 * Builds the campaign scene round a map it is given: markers on the land, signs and buttons pinned
 * to the edges of the screen, and the components that run them. `campaign` does the work and is
 * exported, so that another edition can pass its own map, extra parts and replacements for some
 * components; the default export calls it with the ordinary map. Data flows one way: small
 * builders return nodes or components, `idle` and `progress` get theirs first, and the main
 * component is then attached with references to them all.
 */
import { emblem } from '../../src/art/emblem';
import { currencyBar, type MedalRing, nameBoard, ribbonPicture, sealPicture, signMedal } from '../../src/art/kit';
import { flowerOf, levelMark, MARK, type MarkKind, markVeil } from '../../src/art/map/marks';
import { rewardsysbar } from '../../src/campaign/bounties/rewardsysbar';
import { chapteridleitem } from '../../src/campaign/idle/chapteridleitem';
import { chapteridlerateitem } from '../../src/campaign/idle/chapteridlerateitem';
import { LevelKind } from '../../src/campaign/level/fightlaunch';
import { aftermath } from '../../src/campaign/map/aftermath';
import { awardpreview } from '../../src/campaign/map/awardpreview';
import { boxes } from '../../src/campaign/map/boxes';
import { controls } from '../../src/campaign/map/controls';
import { encounters } from '../../src/campaign/map/encounters';
import { entrances } from '../../src/campaign/map/entrances';
import { idle } from '../../src/campaign/map/idle';
import { landmap } from '../../src/campaign/map/landmap';
import { levelmark } from '../../src/campaign/map/levelmark';
import { player } from '../../src/campaign/map/player';
import { progress } from '../../src/campaign/map/progress';
import { pvemainscene } from '../../src/campaign/map/pvemainscene';
import { pvemapcameractrl } from '../../src/campaign/map/pvemapcameractrl';
import { rivals } from '../../src/campaign/map/rivals';
import { maintaskinfo } from '../../src/career/maintaskinfo';
import { entrance } from '../../src/city/entrance';
import { giftcorner } from '../../src/city/giftcorner';
import { funcopeninfo } from '../../src/common/funcopeninfo';
import { Label, type Node } from '../../src/engine';
import {
  add,
  button,
  column,
  group,
  image,
  label,
  newsTicker,
  type Part,
  pictureButton,
  pin,
  progressBar,
  row,
  sceneRoot,
  touchable,
} from '../../src/kit';
import { onlinegiftitem } from '../../src/offers/activities/onlinegiftitem';
import buildPreview from '../prefabs/common/funcopeninfo';
import buildTask from '../prefabs/mainscene/maintask';
import { medal } from '../prefabs/mainscene/medal';
import buildGift from '../prefabs/mainscene/onlinegiftitem';
import buildMap from '../prefabs/pve/campaignmap';
import buildCart from '../prefabs/pve/chapteridleitem';
import buildRate from '../prefabs/pve/chapteridlerateitem';

/**
 * Medals made here share `entrances` as their way in; unless told otherwise they are red with a
 * side of 56.
 */
const entry = (name: string, text: string, picture: string, ring: MedalRing = 'red', side = 56) =>
  medal(name, { pictures: [emblem(picture)], text, ring, side, ways: entrances });

/** The next level is entered by its whole city, since the land moves under the finger while the avatar strolls. */
const CITY = { width: 440, height: 230 };

/** The marker of a kind of level; it hangs above the city's name. */
function mark(name: string, kind: MarkKind): levelmark {
  // Starts as a full radial veil that is switched off, so it isn't seen until someone activates
  // it.
  const mask = image(markVeil(), { name: 'progress_mask', y: 7, mode: 'fill', active: false });
  mask.setFill(1, 'radial');
  // Left undefined for the other kinds, both as a part of the face and as a field of `levelmark`.
  const head = kind === 'boss' ? image(null, { name: 'bossHead', y: 7, width: 46, height: 46 }) : undefined;
  // The two shifts cancel out at rest but move the pivot of `face` down to the marker's foot. Were
  // MARK.foot 40, `face` would sit at -40 and its picture at +40 within it, so the picture stays
  // centred while scaling `face` leaves the foot where it is.
  const face = group({ name: 'face' }, group({ y: MARK.foot }, image(levelMark(kind)), head, mask));
  // The node has the size of the city and not of the marker, so touches on the whole area count.
  // It stays inactive until its kind of level is next.
  const node = group({ name, ...CITY, zIndex: 40, active: false }, group({ y: -MARK.foot }, face));
  touchable(node);
  return node.with(levelmark, { face, mask, head }).getComponent(levelmark)!;
}

/** Who waits in the next level, and the order against them: it belongs to the board with the level's name. */
function look(): Node {
  const { node } = button('lookbtn', { text: '对阵', width: 86, height: 48, size: 22 });
  // The label is the one the button made for its own text, found again here so that `entrance` can
  // use it.
  return node.with(entrance, { face: node, lblName: node.getComponentInChildren(Label)!, ways: entrances });
}

/** The next confidante and her requests. */
function confidante() {
  const nodeItem = group({ name: 'nodeItem', y: 10 });
  const bar = progressBar('gold', { width: 74, height: 14, y: -34, text: true });
  const bond = image(sealPicture('缘', 28), { name: 'onebeautyfetters', x: -30, y: 28, width: 28, height: 28, active: false });
  const sevenbeauty = image(null, { name: 'sevenbeauty', y: 6 });
  const node = group({ name: 'btnAwardPreview', width: 82, height: 88 }, sevenbeauty, nodeItem, bar, bond);
  touchable(node);
  // `bar.label` exists because the bar was made with `text: true`; without that the assertion
  // would hide an undefined.
  const parts = { nodeItem, bar, lblCount: bar.label!, onebeautyfetters: bond.node, sevenbeauty };
  return node.with(awardpreview, { ...parts, make: { flower: flowerOf } });
}

/** What works otherwise where the campaign is no map. */
interface Edition {
  /**
   * These fields hold classes, not instances: the one given is attached in place of the usual one,
   * so it must take the same fields.
   */
  readonly scene?: typeof pvemainscene;
  readonly controls?: typeof controls;
  readonly rivals?: typeof rivals;
  /** On the cart with the income. */
  readonly badge?: string;
}

/** Everything that stands round the campaign's map, or round what takes its place; `more` lies between the two. */
export function campaign(map: Node, edition: Edition = {}, ...more: Part[]): Node {
  // What a map has to bring: a `landmap` and a `player` somewhere within it, and a
  // `pvemapcameractrl` on the map's own node.
  const land = map.getComponentInChildren(landmap)!;
  // Keyed by the kind of level, so `progress` can pick the marker for a level directly.
  const marks = {
    [LevelKind.Common]: mark('commTip', 'common'),
    [LevelKind.Beauty]: mark('beautyTip', 'beauty'),
    [LevelKind.Boss]: mark('bossTip', 'boss'),
  };
  // Being children of the land, the markers move along with it when the map is dragged.
  for (const each of Object.values(marks)) land.node.addChild(each.node);

  const currentlevel = label({ name: 'curlevel', type: 'board', size: 20, width: 200 });
  const board = group(
    { name: 'levelbg', width: 226, height: 46 },
    image(nameBoard(226, 46), { width: 226, height: 46 }),
    currentlevel,
  );
  touchable(board);
  const closebtn = pictureButton('closebtn', signMedal('left', 58, 'wood')).node;
  const task = buildTask();
  const ticker = newsTicker({ width: 404, size: 15, color: '#FFF0CC' });
  // Inactive while there is no news; the ticker of 404 leaves 13 free at either end of the plate.
  const news = group(
    { name: 'sysinfonode', width: 430, height: 32, active: false },
    image(currencyBar(430, 32), { opacity: 210 }),
    ticker,
  );
  const opening = buildPreview();
  const strip = confidante();
  const gift = group({ name: 'onlinegiftnode', width: 76, height: 84 }, buildGift());
  gift.with(giftcorner, { gift: gift.getComponentInChildren(onlinegiftitem)! });
  const milestones = group({ name: 'nodeLevelPassFloatBox', width: 70, height: 70 });
  // Anchored at its right edge, so it keeps its place at the corner and extends to the left.
  const money = group({ name: 'moneynode', width: 736, height: 44, anchor: [1, 0.5] });

  // The anchor at the upper edge makes the column grow downwards from where it is pinned.
  const travels = column(
    { name: 'travels', width: 70, anchor: [0.5, 1], spaceY: 9 },
    entry('rankbtn', '征途榜', 'bars', 'wood'),
    entry('challengebtn', '弃偶城', 'sword', 'teal'),
    entry('secretbtn', '雕影秘境', 'fan', 'plum'),
    entry('btnGhostvalley', '鬼谷', 'wraith', 'plum'),
    entry('btnRevenge', '复仇', 'mask', 'red'),
  );
  const company = column(
    { name: 'company', width: 70, anchor: [0.5, 1], spaceY: 9 },
    entry('pai_2', '好友', 'people', 'teal'),
    entry('btnMapColor', '天色', 'sun', 'blue'),
  );
  const events = entry('btnRemainEvent', '奇遇', 'lantern', 'red', 66);
  events.addChild(label({ name: 'lblCount', type: 'number', size: 18, color: '#FFE6A8', x: 24, y: 26, outline: true }).node);
  // The ribbon starts inactive, and its text is a child of it, so the two appear and vanish
  // together.
  const ribbon = image(ribbonPicture(54, 24), { name: 'onekey', x: -8, y: 40, active: false });
  events.addChild(add(ribbon, label({ type: 'button', size: 14, text: '一键' })).node);
  const bounties = entry('rewardsysbtn', '悬赏', 'bounty', 'wood');
  const barrewardsys = progressBar('gold', { width: 50, height: 7, y: -17 });
  barrewardsys.node.name = 'barrewardsys';
  // `rewardsysbar` sits on the bar's own node, and `with` gives that node back for `addChild`.
  bounties.addChild(barrewardsys.node.with(rewardsysbar));
  const journey = row(
    { name: 'journey', height: 66, spaceX: 12 },
    entry('btnPet', '刺客', 'helmet'),
    entry('infobtn', '密信', 'letter', 'blue'),
    bounties,
    entry('quickkillbtn', '速战', 'horse', 'green'),
    entry('levelpassawardbtn', '过关礼', 'chest', 'plum'),
    events,
  );

  const [cart, rate] = [buildCart(edition.badge), buildRate()];
  // Cart and rate both start hidden, and `idle` is given their components further down.
  cart.active = false;
  rate.active = false;
  // `more` comes right after the map, hence under everything pinned. The offsets on the left are
  // stacked by hand: the strip starts at 134 and is 88 high, so ends at 222, and the boss item
  // follows at 226. The task starts at -250, exactly its width, and so lies just outside the
  // screen.
  const node = sceneRoot(
    map,
    ...more,
    pin(closebtn, { left: 7, top: 7 }),
    pin(board, { left: 73, top: 11 }),
    pin(look(), { left: 302, top: 10 }),
    pin(money, { right: 4, top: 8 }),
    pin(news, { left: 360, top: 66 }),
    pin(group({ name: 'tasknode', width: 250, height: 62 }, task), { left: -250, top: 66 }),
    pin(strip, { left: 9, top: 134 }),
    pin(group({ name: 'bossitemnode', width: 76, height: 76 }), { left: 12, top: 226 }),
    pin(gift, { left: 12, top: 304 }),
    pin(opening, { left: 8, bottom: 184 }),
    pin(travels, { right: 7, top: 66 }),
    pin(company, { right: 84, top: 66 }),
    pin(milestones, { right: 135, bottom: 126 }),
    pin(rate, { left: 6, bottom: 6 }),
    pin(journey, { bottom: 20 }),
    pin(cart, { right: 6, bottom: 6 }),
  );
  node.with(idle, { cart: cart.getComponent(chapteridleitem)!, rate: rate.getComponent(chapteridlerateitem)! });
  // This `preview` is the confidante's `awardpreview`; the field of the same name below is the
  // `funcopeninfo` of the next opening.
  node.with(progress, { marks, milestones, preview: strip.getComponent(awardpreview)! });
  // `idle` and `progress` must be on the node already, since they are looked up here. The others
  // are added while this object is evaluated, so they too exist before the main component does.
  // What an edition leaves out falls back to the usual class.
  return node.with(edition.scene ?? pvemainscene, {
    aftermath: node.addComponent(aftermath),
    controls: node.addComponent(edition.controls ?? controls),
    encounters: node.addComponent(encounters),
    idle: node.getComponent(idle)!,
    boxes: node.addComponent(boxes),
    progress: node.getComponent(progress)!,
    rivals: node.addComponent(edition.rivals ?? rivals),
    land,
    player: map.getComponentInChildren(player)!,
    cpntCamera: map.getComponent(pvemapcameractrl)!,
    currentlevel,
    tasks: task.getComponent(maintaskinfo)!,
    news,
    ticker,
    preview: opening.getComponent(funcopeninfo)!,
    gifts: gift,
    money,
  });
}

/**
 * Without an edition the usual classes are used, the cart gets no badge, and nothing lies between
 * the map and the signs.
 */
export default () => campaign(buildMap());
