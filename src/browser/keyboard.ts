import type { Services, TextField } from '../engine/services';
import { stage } from '../engine/stage';
import { Form } from '../engine/widgets/form';

/** Turns a box of the world into one of the window. */
export type PlaceBox = (box: ReturnType<TextField['box']>) => { left: number; top: number; width: number; height: number };

type Entry = HTMLInputElement | HTMLTextAreaElement;

/** Pixels between the field and a phone's keyboard. */
const AIR = 12;

/** Safari tells the key that ends a composition only by this number. */
const COMPOSING = 229;

/**
 * An unseen field over the edit box takes the keys, so that input methods put their list of
 * characters beside it and phones bring up their keyboard.
 */
export function openKeyboard(place: PlaceBox): Services['keyboard'] {
  let field: TextField | null = null;
  let element: Entry | null = null;
  /** What the present touch has closed: it then only places the caret there. */
  let released: TextField | null = null;
  window.addEventListener('pointerdown', () => void (released = null), true);

  /** From one field to the next without closing a phone's keyboard between them. */
  const turnTo = (next: TextField | null) => {
    const [before, old] = [field, element];
    field = next;
    element = next && entry(next);
    if (element) {
      document.body.append(element);
      lay();
      element.focus({ preventScroll: true });
      const { length } = element.value;
      // Whoever types a password means the whole of it, also where the browser has just filled one in.
      element.setSelectionRange(next?.kind === 'password' && next !== released ? 0 : length, length);
      released = null;
    }
    // Safari tells nobody that a field is left which only goes away.
    old?.blur();
    old?.remove();
    before?.done();
    // Safari leaves the page where its keyboard has pushed it.
    if (!element) window.scrollTo(0, 0);
    uncover();
  };

  /** Over the edit box, also when the window has changed while somebody types. */
  const lay = () => {
    const box = field && place(field.box());
    if (box) for (const [side, pixels] of Object.entries(box)) element?.style.setProperty(side, `${pixels}px`);
    return box;
  };
  /** Where a phone's keyboard would hide the field, and the browser doesn't see to it, the page moves up. */
  const uncover = () => {
    const box = lay();
    const { offsetTop, height } = window.visualViewport ?? { offsetTop: 0, height: window.innerHeight };
    const seen = Math.min(window.innerHeight, offsetTop + height);
    const hidden = box ? box.top + box.height + AIR - seen : 0;
    document.body.style.transform = hidden > 0 && seen < stage.window.height ? `translateY(${-hidden}px)` : '';
  };
  for (const source of [window, window.visualViewport]) source?.addEventListener('resize', uncover);

  function entry(next: TextField): Entry {
    const input = document.createElement(next.kind === 'lines' ? 'textarea' : 'input');
    if (input instanceof HTMLInputElement) input.type = next.kind === 'password' ? 'password' : 'text';
    if (next.kind === 'number') input.inputMode = 'numeric';
    if (next.kind !== 'lines') input.enterKeyHint = Form.front ? (Form.front.nextEmpty ? 'next' : 'go') : 'done';
    // A phone would write names with a capital.
    Object.assign(input, { autocomplete: next.autofill || 'off', autocapitalize: 'off', spellcheck: false, value: next.text });
    input.setAttribute('autocorrect', 'off');
    // Below 16 px a phone would zoom the page.
    input.style.cssText = `position:fixed;opacity:0.01;border:0;padding:0;font-size:16px;background:transparent;color:transparent;caret-color:transparent;pointer-events:none;resize:none`;
    let composing = false;
    const take = () => {
      if (field !== next) return;
      // While an input method is at work, its letters are shown but never cut.
      next.input(input.value);
      if (!composing && input.value !== next.text) input.value = next.text;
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
      if (next.kind === 'password' && (!inputType || inputType === 'insertReplacementText')) input.select();
    });
    input.addEventListener('blur', () => {
      if (element !== input) return;
      released = next;
      turnTo(null);
    });
    return input;
  }

  window.addEventListener('keydown', (event) => {
    const { key, shiftKey, isComposing, keyCode, repeat } = event;
    // A key that is held down answers no question that it has just brought up.
    if (isComposing || keyCode === COMPOSING || (repeat && key === 'Enter')) return;
    if (key === 'Enter' && field?.kind === 'lines') return;
    if (key === 'Escape' && field) return turnTo(null);
    const heard = Form.front?.press(key, shiftKey);
    // What is typed after a Tab belongs to the game, too.
    if (heard || (key === 'Tab' && field)) event.preventDefault();
    else if (key === 'Enter') turnTo(null);
  });

  return { open: turnTo, close: () => turnTo(null) };
}
