/*
 * Builds the skills page: an empty scrolling list handed to petabilityskill with three builders,
 * for a skill row, a title and an empty place, from which the component can fill it.
 */
import type { Node } from '../../../../src/engine';
import { petabilityskill } from '../../../../src/generals/detail/petabilityskill';
import { group, scrollList } from '../../../../src/kit';
import buildRow from '../../pet/petskillitem';
import buildEmpty from '../../pet/petskillitemadd';
import buildTitle from '../../pet/petskilltitle';

export default (): Node => {
  const list = scrollList({ name: 'list', width: 584, height: 548, gap: 8 });
  list.caculateEachChildSize = true;
  return group({ name: 'petabilityskill' }, list).with(petabilityskill, {
    list,
    make: { row: buildRow, title: buildTitle, empty: buildEmpty },
  });
};
