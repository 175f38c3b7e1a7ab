import { noticeBand, shade } from '../../src/art/kit';
import { loginScenery } from '../../src/art/scenery';
import { Align, type Label } from '../../src/engine';
import { add, button, checkBox, column, dialogPanel, editBox, group, image, label, put, row, touchable } from '../../src/kit';
import { loginscene } from '../../src/login/loginscene';
import { scenerybehind } from '../../src/shell/backdrop';
import buildTitle from '../prefabs/login/gametitle';

const { title, form } = loginScenery().places;

/** A text that opens a document, with room for a finger. */
function link(name: string, text: string, color: string, size = 17): Label {
  const result = label({ name, text, color, size, width: size * 4 + 14, height: 44, style: { underline: true } });
  touchable(result.node);
  return result;
}

const field = (name: string, hint: string, secret = false) =>
  editBox(name, { width: 320, height: 48, size: 19, maxLength: secret ? 64 : 16, kind: secret ? 'password' : 'text', hint });

function loginForm() {
  const loginuseredit = field('loginuseredit', '请输入用户名');
  const loginpwdedit = field('loginpwdedit', '请输入密码', true);
  const loginnode = dialogPanel(
    'loginnode',
    { size: [440, 256], title: '登录', close: false, ...form },
    column(
      { gap: 16, y: -14 },
      loginuseredit,
      loginpwdedit,
      row(
        { gap: 20 },
        button('goregisterbtn', { kind: 'wood', width: 150, text: '注册账户' }),
        button('loginbtn', { width: 150, text: '登 录' }),
      ),
    ),
  );
  return { loginnode, loginuseredit, loginpwdedit };
}

function registerForm() {
  const useredit = field('useredit', '请输入用户名');
  const pwdedit = field('pwdedit', '请输入密码', true);
  const pwdagainedit = field('pwdagainedit', '请再输入一遍密码', true);
  const registernode = dialogPanel(
    'registernode',
    { size: [440, 320], title: '注册', close: false, active: false, x: form.x, y: form.y + 16 },
    column(
      { gap: 14, y: -14 },
      useredit,
      pwdedit,
      pwdagainedit,
      row(
        { gap: 20 },
        button('backbtn', { kind: 'wood', width: 150, text: '返 回' }),
        button('rigesterbtn', { width: 150, text: '注 册' }),
      ),
    ),
  );
  return { registernode, useredit, pwdedit, pwdagainedit };
}

function channelForms() {
  const sdkloginnode = button('sdkloginbtn', {
    width: 220,
    height: 62,
    size: 26,
    text: '登 录',
    x: form.x,
    y: form.y,
    active: false,
  });
  const yybselecttitle = label({ type: 'heading' });
  const qqlogin = button('btnqq', { kind: 'jade', width: 170 });
  const wxlogin = button('btnwx', { kind: 'jade', width: 170 });
  const choice = column({ gap: 20 }, yybselecttitle, row({ gap: 20 }, qqlogin, wxlogin));
  const caption = (part: typeof qqlogin) => part.node.getComponentInChildren<Label>('Label')!;
  return {
    sdkloginnode: sdkloginnode.node,
    yybloginnode: dialogPanel('yybloginnode', { size: [440, 190], close: false, active: false, ...form }, choice),
    yybselecttitle,
    qqlogin: caption(qqlogin),
    wxlogin: caption(wxlogin),
  };
}

/** One line at the foot of the river: a box to tick, and the two documents. */
function consentLine() {
  const togglePrivacy = checkBox('togglePrivacy');
  const text = { color: '#FFF0CC', size: 17 };
  const lblreadprivacy = label({ ...text, name: 'lblreadprivacy' });
  const lbluseragreement = link('lbluseragreement', '', '#FFD470');
  const lbland = label({ ...text, name: 'lbland' });
  const lblprivacy = link('lblprivacy', '', '#FFD470');
  const line = row({ gap: 4, y: 34 }, togglePrivacy, lblreadprivacy, lbluseragreement, lbland, lblprivacy);
  const copyrightlab = label({ name: 'copyrightlab', color: '#FFF0CC', size: 14, width: 600, lines: 3, y: -20 });
  const band = add(image(noticeBand(700, 122), { name: 'consent', width: 700, height: 122 }), line, copyrightlab);
  band.node.addComponent(Align).set({ bottom: 0, toScreen: true });
  return { line: band, copyrightlab, togglePrivacy, lblreadprivacy, lbluseragreement, lbland, lblprivacy };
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
  const answers = row(
    { gap: 40 },
    button('yinsi_cancelbtn', { kind: 'wood', width: 150, tip: 'disagree' }),
    button('yinsi_okbtn', { width: 150, tip: 'agree' }),
  );
  return group(
    { name: 'nodeYinSiPanel', width: 2400, height: 1400, active: false },
    image(shade(), { name: 'veil', width: 2400, height: 1400 }),
    dialogPanel(
      'yinsi',
      { size: [480, 250], title: '开演之前', close: false },
      column({ gap: 14, y: -12 }, label({ text, size: 19 }), links, answers),
    ),
  );
}

export default () => {
  const bg = put(scenerybehind(loginScenery()), { name: 'bg' });
  touchable(bg);
  const { line, ...consent } = consentLine();
  const [login, register, channel] = [loginForm(), registerForm(), channelForms()];
  const nodeYinSiPanel = consentPanel();
  const clearbtn = button('clearbtn', { kind: 'wood', width: 96, height: 46, size: 18, tip: 'repairbtn' }).node;
  clearbtn.addComponent(Align).set({ right: 24, top: 20, toScreen: true });
  const infotxt = label({ name: 'infotxt', type: 'scenery', size: 15, align: 'left', valign: 'top', active: false });
  touchable(infotxt.node);
  infotxt.node.addComponent(Align).set({ left: 24, top: 20, toScreen: true });
  // Over the sun, whatever size the screen gives it.
  add(bg, put(buildTitle(), { name: 'aninode', ...title }));
  const scene = group(
    { name: 'Canvas', width: 1280, height: 720 },
    bg,
    login.loginnode,
    register.registernode,
    channel.sdkloginnode,
    channel.yybloginnode,
    line,
  );
  return add(scene, clearbtn, infotxt, nodeYinSiPanel).with(loginscene, {
    ...consent,
    ...login,
    ...register,
    ...channel,
    nodeYinSiPanel,
    clearbtn,
    infotxt,
  });
};
