import { innerguide, type Lessons, type Step } from '../../common/innerguide';
import { canDrawForNothing, mirror } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import type { Point } from '../../engine';
import { reqLookRedDot } from '../../net/requestprotocol';
import { LOTTERY_ADVANCED_WANTED, LOTTERY_PRIMARY_WANTED, RED_DOT_TYPE_NEW_ROLE } from '../../proto';
import { backScene } from '../../shell/navigation';
import { panelOf } from '../../shell/openpanel';
import { sceneData, shell } from '../../shell/shell';
import type { drawgeneral1 } from './drawgeneral1';
import type { wantedscene } from './wantedscene';

/** Seconds for which a new player just looks at whom he has found. */
const WONDER = 3;
/** Distance of the guide's speech bubble above the buttons. */
const WORDS = 80;

/** The lesson must not cost the player jade: without a ticket for this draw it is skipped. */
const isOut = (kind: number): boolean => !canDrawForNothing(kind);

/** A poster is torn: the next step waits until the player has seen the result. */
const tear = (kind: number): Step<wantedscene> => ({
  isVain: () => isOut(kind),
  at: ({ walls }) => walls[kind - 1].sheet,
  awaits: (scene) => {
    scene.movePaperToCenter(kind);
    scene.guide.newguideCannothide = true;
  },
});
const golden = tear(LOTTERY_ADVANCED_WANTED);

const revealOf = (scene: wantedscene) => panelOf<drawgeneral1>(scene, 'wantedscene/drawgeneral1');
const isAlone = (scene: wantedscene): boolean => !revealOf(scene)?.isShowing();
const again: Step<wantedscene> = {
  isVain: (scene) => isAlone(scene) || isOut(LOTTERY_ADVANCED_WANTED),
  at: (scene) => revealOf(scene)?.btnAgain.node,
  awaits: (scene) => (revealOf(scene) ? revealOf(scene)!.oneMoreTime() : false),
};
const close: Step<wantedscene> = {
  isVain: isAlone,
  at: (scene) => revealOf(scene)?.btnConfirm.node,
  run: (scene) => revealOf(scene)?.hide(),
};
const back: Step<wantedscene> = {
  at: 'btnClose',
  run: () => {
    // After the draw, the lesson goes on with the campaign.
    mirror.guidepve = true;
    backScene();
  },
};

const lessons: Lessons<wantedscene> = {
  16: [tear(LOTTERY_PRIMARY_WANTED)],
  17: [{}, golden],
  29: [golden, again, close, back],
  30: [golden, close, back],
  40: [golden],
};

/** Shows a new player how posters are torn. */
export class drawguide extends innerguide<wantedscene> {
  protected override readonly lessons = lessons;
  isNewguide = false;
  /** A tap beside the sheet doesn't put it back. */
  newguideCannothide = false;

  constructor(scene: wantedscene) {
    // Above the sheets and whom they bring.
    super(scene, lessons, { zIndex: 1999 });
  }

  welcome(): void {
    const data = shell.SceneData.type === GuideSceneType.WantedFirstGuide ? sceneData<{ indeguideid?: number }>() : null;
    const wanted = Number(data?.indeguideid);
    if (!data || !wanted) return;
    this.isNewguide = true;
    // A number of three or four digits is a guide and its step: 2803 is step 3 of guide 28.
    const [lesson, step] = wanted < 100 ? [wanted, 1] : [Math.floor(wanted / 100), wanted % 100];
    data.indeguideid = lesson;
    const begin = () => this.begin(lesson, step);
    // The server learns that somebody new is here; whoever has nothing to tear waits for what it may give him.
    const waiting = this.stepAt(lesson, step).isVain?.(this.scene) ?? false;
    reqLookRedDot(RED_DOT_TYPE_NEW_ROLE, ['1'], undefined, { waiting, onDone: () => waiting && begin() });
    if (!waiting) begin();
  }

  /** While a new general is presented, the guide herself stays away: only her speech bubble appears, above the buttons. */
  override speechPlace(): Point | null {
    const panel = revealOf(this.scene);
    if (!panel?.isShowing()) return null;
    const [{ x, width }, { y, height }] = [panel.btnConfirm, panel.btnAgain].map(({ node }) => node.worldBox());
    return this.node.toNode({ x: x + width, y: y + height + WORDS });
  }

  /** The lesson goes on when the player has had a good look. */
  onResult(panel: drawgeneral1): void {
    this.newguideCannothide = false;
    const hasMore = lessons[this.guideid]?.[this.guideStep - 1] !== undefined;
    if (!this.isWaiting || !hasMore) return;
    panel.isTaught = true;
    this.scene.scheduleOnce(() => {
      panel.isTaught = false;
      panel.showButtons();
      this.goOn();
    }, WONDER);
  }
}
