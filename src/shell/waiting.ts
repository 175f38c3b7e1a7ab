import { Component, type Label, type Node } from '../engine';
import { loadPrefab } from '../resources';
import { resmanager } from './resmanager';
import { getPersistRootComponent, shell } from './shell';

const SHOW_DELAY = 1;
const LONGEST = 10;

/** The sign of a slow request. It stands above the scenes and outlives them. */
export const waiting = {
  Waiting: null as Node | null,
  /** Wanted: on the screen, or about to be. */
  WaitingIsShow: false,
  /** Number of requests so far; only the latest may bring the sign up. */
  WaitingIndex: 0,
  GB_NODE_WAIT_PROGRESS: null as Node | null,
};

/** Asks for the sign, at once or when the answer takes longer than a second. */
export function showWaiting(immediate = false): void {
  if (!waiting.Waiting?.isValid) waiting.Waiting = resmanager.instantiate('waiting');
  const index = ++waiting.WaitingIndex;
  waiting.WaitingIsShow = true;
  const appear = () => {
    if (!waiting.WaitingIsShow || index !== waiting.WaitingIndex) return;
    const { PersistRootNode: root } = shell;
    if (root && waiting.Waiting && waiting.Waiting.parent !== root) root.addChild(waiting.Waiting);
    // If the indicator has been asked for again meanwhile, it stays.
    const expire = () => index === waiting.WaitingIndex && hideWaiting();
    const persistroot = getPersistRootComponent();
    if (persistroot) persistroot.scheduleOnce(expire, LONGEST);
    else setTimeout(expire, LONGEST * 1000);
  };
  if (immediate) appear();
  else getPersistRootComponent()?.scheduleOnce(appear, SHOW_DELAY);
}

export function hideWaiting(): void {
  if (waiting.Waiting?.isValid) waiting.Waiting.removeFromParent();
  waiting.WaitingIsShow = false;
}

/** A percentage, or a word in its place. */
export class waitprogress extends Component {
  lblProgress!: Label;
  percent = 0;

  setPercent(fraction: number): void {
    this.percent = Math.min(1, fraction);
    this.setPercentLabel(`${Math.round(this.percent * 100)}%`);
  }
  getPercent(): number {
    return this.percent;
  }
  showPercentLabel(visible: boolean): void {
    this.lblProgress.node.active = visible;
  }
  setPercentLabel(text: string): void {
    this.lblProgress.text = text;
  }
}

/** Hands over the progress sign of the scene, which adds it to itself. */
export function createWaitProgress(onReady?: (node: Node) => void): void {
  if (!onReady) return;
  const node = waiting.GB_NODE_WAIT_PROGRESS;
  if (node?.isValid) {
    node.getComponent(waitprogress)?.showPercentLabel(true);
    return onReady(node);
  }
  void loadPrefab('prefabs/waitprogress').then((build) => {
    waiting.GB_NODE_WAIT_PROGRESS = build();
    onReady(waiting.GB_NODE_WAIT_PROGRESS);
  });
}
