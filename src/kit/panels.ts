import { closeMedal, dialogPicture, PANEL_SHADOW, panelPicture, panelShadow, tassel, titleBoard, type Valance } from '../art/kit';
import { getTips } from '../data/configdata';
import { type Clip, ClipPlayer, type Node } from '../engine';
import { titlesign } from '../shell/widgets/titlesign';
import { add, group, image, label, type Part, type Place } from './base';
import { pictureButton } from './controls';

interface PanelLook extends Place {
  size: readonly [number, number];
  /** Key of the texts table, or the text itself. */
  title?: string;
  /** The red medal in the upper right corner; its name is "btnclose". */
  close?: boolean;
  /** What hangs from its upper edge: each part of the game has its own; what belongs to all of them has none. */
  valance?: Valance;
}

const signWidth = (text: string): number => Math.max(200, text.length * 40 + 110);

/** A board with a great title, as wide as the title needs. */
export function titleSign(text: string, place: Place = {}): Node {
  const width = signWidth(text);
  return add(
    image(titleBoard(width), { name: 'titlebg', width, ...place }),
    label({ name: 'lblTitle', type: 'title', text, y: 4, width: width - 70, height: 54 }),
  ).node.with(titlesign, {});
}

function framed(name: string, look: PanelLook, frame: typeof panelPicture, children: Part[]): Node {
  const [width, height] = look.size;
  const title = look.title ? getTips(look.title) || look.title : '';
  return group(
    { ...look, name, width, height },
    image(panelShadow(), { name: 'shadow', width: width + PANEL_SHADOW * 2, height: height + PANEL_SHADOW * 2, y: -4 }),
    image(frame(width, height, look.valance), { name: 'bg', width, height }),
    ...children,
    title && titleSign(title, { y: height / 2 - 2 }),
    (look.close ?? true) && pictureButton('btnclose', closeMedal(), { x: width / 2 - 8, y: height / 2 - 8 }),
  );
}

/** The house's large panel: wood frame, rice paper, gold corners, a title that rises above the frame. */
export const paperPanel = (name: string, look: PanelLook, ...children: Part[]): Node =>
  framed(name, look, panelPicture, children);
/** What hangs from a dialog's title has been pushed by whoever put it there. */
const swing: Clip = {
  name: 'swing',
  seconds: 1.5,
  tracks: ['left', 'right'].map((path) => ({
    path,
    property: 'angle',
    keys: [-11, 8, -5, 3, 0].map((angle, i) => [i * 0.375, angle, 'inout']),
  })),
};
function tassels({ size, title = '' }: PanelLook): Node {
  const reach = signWidth(getTips(title) || title) / 2 - 26;
  const hang = (name: string, x: number) => image(tassel(), { name, x, y: size[1] / 2 - 17, anchor: [0.5, 1] });
  const node = group({ name: 'tassels' }, hang('left', -reach), hang('right', reach));
  Object.assign(node.addComponent(ClipPlayer), { clips: [swing], first: 'swing' });
  return node;
}

/** Its smaller sister for questions and short messages. */
export const dialogPanel = (name: string, look: PanelLook, ...children: Part[]): Node =>
  framed(name, look, dialogPicture, [look.title && tassels(look), ...children]);
