/*
 * Builds the panel of the confidantes. The left side shows one beauty before her land, with arrows
 * to change her; the right side has two bodies in one place, one with progress and requests, the
 * other with an introduction and abilities. The component receives the widgets and, under make,
 * two functions with which it can create hearts and lands later. The land and the beauty's place
 * therefore start empty.
 */
import { emblem } from '../../../src/art/emblem';
import { bubblePicture, cardPicture, dividerPicture, rowPicture, signMedal } from '../../../src/art/kit';
import { landPicture } from '../../../src/art/lands';
import { pveconfidantepanel } from '../../../src/campaign/confidantes/pveconfidantepanel';
import { landNow } from '../../../src/campaign/map/places';
import {
  answersAt,
  button,
  group,
  image,
  label,
  paperPanel,
  pictureButton,
  row,
  scrollList,
  valueBar,
  window,
} from '../../../src/kit';
import buildSkill from '../beauty/beautyskillitem2';
import buildHeart from '../effect/love_01';
import { medal } from '../mainscene/medal';
import buildRequest from './pveconfidanteitem';

const STAGE = { width: 330, height: 412 };
const BODY = { x: 172, width: 620 };

/** The land of the campaign in which each of them is at home. */
const homes: Readonly<Record<number, number>> = { 30001: 12, 30002: 8, 30003: 9, 30013: 4, 30015: 5, 30016: 6, 30017: 7 };
/**
 * A beauty without an entry counts as 3: 30001 leads to landNow(12), an unlisted number to
 * landNow(3). The result of landNow, not the number in the table, decides which picture is drawn.
 * Width and height come from the caller.
 */
export const homeOf = (beauty: number, width: number, height: number) => landPicture(landNow(homes[beauty] ?? 3), width, height);

export default () => {
  const land = image(null, { name: 'land', ...STAGE });
  // Anchored at the middle of its lower edge, so a figure placed at its origin stands on that
  // point: -206 + 34 = -172, which is 34 above the bottom of the view.
  const beautypos = group({ name: 'beautypos', ...STAGE, anchor: [0.5, 0], y: -STAGE.height / 2 + 34 });
  const namelab = label({ name: 'namelab', type: 'heading', size: 25, width: 130, y: 2 });
  const board = group({ y: -186 }, image(rowPicture(true, 170, 46), { width: 170, height: 46 }), namelab);
  const arrow = (name: string, sign: 'left' | 'right', x: number) => pictureButton(name, signMedal(sign, 46), { x, y: -10 }).node;
  const [leftArrow, rightArrow] = [arrow('leftArrow', 'left', -146), arrow('rightArrow', 'right', 146)];
  const talklab = label({ name: 'talklab', size: 18, width: 196, lines: 3, y: 8 });
  // The bubble reaches from x -239 to -13, while the view ends at -332 + 165 = -167, so the two
  // overlap on purpose of the layout and the order of drawing matters.
  const talkbox = group(
    { name: 'talkbox', x: -126, y: 108, active: false },
    image(bubblePicture('left', 226, 104), { width: 226, height: 104 }),
    talklab,
  );
  const left = group(
    { name: 'left', x: -332, y: -4 },
    image(cardPicture('normal', STAGE.width + 16, STAGE.height + 18), {
      width: STAGE.width + 16,
      height: STAGE.height + 18,
      y: -1,
    }),
    window({ name: 'view', ...STAGE }, land, beautypos),
    board,
    leftArrow,
    rightArrow,
  );

  // The skills stand in a row outside both bodies, so they stay visible whichever body is shown.
  const skills = [buildSkill(), buildSkill()];
  const skilllayout = row({ name: 'skilllayout', x: BODY.x, y: 152, gap: 10 }, ...skills);

  const prossbar = valueBar('gold', { name: 'prossbar', x: 90, y: 76, width: 420, height: 22, text: true });
  const list = scrollList({ name: 'list', width: 606, height: 272, y: -82, gap: 7, cell: buildRequest });
  // Shares its x with beautybody1, and neither starts hidden. Both would show at once, with
  // beautybody1 on top, until the component switches one off.
  const beautybody2 = group(
    { name: 'beautybody2', x: BODY.x },
    label({ tip: 'currentprogress', type: 'heading', size: 20, x: -238, y: 76 }),
    prossbar,
    list,
  );

  const introducelab = label({
    name: 'introducelab',
    size: 20,
    width: 540,
    height: 84,
    lines: 3,
    align: 'left',
    valign: 'top',
    y: 8,
  });
  // Three labels of 150 with two gaps of 16 take 482 of the row's 500.
  const lblAbility = [0, 1, 2].map((i) => label({ name: `lblAbility_${i}`, size: 22, weight: 700, width: 150 }));
  // Returns a title and the divider 22 below it as two parts to be spread into a group: for y 80
  // the divider lies at 58.
  const heading = (tip: string, y: number) => [
    label({ tip, type: 'heading', size: 22, y }),
    image(dividerPicture(420), { y: y - 22 }),
  ];
  const beautybody1 = group(
    { name: 'beautybody1', x: BODY.x },
    image(cardPicture('normal', BODY.width, 320), { width: BODY.width, height: 320, y: -56 }),
    ...heading('beautyintroduce', 80),
    introducelab,
    ...heading('assassinqualityaddition', -50),
    row({ name: 'abilities', y: -102, width: 500, gap: 16 }, ...lblAbility),
    label({ tip: 'choosetofighttip', type: 'note', size: 16, y: -132 }),
    button('gocultivatebtn', { kind: 'red', tip: 'gocultivate', y: -174, width: 180 }),
  );

  // Becomes a child of the medal, so its position counts from the medal's centre.
  const beautyprossbar = valueBar('red', { name: 'beautyprossbar', x: 0, y: -46, width: 70, height: 16, text: true });
  const preview = medal(
    'confidantebtn',
    { pictures: [emblem('heart')], ring: 'plum', side: 58, x: -458, y: 152 },
    beautyprossbar,
  );
  // The bar hangs 46 below the medal's centre, beyond its half side of 29, so it is tied to the
  // medal separately.
  answersAt(preview, beautyprossbar);
  // Later children lie over earlier ones, which is why talkbox comes last. The skills are looked
  // up by the name beautyskillitem2 and not checked, so that name has to match the component their
  // builder attaches.
  return paperPanel(
    'pveconfidantepanel',
    { size: [1040, 476], title: 'sevenbeauty', valance: 'bamboo' },
    left,
    beautybody2,
    beautybody1,
    skilllayout,
    preview,
    pictureButton('btnHelp', signMedal('help', 44), { x: -504, y: 222 }),
    talkbox,
  ).with(pveconfidantepanel, {
    beautypos,
    land,
    namelab,
    skills: skills.map((node) => node.getComponent('beautyskillitem2')!),
    beautyprossbar,
    prossbar,
    leftArrow,
    rightArrow,
    beautybody1,
    introducelab,
    lblAbility,
    beautybody2,
    list,
    talkbox,
    talklab,
    make: { heart: buildHeart, land: (beauty) => homeOf(beauty, STAGE.width, STAGE.height) },
  });
};
