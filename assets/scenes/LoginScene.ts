/*
 * Builds the login scene: a title in the scenery, one group of forms for accounts and one for
 * channels, and the consent line with its panel. Each helper makes one piece and returns its
 * widgets under the names that the receiving component takes. The consent part has to be made
 * before the forms, since accountform and channelsignin both get it. In the end loginscene
 * receives the three components and the few nodes around them.
 */
import { closeMedal, duskPool, shade } from '../../src/art/kit';
import { loginScenery } from '../../src/art/scenery';
import { Form, type Label, type Node } from '../../src/engine';
import {
  add,
  button,
  checkBox,
  column,
  dialogPanel,
  EVERYWHERE,
  editBox,
  group,
  image,
  label,
  pictureButton,
  pin,
  put,
  row,
  sceneRoot,
  touchable,
} from '../../src/kit';
import { accountform } from '../../src/login/accountform';
import { channelsignin } from '../../src/login/channelsignin';
import { consentline } from '../../src/login/consentline';
import { loginscene } from '../../src/login/loginscene';
import { backdrop, scenerybehind } from '../../src/shell/backdrop';
import { roomy } from '../../src/shell/widgets/roomy';
import buildTitle from '../prefabs/login/gametitle';

/**
 * Read once when the module loads; the title and the forms take their places from here.
 */
const { title, form } = loginScenery().places;

/** Stands free between the title and the consent line on every screen. */
const free = <T extends Node>(node: T, y = form.y): T => {
  // with gives back the same node, so pin can take it at once, and the caller gets it back with
  // its own type T.
  pin(node.with(roomy), { middle: y });
  return node;
};

/** A text that opens a document, with room for a finger. */
function link(name: string, text: string, color: string, size = 17): Label {
  // Wide enough for four full-width characters and 20 more: size 17 gives 88, size 18 gives 92.
  // The width doesn't follow the text, so a longer name needs another formula.
  const result = label({ name, text, color, size, width: size * 4 + 20, height: 44, style: { underline: true } });
  touchable(result.node);
  return result;
}

/**
 * A secret field hides what is typed and takes up to 64 characters, a plain one 16.
 */
const field = (name: string, hint: string, secret = false) =>
  editBox(name, { width: 320, height: 48, size: 19, maxLength: secret ? 64 : 16, kind: secret ? 'password' : 'text', hint });

function loginForm() {
  const loginuseredit = field('loginuseredit', '请输入用户名');
  const loginpwdedit = field('loginpwdedit', '请输入密码', true);
  // These are words of HTML's autocomplete: current-password asks for a stored password, while
  // new-password in the register form marks one that is just being chosen.
  loginuseredit.autofill = 'username';
  loginpwdedit.autofill = 'current-password';
  const submit = button('loginbtn', { width: 150, text: '登 录' });
  const paper = dialogPanel(
    'loginnode',
    { size: [440, 256], title: '登录', close: false, ...form },
    column(
      { gap: 16, y: -14 },
      loginuseredit,
      loginpwdedit,
      row({ gap: 20 }, button('goregisterbtn', { kind: 'wood', width: 150, text: '注册账户' }), submit),
    ),
  ).with(Form, { submit });
  return { loginnode: free(paper), loginuseredit, loginpwdedit };
}

function registerForm() {
  const useredit = field('useredit', '请输入用户名');
  const pwdedit = field('pwdedit', '请输入密码', true);
  const pwdagainedit = field('pwdagainedit', '请再输入一遍密码', true);
  pwdedit.autofill = pwdagainedit.autofill = 'new-password';
  const [width, height] = [440, 320];
  // Not where the way here was: a second tap would lead back.
  const leave = pictureButton('backbtn', closeMedal(), { x: width / 2 - 8, y: height / 2 - 8 });
  const submit = button('rigesterbtn', { width: 150, text: '注 册' });
  // Inactive at first, so that the login form is the one to be seen. Its Form also gets a button
  // to leave by, which the login form doesn't have.
  const paper = dialogPanel(
    'registernode',
    { size: [width, height], title: '注册', close: false, active: false, x: form.x, y: form.y + 16 },
    column({ gap: 14, y: -14 }, useredit, pwdedit, pwdagainedit, submit),
    leave,
  ).with(Form, { submit, leave });
  return { registernode: free(paper, form.y + 36), useredit, pwdedit, pwdagainedit };
}

/**
 * What the two form functions return is merged into one object for accountform, so a key may occur
 * in only one of them: a second one would replace the first without a word.
 */
function accountForms(consent: consentline, aninode: Node): accountform {
  const parts = { ...loginForm(), ...registerForm(), consent, aninode };
  return group({ name: 'account' }, parts.loginnode, parts.registernode).with(accountform, parts).getComponent(accountform)!;
}

/** For players whom another house vouches for. */
function channelForms(consent: consentline): channelsignin {
  const text = { width: 220, height: 62, size: 26, text: '登 录' };
  // Hidden at first, as yybloginnode is too, so this group shows nothing until one of the two is
  // activated.
  const submit = button('sdkloginbtn', { ...text, ...form, active: false });
  const yybselecttitle = label({ type: 'heading' });
  const [qq, wx] = ['btnqq', 'btnwx'].map((name) => button(name, { kind: 'jade', width: 170 }));
  // Looked up by the name of its class, because Label is imported as a type only and doesn't exist
  // at run time. channelsignin gets the captions themselves, as these two buttons are made without
  // a text.
  const caption = (part: typeof qq) => part.node.getComponentInChildren<Label>('Label')!;
  const choice = column({ gap: 20 }, yybselecttitle, row({ gap: 20 }, qq, wx));
  const parts = {
    sdkloginnode: free(submit.node),
    yybloginnode: free(dialogPanel('yybloginnode', { size: [440, 190], close: false, active: false, ...form }, choice)),
    yybselecttitle,
    qqlogin: caption(qq),
    wxlogin: caption(wx),
    consent,
  };
  return group({ name: 'channel' }, parts.sdkloginnode, parts.yybloginnode)
    .with(channelsignin, parts)
    .getComponent(channelsignin)!;
}

/** One line at the foot of the river: a box to tick, and the two documents. */
function consentBand() {
  const text = { color: '#FFF0CC', size: 17 };
  const togglePrivacy = checkBox('togglePrivacy', { ...text, tip: 'readprivacy' });
  const lbluseragreement = link('lbluseragreement', '', '#FFD470');
  const lbland = label({ ...text, name: 'lbland' });
  const lblprivacy = link('lblprivacy', '', '#FFD470');
  const line = row({ gap: 4 }, togglePrivacy, lbluseragreement, lbland, lblprivacy);
  const copyrightlab = label({ name: 'copyrightlab', color: '#FFF0CC', size: 14, width: 600, grows: true });
  // Wider than the band, 1040 against 700, and added before the texts, so that it darkens the
  // ground behind them.
  const dusk = image(duskPool(), { y: 8, width: 1040, height: 138 });
  // From the foot upward: the letters of a phone need more room.
  const texts = column({ width: 700, height: 122, bottom: 9, justify: 'end' }, line, copyrightlab);
  const band = group({ name: 'consentband', width: 700, height: 122 }, dusk, texts);
  pin(band.with(roomy), { bottom: 0 });
  return { band, copyrightlab, widgets: { togglePrivacy, lbluseragreement, lbland, lblprivacy } };
}

/** Asks who hasn't ticked the box. */
function consentPanel() {
  const text = '先看过戏院的规矩，再请入座。';
  const links = row(
    { gap: 4 },
    label({ text: '请阅读' }),
    link('lblXieYi', '用户协议', '#B8200F', 18),
    label({ text: '和' }),
    link('lblYinSi', '隐私政策', '#B8200F', 18),
  );
  const leave = button('yinsi_cancelbtn', { kind: 'wood', width: 150, tip: 'disagree' });
  const submit = button('yinsi_okbtn', { width: 150, tip: 'agree' });
  // The veil comes first and fills the whole node, with the dialog over it. Only the dialog is
  // roomy, not the veil. The Form sits on the outermost node, so it is switched on and off
  // together with the panel.
  return group(
    { name: 'nodeYinSiPanel', ...EVERYWHERE, active: false },
    image(shade(), { name: 'veil', ...EVERYWHERE }),
    dialogPanel(
      'yinsi',
      { size: [480, 250], title: '开演之前', close: false },
      column({ gap: 14, y: -12 }, label({ text, size: 19 }), links, row({ gap: 40 }, submit, leave)),
    ).with(roomy),
  ).with(Form, { submit, leave });
}

export default () => {
  const bg = put(scenerybehind(loginScenery()), { name: 'bg' });
  touchable(bg);
  // Over the sun, whatever size the screen gives it.
  const aninode = put(buildTitle(), { name: 'aninode', ...title });
  // Has to come before the call of onResize below, or the title would not yet be among the things
  // that the scenery holds.
  add(bg, aninode);
  // It is painted ahead in the fineness that the scenery gives to all it holds.
  bg.getComponent(backdrop)!.onResize();
  const clearbtn = button('clearbtn', { kind: 'wood', width: 96, height: 46, size: 18, tip: 'repairbtn' }).node;
  pin(clearbtn, { right: 24, top: 20 });
  const infotxt = label({ name: 'infotxt', type: 'scenery', size: 15, align: 'left', valign: 'top', active: false });
  touchable(infotxt.node);
  pin(infotxt.node, { left: 24, top: 20 });

  const { band, copyrightlab, widgets } = consentBand();
  const nodeYinSiPanel = consentPanel();
  // consentline sits on the parent of both the band and the panel, so it stays active while the
  // panel is hidden.
  const consent = group({ name: 'consent' }, band, nodeYinSiPanel)
    .with(consentline, { ...widgets, nodeYinSiPanel })
    .getComponent(consentline)!;
  const [account, channel] = [accountForms(consent, aninode), channelForms(consent)];
  const parts = { account, channel, consent, clearbtn, infotxt, copyrightlab };
  // consent comes last, so that the veil of its panel covers the forms, the button and the text in
  // the corners.
  return sceneRoot(bg, account, channel, clearbtn, infotxt, consent).with(loginscene, parts);
};
