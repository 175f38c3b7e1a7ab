/*
 * Builds a paper panel with three parts from top to bottom: a board with the head, its rank and
 * two lines of amounts, then a list of items in a well, then the button. The head's place, the
 * rank pictures, the amounts and the list start empty, and petdissolutionpanel receives them
 * together with the builder of the head.
 */
import { qualityGem, rarityWords } from '../../../src/art/cells';
import { wellPicture } from '../../../src/art/kit';
import { lacquerBoard } from '../../../src/art/limelight';
import { getItemSpriteFrame } from '../../../src/data/datamanager';
import { petdissolutionpanel } from '../../../src/generals/samsara/petdissolutionpanel';
import { button, group, image, label, listView, paperPanel, row } from '../../../src/kit';
import { ITEMID_MONEY } from '../../../src/proto';
import { rankitem } from '../../../src/shell/widgets/rankitem';
import buildItem from '../item/item_new';
import buildPetHead from './pethead';

/**
 * Used for the list and for the node around it, so the two keep one size. The well of 600 by 112
 * leaves 20 units at each side and 10 above and below; a change here needs one there too.
 */
const LIST = { width: 560, height: 92 };

/** Who goes, what he is given for the way, and what he leaves behind. */
export default () => {
  const nodePetHead = group({ name: 'nodePetHead', x: -214, y: 112, scale: 1.25 });
  const ranklv = image(null, { name: 'ranklv' });
  ranklv.fits = true;
  const rankcircle = image(null, { name: 'rankcircle', active: false });
  // The rank has a component of its own, which gets its pictures here. The circles are indexed by
  // quality from 0 to 4, so a further quality would need a further entry.
  const petRank = group({ name: 'petRank', x: -92, y: 146 }, rankcircle, ranklv).with(rankitem, {
    ranklv,
    rankcircle,
    rarityArtwordFrames: rarityWords(30),
    colorCircleFrames: [0, 1, 2, 3, 4].map((quality) => qualityGem(quality)),
  });
  const number = (name: string) => label({ name, type: 'number', size: 25, color: '#FFE9B4' });
  const [textXinwuCount, textconsume] = [number('textXinwuCount'), number('textconsume')];
  const textXinwu = label({ name: 'textXinwu', type: 'board', size: 24 });
  // Anchored at the left edge, both lines begin at x -124 however long their texts become. They
  // stand at y 106 and 66, exactly one height of 40 apart, so they meet without overlapping.
  const line = { gap: 12, height: 40, anchor: [0, 0.5], x: -124 } as const;
  const dissolutionlv = label({ name: 'dissolutionlv', type: 'heading', size: 23, y: 10 });
  const itemList = listView({ ...LIST, name: 'itemList', horizontal: true, spaceX: 14, cell: buildItem });
  return paperPanel(
    'petdissolutionpanel',
    { size: [680, 500], title: 'petdissolution', valance: 'fretwork' },
    image(lacquerBoard(600, 164), { y: 116 }),
    nodePetHead,
    petRank.getComponent(rankitem)!,
    row({ ...line, y: 106 }, textXinwu, textXinwuCount),
    row(
      { ...line, y: 66 },
      label({ name: 'lblStrConsume', type: 'board', tip: 'consume', size: 24 }),
      image(getItemSpriteFrame(ITEMID_MONEY), { name: 'imgcoin', width: 38, height: 38 }),
      textconsume,
    ),
    dissolutionlv,
    image(wellPicture(600, 112), { width: 600, height: 112, y: -64 }),
    group({ ...LIST, name: 'backnode', y: -64 }, itemList),
    button('dispatchbtn', { tip: 'dissolution', width: 210, height: 66, size: 28, y: -176 }),
  ).with(petdissolutionpanel, {
    nodePetHead,
    headPrefab: buildPetHead,
    petRank: petRank.getComponent(rankitem)!,
    textconsume,
    dissolutionlv,
    textXinwu,
    textXinwuCount,
    itemList,
  });
};
