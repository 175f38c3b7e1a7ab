/*
 * Builds the sign-in panel: a grid of day pages, five to a row, beneath a head with the number of
 * signed days set between two words.
 */
import { almanacHead, PAGE } from '../../../src/art/feast';
import { getTips } from '../../../src/data/configdata';
import { add, group, image, label, listView, paperPanel, row } from '../../../src/kit';
import { signinpanel } from '../../../src/offers/welfare/signinpanel';
import buildDay from './signindayitem';

const SIZE = [1020, 556] as const;
/**
 * The head's middle is 278 - 15 - 37 = 226, so it ends at 189, 6 above the grid's upper edge at
 * -40 + 223 = 183.
 */
const HEAD = { width: 990, height: 74 };
const GAP = 8;

export default () => {
  const lblSigned = label({ name: 'lblSigned', type: 'number', size: 34, color: '#FFF6DC', text: '0', width: 62, height: 50 });
  // White space marks where the number goes: 'a b' gives before 'a' and after 'b'. Further pieces
  // are dropped, and a missing one becomes an empty text.
  const [before = '', after = ''] = getTips('alreadysigned___day').split(/\s+/);
  const word = (text: string) => label({ type: 'heading', size: 24, color: '#FFE6B8', text });
  const days = listView({
    name: 'days',
    width: 5 * PAGE.width + 4 * GAP,
    height: 446,
    y: -40,
    gridnum: 5,
    spaceX: GAP,
    spaceY: GAP,
    paddingY: 6,
    cell: buildDay,
  });
  return paperPanel(
    'signinpanel',
    { size: SIZE, title: '签到', y: -14, valance: 'cloth' },
    days,
    add(
      image(almanacHead(HEAD.width, HEAD.height), { name: 'head', y: SIZE[1] / 2 - 15 - HEAD.height / 2 }),
      group({ x: -HEAD.width / 2 + 130, y: 9 }, row({ gap: 8 }, word(before), lblSigned, word(after))),
    ),
  ).with(signinpanel, { lblSigned, days });
};
