/*
 * Builds the scroll banner for activity pages: paper between two rods, with text at the left and a
 * picture at the right that the paper fades into. Two groups lie over the picture and start
 * hidden, one with a currency amount and one with a go button and a daily gift. The component
 * receives the parts it has to fill, show or swap.
 */
import { bannerFade, bannerPicture } from '../../../src/art/banner';
import { scrollRod } from '../../../src/art/books';
import { emblem } from '../../../src/art/emblem';
import { cardPicture, currencyBar } from '../../../src/art/kit';
import { button, closeLines, group, image, label, pictureButton, redDot } from '../../../src/kit';
import { activitycontentbg } from '../../../src/offers/activities/hub/activitycontentbg';

/**
 * Pages import this size to leave room for the banner at their top, so a change of height here
 * moves their lists as well.
 */
export const BANNER = { width: 768, height: 124 };
/** The scene at the right end of the scroll, and how far the paper runs into it. */
const PICTURE = { width: 436, height: 110, x: 146 };
/**
 * The picture's left edge is at 146 - 218 = -72. The fade is centred at -72 + 75 - 2 = 1, so a
 * strip 150 wide begins at -74 and hides that edge with 2 to spare.
 */
const FADE = 150;
/**
 * Half of 768 less 9 puts the rods at -375 and 375, just inside both ends.
 */
const RODS = BANNER.width / 2 - 9;

export default () => {
  const bannerbg = image(bannerPicture('banner_1'), { name: 'bannerbg', ...PICTURE });
  // Shared by the three text lines. Those 330 wide run from -346 to -16, past the picture's left
  // edge at -72.
  const fact = { align: 'left', anchor: [0, 0.5], x: -346 } as const;
  const lblTitle = label({ ...fact, name: 'lblTitle', type: 'title', size: 34, color: '#B8261A', y: 36, width: 300 });
  const lblActivityTime = label({
    ...fact,
    name: 'lblActivityTime',
    type: 'note',
    size: 16,
    color: '#2F7A34',
    y: 4,
    width: 330,
    // On low windows it reaches into the picture.
    style: { outline: { color: '#FFF6E0', width: 4 } },
  });
  const lblActivityContent = label({
    ...fact,
    ...{ name: 'lblActivityContent', size: 17, y: -30, width: 330, lines: 2, style: closeLines(17) },
  });
  const iconJadeSeal = image(null, { name: 'iconJadeSeal', x: -66, width: 44, height: 44 });
  const lblJadeSealAmount = label({ name: 'lblJadeSealAmount', type: 'number', size: 19, color: '#FFF0CC', width: 90, x: 8 });
  const giftDot = redDot({ x: 26, y: 24, active: false });
  const gift = pictureButton('btnDailyGift', emblem('icon_25'), { x: 152, y: -24, width: 58, height: 58 }, giftDot);
  const btnGoTo = button('btnGoTo', { kind: 'red', tip: 'goto', width: 116, height: 44, size: 19, x: 60, y: -26 }).node;
  // Positions inside are relative to the picture's centre: the button lands at x 206 and the gift
  // at 298 on the banner. Showing this one group brings up both.
  const nodeRankActive = group({ name: 'nodeRankActive', x: PICTURE.x, active: false }, btnGoTo, gift.node);
  return group(
    { name: 'activitycontentbg', ...BANNER },
    image(cardPicture('normal', BANNER.width - 20, BANNER.height - 2), { width: BANNER.width - 20, height: BANNER.height - 2 }),
    bannerbg,
    image(bannerFade(FADE, PICTURE.height), { x: PICTURE.x - PICTURE.width / 2 + FADE / 2 - 2 }),
    ...[-RODS, RODS].map((x) => image(scrollRod(BANNER.height + 12), { x })),
    lblTitle,
    lblActivityTime,
    lblActivityContent,
    group({ name: 'currency', x: 268, y: -34, active: false }, image(currencyBar(150, 32)), iconJadeSeal, lblJadeSealAmount),
    nodeRankActive,
  ).with(activitycontentbg, {
    ...{ bannerbg, lblTitle, lblActivityTime, lblActivityContent, iconJadeSeal, lblJadeSealAmount },
    ...{ nodeRankActive, btnGoTo, giftDot, nodeDailyGift: gift.node, nodeDailyGiftItem: gift.sprite!.node },
  });
};
