import type { Node } from '../engine/node';
import type { Services, TextField } from '../engine/services';
import { stage } from '../engine/stage';
import { Form } from '../engine/widgets/form';
import { BASELINE, cssFont, lettersReady } from './letters';

/** Turns a box of the world into one of the window. */
export type PlaceBox = (box: ReturnType<Node['worldBox']>) => { left: number; top: number; width: number; height: number };

type Entry = HTMLInputElement | HTMLTextAreaElement;

/** Pixels between the field and a phone's keyboard. */
const AIR = 12;

/** Safari tells the key that ends a composition only by this number. */
const COMPOSING = 229;

/**
 * The colours that a browser gives to what it has filled in never come. A finger draws a long line along, never the page.
 * Full-width marks that meet keep their width, as on the label below.
 */
const PLAIN =
  'box-sizing:border-box;border:0;outline:0;background:none;resize:none;overflow:hidden;touch-action:pan-x;text-spacing-trim:space-all;transition:background-color 0s 1e6s,color 0s 1e6s,filter 0s 1e6s';
const css = (element: HTMLElement, style: Partial<CSSStyleDeclaration>): void => void Object.assign(element.style, style);

/**
 * While somebody types, a field of the page lies over the edit box and shows its letters, with all that one knows from other
 * fields: a cursor, a selection, a menu to paste. What comes to lie over the box hides it, and the letters are painted again.
 */
export function openKeyboard(place: PlaceBox): Services['keyboard'] {
  let field: TextField | null = null;
  let element: Entry | null = null;
  /** While an input method is at work, its letters are shown but never cut. */
  let composing = false;
  /** What the present touch has closed: it then only places the cursor there. */
  let released: TextField | null = null;
  window.addEventListener('pointerdown', () => void (released = null), true);

  // Browsers don't agree where a line's letters stand. A prop holds them on the baseline of the painted ones.
  const line = document.createElement('div');
  const prop = line.appendChild(document.createElement('i'));
  css(line, { position: 'fixed', display: 'flex', alignItems: 'baseline', transformOrigin: '0 0', pointerEvents: 'none' });
  // Before all else that the page shows over the stage, and so below it.
  document.getElementById('stage')!.after(line);

  /** From one field to the next without closing a phone's keyboard between them. */
  const turnTo = (next: TextField | null, cursor = next?.text.length ?? 0) => {
    const [before, old] = [field, element];
    field = next;
    element = next && entry(next);
    composing = false;
    if (element) {
      line.append(element);
      follow();
      element.focus({ preventScroll: true });
      // Whoever types means the whole of a password, also of one that the browser has just filled in, and of what is proposed.
      if ((next?.kind === 'password' || next?.isProposed) && next !== released) element.select();
      else element.setSelectionRange(cursor, cursor);
      released = null;
    }
    // Safari tells nobody that a field is left which only goes away.
    old?.blur();
    old?.remove();
    if (before) before.label.enabled = true;
    before?.done();
    // Safari leaves the page where its keyboard has pushed it.
    if (!element) window.scrollTo(0, 0);
    uncover();
  };

  /** Over the edit box, which may move. It keeps the box's own units: a phone zooms the page to smaller letters. */
  const follow = () => {
    if (!field || !element) return;
    const { node, label, isFree, isProposed, kind, text } = field;
    const { left, top, width } = place(node.worldBox());
    const font = label.fontAt();
    css(line, { left: `${left}px`, top: `${top}px`, transform: `scale(${width / node.width})` });
    css(prop, { height: `${node.height / 2 + font.size * BASELINE}px` });
    css(element, { font: cssFont(font), lineHeight: `${label.lineHeight}px` });
    css(element, isFree ? { opacity: '1', pointerEvents: 'auto' } : { opacity: '0.01', pointerEvents: 'none' });
    label.enabled = !isFree || kind === 'password';
    if (composing || element.value === text) return;
    element.value = text;
    if (isProposed) element.select();
  };
  /** Where a phone's keyboard would hide the field, and the browser doesn't see to it, the page moves up. */
  const uncover = () => {
    const box = field && place(field.node.worldBox());
    const { offsetTop, height } = window.visualViewport ?? { offsetTop: 0, height: window.innerHeight };
    const seen = Math.min(window.innerHeight, offsetTop + height);
    const hidden = box ? box.top + box.height + AIR - seen : 0;
    document.body.style.transform = hidden > 0 && seen < stage.window.height ? `translateY(${-hidden}px)` : '';
  };
  for (const source of [window, window.visualViewport]) source?.addEventListener('resize', uncover);

  function entry(next: TextField): Entry {
    const { node, label, kind } = next;
    const input = document.createElement(kind === 'lines' ? 'textarea' : 'input');
    if (input instanceof HTMLInputElement) input.type = kind === 'password' ? 'password' : 'text';
    if (kind === 'number') input.inputMode = 'numeric';
    if (kind !== 'lines') input.enterKeyHint = Form.front ? (Form.front.nextEmpty ? 'next' : 'go') : 'done';
    // A phone would write names with a capital.
    Object.assign(input, { autocomplete: next.autofill || 'off', autocapitalize: 'off', spellcheck: false, value: next.text });
    // In Chinese text the browser draws longer dashes, but not on a canvas.
    input.lang = '';
    input.setAttribute('autocorrect', 'off');
    input.style.cssText = PLAIN;
    css(input, { width: `${node.width}px`, height: `${node.height}px`, color: label.node.color, textAlign: label.style.align });
    const padding = `${(node.height - label.node.height) / 2}px ${(node.width - label.node.width) / 2}px`;
    css(input, kind === 'lines' ? { padding, alignSelf: 'start' } : { padding, margin: '-1em 0' });
    // Each browser has dots of its own: only the cursor is seen among the painted ones.
    if (kind === 'password') input.style.webkitTextFillColor = 'transparent';
    const take = () => {
      if (field !== next) return;
      const [before, after] = halves(input, next.maxLength);
      next.input(before + after);
      lettersReady(label.fontAt(), next.text);
      if (composing || input.value === next.text) return;
      input.value = next.text;
      input.setSelectionRange(before.length, before.length);
    };
    input.addEventListener('compositionstart', () => {
      composing = true;
    });
    input.addEventListener('compositionend', () => {
      composing = false;
      take();
    });
    input.addEventListener('input', (event) => {
      take();
      // Where the browser fills in the open field, what is typed next takes its place. Only Firefox has a name for that.
      const { inputType } = event as InputEvent;
      if (kind === 'password' && (!inputType || inputType === 'insertReplacementText')) input.select();
    });
    input.addEventListener('blur', () => {
      if (element !== input) return;
      released = next;
      turnTo(null);
    });
    return input;
  }

  window.addEventListener('keydown', (event) => {
    const { key, shiftKey, keyCode, repeat } = event;
    // A key that is held down answers no question that it has just brought up.
    if (keyCode === COMPOSING || (repeat && key === 'Enter')) return;
    if (key === 'Enter' && field?.kind === 'lines') return;
    if (key === 'Escape' && field) return turnTo(null);
    const heard = Form.front?.press(key, shiftKey);
    // What is typed after a Tab belongs to the game, too.
    if (heard || (key === 'Tab' && field)) event.preventDefault();
    else if (key === 'Enter') turnTo(null);
  });

  return { open: turnTo, close: () => turnTo(null), follow };
}

/**
 * What stands before the cursor and behind it. What is too much goes where it has just been written, before the cursor: first
 * the blanks that come along with a copied code.
 */
function halves({ value, selectionEnd }: Entry, most: number): [string, string] {
  const end = selectionEnd ?? value.length;
  const [before, after] = [value.slice(0, end), value.slice(end)];
  const room = Math.max(0, most - [...after].length);
  const isFull = [...before].length > room;
  return [isFull ? [...before.trimStart()].slice(0, room).join('') : before, after];
}
