/*
 * Builds the letter book, which opens on a cover with three boards and holds the open book hidden
 * beneath it. The open book has chapters and their sources on the left, a card about the chosen
 * source, and tabs over a list of letters or awards. Boards for cover, chapters and sources come
 * from one builder. The component receives them as parallel arrays, so their order is part of the
 * contract.
 */
import { bookCover, lanternSign, openBook, titleSlip } from '../../../src/art/books';
import { emblem } from '../../../src/art/emblem';
import { cardPicture, closeMedal, dividerPicture, nameBoard, rowPicture, tabText } from '../../../src/art/kit';
import { pveintelligencepanel } from '../../../src/campaign/letters/pveintelligencepanel';
import { getTips } from '../../../src/data/configdata';
import type { Node, Toggle } from '../../../src/engine';
import { button, column, grid, group, image, label, pictureButton, redDot, scrollList, tabs, toggle } from '../../../src/kit';
import buildAward from './pveintelligenceawarditem';
import buildLetter from './pveintelligenceitem';

const BOOK = { width: 1012, height: 476 };
const COVER = { width: 430, height: 470 };
const FOLD = 404;
const LEFT = { width: 148, height: 56 };

/**
 * The order fixes the indexes in sources and leftReds: schools take 0 to 7 and lands 8 to 14. The
 * signs follow it too, with three more at the end for the chapters that have no sources. Index 8
 * is Qi in sources and 'officialcap' in signs.
 */
const schools = ['Mo', 'Ru', 'Dao', 'Fa', 'Bing', 'Yi', 'ZongHeng', 'YinYang'];
const lands = ['Qi', 'Chu', 'Qin', 'Yan', 'Zhao', 'Wei', 'Han'];
/** What each source is known by, in the order of their letters. */
const signs = [
  ...['candle', 'oil', 'mirror', 'armour', 'mask', 'hourglass', 'scales', 'kite'],
  ...['officialcap', 'horse', 'boat', 'flower', 'flame', 'compass', 'lotus'],
  ...['seal', 'lute', 'cup'],
];
/** Two schools have shorter names on their buttons. */
const short: Readonly<Record<string, string>> = { ZongHeng: 'ZH', YinYang: 'YY' };

/** A wooden board that turns to paper when it is chosen. */
function choice(name: string, text: string, width: number, height: number, size: number): Toggle {
  // Called with true and false to make the two faces. The label has to remain the second child,
  // because cover() reaches it by index.
  const face = (chosen: boolean) =>
    group(
      { name: chosen ? 'checkmark' : 'background' },
      image(chosen ? rowPicture(true, width, height) : nameBoard(width, height), { width, height }),
      label({
        type: 'board',
        text,
        size,
        width: width - 12,
        y: 2,
        color: chosen ? tabText.chosen : tabText.other,
        style: { spacing: 1 },
      }),
    );
  const dot = redDot({ x: width / 2 - 9, y: height / 2 - 8, active: false });
  return toggle({ name, width, height }, face, dot);
}
const chapter = (name: string, tip: string) => choice(name, getTips(tip), LEFT.width, LEFT.height, 20);
/**
 * The short name goes only into the node's name; the text is looked up by the full one. 'ZongHeng'
 * gives toggleZH with the tip 'schoolZongHeng'. Two boards of 71 and a gap of 6 fill the column's
 * 148.
 */
const source = (kind: string) => (name: string) =>
  choice(`toggle${short[name] ?? name}`, getTips(kind + name), LEFT.width / 2 - 3, 58, 17);
/**
 * Relies on the dot being a direct child called 'redpoint', the name it has when choice() gives
 * none.
 */
const dotOf = ({ node }: Toggle): Node => node.getChild('redpoint')!;

/**
 * Cover and book each get a button of this same name, and neither is handed over as a field, so a
 * search by name has to start from the right parent.
 */
const closeAt = (x: number, height: number) => pictureButton('btnclose', closeMedal(), { x, y: height / 2 - 6 });

function cover() {
  const names = ['outOrdinary', 'outSecret', 'outAward'];
  const tips = ['normalintelligence', 'confidentialintelligence', 'intelligenceaward'];
  const icons = ['letter', 'seal', 'award'];
  const covers = names.map((name, i) => {
    const toggle = choice(name, getTips(tips[i]), 214, 66, 24);
    // The boards on the cover carry no red dot, so the one that choice() adds is removed.
    dotOf(toggle).destroy();
    for (const face of [toggle.mark!, toggle.unmark!]) {
      face.addChild(image(emblem(icons[i]), { x: -78, width: 40, height: 40, y: 2 }).node);
      // Child 1 is the label, since the emblem was appended after it. Moved to 20 and narrowed to
      // 140, it starts at -50, clear of the emblem's right edge at -58.
      face.children[1].x = 20;
      face.children[1].width = 140;
    }
    toggle.node.setPosition(386, 130 - i * 126);
    return toggle;
  });
  const title = column(
    { gap: 2, x: 82, y: 122 },
    ...[...'密信'].map((char) => label({ type: 'heading', size: 40, text: char, width: 50, height: 52 })),
  );
  // Anchored at its left edge, so children count x from there. The boards reach 386 + 107 = 493 on
  // a cover of 430 and stick out like bookmarks.
  const node = group(
    { name: 'coverbg', ...COVER, anchor: [0, 0.5], x: -COVER.width / 2 - 30 },
    image(bookCover(COVER.width, COVER.height), { x: COVER.width / 2, ...COVER }),
    image(titleSlip(), { x: 82, y: 122 }),
    title,
    image(lanternSign(190), { x: 176, y: -106 }),
    ...covers,
    closeAt(COVER.width - 10, COVER.height),
  );
  return { node, covers };
}

export default () => {
  const { node: coverbg, covers } = cover();

  const chapters = [
    chapter('baijiabtn', 'hundredhostintelligence'),
    chapter('zhanguobtn', 'warnation7heros'),
    chapter('organizebtn', 'coverskyorganization'),
    chapter('leaguebtn', 'assassinalliance'),
    chapter('folkbtn', 'civilianrumour'),
  ];
  const [ofSchools, ofLands] = [schools.map(source('school')), lands.map(source('nation'))];
  const groups = [
    grid({ name: 'baijiaNode', width: LEFT.width, gap: 6, fits: true }, ...ofSchools),
    grid({ name: 'zhanguoNode', width: LEFT.width, gap: 6, fits: true }, ...ofLands),
  ];
  // Depends on the order above: the first two chapters have groups, and each group must directly
  // follow its chapter in the column.
  const [baijia, zhanguo, ...alone] = chapters;
  // The five chapter boards with four gaps of 32 take 408 of the 412 height.
  const left = column(
    { name: 'left', x: -410, y: 206, anchor: [0.5, 1], width: LEFT.width, height: 412, gap: 32, fits: false, justify: 'start' },
    baijia,
    groups[0],
    zhanguo,
    groups[1],
    ...alone,
  );

  const cardpicture = image(null, { name: 'cardpicture', width: 104, height: 104, y: 122 });
  const infotitlelab = label({ name: 'infotitlelab', type: 'heading', size: 26, width: 170, y: 44 });
  const infolab = label({ name: 'infolab', size: 18, width: 164, height: 190, lines: 7, align: 'left', valign: 'top', y: -84 });
  const card = group(
    { name: 'cardbg', x: -226 },
    image(cardPicture('normal', 206, 424), { width: 206, height: 424, y: -2 }),
    cardpicture,
    infotitlelab,
    image(dividerPicture(170), { y: 20 }),
    infolab,
  );

  const tops = tabs(
    [
      { name: 'upOrdinarybtn', tip: 'normalintelligence' },
      { name: 'upSecretbtn', tip: 'confidentialintelligence' },
      { name: 'upAwardbtn', tip: 'intelligenceaward' },
    ],
    { x: 198, y: 194, gap: 14, tabWidth: 162 },
  );
  const page = { width: 562, height: 370, x: 198, y: -20 };
  // Two cards of 275 and the gap of 8 make 558, which just fits the width of 562.
  const letterlist = scrollList({ name: 'letterlist', ...page, kind: 'grid', perLine: 2, gap: 8, cell: buildLetter });
  // The button stands below the awards.
  const awardlist = scrollList({ name: 'awardlist', ...page, height: 332, y: -1, gap: 8, cell: buildAward });
  const btnTakeAll = button('btnTakeAll', { kind: 'gold', tip: 'onekeyreceive', width: 190, height: 48, x: 198, y: -196 }).node;
  const mainbg = group(
    { name: 'mainbg', ...BOOK, active: false },
    image(openBook(BOOK.width, BOOK.height, FOLD), BOOK),
    left,
    card,
    tops.node,
    letterlist,
    awardlist,
    btnTakeAll,
    closeAt(BOOK.width / 2 - 6, BOOK.height),
  );
  // The cover comes after the book, so it lies on top.
  return group({ name: 'pveintelligencepanel', ...BOOK }, mainbg, coverbg).with(pveintelligencepanel, {
    coverbg,
    covers,
    mainbg,
    pages: tops.toggles,
    chapters,
    sources: [...ofSchools, ...ofLands],
    groups,
    leftReds: [...ofSchools, ...ofLands].map(dotOf),
    BigReds: chapters.map(dotOf),
    cardpicture,
    infotitlelab,
    infolab,
    letterlist,
    awardlist,
    btnTakeAll,
    emblems: signs.map(emblem),
  });
};
