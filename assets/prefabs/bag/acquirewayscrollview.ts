/*
 * Builds a 430 by 268 area with a scrolling list, whose cells come from the row builder, and an
 * emblem with a note for when there is nothing to list.
 */
import { emblem } from '../../../src/art/emblem';
import { acquirewayscrollview } from '../../../src/common/acquirewayscrollview';
import { group, image, label, scrollList } from '../../../src/kit';
import buildRow from './acquirewayitem';

export default () => {
  const list = scrollList({ name: 'list', width: 430, height: 268, gap: 8, cell: buildRow });
  const label_None = label({ name: 'label_None', tip: 'noacquireway', type: 'note', size: 18, y: -66 });
  const spriteNode = image(emblem('map'), { name: 'spriteNode', width: 96, height: 96, y: 10, opacity: 150 }).node;
  // The list, emblem and note are all built active in the same area.
  return group({ name: 'acquirewayscrollview', width: 430, height: 268 }, list, spriteNode, label_None).with(
    acquirewayscrollview,
    {
      list,
      label_None,
      spriteNode,
    },
  );
};
