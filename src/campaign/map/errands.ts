import { getTips } from '../../data/configdata';
import { sessionState } from '../../data/datamanager';
import { isPast } from '../../data/mirror/progress';
import { Button, type Node } from '../../engine';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { showToast } from '../../shell/toasts';

/** Buttons of the campaign's map, by the kind of task that they are for: encounters, letters and the camp's income. */
const buttons: Readonly<Record<number, readonly string[]>> = {
  10: ['btnRemainEvent'],
  22: ['infobtn'],
  23: ['chapteridleitem', 'getbtn'],
};

/** Letters begin to come after this level. */
const FIRST_LETTERS = { chapter: 2, level: 7 };
export const hasLetters = (): boolean => isPast(FIRST_LETTERS);
const LETTERS = 22;

/** The kind of task for which the player is on his way to the map. */
const errand = sessionState(() => ({ sought: 0 }));

function buttonFor(scene: Node | undefined, category: number): Button | null {
  const button = buttons[category]
    ?.reduce<Node | null | undefined>((node, name) => node?.find(name), scene)
    ?.getComponent(Button);
  return button?.node.activeInHierarchy ? button : null;
}

/** What presses the button that a task is about, if the player stands before it; otherwise he finds it pointed out there. */
export function errandOn(scene: Node | undefined, category: number): (() => void) | null {
  if (category === LETTERS && !hasLetters())
    return () => showToast(getTips('openaftercustomsclearancetip', FIRST_LETTERS.chapter, FIRST_LETTERS.level));
  const button = buttonFor(scene, category);
  errand.sought = button ? 0 : category;
  return button && (() => button.click());
}
export const hasErrand = (): boolean => errand.sought in buttons;
export function pointOutErrand(scene: Node): void {
  const node = buttonFor(scene, errand.sought)?.node;
  errand.sought = 0;
  if (!node) return;
  commonprefabmanager.createClickGuide(node, 0, 0, 0.8, true);
  node.listen('touchend', () => commonprefabmanager.removeClickGuide(node));
}
