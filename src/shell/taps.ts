import { GXMusic } from '../data/gxmusic';
import { type BusEvent, registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import {
  Button,
  type ClickEvent,
  type Component,
  type Node,
  NodePool,
  reporter,
  stage,
  Toggle,
  type TouchEvent,
} from '../engine';
import { postEffect } from './music';
import { resmanager } from './resmanager';
import type { simpleani } from './widgets/simpleani';

/** What taps do, by the name of the button: panels, scenes and every other component may have such a table. */
export type Taps = Readonly<Record<string, (event: ClickEvent) => void>>;

let ripples: NodePool | null = null;
/** The ripple below a finger. */
export function createClickEffect(x: number, y: number, parent: Node | null = stage.scene): void {
  if (!ripples) {
    const pool = new NodePool();
    ripples = pool;
    registeNotificationCenter(userEvent.clickaddtopool, (event: BusEvent<Node>) => pool.put(event.data));
  }
  const node = ripples.get() ?? resmanager.instantiate('clickeffect');
  const ani = node?.getComponent<simpleani>('simpleani');
  if (!node || !ani || !parent) return;
  parent.addChild(node, 10001);
  node.setPosition(x - parent.x, y - parent.y);
  node.opacity = 0;
  node.stopAllActions();
  node.runAction(ani.createTimeAnimation('clickeffect'));
}

const answered = new WeakSet<TouchEvent>();

/** The ripple and the sound of a tap: once, however many hear of it. Buttons have it by themselves. */
export function answerTap({ touch }: Pick<ClickEvent, 'touch'>): void {
  if (touch && answered.has(touch)) return;
  if (touch) {
    answered.add(touch);
    createClickEffect(touch.point.x, touch.point.y);
  }
  postEffect(GXMusic.Tap);
}

// Every button answers, also one that can't be used now.
Button.answer = answerTap;

/** On a panel that is on its way out a second tap would do everything twice, or hit what has moved under the finger. */
function isLeaving(from: Node | null): boolean {
  for (let node = from; node; node = node.parent)
    if (node.components.some((component) => 'playingActionOut' in component && component.playingActionOut)) return true;
  return false;
}

/** Sends a click to the first that hears `onBtnClick` or has it among its `taps`: on the button, then the cell, panel or scene above it. */
export function toOwner(event: ClickEvent, from: Node | null = event.target): void {
  if (isLeaving(from)) return;
  for (let node = from; node; node = node.parent) {
    for (const component of node.components) {
      const { onBtnClick, taps } = component as Component & { onBtnClick?(event: ClickEvent): void; taps?: Taps };
      if (onBtnClick) return onBtnClick.call(component, event);
      if (taps && Object.hasOwn(taps, event.target.name)) return taps[event.target.name](event);
    }
  }
  missHearer(event);
}

/** Says that a tap has done nothing: a name is misspelt, or an entry is missing. Some toggles tell of their change elsewhere. */
export function missHearer({ target }: ClickEvent): void {
  if (!target.getComponent(Toggle)?.onChange) reporter.error(`${target.name} can be tapped, but nobody hears of it`);
}
