/*
 * Builds the screen that shows one drawn general, together with the two clips that can present it.
 * `reveal` takes 3.3 seconds and goes from a seam of light through a lamp and a silhouette to the
 * figure; `small` takes 0.7 and merely pops up a sheet of paper. Tracks reach their nodes by path,
 * such as `stage/sheet/ink`, so renaming or moving a node means changing the clips too. Light and
 * particles belong to the revealstage component, the rest to drawgeneral1, which also receives the
 * stage.
 */
import { risingLantern } from '../../../src/art/draws/results';
import {
  goldLeaf,
  LAMP,
  lampFoot,
  lampGlow,
  lampSheet,
  paperScrap,
  pouredInk,
  rayFan,
  seam as seamPicture,
} from '../../../src/art/draws/reveal';
import { emblem } from '../../../src/art/emblem';
import { shade, stripPicture } from '../../../src/art/kit';
import { type Clip, ClipPlayer, type ParticleRules, Particles, type Picture, Sprite } from '../../../src/engine';
import { drawgeneral1 } from '../../../src/generals/draws/drawgeneral1';
import { drawgeneralpaper } from '../../../src/generals/draws/drawgeneralpaper';
import { revealstage } from '../../../src/generals/draws/revealstage';
import { upgradeskill } from '../../../src/generals/growth/upgradeskill';
import { button, EVERYWHERE, group, image, label, put, window } from '../../../src/kit';
import buildSkill from '../pet/upgradeskill';
import { CONFIRM, confirmButton, drawButton } from './drawbutton';
import buildPaper from './drawgeneralpaper';

/** The lamp's middle, and the boards on which he stands. */
const LIGHT = 42;
const BOARDS = -228;
/** A body of 300 units is shown 480 high, in a holder that is smaller once he has come. */
const TALL = 1.6;
/**
 * The figure's scale of TALL / NEAR times this 0.9 gives 1.6 again, so the general ends at the
 * same size as the stills before him.
 */
const NEAR = 0.9;
/** A still picture of somebody: its size, and how far his feet stand above its lower edge. */
const STILL = { width: 360, height: 440, foot: 16 };
/** The figure hangs below its holder. */
const HANG = 320 * NEAR;

/**
 * Taken from Clip itself, so the helpers below follow when the key format changes.
 */
type Keys = Clip['tracks'][number]['keys'];
/**
 * Writes a track on one line. A key is a time, a value and, if wanted, an easing word; the last
 * key of a track goes without one.
 */
const move = (path: string, property: Clip['tracks'][number]['property'], ...keys: Keys[number][]): Clip['tracks'][number] => ({
  path,
  property,
  keys,
});
/** Dark before, seen from then on. */
const appears = (path: string, from: number, seconds: number) => move(path, 'opacity', [from, 0], [from + seconds, 255]);

/**
 * The steps overlap on purpose. The ink falls until 1.35 while thickview fades in from 1.26, so
 * the still is there when the ink vanishes. From 1.4 to 1.75 one window shrinks from 704 to 0 as
 * the other grows from 0 to 704: halfway each is 352 high, and their common edge climbs from the
 * feet to the head. The figure then fades in over the pricked still. btnAgain gets its x here
 * because `small` moves the same button to -218.
 */
const reveal: Clip = {
  name: 'reveal',
  seconds: 3.3,
  tracks: [
    move('night', 'opacity', [0, 120], [0.25, 255], [0.85, 255], [1.05, 232]),
    move('stage/seam', 'opacity', [0.2, 0], [0.28, 255], [0.62, 255], [0.85, 0]),
    move('stage/seam', 'scaleY', [0.2, 0.1, 'out'], [0.42, 1]),
    move('stage/seam', 'scaleX', [0.2, 0.5], [0.5, 1, 'in'], [0.85, 5]),
    move('stage/lamp', 'scaleX', [0.5, 0.02, 'in'], [0.72, 0.34, 'out'], [1.05, 1.04, 'inout'], [1.2, 1]),
    move('stage/lamp', 'scaleY', [0.5, 0.5, 'out'], [1.05, 1.04, 'inout'], [1.2, 1]),
    appears('stage/lamp', 0.48, 0.1),
    appears('stage/foot', 0.95, 0.3),
    move('stage/sheet/ink', 'y', [0.95, 620, 'inout'], [1.35, 30]),
    move('stage/sheet/ink', 'opacity', [1.3, 255], [1.46, 0]),
    move('person/thickview', 'opacity', [1.26, 0], [1.38, 255]),
    move('person/thickview', 'height', [1.4, STILL.height * TALL], [1.75, 0]),
    move('person/prickedview', 'height', [1.4, 0], [1.75, STILL.height * TALL]),
    move('person/prickedview', 'opacity', [1.84, 255], [2.06, 0]),
    move('person/figure/nodeGeneral', 'opacity', [1.75, 0], [2.05, 255]),
    move('person/figure/nodeGeneral', 'scale', [1.75, 1.2 * NEAR, 'out'], [2.05, NEAR]),
    appears('stage/rays', 1.72, 0.2),
    move('stage/rays', 'scale', [1.72, 0.2, 'out'], [2.1, 1.75]),
    appears('petnamenode', 2.25, 0.6),
    appears('extinfonode', 2.25, 0.6),
    appears('uplvskillnode', 2.25, 0.6),
    move('btnAgain', 'x', [0, 476]),
  ],
  events: [
    { time: 0.22, name: 'scraps' },
    { time: 1.76, name: 'steps' },
    { time: 2.25, name: 'voice' },
    { time: 2.55, name: 'quote' },
    { time: 3.25, name: 'buttons' },
  ],
};
/** Somebody whom one meets more often. */
const small: Clip = {
  name: 'small',
  seconds: 0.7,
  tracks: [
    move('night', 'opacity', [0, 120], [0.2, 226]),
    ...['petnamenode', 'extinfonode', 'uplvskillnode', 'person/figure/nodeGeneral', 'person/thickview', 'person/prickedview'].map(
      (path) => move(path, 'opacity', [0, 0]),
    ),
    move('paper', 'scale', [0, 0, 'out'], [0.3, 1.2, 'inout'], [0.45, 1]),
    move('btnAgain', 'x', [0, -CONFIRM]),
  ],
  events: [{ time: 0.5, name: 'buttons' }],
};

/**
 * Prepares a particle node that stays still until somebody sets it playing. The given rules are
 * laid over the defaults, so a rule left out keeps its default.
 */
function shower(name: string, picture: Picture, y: number, rules: Partial<ParticleRules>) {
  const node = group({ name, y });
  const particles = node.addComponent(Particles);
  particles.picture = picture;
  particles.playing = false;
  Object.assign(particles.rules, rules);
  return node;
}
/**
 * Shared by scraps and leaves. The area is narrow and tall like the seam at the lamp, the pieces
 * fly in all directions, and the gravity then draws them down.
 */
const torn: Partial<ParticleRules> = {
  seconds: 1.3,
  life: [1.2, 2.6],
  speed: [170, 430],
  direction: [0, 360],
  scale: [0.55, 1],
  spin: [-220, 220],
  area: [40, 330],
  gravity: [0, -46],
};

/** Its pictures are painted finer, as they will be seen larger. */
function sharpened(paper: drawgeneralpaper, times: number): drawgeneralpaper {
  // Also recorded on the component, for pictures it has painted later.
  paper.fineness = times;
  for (const { node, fits } of paper.node.getComponentsInChildren(Sprite)) {
    // Nodes with children are passed over because their scale would shrink the children as well.
    // Sprites marked `fits` and the cell's icon are left as they are.
    if (node.children.length || fits || node === paper.itemCell.icon.node) continue;
    // Size and scale cancel out: a sprite 100 wide becomes 190 wide at a scale of 1 / 1.9 and
    // covers the same area, but with more picture in it.
    node.setSize(node.width * times, node.height * times);
    node.scale /= times;
  }
  return paper;
}

export default () => {
  // Built first and placed first in the tree, behind the scene; its opacity is driven by both
  // clips.
  const night = image(shade(1), { name: 'night', ...EVERYWHERE });
  const fans = [1, 0.8].map((scale, i) => image(rayFan('#FFE9A6'), { name: `fan${i}`, scale, additive: true, opacity: 120 }));
  const rays = group({ name: 'rays', y: LIGHT }, ...fans);
  const glow = image(lampGlow('gold'), { name: 'glow', width: 1150, height: 1150, additive: true, opacity: 150 });
  const lamp = image(lampSheet('gold'), { name: 'disc' });
  const ink = image(pouredInk(), { name: 'ink', y: 620 });
  // The ellipse cuts off the ink, which waits at 620 and so is not seen until it has come down
  // into the lamp.
  const sheet = window({ name: 'sheet', y: LIGHT, width: LAMP * 2, height: LAMP * 2, shape: 'ellipse' }, ink);
  const showers = [shower('scraps', paperScrap(), LIGHT, torn), shower('leaves', goldLeaf(), LIGHT, torn)];
  // Born around -400, below the screen's lower edge at -360, and over 1500 units, wider than the
  // 1280 of the screen. So they drift in from outside instead of appearing in view.
  const lanterns = shower('lanterns', risingLantern(), -400, {
    rate: 5,
    seconds: 0,
    life: [6, 10],
    speed: [60, 120],
    direction: [84, 96],
    scale: [0.4, 1],
    spin: [0, 0],
    angle: [0, 0],
    area: [1500, 60],
  });
  const stage = group(
    { name: 'stage' },
    rays,
    lanterns,
    group({ name: 'lamp', y: LIGHT }, glow, lamp),
    sheet,
    image(lampFoot(), { name: 'foot', y: BOARDS + 30 }),
    image(seamPicture(), { name: 'seam', y: LIGHT, additive: true }),
  );

  const size = { width: STILL.width * TALL, height: STILL.height * TALL };
  const still = (name: string, anchor: readonly [number, number]) => image(lampFoot(), { name, anchor, ...size });
  // Opposite anchors: the first still hangs from its top edge and the second stands on its lower
  // one. As the windows change height, both pictures thus stay in place and cover each other point
  // for point.
  const [thick, pricked] = [still('thick', [0.5, 1]), still('pricked', [0.5, 0])];
  // 16 * 1.6 = 25.6 units down, so that the painted feet, and not the picture's edge, rest on the
  // boards.
  const foot = -STILL.foot * TALL;
  // The y of 288 lies inside the enlarged figure, where it counts as 288 * 1.6 / 0.9 = 512 units,
  // the 320 of the body's own measure at TALL.
  const nodeGeneral = group({ name: 'nodeGeneral', y: HANG, scale: NEAR });
  const person = group(
    { name: 'person', y: BOARDS },
    window({ name: 'thickview', anchor: [0.5, 1], y: foot + size.height, ...size }, thick),
    window({ name: 'prickedview', anchor: [0.5, 0], y: foot, ...size }, pricked),
    group({ name: 'figure', scale: TALL / NEAR }, nodeGeneral),
  );

  const paper = buildPaper().getComponent(drawgeneralpaper)!;
  // The two factors of 1.9 belong together: the sheet is shown larger by as much as its pictures
  // were refined. The clip scales the holder, so it does not disturb the sheet's own scale.
  const holder = group({ name: 'paper', y: 50 }, put(sharpened(paper, 1.9), { scale: 1.9, active: false }));

  const petnamenode = group({ name: 'petnamenode', x: -612, y: 164, scale: 1.5 });
  // Three grounds on one spot, of which the first is shown to begin with.
  const fontbg = [0, 1, 2].map((i) =>
    image(stripPicture(320, 44), { name: `fontbg${i + 1}`, x: 150, width: 340, height: 44, active: i === 0 }),
  );
  const professionIcon = image(emblem('skillcareerfont1'), { name: 'professionIcon', x: 8, width: 42, height: 42 });
  const generalDesc = label({ name: 'generalDesc', type: 'board', size: 23, x: 40, anchor: [0, 0.5], width: 270, align: 'left' });
  const skillbtn = button('skillbtn', { kind: 'wood', tip: 'checkskill', width: 170, height: 62, size: 23, x: 72, y: -284 });
  const extinfonode = group({ name: 'extinfonode', x: -596, y: 92 }, ...fontbg, professionIcon, generalDesc, skillbtn);

  // Five places, 96 apart, built hidden; those that are needed have to be made active.
  const skills = [0, 1, 2, 3, 4].map((i) => put(buildSkill(), { x: i * 96, active: false }).getComponent(upgradeskill)!);
  const uplvskillnode = group({ name: 'uplvskillnode', x: -574, y: -274 }, ...skills);

  // Anchored at its upper left corner, so a longer quote grows downwards and its first line stays
  // put.
  const lblQuote = label({
    name: 'lblQuote',
    type: 'title',
    size: 40,
    x: 276,
    y: 170,
    anchor: [0, 1],
    width: 346,
    lines: 5,
    align: 'left',
    valign: 'top',
    color: '#FFF0CC',
  });
  // Shares the place of btnConfirm and therefore starts hidden.
  const hint = label({
    name: 'hint',
    type: 'board',
    tip: 'click_anywhere_to_continue',
    size: 22,
    x: CONFIRM,
    y: -284,
    active: false,
  });
  const btnConfirm = confirmButton(-284);
  const btnAgain = drawButton('btnAgain', { kind: 'red', tip: 'tear1pieceagain', width: 214, x: 476, y: -284 });

  // Has to come before the stage's component is fetched for drawgeneral1 below.
  stage.with(revealstage, { lamp, glow, fans, thick, pricked, showers, lanterns });
  // The scraps and leaves stand after person and holder, in front of them, though revealstage
  // governs them; the lanterns stay inside the stage, behind the general.
  const node = group(
    { name: 'drawgeneral1', width: 1280, height: 720 },
    night,
    stage,
    person,
    holder,
    ...showers,
    petnamenode,
    extinfonode,
    uplvskillnode,
    lblQuote,
    hint,
    btnConfirm,
    btnAgain,
  );
  // No first clip is named, so nothing runs until one of the two is started by name.
  node.addComponent(ClipPlayer).clips = [reveal, small];
  return node.with(drawgeneral1, {
    stage: stage.getComponent(revealstage)!,
    nodeGeneral,
    petnamenode,
    extinfonode,
    professionIcon,
    generalDesc,
    fontbg: fontbg.map(({ node: ground }) => ground),
    uplvskillnode,
    skills,
    lblQuote,
    hint: hint.node,
    btnConfirm,
    btnAgain,
    paper,
  });
};
