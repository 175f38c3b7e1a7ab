import { emblem } from '../../src/art/emblem';
import { lockPicture, type MedalRing, medalPicture, nameBoard, signMedal, stripPicture } from '../../src/art/kit';
import { beautyPicture, generalPicture } from '../../src/art/puppet';
import { cityScenery } from '../../src/art/scenery';
import { cityview } from '../../src/city/cityview';
import { mainscene } from '../../src/city/mainscene';
import { passerbyOf } from '../../src/city/passerby';
import { Align, Button, type Label, Layout, type Node, type Picture } from '../../src/engine';
import { add, group, image, label, type Part, type Place, row, toOwner } from '../../src/kit';
import { devicemotion } from '../../src/shell/widgets/devicemotion';
import { openlimit } from '../../src/shell/widgets/openlimit';

/** Who strolls through the streets. */
const people = [20001, 30001, 20012, 30006, 20020, 30012, 20033, 20041, 30018, 20008, 30003, 20027];

const { places } = cityScenery(false);
/** Boards whose text comes from the scene are made for as many letters. */
const boards: Record<string, string> = { schoolbtn: '诸子百家' };

/** A mark on what a later level opens; the scene writes the level. */
function lockMark(place: Place): Node {
  const lvlab = label({ type: 'scenery', size: 16, y: -20 });
  return group({ name: 'lock', active: false, ...place }, image(lockPicture()), lvlab).with(openlimit, { lvlab });
}

/** A house of the city: its board, and a touch area as large as its front. */
function house(name: string, place: keyof typeof places, text = '', locked = false) {
  const lblName = label({ type: 'board', y: 2, text });
  const width = Math.max(3, (text || boards[name] || place).length) * 20 + 32;
  const board = image(nameBoard(width), { name: 'namebg', width });
  const lock = locked ? lockMark({ y: 52 }) : null;
  const node = group(
    { name, ...places[place], width: 112, height: 112, anchor: [0.5, 0.17], zIndex: 1000 },
    board,
    lblName,
    lock,
  );
  const button = node.addComponent(Button).onClick(toOwner);
  button.sprite = board;
  return { button, node, lblName, lock };
}

interface MedalLook extends Place {
  picture: Picture;
  text?: string;
  ring?: MedalRing;
  side?: number;
  /** Size of the name below. */
  size?: number;
  /** Share of the plate that the emblem covers. */
  fills?: number;
  /** Has a second line, for what is left of its time. */
  note?: boolean;
}

/** A few words below a medal's name, no wider than the medal: the next one may have some, too. */
const smallNote = (place: Place) =>
  label({ type: 'scenery', size: 13, width: 57, lines: 2, valign: 'top', anchor: [0.5, 1], style: { spacing: 0 }, ...place });

/** A round plate with an emblem and its name below. */
function medal(name: string, look: MedalLook, ...more: Part[]) {
  const { side = 60, size = 17, ring = 'red', fills = 0.6, picture, text = '' } = look;
  const width = Math.max(side, 60);
  const lblName = label({ name: 'lblName', type: 'scenery', size, text, y: -side / 2 - size * 0.28 });
  const note = look.note ? smallNote({ name: 'lblTips', y: -side / 2 - size + 1, active: false }) : null;
  const plate = image(medalPicture(ring, side), { name: 'bg', y: 2 });
  const icon = image(picture, { name: 'icon', y: 4, width: side * fills, height: side * fills });
  const node = group({ ...look, name, width, height: side + 10 }, plate, icon, ...more, lblName, note);
  return { button: node.addComponent(Button).onClick(toOwner), node, lblName };
}

function cityWithHouses() {
  const houses = {
    school: house('schoolbtn', '书院', '', true),
    beauties: house('beautybtn', '群芳阁', '群芳阁', true),
    palace: house('btnCareer', '主殿', '主殿'),
    divination: house('btnDivination', '占卜之屋', '占卜之屋'),
    array: house('mysteryshopbtn', '藏宝楼', '', true),
    wanted: house('randompetbtn', '招贤馆', '', true),
    forge: house('equipbtn', '兵器坊', '兵器坊'),
    contests: house('flygledebtn', '演武场'),
    friends: house('pai_2', '酒楼', '酒楼'),
    generals: house('petbtn', '刺客营', '刺客营'),
    market: house('mysterymarketbtn', '神秘集市', '', true),
    altar: house('altarbtn', '医馆', '医馆'),
    gate: house('pvebtn', '征战门'),
  };
  const view = group({ name: 'city' }).addComponent(cityview);
  add(view, ...people.map((id, i) => passerbyOf(id, i, view.orderAt)));
  add(view, ...Object.values(houses).map(({ node }) => node));
  return { view, houses };
}

/** Upper left: who the player is. */
function identity() {
  const nodeHeadImage = group({ name: 'nodeHeadImage', width: 96, height: 96 });
  const lblNick = label({ name: 'lblNick', type: 'board', size: 19, x: 124, y: 17, width: 118, align: 'left' });
  const power = label({ type: 'board', size: 15, color: '#F0C878', tip: 'combatforce', x: 84, y: -11, align: 'left' });
  const powernum = label({
    name: 'powernum',
    type: 'number',
    size: 19,
    color: '#FFE6A8',
    x: 160,
    y: -11,
    width: 100,
    align: 'left',
  });
  const vipiconnode = group({ name: 'vipiconnode', x: 226, y: 16 });
  const plate = image(nameBoard(250, 66), { name: 'plate', x: 142, y: 2, width: 250, height: 66 });
  add(nodeHeadImage, plate, lblNick, power, powernum, vipiconnode);
  nodeHeadImage.addComponent(Align).set({ left: 8, top: 6 });
  return { nodeHeadImage, lblNick, powernum, vipiconnode };
}

/** Upper right: activities and offers, as many as run. */
function activities() {
  const entry = (name: string, text: string, emblemName: string, ring: MedalRing = 'red', ...more: Part[]) =>
    medal(name, { picture: emblem(emblemName), text, ring, side: 50, size: 15, note: true }, ...more).node;
  const slayergodPictures = ['sword', 'dagger'].map(
    (name) => image(emblem(name), { y: 4, width: 30, height: 30, active: false }).node,
  );
  const beautyMainRankActivityicon = group({ name: 'beautyMainRankActivityicon', y: 3 });
  // Below what is left of the day.
  const beautyMainRankActivitylab = smallNote({ y: -60 });
  const buttons = {
    nodeFBFansBtn: entry('btn_fans', '社区', 'people', 'blue'),
    slayergodBtn: entry('btn_slayergod', '战神', 'compass', 'plum', ...slayergodPictures),
    limitedgiftBtn: entry('btn_limitedgift', '礼包', 'hourglass', 'plum'),
    beautyskinbtn: entry('btn_beautyskin', '霓裳', 'silk', 'plum'),
    btnDrawhigh: entry('btn_drawhigh', '撕榜赏', 'poster', 'blue'),
    btn_limittimeactivity: entry('btn_limittimeactivity', '限时', 'lantern', 'blue'),
    btnMainRankActivity: entry(
      'btn_mainrankactive',
      '冲榜',
      'bars',
      'green',
      beautyMainRankActivityicon,
      beautyMainRankActivitylab,
    ),
    btnSingleCharge: entry('btn_singlecharge', '活动', 'star', 'teal'),
    wartokenbtn: entry('btn_wartoken', '巡夜令', 'token', 'blue'),
    sevendayloginBtn: entry('btn_sevendaylogin', '七日礼', 'gift', 'green'),
    firstchargeBtn: entry('btn_firstcharge', '首充', 'chest', 'red'),
    signInBtnNode: entry('btn_signin', '签到', 'calendar', 'red'),
  };
  const battlemarryBtn = entry('btn_battlemarry', '招亲', 'knot', 'red');
  const leaguewarBtn = entry('btn_leaguewar', '联盟战', 'swords', 'red');
  for (const button of [battlemarryBtn, leaguewarBtn]) button.active = false;
  const btnHighLadder = entry('btn_highladder', '云梯榜', 'tower', 'teal');
  const btn_top = row(
    { name: 'btn_top', anchor: [1, 0.5], height: 92, align: 'center' },
    btnHighLadder,
    battlemarryBtn,
    leaguewarBtn,
    ...Object.values(buttons),
  );
  const topbtns = group({ name: 'topbtns', width: 10, height: 92, anchor: [1, 0.5] }, btn_top);
  topbtns.addComponent(Align).set({ right: 10, top: 4 });
  return {
    topbtns,
    btn_top,
    ...buttons,
    battlemarryBtn,
    leaguewarBtn,
    btnHighLadder,
    slayergodPictures,
    beautyMainRankActivityicon,
    beautyMainRankActivitylab,
  };
}

/** Contests along the right edge, travels along the left, as far as they are open to the player. */
function edges() {
  const entry = (name: string, text: string, emblemName: string, ring: MedalRing) =>
    medal(name, { picture: emblem(emblemName), text, ring, side: 50, size: 15 });
  const luckDial = entry('btnLuckDial', '走马灯', 'wheel', 'red');
  const kingpeak = entry('pai_4', '', 'crown', 'red');
  const nightpeak = entry('btnNightPeak', '夜幕之巅', 'moon', 'plum');
  const worldboss = entry('btnWorldBoss', '追巨影', 'fist', 'plum');
  const championships = entry('btn_championships', '七国会演', 'medal', 'green');
  const ghostvalley = entry('btnGhostvalley', '鬼谷', 'wraith', 'plum');
  const darkNight = entry('btnDarkNightBattleField', '暗夜战场', 'lamp', 'blue');
  const fairyland = entry('btnFairyland', '浮灯洲', 'cloud', 'teal');
  const marry = entry('btn_marrypvpbtn', '花信招亲', 'knot', 'red');
  const column = (name: string, place: Parameters<Align['set']>[0], entries: { node: Node }[]) => {
    const node = group({ name, width: 66, height: 280, anchor: [0.5, 1] }, ...entries.map((each) => each.node));
    node.addComponent(Layout).set({ kind: 'column', spaceY: 9, fits: false, justify: 'start' });
    node.addComponent(Align).set(place);
    return node;
  };
  const topbtns_2 = column('topbtns_2', { right: 8, top: 108 }, [luckDial, worldboss, kingpeak, nightpeak, championships]);
  const btn_top2 = column('btn_top2', { left: 8, top: 262 }, [ghostvalley, darkNight, fairyland, marry]);
  return {
    topbtns_2,
    btn_top2,
    luckDial,
    kingpeak,
    nightpeak,
    darkNight,
    ghostvalley,
    fairyland,
    marry,
    championships,
    worldboss,
  };
}

/** Bottom: what the player owns, knows and leads. It folds towards its button. */
function bottomBar() {
  const entry = (name: string, picture: Picture, ring: MedalRing, text = '', fills?: number) =>
    medal(name, { picture, ring, text, fills, side: 58 });
  const generals = entry('btnAssassin', generalPicture(20001, 'head'), 'red', '', 0.78);
  const beauties = entry('btnBeauty', beautyPicture(30001, 'head'), 'plum', '', 0.78);
  const bag = entry('bagbtn', emblem('bag'), 'green', '背包');
  const league = entry('leaguebtn', emblem('hall_2'), 'blue');
  const shop = entry('shopbtn', emblem('ingot'), 'wood', '商城');
  const friends = entry('pai_2', emblem('people'), 'teal');
  const mail = entry('mailbtn', emblem('letter'), 'red');
  const ranks = entry('pai_1', emblem('bars'), 'wood');
  const stronger = entry('pai_3', emblem('rise'), 'blue');
  const notices = entry('pai_0', emblem('scroll'), 'green');
  const lock = lockMark({ y: 6, scale: 0.8 });
  add(league.node, lock);
  const entries = [generals, beauties, bag, league, shop, friends, mail, ranks, stronger, notices];
  const strip = image(stripPicture(960, 52), { name: 'strip', x: 400, anchor: [1, 0], width: 3000, height: 52 });
  const medals = row({ name: 'medals', anchor: [1, 0], gap: 44, y: 12 }, ...entries.map(({ node }) => node));
  const bottomnode = group({ name: 'bottomnode', width: 960, height: 84, anchor: [1, 0] }, strip, medals);
  const rightBtn = group({ name: 'rightbtn', width: 52, height: 60 }, image(signMedal('right', 34, 'wood')));
  rightBtn.addComponent(Button).onClick(toOwner);
  return { bottomnode, rightBtn, generals, beauties, league, friends, mail, ranks, stronger, notices, lock };
}

export default () => {
  const { view, houses } = cityWithHouses();
  const player = identity();
  const top = activities();
  const edge = edges();
  const bottom = bottomBar();

  const costnode = group({ name: 'costnode', width: 370, height: 44, anchor: [0, 0.5] });
  costnode.addComponent(Align).set({ left: 330, top: 14 });
  const maintask = group({ name: 'maintask', width: 250, height: 56 });
  maintask.addComponent(Align).set({ left: -250, top: 112 });
  const onlinegiftnode = group({ name: 'onlinegiftnode', width: 76, height: 80, active: false });
  onlinegiftnode.addComponent(Align).set({ left: 10, top: 176 });
  const chatnode = group({ name: 'chatnode', width: 400, height: 44 });
  chatnode.addComponent(Align).set({ left: 8, bottom: 86 });

  const march = medal('pvebtn', { picture: emblem('swords'), ring: 'red', side: 104, size: 28, text: '征战' });
  march.node.addComponent(Align).set({ right: 14, bottom: 22 });
  const dock = group({ name: 'dock', width: 10, height: 10, anchor: [1, 0] }, bottom.bottomnode, bottom.rightBtn);
  dock.addComponent(Align).set({ right: 190, bottom: 0 });
  bottom.rightBtn.setPosition(30, 34);

  const names: Label[] = [
    houses.contests,
    bottom.league,
    bottom.beauties,
    houses.school,
    houses.wanted,
    houses.array,
    bottom.generals,
    bottom.mail,
    houses.gate,
    houses.market,
  ].map(({ lblName }) => lblName);

  const { topbtns, btn_top, ...offers } = top;
  const scene = group(
    { name: 'Canvas', width: 1280, height: 720 },
    view,
    onlinegiftnode,
    maintask,
    chatnode,
    dock,
    march.node,
    edge.topbtns_2,
    edge.btn_top2,
    topbtns,
    costnode,
    player.nodeHeadImage,
  ).with(mainscene, {
    view,
    ...player,
    costnode,
    chatnode,
    maintask,
    onlinegiftnode,
    topbtns,
    btn_top,
    ...offers,
    btn_top2: edge.btn_top2,
    bottomnode: bottom.bottomnode,
    rightBtn: bottom.rightBtn,
    hud: [
      player.nodeHeadImage,
      costnode,
      topbtns,
      edge.topbtns_2,
      edge.btn_top2,
      maintask,
      chatnode,
      onlinegiftnode,
      dock,
      march.node,
      ...Object.values(houses).map(({ node }) => node),
    ],
    contests: [edge.ghostvalley, edge.darkNight, edge.fairyland, edge.marry, edge.kingpeak, edge.nightpeak].map(
      ({ button }) => button,
    ),
    lblNameInBlackInk: names,
    pailab: [bottom.notices, bottom.ranks, bottom.friends, bottom.stronger, edge.kingpeak].map(({ lblName }) => lblName),
    opennodelist: [
      houses.beauties.lock!,
      bottom.lock,
      ...[houses.school, houses.wanted, houses.array, houses.market].map(({ lock }) => lock!),
    ],
    pvebtn: march.node,
    flygledebtn: houses.contests.button,
    wantedbtn: houses.wanted.button,
    mysteryshopbtn: houses.array.button,
    marrybtn: edge.marry.button,
    nightpeakbtn: edge.nightpeak.button,
    darkNightBtn: edge.darkNight.button,
    fairylandBtn: edge.fairyland.button,
    ghostvalleyBtn: edge.ghostvalley.button,
    kingpeakBtn: edge.kingpeak.button,
    nodeWorldBossBtn: edge.worldboss.node,
    championshipsBtn: edge.championships.button,
    luckDialBtn: edge.luckDial.button,
    divinationRoomBtn: houses.divination.button,
    friendBtn: bottom.friends.button,
    equipbtn: houses.forge.button,
    beautyBtn: bottom.beauties.button,
    careerBtn: houses.palace.button,
  });
  return scene.with(devicemotion, { target: view.node, othernode: [] });
};
