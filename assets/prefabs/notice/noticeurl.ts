/*
 * Builds a piece of notice content that can show rich text, a jump button or an underlined link.
 * The component gets all three kinds, and button and link lead to the same onClick.
 */
import { dividerPicture } from '../../../src/art/kit';
import { noticeurl } from '../../../src/city/notice/noticeurl';
import { RichText } from '../../../src/engine';
import { add, button, group, image, label, touchable } from '../../../src/kit';

const WIDTH = 540;
const LINK = '#1F62A0';

export default () => {
  const lblRich = group({ name: 'lblRich' }).addComponent(RichText);
  lblRich.node.color = '#3E2415';
  Object.assign(lblRich, { size: 18, maxWidth: WIDTH });
  // cell is declared further down; that works because run reads it when pressed, after the builder
  // has finished.
  const btn = button('btnJump', { kind: 'red', width: 170, run: () => cell.getComponent(noticeurl)?.onClick() });
  const lblUrl = label({ name: 'lblUrl', size: 18, color: LINK });
  const underline = image(dividerPicture(100), { name: 'underline', y: -13 }).node;
  // As a child of the label, the underline moves and hides with it.
  add(lblUrl, underline);
  touchable(lblUrl.node, () => cell.getComponent(noticeurl)?.onClick());
  const cell = group({ name: 'noticeurl', width: WIDTH, height: 30 }, lblRich, btn, lblUrl);
  return cell.with(noticeurl, { lblRich, button: btn, lblUrl, underline });
};
