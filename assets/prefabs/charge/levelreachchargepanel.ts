import { emblem } from '../../../src/art/emblem';
import { cardPicture, ribbonPicture, wellPicture } from '../../../src/art/kit';
import { awardrow } from '../../../src/career/awardrow';
import { add, button, figureOf, group, image, label, listView, paperPanel, row } from '../../../src/kit';
import { levelreachchargepanel } from '../../../src/offers/payments/gifts/levelreachchargepanel';
import { lampBehind } from './bundle';
import buildTab, { TAB } from './levelreachtypeitem';

const [WIDTH, HEIGHT] = [1100, 556];
const WELL = { width: TAB.width + 20, height: 480 };
const LEFT = (WELL.width - WIDTH) / 2 + 34;
/** The one who keeps the books knows a bargain. */
const HOSTESS = 30_009;
const HOSTESS_X = -262;
const MIDDLE = 128;
/** The open page of her book. */
const PAGE = { width: 520, height: 452 };

/** What has called a gift, by the numbers of the headings; the middle is the count that was reached. */
const headings: readonly (readonly [number: number, before: string, after: string])[] = [
  [1, '登录', '天'],
  [2, '贵客', '级'],
  [3, '撕榜', '回'],
  [4, '等级达到', ''],
  [6, '走到第', '章'],
  [7, '速战', '场'],
  [8, '知音', '位'],
  [9, '今日相逢', ''],
  [10, '登塔', '层'],
];
const heading = ([number, before, after]: (typeof headings)[number]) => {
  const word = (text: string) => label({ type: 'title', size: 42, color: '#8A1E14', text });
  const isCounted = number !== 9;
  return row(
    { name: `nodeArt${number}`, gap: 6, height: 58, active: false },
    word(before),
    isCounted && label({ name: 'lblParam', type: 'title', size: 50, color: '#C4301E', text: '0' }),
    after && word(after),
  );
};

export default () => {
  const nodeTypeList = listView({
    name: 'nodeTypeList',
    width: TAB.width,
    height: WELL.height - 16,
    spaceY: 2,
    cell: buildTab,
    bar: false,
  });
  const left = group(
    { name: 'left', x: LEFT, y: -12 },
    image(cardPicture('normal', WELL.width, WELL.height), WELL),
    nodeTypeList,
  );
  const arts = group({ name: 'arts', x: MIDDLE, y: 152 }, ...headings.map(heading));
  const lblGiftTitle = label({
    ...{ name: 'lblGiftTitle', type: 'title', size: 44, color: '#8A1E14' },
    ...{ x: MIDDLE, y: 152, width: 460 },
  });
  const lblTime = label({ name: 'lblTime', type: 'number', size: 20, color: '#B8200F', x: MIDDLE, y: 104, width: 420 });
  const awards = group({ name: 'awards', x: MIDDLE, y: 22, width: 430 }).addComponent(awardrow);
  awards.size = 76;
  awards.gap = 12;
  const lblVipExp = label({ name: 'lblVipExp', type: 'button', size: 20, x: 42, width: 76, align: 'left' });
  const inkmask = add(
    image(ribbonPicture(190, 36), { name: 'inkmask', x: MIDDLE - 100, y: -74, width: 190, height: 36 }),
    label({ type: 'button', size: 18, text: 'VIP经验', x: -44, width: 90 }),
    lblVipExp,
  ).node;
  const lblOriginal = label({ name: 'lblOriginal', size: 20, color: '#7A5A38', x: MIDDLE + 110, y: -74, width: 190 });
  const lblLimit = label({ name: 'lblLimit', size: 19, color: '#7A4A20', x: MIDDLE, y: -190, width: 260 });
  const btnBuy = button('btnBuy', { kind: 'gold', x: MIDDLE, y: -138, width: 232, height: 66, size: 28 });
  const jade = image(emblem('item_9'), { name: 'jade', x: -58, y: 2, width: 42, height: 42 });
  add(btnBuy, jade);
  const content = group(
    { name: 'content', x: (WELL.width + 10) / 2, y: -12, width: 780, height: 450 },
    image(cardPicture('normal', PAGE.width, PAGE.height), { ...PAGE, x: MIDDLE }),
    lampBehind({ x: HOSTESS_X, y: 6, radius: 122 }),
    figureOf(HOSTESS, { tall: 384, x: HOSTESS_X, y: -204 }),
    arts,
    lblGiftTitle,
    lblTime,
    image(wellPicture(470, 116), { x: MIDDLE, y: 22 }),
    awards,
    inkmask,
    lblOriginal,
    btnBuy,
    lblLimit,
  );
  const node = paperPanel(
    'levelreachchargepanel',
    { size: [WIDTH, HEIGHT], title: 'limitgiftbag', valance: 'teal' },
    left,
    content,
  );
  return node.with(levelreachchargepanel, {
    nodeTypeList,
    left,
    content,
    heading: node.getChild('titlebg')!,
    arts,
    lblGiftTitle,
    lblTime,
    awards,
    lblLimit,
    lblOriginal,
    inkmask,
    lblVipExp,
    btnBuy,
    jade: jade.node,
  });
};
