import { type FontFace, fontOf, hasLetters, loadFonts } from '../art/fonts';
import type { bufftoastitem } from '../common/bufftoastitem';
import type { getawardtips } from '../common/getawardtips';
import type { powerctrl } from '../common/powerctrl';
import { mirror, setUpdateTotalPower } from '../data/datamanager';
import {
  type Action,
  ClipPlayer,
  Component,
  call,
  delay,
  fadeIn,
  fadeOut,
  type Label,
  type Node,
  type Point,
  type RichText,
  remove,
  scaleTo,
  sequence,
  stage,
  together,
} from '../engine';
import type { TCommAward } from '../proto';
import { resmanager } from './resmanager';

/** Places of the toasts in the resource group "toast". */
const TOAST = { line: 0, award: 1, power: 2, honor: 4, buff: 6 } as const;
const LINE_TAG = 33332;
/** A lesson goes on while the player sees what the last step has gained him. */
const ABOVE_GUIDES = 2000;

/** The toasts that there is only one of; a scene change takes them off and the next show puts them back. */
export const toasts = {
  ToastError: null as Node | null,
  powerCtrl: null as powerctrl | null,
};

/** A short line stays for a second, a longer one for as long as it takes to read. */
const SHORT = 6;
const LETTER = 0.15;
function shortly(text = ''): Action {
  const more = Math.max(0, [...text].length - SHORT);
  return sequence(fadeIn(0.3), delay(1 + LETTER * more), fadeOut(0.5));
}
/** Seconds that a line waits at most for letters that nobody has needed before: it would be gone when they come. */
const PATIENCE = 2;

/** The line of text in the middle of the screen. */
export class toastitem extends Component {
  contentlab!: Label;
  contentrichtext!: RichText;
  private content: string | null = null;

  showToast(text: string, rich = false): void {
    this.contentlab.node.active = !rich;
    this.contentrichtext.node.active = rich;
    if (rich) {
      this.content = text;
      return;
    }
    this.contentlab.text = text;
    this.node.width = Math.max(400, [...text].length * this.contentlab.style.size + 160);
  }
  override update(): void {
    if (this.content === null) return;
    this.contentrichtext.text = this.content;
    this.content = null;
  }
}

/** One line for everybody: a new text takes the place of the old one. */
export function showToast(text: string, rich = false): void {
  const { scene } = stage;
  if (!toasts.ToastError?.isValid) toasts.ToastError = resmanager.instantiate('toast', TOAST.line);
  const node = toasts.ToastError;
  if (!node || !scene) return;
  if (!node.parent) scene.addChild(node, 1000);
  node.setPosition(0, 0);
  const toast = node.getComponent(toastitem)!;
  toast.showToast(String(text ?? ''), rich);
  node.opacity = 0;
  const say = () => {
    node.stopActionByTag(LINE_TAG);
    node.runAction(shortly(text), LINE_TAG);
  };
  const { style, text: line } = toast.contentlab;
  const letters = { font: fontOf(style.font as FontFace, 1, style.weight), text: line };
  if (rich || hasLetters(letters.font, line)) return say();
  node.stopActionByTag(LINE_TAG);
  void Promise.race([loadFonts([letters]), stage.after(PATIENCE)]).then(() => {
    if (node.isValid && toast.contentlab.text === line) say();
  });
}
export const showErrorToast = showToast;

/** What has just been won rises over the middle of the screen. */
export function showGetAwardToast(
  itemId: number,
  count: number,
  awardStyle = false,
  background?: string,
  text?: string,
  suffix?: string,
  y = 0,
): void {
  const node = resmanager.instantiate('toast', TOAST.award);
  const toast = node?.getComponent<getawardtips>('getawardtips');
  if (!node || !toast || !stage.scene) return;
  stage.scene.addChild(node, 998);
  node.setPosition(0, y);
  if (background) toast.setBgImg(background);
  toast.showToast(itemId, count, awardStyle, text, suffix);
}

/** Awards one after another, half a second apart. */
export function showAwardAction(
  awards: readonly (Pick<TCommAward, 'iawardid' | 'iawardnums'> | { id: number; num: number })[] | null | undefined,
  background?: string,
): void {
  if (!awards?.length || !stage.scene) return;
  const steps = awards.flatMap((award, i) => {
    const [id, count] = 'id' in award ? [award.id, award.num] : [award.iawardid, award.iawardnums];
    const show = call(() => showGetAwardToast(id, count, true, background));
    return i ? [delay(0.5), show] : [show];
  });
  const end = call(() => {
    mirror.bPveNormalPKAction = false;
  });
  stage.scene.runAction(sequence(...steps, end));
}

/** An attribute's gain near a point of the screen. */
export function showBuffToast(attribute: number, value: string, point: Point): void {
  const node = resmanager.instantiate('toast', TOAST.buff);
  if (!node || !stage.scene) return;
  stage.scene.addChild(node, 998);
  node.setPosition(point.x, point.y + 50);
  node.getComponent<bufftoastitem>('bufftoastitem')?.showToast(attribute, value);
  node.opacity = 0;
  node.runAction(sequence(shortly(), remove()));
}

function popPower(tip: powerctrl, then?: () => void): void {
  const { node } = tip;
  node.active = true;
  node.scale = 0.1;
  node.opacity = 0;
  node.stopAllActions();
  const play = call(() => {
    node.getComponentInChildren(ClipPlayer)?.play('power');
    then?.();
  });
  node.runAction(sequence(together(scaleTo(0.3, 1), fadeIn(0.3)), play));
}

/** The player's battle power has grown: tells it once. */
export function showPowerUpTips(): powerctrl | null {
  if (!toasts.powerCtrl?.isValid)
    toasts.powerCtrl = resmanager.instantiate('toast', TOAST.power)?.getComponent<powerctrl>('powerctrl') ?? null;
  const tip = toasts.powerCtrl;
  if (!tip || !stage.scene) return null;
  if (!tip.node.parent) stage.scene.addChild(tip.node, ABOVE_GUIDES);
  tip.node.setPosition(0, 0);
  popPower(tip);
  tip.setPowerlab();
  setUpdateTotalPower(0);
  tip.setAllAssassinsAbilityType();
  return tip;
}

/** Several attributes have grown: a tip for each, one below the other. */
export function showPowerUpTipsMulti(entries: readonly { attrNum: number; attrKey: number }[] | null | undefined): void {
  if (!entries || !stage.scene) return;
  for (const [i, { attrNum, attrKey }] of entries.entries()) {
    const tip = resmanager.instantiate('toast', TOAST.power)?.getComponent<powerctrl>('powerctrl');
    if (!tip) return;
    stage.scene.addChild(tip.node, 1);
    tip.node.setPosition(0, (entries.length / 2) * 80 - 80 * i);
    popPower(tip, () => tip.setOtherFinishedFunction(() => tip.node.destroy()));
    tip.setPowerlab(attrNum);
    tip.setAllAssassinsAbilityType(attrKey);
  }
}
