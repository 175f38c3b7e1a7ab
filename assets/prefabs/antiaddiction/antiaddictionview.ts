/*
 * Builds the real-name form that asks for a name and an identity number before the player goes on.
 * A shade covers the screen, the form lies on it, and a second shaded layer with a message dialog
 * waits inactive on top. The antiaddictionview component receives both dialogs, both boxes and the
 * message label.
 */
import { closeMedal, shade } from '../../../src/art/kit';
import { Form } from '../../../src/engine';
import { button, column, dialogPanel, EVERYWHERE, editBox, group, image, label, pictureButton } from '../../../src/kit';
import { antiaddictionview } from '../../../src/login/antiaddictionview';

export default () => {
  const blackbg = image(shade(), { name: 'blackbg', ...EVERYWHERE }).node;
  // Spread into both boxes, so a change of size or of the 20-character limit reaches both.
  const field = { width: 360, height: 48, size: 19, maxLength: 20 };
  const ebName = editBox('ebName', { ...field, hint: '请输入真实姓名' });
  const ebIDCode = editBox('ebIDCode', { ...field, hint: '请输入身份证号' });
  const submit = button('btnOK', { width: 170, text: '提交' });
  const leave = pictureButton('btnClose', closeMedal(), { x: 252, y: 172 });
  const why = label({ size: 19, color: '#7A5A38', text: '按规定，进城前请先报上真实姓名。', width: 400 });
  // It covers the form of the log-in, which is still there below.
  const form = dialogPanel(
    'form',
    { size: [520, 360], title: '实名认证', close: false, y: -20 },
    column({ gap: 20, y: -16 }, why, ebName, ebIDCode, submit),
    leave,
  ).with(Form, { submit, leave });
  const lblTips = label({ name: 'lblTips', size: 19, width: 340, lines: 4, y: 22 });
  const understood = button('btnCloseTips', { width: 160, text: '确 认', y: -74 });
  // The message has a single button, so submitting and leaving are the same act and both fields
  // point to it.
  const message = dialogPanel('message', { size: [440, 260], title: '提示', close: false, y: -20 }, lblTips, understood).with(
    Form,
    {
      submit: understood,
      leave: understood,
    },
  );
  // The veil stands before the message among the children, so it covers the form but not the
  // message.
  const nodeTipsPanel = group(
    { name: 'nodeTipsPanel', ...EVERYWHERE, active: false },
    image(shade(), { name: 'veil', ...EVERYWHERE }),
    message,
  );
  return group({ name: 'antiaddictionview' }, blackbg, form, nodeTipsPanel).with(antiaddictionview, {
    blackbg,
    dialogs: [form, message],
    ebName,
    ebIDCode,
    nodeTipsPanel,
    lblTips,
  });
};
