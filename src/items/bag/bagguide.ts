/*
 * Guides a player through the bag in two ways: a finger on the use button, and a lesson of steps
 * run by the base class. welcome schedules both after a short delay, and both depend on the thing
 * that is chosen in the list. The lesson's first step takes the finger away before it opens the
 * compose panel, on which the next steps work.
 */
import { innerguide, inPanel, lessonFor } from '../../common/innerguide';
import { getCurrentLv, getGuideValue, setGuideValue } from '../../data/datamanager';
import { GuideSceneType, WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { canMakeOf, recipeOf } from '../recipes';
import type { bagscene } from './bagscene';
import type { itemcomposepanel } from './itemcomposepanel';

/** Seconds until the scene has settled and can be pointed at. */
const SETTLED = 0.3;
/** The lesson about putting things together. */
const LESSON = 19;
const GAINS = 'luckdial/dialawardpanel';

/** Shows new players how keepsakes are put together, and where things are used for the first time. */
export class bagguide extends innerguide<bagscene> {
  /**
   * True while the finger is up, so that forgetFinger does nothing when none was shown.
   */
  private isPointing = false;

  welcome(): void {
    const { scene: bag } = this;
    bag.scheduleOnce(() => this.point(), SETTLED);
    const lesson = lessonFor(GuideSceneType.BagFirstGuide);
    // Whoever has put everything together by himself has learned it.
    const { chosen } = bag.list;
    // The compose lesson needs a chosen thing that can be made right now; any other lesson starts
    // regardless.
    if (!lesson || (lesson === LESSON && !(chosen && canMakeOf(chosen.itemCF)))) return;
    bag.scheduleOnce(() => this.begin(lesson), SETTLED);
  }

  // ---- a finger on the use button

  private point(): void {
    const isNew = getCurrentLv() <= WAKE_GUIDE_KEY.GUIDE_MAX_LV && !getGuideValue(WAKE_GUIDE_KEY.GUIDE_BAG_FIRST);
    const { chosen } = this.scene.list;
    // A thing without a recipe passes at once; one with a recipe must have enough parts.
    const isPossible = chosen !== null && (!recipeOf(chosen.itemCF) || canMakeOf(chosen.itemCF));
    this.isPointing = isNew && isPossible;
    if (this.isPointing) commonprefabmanager.createClickGuide(this.scene.card.btnUse.node, 0, 0, 1, true);
  }
  forgetFinger(): void {
    if (!this.isPointing) return;
    this.isPointing = false;
    commonprefabmanager.removeClickGuide(this.scene.card.btnUse.node);
    // Stored when the finger goes, not when it appears, so a finger that was never taken away can
    // come again on a later visit.
    setGuideValue(WAKE_GUIDE_KEY.GUIDE_BAG_FIRST, true);
  }

  // ---- the lesson

  private get composing(): itemcomposepanel | null {
    return this.scene.composing;
  }
  /**
   * The places are functions because the compose panel doesn't exist until the first step has
   * opened it.
   */
  protected override readonly lessons = {
    [LESSON]: [
      { at: () => this.scene.card.btnUse.node, run: () => this.openCompose() },
      {
        at: () => this.composing?.selectCountCtrl.btnmax,
        run: () => this.composing?.selectCountCtrl.onBtnClickMax(undefined, true),
      },
      { at: () => this.composing?.btnCompose.node, awaits: () => this.compose() },
      { run: inPanel(GAINS, (panel) => panel.hide()) },
      { at: 'closebtn', run: () => this.scene.leave() },
    ],
  };
  private openCompose(): void {
    this.forgetFinger();
    const { chosen } = this.scene.list;
    if (chosen) this.scene.openCompose(chosen.itemCF);
  }
  private compose(): void {
    const { chosen } = this.scene.list;
    // The count comes from the panel, where the step before has set it to the maximum.
    if (chosen && this.composing) this.scene.reqCompose(chosen.itemCF, this.composing.selectCountCtrl.current);
  }
}
