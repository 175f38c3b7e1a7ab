/*
 * Lays a full-screen overlay with a card of buttons over the page and turns a click into the key
 * of the chosen entry.
 */
import type { Choice, Sheet } from './standin';

const STYLE = `
  .sheet { position: fixed; inset: 0; display: grid; place-items: center; background: #0009; font: 16px/1.5 system-ui, sans-serif; }
  .sheet div { display: grid; gap: 10px; width: min(320px, 84vw); padding: 20px; border-radius: 12px; background: #fff; color: #222; }
  .sheet h1 { margin: 0; font-size: 18px; }
  .sheet p { margin: 0 0 8px; color: #555; }
  .sheet button { padding: 10px; border: 0; border-radius: 8px; background: #eceff3; color: #222; font: inherit; cursor: pointer; }
  .sheet button:first-of-type { background: #1769e0; color: #fff; }
`;

/** A sheet over the game, as channels open theirs. */
export function askOnSheet({ title, text, choices }: Sheet): Promise<Choice> {
  const make = (name: string, content = '') => Object.assign(document.createElement(name), { textContent: content });
  const sheet = make('section');
  const card = make('div');
  sheet.className = 'sheet';
  // The style element lives inside the section, so removing the sheet takes its rules away with
  // it.
  sheet.append(make('style', STYLE), card);
  card.append(make('h1', title), make('p', text));
  document.body.append(sheet);
  // A click is the one way to settle this promise; nothing rejects it or times it out.
  return new Promise((resolve) => {
    // Entries come in the order they are written, so the first choice gets the blue button of
    // `first-of-type`.
    for (const [choice, label] of Object.entries(choices)) {
      const button = make('button', label);
      button.addEventListener('click', () => {
        sheet.remove();
        resolve(choice as Choice);
      });
      card.append(button);
    }
  });
}
