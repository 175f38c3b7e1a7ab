import { GXMusic } from '../data/gxmusic';
import { Button, type ClickEvent, type Node, reporter, type TouchEvent } from '../engine';
import { createClickEffect } from './factories';
import { postEffect } from './music';

const answered = new WeakSet<TouchEvent>();

/** The ripple and the sound of a tap: once, however many hear of it. */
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

/** Sends a click to the first that hears `onBtnClick`: whoever stands on the button, then the cell, panel or scene above it. */
export function toOwner(event: ClickEvent, from: Node | null = event.target): void {
  for (let node = from; node; node = node.parent) {
    for (const component of node.components) {
      if ('onBtnClick' in component && typeof component.onBtnClick === 'function') return void component.onBtnClick(event);
    }
  }
  reporter.error(`${event.target.name} can be tapped, but nobody hears of it`);
}
