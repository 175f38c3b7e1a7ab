/*
 * Puts a heading and a hint to go on at the left of the shared reveal stage, then passes the
 * stage's widgets on unchanged to the petskinaward component.
 */
import { petskinaward } from '../../../../src/beauties/gifts/petskinaward';
import { label } from '../../../../src/kit';
import { revealStage } from './revealstage';

/** Beside her, on the paper. */
const LEFT = -370;

export default () => {
  const { node, widgets } = revealStage(
    'petskinaward',
    label({ type: 'heading', text: '获 得 皮 肤', size: 46, x: LEFT, y: 50, color: '#B8200F' }),
    label({ tip: 'click_anywhere_to_continue', size: 23, x: LEFT, y: -20, color: '#8A5A2C' }),
  );
  return node.with(petskinaward, widgets);
};
