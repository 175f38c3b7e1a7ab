import { petskinaward } from '../../../../src/beauties/gifts/petskinaward';
import { label } from '../../../../src/kit';
import { revealStage } from './revealstage';

export default () => {
  const { node, widgets } = revealStage(
    'petskinaward',
    label({ type: 'title', text: '获 得 皮 肤', size: 44, y: 268 }),
    label({ type: 'scenery', tip: 'click_anywhere_to_continue', size: 23, y: -280 }),
  );
  return node.with(petskinaward, widgets);
};
