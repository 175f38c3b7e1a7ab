/*
 * Builds a small dialog with three channel rows stacked in a column. Every row comes from one
 * helper and differs only in its name, text, ring and emblem. The component is given just the
 * title label, so the rows can be told apart only by their node names.
 */
import { emblem } from '../../../src/art/emblem';
import { type MedalRing, medalPicture, rowPicture } from '../../../src/art/kit';
import { Label } from '../../../src/engine';
import { add, column, dialogPanel, image, label, touchable } from '../../../src/kit';
import { selectsharechannelpanel } from '../../../src/social/chat/selectsharechannelpanel';

/**
 * Three rows of 72 and two gaps of 10 take 236 of the panel's height of 350.
 */
const [WIDTH, HEIGHT] = [330, 72];

function channel(name: string, tip: string, ring: MedalRing, sign: string) {
  const row = add(
    image(rowPicture(false, WIDTH, HEIGHT), { name, width: WIDTH, height: HEIGHT }),
    image(medalPicture(ring, 54), { x: -118, y: 2 }),
    image(emblem(sign), { x: -118, y: 4, width: 32, height: 32 }),
    label({ type: 'heading', size: 23, tip, x: 26, y: 2, width: 200 }),
  ).node;
  touchable(row).zoom = 1.04;
  return row;
}

export default () => {
  const panel = dialogPanel(
    'selectsharechannelpanel',
    { size: [420, 350], title: '分享' },
    column(
      { gap: 10, y: -16 },
      channel('btnLocalChannel', 'localchannel', 'red', 'lamp'),
      channel('btnWorldChannel', 'worldchannel', 'blue', 'cloud'),
      channel('btnLeagueChannel', 'leaguechannel', 'green', 'people'),
    ),
  );
  // The title label is made inside dialogPanel, so it has to be looked up by name once the panel
  // is built. If no node is called lblTitle, this line throws.
  return panel.with(selectsharechannelpanel, { lblTitle: panel.find('lblTitle')!.getComponent(Label)! });
};
