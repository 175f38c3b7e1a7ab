import { getTips } from '../data/configdata';
import { type Label, type Node, stage, type TouchEvent } from '../engine';

const PROFESSIONS = 3;
export const [CHOSEN, OTHER] = ['#FFB43C', '#FFE6A8'];

/** The button over a list says which profession is chosen, or that there is a choice. */
export function showProfession(words: Label, profession: number): void {
  const isChosen = profession > 0 && profession <= PROFESSIONS;
  words.text = getTips(isChosen ? `profession${profession}` : 'filtering');
  words.node.color = isChosen ? CHOSEN : OTHER;
}

/** A finger anywhere but on a menu and its button closes it, and does what it has come for. */
export function closeElsewhere(menu: Node, button: Node, close: () => void): void {
  const scene = stage.scene!;
  const onTouch = ({ target }: TouchEvent) => {
    if (menu.active && (menu.contains(target) || button.contains(target))) return;
    scene.unlisten('touchstart', onTouch, menu);
    if (menu.active) close();
  };
  scene.listen('touchstart', onTouch, menu);
}
