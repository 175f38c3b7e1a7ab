import {
  type BarKind,
  type ButtonKind,
  barPicture,
  buttonPicture,
  buttonText,
  editBoxPicture,
  redDot as redDotPicture,
  signMedal,
  sliderKnob,
  tabPicture,
  tabText,
  togglePicture,
} from '../art/kit';
import {
  Button,
  belongings,
  type ClickEvent,
  Component,
  EditBox,
  Label,
  type Node,
  type Picture,
  ProgressBar,
  ScrollView,
  Slider,
  type TextField,
  Toggle,
  ToggleGroup,
} from '../engine';
import { toOwner } from '../shell/taps';
import { add, group, image, type LabelLook, label, nodeOf, type Part, type Place, pin, put, row, window } from './base';

interface ButtonLook extends Place {
  /** red confirms, jade claims, gold pays, wood declines. */
  kind?: ButtonKind;
  text?: string;
  /** Key of the texts table. */
  tip?: string;
  size?: number;
  /** Can be tapped as fast as the finger can. */
  tireless?: boolean;
  /** Counts up or down, for as long as it is held. */
  repeats?: boolean;
  run?: (event: ClickEvent) => void;
}

export { toOwner };

/** A button of the kit; without a `run` of its own, the panel or scene above hears `onBtnClick`. */
export function button(name: string, look: ButtonLook = {}): Button {
  const { kind = 'red', width = 140, height = 50 } = look;
  const body = image(buttonPicture(kind, 'normal', width, height), { ...look, name, width, height });
  const text = label({
    type: 'button',
    size: look.size,
    color: buttonText[kind],
    width: width - 24,
    height: height - 12,
    y: 2,
    text: look.text,
    tip: look.tip,
  });
  add(body, text);
  const result = body.node.addComponent(Button);
  result.sprite = body;
  result.text = { node: text.node, other: buttonText.disabled };
  result.pictures = {
    normal: buttonPicture(kind, 'normal', width, height),
    hover: buttonPicture(kind, 'hover', width, height),
    pressed: buttonPicture(kind, 'pressed', width, height),
    disabled: buttonPicture(kind, 'disabled', width, height),
  };
  Object.assign(result, { tireless: look.tireless ?? false, repeats: look.repeats ?? false });
  return result.onClick(look.run ?? toOwner);
}

/** What stands outside a button's box and is a part of it to the eye answers for it, too, where a finger can mean no other. */
export function answersAt<T extends Node | Component>(button: T, ...parts: Part[]): T {
  const node = nodeOf(button);
  belongings.set(node, [...(belongings.get(node) ?? []), ...parts.filter((part) => !!part).map(nodeOf)]);
  return button;
}

/** Any picture as a button; its touch area is at least 44 units, and its words belong to it wherever they stand. */
export function pictureButton(name: string, picture: Picture, look: ButtonLook = {}, ...children: Part[]): Button {
  const width = look.width ?? picture.width;
  const height = look.height ?? picture.height;
  const bg = image(picture, { name: 'bg', width, height });
  const caption =
    (look.tip || look.text) &&
    label({ type: 'board', size: look.size, text: look.text, tip: look.tip, outline: true, y: -height / 2 - 4 });
  const face = [...children, caption];
  const node = group({ ...look, name, width: Math.max(44, width), height: Math.max(44, height) }, bg, ...face);
  answersAt(node, ...face.filter((part) => part instanceof Label));
  const result = node.addComponent(Button).onClick(look.run ?? toOwner);
  Object.assign(result, { sprite: bg, tireless: look.tireless ?? false, repeats: look.repeats ?? false });
  return result;
}

/** The minus or plus beside a number. */
export const stepButton = (name: string, kind: 'minus' | 'plus', size: number, look: ButtonLook = {}): Button =>
  pictureButton(name, signMedal(kind, size), { ...look, repeats: true });

/** Makes an area clickable without changing its looks. */
export function touchable<T extends Node>(node: T, run: (event: ClickEvent) => void = toOwner): Button {
  const result = node.addComponent(Button).onClick(run);
  result.zoom = 1;
  return result;
}

export function progressBar(
  kind: BarKind,
  place: Place & { width: number; height?: number; text?: boolean },
): ProgressBar & { label?: Label } {
  const height = place.height ?? 16;
  const fill = image(barPicture(kind, 'fill', place.width, height), { name: 'bar', width: place.width, height, mode: 'fill' });
  const text = place.text
    ? label({ name: 'text', type: 'number', size: Math.max(12, height * 0.8), color: '#FFF0CC', outline: true })
    : null;
  const groove = image(barPicture(kind, 'groove', place.width, height), { name: 'progressbar', ...place, height });
  add(groove, fill, text);
  const result: ProgressBar & { label?: Label } = groove.node.addComponent(ProgressBar);
  result.bar = fill;
  if (text) result.label = text;
  return result;
}

export function editBox(
  name: string,
  look: Place & { hint?: string; kind?: TextField['kind']; maxLength?: number; size?: number } = {},
): EditBox {
  const { width = 260, height = 44, size = 18 } = look;
  const lines = look.kind === 'lines' ? Math.floor((height - 12) / (size * 1.35)) : 1;
  const inner = {
    width: width - 28,
    height: height - 10,
    size,
    align: 'left',
    lines,
    valign: lines > 1 ? 'top' : 'center',
  } as const;
  const text = label({ ...inner, name: 'TEXT_LABEL', style: { whole: true } });
  const hint = label({ ...inner, name: 'PLACEHOLDER_LABEL', type: 'note', text: look.hint });
  const result = add(image(editBoxPicture(width, height), { ...look, name, width, height }), text, hint).node.addComponent(
    EditBox,
  );
  Object.assign(result, { label: text, hint, kind: look.kind ?? 'text', maxLength: look.maxLength ?? 100 });
  return result;
}

/** A box with a tick, and its text beside it, which ticks it, too. */
export function checkBox(
  name: string,
  look: Place & Pick<LabelLook, 'text' | 'tip' | 'type' | 'size' | 'color'> & { checked?: boolean } = {},
): Toggle {
  const on = image(togglePicture(true), { name: 'checkmark' });
  const off = image(togglePicture(false), { name: 'background' });
  const box = group({ width: 44, height: 44 }, off, on);
  const { text, tip, type, size = 16, color } = look;
  const node = row({ ...look, name, gap: 2 }, box, (text || tip) && label({ text, tip, type, size, color }));
  const result = node.addComponent(Toggle);
  Object.assign(result, { mark: on.node, unmark: off.node });
  result.checked = look.checked ?? false;
  return result;
}

/** A button that stays in or out: `face(true)` is seen while it is chosen. */
export function toggle(place: Place, face: (chosen: boolean) => Node | Component, ...more: Part[]): Toggle {
  const [mark, unmark] = [nodeOf(face(true)), nodeOf(face(false))];
  const result = group(place, unmark, mark, ...more)
    .addComponent(Toggle)
    .onClick(toOwner);
  return Object.assign(result, { mark, unmark });
}

/** Toggles of which one is chosen at a time. */
export function oneOf(place: Place, ...toggles: Toggle[]): Node {
  const node = group(place, ...toggles);
  const choice = node.addComponent(ToggleGroup);
  for (const toggle of toggles) toggle.group = choice;
  return node;
}

/** Tabs of which one is chosen. */
export function tabs(
  names: readonly { name: string; text?: string; tip?: string }[],
  look: Place & { gap?: number; tabWidth?: number } = {},
): { node: Node; group: ToggleGroup; toggles: Toggle[] } {
  const width = look.tabWidth ?? 114;
  const choice = ({ text, tip }: { text?: string; tip?: string }, chosen: boolean) =>
    add(
      image(tabPicture(chosen, width), { name: chosen ? 'checkmark' : 'background', width }),
      label({ type: 'button', size: 20, width: width - 16, color: chosen ? tabText.chosen : tabText.other, text, tip }),
    ).node;
  const toggles = names.map((entry) => toggle({ name: entry.name, width, height: 44 }, (chosen) => choice(entry, chosen)));
  const node = row({ name: 'tabs', gap: 4, ...look }, ...toggles);
  const result = node.addComponent(ToggleGroup);
  for (const toggle of toggles) toggle.group = result;
  if (toggles[0]) toggles[0].checked = true;
  return { node, group: result, toggles };
}

export function slider(name: string, place: Place & { width: number }): Slider {
  const knob = image(sliderKnob(), { name: 'Handle' }).node;
  const node = group(
    { ...place, name, height: 54 },
    image(barPicture('gold', 'groove', place.width, 12), { width: place.width, height: 12 }),
    knob,
  );
  const result = node.addComponent(Slider);
  result.knob = knob;
  return result;
}

/** A window over a longer content; children go into `content`, a node that grows from its top (or left). */
export function scrollArea(
  name: string,
  place: Place & { width: number; height: number; horizontal?: boolean },
  content?: Part,
): ScrollView {
  const { width, height, horizontal = false } = place;
  const inside = content ? (content instanceof Component ? content.node : content) : group({ width, height });
  put(inside, { name: 'content', anchor: horizontal ? [0, 0.5] : [0.5, 1] });
  const view = window({ name: 'view', width, height }, inside);
  const result = group({ ...place, name }, view).addComponent(ScrollView);
  Object.assign(result, { view, content: inside, vertical: !horizontal, horizontal });
  result.place();
  return result;
}

/** The mark on an entrance that has something to collect. */
export const redDot = (place: Place = {}): Node => image(redDotPicture(), { name: 'redpoint', ...place }).node;

/** The way out of a scene, in its upper left corner. */
export const wayBack = (name: string, place?: Place): Node =>
  pin(pictureButton(name, signMedal('left', 58, 'wood'), place).node, { left: 13, top: 13 });
