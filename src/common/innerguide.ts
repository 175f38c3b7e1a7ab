import { getDataBy1Key } from '../data/configdata';
import type { Component, Node, Point } from '../engine';
import { endLesson, noteLesson } from '../shell/lessons';
import { openPanel, panelOf } from '../shell/openpanel';
import type { PanelOwner, panelbase } from '../shell/panelbase';
import { sceneData, shell } from '../shell/shell';
import { lowerShield, raiseShield } from '../shell/shield';
import type { GuideOptions, newguide } from './newguide';

const GUIDE = 'common/newguide';
/** Seconds between two looks for what a step points at, and how many there are: it may come with a late answer. */
const [LOOK, LOOKS] = [0.2, 25];

/** A step of a lesson: a finger points at something, and what a touch there means is done for the player. */
export interface Step<Scene = unknown> {
  /** What it points at: a node, or the path of one below the scene. Where the table of guides says, without it. */
  readonly at?: string | ((scene: Scene) => Node | null | undefined);
  readonly run?: (scene: Scene) => unknown;
  /** In place of `run` where something must come of it first: `goOn` shows the next step then. False when nothing will. */
  readonly awaits?: (scene: Scene) => unknown;
  /** Passed over when there is nothing to show. */
  readonly isVain?: (scene: Scene) => boolean;
  /** Passed over when what it points at has gone: the player has done it by himself. */
  readonly fleeting?: boolean;
}
/** By the number of the guide in the tables. */
export type Lessons<Scene = unknown> = Readonly<Record<number, readonly Step<Scene>[]>>;

/** Shows one step over everything else on its owner. */
export async function openGuide(owner: PanelOwner, guideId: number, options?: GuideOptions, zIndex = 999): Promise<void> {
  noteLesson();
  const panel = await openPanel<newguide>(owner, GUIDE, guideId, options);
  if (panel) panel.node.zIndex = zIndex;
}
export const guideOn = (owner: PanelOwner): newguide | null => panelOf<newguide>(owner, GUIDE);

/** The lesson for which the player was sent into this scene, as one of `GuideSceneType`; 0 for none. */
export const lessonFor = (type: number): number =>
  (shell.SceneData.type === type && Number(sceneData<{ indeguideid?: number | null }>()?.indeguideid)) || 0;

/**
 * Leads new players through a scene, step by step:
 *
 *   readonly guide = new innerguide(this, { 24: [{ at: 'btnBuy', run: () => this.buy() }, { at: 'btnClose', run: backScene }] });
 *
 * `guide.begin(24)` starts it.
 */
export class innerguide<Scene extends Component & PanelOwner = Component & PanelOwner> implements PanelOwner {
  /** The lesson that runs or has run last, and its step on show or to come, from 1. */
  guideid = 0;
  guideStep = 0;
  protected isWaiting = false;
  private looks = 0;

  constructor(
    protected readonly scene: Scene,
    protected readonly lessons: Lessons<Scene> = {},
    private readonly how: { readonly pause?: number; readonly zIndex?: number } = {},
  ) {}

  begin(guideId: number, step = 1): void {
    Object.assign(this, { guideid: guideId, guideStep: step, isWaiting: false, looks: 0 });
    this.scene.unschedule(this.showNewGuiPanel);
    raiseShield(this.node);
    this.showNewGuiPanel();
  }
  /** What the last step has waited for has come. False when it hasn't waited. */
  goOn(): boolean {
    if (!this.isWaiting) return false;
    this.isWaiting = false;
    raiseShield(this.node);
    this.scene.scheduleOnce(this.showNewGuiPanel, this.how.pause ?? 0.2);
    return true;
  }
  /** The lesson is over, and the player still where it was given. */
  protected end(): void {}
  isShowing(): boolean {
    return guideOn(this)?.isShowing() ?? false;
  }

  protected stepAt(guideId = this.guideid, step = this.guideStep): Step<Scene> {
    return this.lessons[guideId]?.[step - 1] ?? {};
  }
  private isNext({ isVain, fleeting }: Step<Scene>): boolean {
    return !isVain?.(this.scene) && !(fleeting && !this.insideTarget()?.activeInHierarchy);
  }
  /** The step on show or to come is one of the lesson's. */
  protected get goesOn(): boolean {
    const { guideid, guideStep, lessons } = this;
    return guideStep <= Math.min(getDataBy1Key('insidenewguide', guideid).length, lessons[guideid]?.length ?? Infinity);
  }
  private isLate(): boolean {
    const isLate = Boolean(this.stepAt().at) && !this.insideTarget()?.activeInHierarchy && this.looks < LOOKS;
    this.looks = isLate ? this.looks + 1 : 0;
    return isLate;
  }
  private readonly showNewGuiPanel = (): void => {
    const { guideid } = this;
    while (!this.isNext(this.stepAt())) this.guideStep++;
    if (!this.goesOn) {
      lowerShield(this.node);
      // In another scene it may go on.
      if (!shell.ChangeScene) endLesson(guideid);
      return this.end();
    }
    if (this.isLate()) return this.scene.scheduleOnce(this.showNewGuiPanel, LOOK);
    void openGuide(this, guideid, { insideStep: this.guideStep }, this.how.zIndex);
  };

  // ---- what the panel wants of its owner

  get node(): Node {
    return this.scene.node;
  }
  isFitView(): boolean {
    return this.scene.isFitView?.() ?? false;
  }
  insideTarget(guideId?: number, step?: number): Node | null {
    const { at } = this.stepAt(guideId, step);
    return (typeof at === 'string' ? seek(this.node, at) : at?.(this.scene)) ?? null;
  }
  /** Where her words stand when the guide beauty is there already, in person. */
  speechPlace(): Point | null {
    return null;
  }
  /** The player has touched what the step pointed at. */
  onPanelRemoveEvent(_name: string): void {
    const { run, awaits, isVain } = this.stepAt(this.guideid, this.guideStep++);
    run?.(this.scene);
    // A last step that leads on has done its part, unless it knows better.
    if (!this.goesOn && !isVain) endLesson(this.guideid);
    this.isWaiting = true;
    if (!awaits || awaits(this.scene) === false) this.goOn();
  }
}

/** For steps that do something in a panel over the scene, if it is there. */
export const inPanel =
  <P>(path: string, run: (panel: P & panelbase) => unknown) =>
  (scene: PanelOwner): void => {
    const panel = panelOf<P & panelbase>(scene, path);
    if (panel) run(panel);
  };

/** The first node of that name that is shown, or one that is still to come; of `row/button`, the button below that row. */
function seek(from: Node, path: string): Node | null {
  const [name, ...rest] = path.split('/');
  const queue = from.children.filter(({ active }) => active);
  for (const node of queue) {
    if (node.name === name) return rest.length ? seek(node, rest.join('/')) : node;
    queue.push(...node.children.filter(({ active }) => active));
  }
  return from.find(path);
}
