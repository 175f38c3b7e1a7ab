/*
 * Builds the long map outside the city, which scrolls sideways and carries the entrances to its
 * places. An entrance is placed by its foot on the picture and gets a touch area, a name tag and,
 * for a few, a tall extra area. The season board hangs on the same map, while the countdown, the
 * arrows and the close button are fixed to the screen. The painted background is not inside the
 * scroll area: dayscroll is given the list to work with, and secondscene gets the entrances and
 * arrows.
 */
import { closeMedal, nameBoard } from '../../src/art/kit';
import { paper } from '../../src/art/scenery/stage';
import { FEET, type PlaceName, SECOND_MAP, scrollArrow, seasonSign } from '../../src/art/secondmap';
import { dayscroll } from '../../src/city/second/dayscroll';
import { fightcountdown } from '../../src/city/second/fightcountdown';
import { seasonboard } from '../../src/city/second/seasonboard';
import { secondscene } from '../../src/city/second/secondscene';
import { shadowPlayAt } from '../../src/city/second/shadowplay';
import { travellerOf } from '../../src/city/second/traveller';
import { getTips } from '../../src/data/configdata';
import { Button, RichText, Sprite } from '../../src/engine';
import {
  answersAt,
  group,
  image,
  label,
  type Part,
  type Place,
  pictureButton,
  pin,
  sceneRoot,
  scrollArea,
  toOwner,
  touchable,
} from '../../src/kit';
import { nameTag } from '../prefabs/second/entranceinfotips';

/** Known faces from the city's streets. */
const people = [20001, 30001, 20012, 30006, 20020, 30012, 20033, 20041];

/** How wide and high a place is above its foot. */
const SIZES: Readonly<Record<PlaceName, readonly [width: number, height: number]>> = {
  jianyubtn: [230, 330],
  zhujianchi: [250, 190],
  kulutou: [230, 200],
  yunwushan: [250, 210],
  btnFeiYuan: [250, 170],
  btnMarryPVP: [240, 220],
  btnhighladder: [280, 330],
  xiuluochang: [260, 230],
  lundaobtn: [250, 190],
  btnwartemple: [290, 210],
};
/** What rises above some of them, from the foot up: the ferry's kite, and the end of the ladder. */
const TOWERING: Partial<Record<PlaceName, Place>> = {
  btnFeiYuan: { x: 10, width: 184, height: 284 },
  btnhighladder: { x: 8, width: 84, height: 480 },
};
/** The name tag hangs so far below the foot. */
const TAG = 40;

/** From the scroll's upper left to its middle line, where its nodes hang. */
const high = (y: number): number => SECOND_MAP.height / 2 - y;

/** A sign that the map itself shows, from the foot of its place up to the sign's middle. */
const PAINTED = { width: 128, height: 40, above: 23 };

/** The touch area covers the place and its tag; what else belongs to the place answers, too. */
function entrance(name: PlaceName, tagged = true, ...more: Part[]) {
  // The node's middle is not the foot, so each part is shifted. For kulutou the area is 200 + 57 =
  // 257 high and the foot lies 71.5 below the middle; the tag at 17 - 128.5 = -111.5 is then
  // exactly TAG, 40, below the foot.
  const [x, foot] = FEET[name];
  const [width, above] = SIZES[name];
  const below = TAG + 17;
  const height = above + below;
  const tag = tagged ? nameTag({ y: 17 - height / 2 }) : undefined;
  const { above: up, ...size } = PAINTED;
  const painted = tagged ? undefined : image(null, { name: 'painted', ...size, y: up + height / 2 - above });
  // The extra area is anchored at its lower edge and stands on the foot. The ladder's is 480 high
  // where the plain area ends at 330, so its upper 150 would not answer without it.
  const higher = TOWERING[name];
  const towering = higher && group({ ...higher, name: 'towering', y: below - height / 2, anchor: [0.5, 0] });
  const node = group({ name, x, y: high(foot - above + height / 2), width, height }, tag, painted, towering);
  const button = node.addComponent(Button).onClick(toOwner);
  button.zoom = 1;
  // The button works on the tag's name picture, or on the painted sign where there is no tag.
  button.sprite = tag?.getChild('nodeName')?.getComponent(Sprite) ?? painted ?? null;
  return answersAt(node, towering, ...more);
}

function championships() {
  // With a tip this makes a caption, right-aligned and 140 wide; without one it makes an empty
  // value, left-aligned and 122 wide. At -56 and 86 the caption ends at 14 and the value starts at
  // 25, so the pair reads as one row. The colon can be replaced by an empty string.
  const line = (name: string, x: number, y: number, tip?: string, colon = ':') =>
    label({
      name,
      type: 'body',
      size: 16,
      color: tip ? '#F0D8A0' : '#FFF0CC',
      x,
      y,
      text: tip && `${getTips(tip)}${colon}`,
      width: tip ? 140 : 122,
      align: tip ? 'right' : 'left',
    });
  const lblSeason = group({ name: 'info2', y: 40, width: 280, height: 26 }).addComponent(RichText);
  Object.assign(lblSeason, { size: 20, align: 'center' });
  const [lblPhase, lblLeft] = [line('info3', -56, 11, 'restofthesession', ''), line('info7', 86, 11)];
  const [lblWinner, lblGamers] = [line('info4', 86, -14), line('info6', 86, -39)];
  // A winner's name can be longer than its 122 of width, so this label may shorten it.
  lblWinner.setStyle({ shortens: true });
  const gamers = group({ name: 'gamers' }, line('info5', -56, -39, 'fullserviceparameters'), lblGamers);
  // This notice shares the row at y -39 with the gamers group and starts hidden. Only one of the
  // two should be active.
  const resting = label({ name: 'resting', tip: 'temporarynotopen', size: 16, color: '#FFF0CC', y: -39, active: false }).node;
  const sign = image(seasonSign(), { y: 14 });
  const board = group(
    { name: 'championshipinfobg', width: 322, height: 128 },
    sign,
    lblSeason,
    lblPhase,
    lblLeft,
    line('info1', -56, -14, 'lastkillgod'),
    lblWinner,
    gamers,
    resting,
  );
  const season = group({ name: 'season', x: 2451, y: high(636) }, board).with(seasonboard, {
    board,
    lblSeason,
    lblPhase,
    lblLeft,
    lblWinner,
    gamers,
    lblGamers,
    resting,
  });
  // The sign is returned as well, because the xiuluochang entrance has to answer to touches on it
  // although it hangs under the season node.
  return { season, sign };
}

function countdown() {
  const lblTime = label({ name: 'lblcountdowntime', type: 'board', size: 18, y: 1 });
  const strip = group({ name: 'countdwnbg', active: false }, image(nameBoard(), { width: 320, height: 40 }), lblTime);
  // The component sits on the outer node and only the strip inside is inactive, so hiding the
  // strip does not switch off the component that has to show it again.
  const node = group({ name: 'countdown', width: 320, height: 40 }, strip).with(fightcountdown, { strip, lblTime });
  pin(node, { top: 16 });
  return node;
}

function arrow(side: 'left' | 'right') {
  const sign = image(scrollArrow());
  // One picture serves both sides. The mirroring is on the sign alone, so the outer node keeps its
  // own scale.
  if (side === 'right') sign.node.scaleX = -1;
  const node = group({ name: `arrow${side}`, width: 72, height: 84 }, group({}, sign));
  touchable(node);
  pin(node, { [side]: 4 });
  return node;
}

export default () => {
  const { season, sign } = championships();
  // Only the xiuluochang entrance gets the season sign as an extra touch part; for the others the
  // expression is false. The lundaobtn entrance is made apart, without a tag, and is not in this
  // list.
  const nodeEntrances = (
    [
      'kulutou',
      'yunwushan',
      'xiuluochang',
      'btnhighladder',
      'btnFeiYuan',
      'zhujianchi',
      'jianyubtn',
      'btnMarryPVP',
      'btnwartemple',
    ] as const
  ).map((name) => entrance(name, true, name === 'xiuluochang' && sign));
  // The content is anchored at its left edge and vertical middle, which is what high() and the x
  // values taken from the picture rely on. The season board comes first and so lies under the
  // entrances.
  const content = group(
    { name: 'content', ...SECOND_MAP, anchor: [0, 0.5] },
    season,
    entrance('lundaobtn', false),
    ...nodeEntrances,
  );
  const list = scrollArea('list', { width: 1280, height: 720, horizontal: true }, content);
  list.bounce = false;
  // The travellers get values 977 apart, wrapped at twice the map's width: 460, 1437, 2414 and so
  // on. This keeps them from starting in one bunch.
  const background = group({ name: 'background' }).with(dayscroll, {
    list,
    people: [shadowPlayAt(2450, high(444)), ...people.map((id, i) => travellerOf(id, (460 + i * 977) % (SECOND_MAP.width * 2)))],
  });
  const grain = image(paper('secondmap').picture, { name: 'paper', opacity: 140 });
  pin(grain.node, { left: 0, right: 0, top: 0, bottom: 0 });
  const [arrowLeft, arrowRight] = [arrow('left'), arrow('right')];
  const close = pictureButton('closebtn', closeMedal(56));
  pin(close.node, { right: 16, top: 12 });
  // The order is the drawing order: the grain lies over the background but under the list, so
  // entrances and tags stay free of it, and the fixed controls come last, on top.
  return sceneRoot(background, grain, list, countdown(), arrowLeft, arrowRight, close).with(secondscene, {
    list,
    nodeEntrances,
    arrowLeft,
    arrowRight,
  });
};
