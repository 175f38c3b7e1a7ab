/*
 * Builds the popup that shows how favour has grown, together with the clip that moves it. All that
 * is seen hangs under body, so fading that one node fades board, light, figure and dark ground
 * together. The board holds two faces in one place, the gain with its bar and the step from one
 * level to the next, and opiniongradectrl gets both to switch between them.
 */
import { heartPicture, wordArt } from '../../../src/art/cells';
import { glow } from '../../../src/art/effect/pieces';
import { shade, signMedal } from '../../../src/art/kit';
import { lacquerBoard } from '../../../src/art/limelight';
import { opiniongradectrl } from '../../../src/beauties/gifts/opiniongradectrl';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { EVERYWHERE, group, image, label, row, valueBar } from '../../../src/kit';
import { simpleani } from '../../../src/shell/widgets/simpleani';

/**
 * Seconds: the popup stays fully visible until 2.6 and fades out during the last 0.3.
 */
const [LEAVES, END] = [2.6, 2.9];
/**
 * The paths are node names counted from the node that carries the player, so renaming body, board
 * or light below would leave its track without a target. The board grows from 0.6 to full size
 * within 0.35 seconds, and the light turns 20 degrees over the whole clip.
 */
const opiniongrade: Clip = {
  name: 'opiniongrade',
  seconds: END,
  tracks: [
    {
      path: 'body',
      property: 'opacity',
      keys: [
        [0, 0],
        [0.25, 255],
        [LEAVES, 255],
        [END, 0],
      ],
    },
    {
      path: 'body/board',
      property: 'scale',
      keys: [
        [0, 0.6, 'backout'],
        [0.35, 1],
      ],
    },
    {
      path: 'body/light',
      property: 'angle',
      keys: [
        [0, 0],
        [END, 20],
      ],
    },
  ],
};

const word = { type: 'title', size: 40 } as const;

/**
 * A heart with a number beside it. The number sits in a group of fixed width, so the row's layout
 * does not depend on how many digits it has.
 */
function level() {
  const text = label({ type: 'number', size: 40, color: '#FFE6A8' });
  return { text, node: row({ gap: 8 }, image(heartPicture(), { width: 46, height: 46 }), group({ width: 36 }, text)) };
}

export default () => {
  const blackbg = image(shade(0.5), { name: 'blackbg', ...EVERYWHERE, active: false }).node;
  // The engine's figure is half as large as she shall stand here.
  const posnode = group({ name: 'posnode', x: -250, y: -250, scale: 2.1 });
  const lblGain = label({ name: 'lblGain', type: 'number', size: 46, color: '#FFB0A0', outline: true });
  const favorBar = valueBar('red', { name: 'favorBar', y: -44, width: 380, height: 30, text: true });
  const valueupnode = group(
    { name: 'valueupnode' },
    row({ gap: 18, y: 26 }, label({ ...word, tip: 'favorvalue' }), image(heartPicture(), { width: 46, height: 46 }), lblGain),
    favorBar,
  );
  const [now, next] = [level(), level()];
  // Starts hidden because valueupnode lies in the same place; both shown at once would overlap.
  const levelupnode = group(
    { name: 'levelupnode', active: false },
    label({ ...word, tip: 'favorvalue', y: 36 }),
    row({ gap: 26, y: -36 }, now.node, image(signMedal('right', 44)), next.node),
  );
  // Has no picture yet; the word pictures for it are made below and handed over with it.
  const sprContinue = image(null, { name: 'sprContinue', x: -60 });
  sprContinue.fits = true;
  const lblContinue = label({ name: 'lblContinue', type: 'number', size: 34, color: '#FFE08A', outline: true, x: 70 });
  const heart = image(heartPicture(), { x: 13, width: 32, height: 32 });
  const nodeContinueFavor = group({ name: 'nodeContinueFavor', y: 128, active: false }, sprContinue, heart, lblContinue);
  const node = group(
    { name: 'opiniongrade' },
    group(
      { name: 'body' },
      blackbg,
      image(glow('gold', 620), { name: 'light', x: -250, y: 40, additive: true, opacity: 110 }),
      posnode,
      group({ name: 'board', x: 110, y: -50 }, image(lacquerBoard(520, 190)), valueupnode, levelupnode, nodeContinueFavor),
    ),
  ).with(opiniongradectrl, {
    valueupnode,
    levelupnode,
    nodeContinueFavor,
    blackbg,
    posnode,
    lblGain,
    favorBar,
    lblCurLevel: now.text,
    lblNextLevel: next.text,
    lblContinue,
    sprContinue,
    continueFrames: ['连平', '连胜', '连败'].map((text) => wordArt(text, '#F0B23C', 44)),
    drunkFrame: wordArt('迷糊', '#F07A8A', 44),
  });
  // The player sits on the outer node, because the clip's paths begin with its child body.
  node.addComponent(ClipPlayer).clips = [opiniongrade];
  node.addComponent(simpleani).bEndHide = true;
  return node;
};
