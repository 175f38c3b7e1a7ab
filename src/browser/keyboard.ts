import type { Services, TextField } from '../engine/services';

/** Turns a box of the world into one of the window. */
export type PlaceBox = (box: ReturnType<TextField['box']>) => { left: number; top: number; width: number; height: number };

/**
 * An unseen field over the edit box takes the keys, so that input methods put their list of
 * characters beside it and phones bring up their keyboard.
 */
export function openKeyboard(place: PlaceBox): Services['keyboard'] {
  let field: TextField | null = null;
  let element: HTMLInputElement | HTMLTextAreaElement | null = null;

  const close = (returned: boolean) => {
    const [closing, old] = [field, element];
    field = element = null;
    old?.remove();
    closing?.done(returned);
  };

  return {
    open(next) {
      close(false);
      field = next;
      const input = document.createElement(next.kind === 'lines' ? 'textarea' : 'input');
      element = input;
      if (input instanceof HTMLInputElement) input.type = next.kind === 'password' ? 'password' : 'text';
      if (next.kind === 'number') input.inputMode = 'numeric';
      input.autocomplete = 'off';
      input.spellcheck = false;
      input.value = next.text;
      const { left, top, width, height } = place(next.box());
      // Below 16 px a phone would zoom the page.
      input.style.cssText = `position:fixed;left:${left}px;top:${top}px;width:${width}px;height:${height}px;opacity:0.01;border:0;padding:0;font-size:16px;background:transparent;color:transparent;caret-color:transparent;pointer-events:none;resize:none`;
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
      input.addEventListener('input', take);
      input.addEventListener('keydown', (event) => {
        const key = (event as KeyboardEvent).key;
        if (composing || (event as KeyboardEvent).isComposing) return;
        if (key === 'Escape') close(false);
        else if (key === 'Enter' && next.kind !== 'lines') close(true);
      });
      input.addEventListener('blur', () => {
        if (element === input) close(false);
      });
      document.body.append(input);
      input.focus({ preventScroll: true });
      input.setSelectionRange(input.value.length, input.value.length);
    },
    close: () => close(false),
  };
}
