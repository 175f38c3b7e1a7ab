/*
 * Builds the ranking panel with two views in the same space: the ranks with the player's own row
 * below, and the awards with what the current rank brings. Both views are built complete and
 * handed to highladderrankpanel together with their lists and labels. Nothing is hidden here
 * except the award cells, so showing one view at a time is left to that component.
 */
import { wellPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { darknightbattlefieldrankitem } from '../../../src/contests/battlefield/darknightbattlefieldrankitem';
import { highladderrankpanel } from '../../../src/contests/highladder/highladderrankpanel';
import { getTips } from '../../../src/data/configdata';
import { Label } from '../../../src/engine';
import { group, image, label, listView, paperPanel, titleSign } from '../../../src/kit';
import buildOwnRow from '../darknightbattlefield/darknightbattlefieldrankitem';
import buildAward from '../darknightbattlefield/tcavespringrankawardcf';
import buildRow from './highladderrankitem';

const SIZE = [600, 560] as const;

export default () => {
  const ranks = listView({ name: 'scrollViewRank', width: 490, height: 376, y: 48, spaceY: 4, cell: buildRow });
  // The own row comes straight from the builder of the contests' rows, without the wrapper that
  // the rows of the list have, and stands in the well below the list.
  const mine = buildOwnRow().setPosition(0, -206).getComponent(darknightbattlefieldrankitem)!;
  // Changes this one row only, since the builder makes a new one at each call.
  mine.lblRank.node.width = 74;
  const nodeRank = group({ name: 'nodeRank' }, ranks, image(wellPicture(520, 104), { y: -206 }), mine);

  // Serves both as the size of the picture and as its place, so the two stay in step.
  const well = { x: 0, y: -170, width: 520, height: 150 };
  const awards = listView({ name: 'scrollViewAward', width: 440, height: 318, y: 76, spaceY: 2, cell: buildAward });
  const text = { anchor: [0, 0.5], align: 'left', x: -240, width: 270 } as const;
  const lblStrYourCurrentRank = label({ ...text, name: 'lblStrYourCurrentRank', type: 'heading', size: 22, y: -126 });
  const lbltipkeeprank = label({
    ...{ ...text, name: 'lbltipkeeprank', size: 20, y: -164 },
    text: `${getTips('keeprankyoucanget')}:`,
  });
  const lblStrSeasonAwardTip = label({ ...text, name: 'lblStrSeasonAwardTip', type: 'note', size: 19, width: 480, y: -218 });
  // Three cells at most can be shown. With the 68 of their parent they stand at 8, 108 and 208,
  // inside the well that ends at 260.
  const keepItems = [-60, 40, 140].map((x) => itemCell({ x, size: 68, active: false }));
  const iconNode = group({ name: 'iconNode', x: 68, y: -146 }, ...keepItems);
  const nodeAward = group(
    { name: 'nodeAward' },
    awards,
    image(wellPicture(well.width, well.height), well),
    lblStrYourCurrentRank,
    lbltipkeeprank,
    lblStrSeasonAwardTip,
    iconNode,
  );
  const sign = titleSign(getTips('ranktitle'), { y: SIZE[1] / 2 - 2 });
  // The sign is returned as a node, so its label has to be looked up here to let the component
  // change the title.
  const lblTitle = sign.getComponentInChildren(Label)!;
  return paperPanel('highladderrankpanel', { size: SIZE, valance: 'lacquer' }, nodeRank, nodeAward, sign).with(
    highladderrankpanel,
    {
      ...{ lblTitle, nodeRank, nodeAward, ranks, mine, awards, keepItems },
      ...{ lblStrYourCurrentRank, lbltipkeeprank, lblStrSeasonAwardTip },
    },
  );
};
