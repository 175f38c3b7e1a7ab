/*
 * Builds the card of one wedding to choose: a view, its name, three award cells, the cost and a
 * button. The card as a whole is touchable too, not just its button. A background in the chosen
 * look lies over the normal one and starts hidden, so one node marks the card.
 */
import { cardPicture } from '../../../src/art/kit';
import { VIEW, weddingView } from '../../../src/art/tournament/papers';
import { itemCell } from '../../../src/common/cells';
import { battlemarryselectitem } from '../../../src/contests/tournament/battlemarryselectitem';
import { button, group, image, label, row, touchable } from '../../../src/kit';

const [WIDTH, HEIGHT] = [310, 480];

export default () => {
  const selectbg = image(cardPicture('chosen', WIDTH, HEIGHT), { name: 'selectbg', width: WIDTH, height: HEIGHT, active: false });
  // Runs from 3 down to 1, so index 0 holds view 3 and index 2 holds view 1.
  const marrybgFrames = [3, 2, 1].map(weddingView);
  // Puts the view's upper edge 20 below the card's, at 240 - 20 = 220, whatever the height of the
  // view.
  const marrybg = image(marrybgFrames[0], { name: 'marrybg', y: HEIGHT / 2 - 20 - VIEW.height / 2 });
  const typelab = label({ name: 'typelab', type: 'title', size: 32, color: '#8A1E14', y: -4 });
  const awards = [0, 1, 2].map(() => itemCell({ size: 78 }));
  // Has no picture yet; the size is given here because none can supply it.
  const comsumpitem = image(null, { name: 'comsumpitem', width: 32, height: 32 });
  const comsumpnumlab = label({ name: 'comsumpnumlab', type: 'number', size: 22 });
  const selectbtn = button('selectbtn', { tip: 'choice', width: 180, height: 58, size: 24, y: -204 });
  const node = group(
    { name: 'battlemarryselectitem', width: WIDTH, height: HEIGHT },
    image(cardPicture('normal', WIDTH, HEIGHT), { name: 'bg', width: WIDTH, height: HEIGHT }),
    selectbg,
    marrybg,
    typelab,
    label({ name: 'tip', type: 'note', size: 19, tip: 'weddingaward', y: -36 }),
    row({ name: 'awards', gap: 8, y: -92, fits: true }, ...awards),
    row({ name: 'cost', gap: 8, y: -156, fits: true }, comsumpitem, comsumpnumlab),
    selectbtn,
  );
  touchable(node);
  return node.with(battlemarryselectitem, {
    ...{ selectbg: selectbg.node, marrybg, typelab, awards, comsumpitem, comsumpnumlab, selectbtn, marrybgFrames },
  });
};
