import { innerguide, inPanel, type Lessons, lessonFor, type Step } from '../../common/innerguide';
import { getTips } from '../../data/configdata';
import { ATT_TYPE } from '../../data/constants';
import { getCurrentLv, getGuideValue, ownGenerals, setGuideValue } from '../../data/datamanager';
import { GuideSceneType, WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { GENERAL_GOLD_LVL } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { backScene } from '../../shell/navigation';
import { showToast } from '../../shell/toasts';
import { canMakePupil, findSpare, PUPIL } from '../dues';
import { Cure, Purpose } from './petdismissprivilegepanel';
import type { petsamsarascene } from './petsamsarascene';

const PAUSE = 0.2;
const PREVIEW = 'pet/petdismissprivilegepanel';

/** Somebody is picked for the first or the second place that is still open. */
const pick = (place: number): Step<petsamsarascene> => ({
  at: ({ composing }) => composing.places[composing.openPlaces[place]],
  awaits: ({ composing }) => {
    const open = composing.openPlaces[place];
    return open !== undefined && composing.pickFor(open);
  },
});

const [DISMISSING, COMPOSING] = [20, 45];
const lessons: Lessons<petsamsarascene> = {
  [DISMISSING]: [
    { at: 'decomposeselectbtn', run: (scene) => scene.showTab(Cure.Dismiss) },
    {
      at: (scene) => scene.headAt(scene.dismissing.listed.indexOf(scene.dismissing.first!)),
      run: ({ dismissing }) => dismissing.getFirstDismissItem(),
    },
    { at: 'previewbtn', run: ({ dismissing }) => dismissing.consult(Purpose.Preview) },
    { at: 'petdismissprivilegepanel', run: inPanel(PREVIEW, (panel) => panel.hide()) },
    { at: 'backbtn', run: () => backScene() },
  ],
  [COMPOSING]: [
    { at: 'woodbtn', run: (scene) => scene.filter(ATT_TYPE.ATT_WOOD) },
    {
      at: (scene) => scene.headAt(scene.findRecipe(PUPIL, GENERAL_GOLD_LVL)),
      run: (scene) => scene.chooseRecipe(PUPIL, GENERAL_GOLD_LVL),
    },
    pick(0),
    pick(1),
    { at: 'composebtn', run: ({ composing }) => composing.reqGeneralSamsara() },
  ],
};

/** Leads new players through the clinic, and shows them once where generals go home. */
export class samsaraguide extends innerguide<petsamsarascene> {
  protected override readonly lessons = lessons;
  private points = false;

  welcome(): void {
    const lesson = lessonFor(GuideSceneType.PetSamsaraFirstGuide);
    // Without enough generals for a recipe, the lesson about it is left out.
    if (lesson === COMPOSING && !canMakePupil()) return;
    if (lesson === DISMISSING) setGuideValue(WAKE_GUIDE_KEY.GUIDE_ALTAR_FIRST, 2);
    if (lesson) return this.begin(lesson);
    const isNew = getCurrentLv() <= WAKE_GUIDE_KEY.GUIDE_MAX_LV && !getGuideValue(WAKE_GUIDE_KEY.GUIDE_ALTAR_FIRST);
    this.points = isNew && ownGenerals().some(findSpare());
    if (this.points) commonprefabmanager.createClickGuide(this.scene.decomposeselectbtn, 0, 0, 1, true);
  }
  /** The player has found the place: the hint is no longer needed. */
  wake(): void {
    if (!this.points) return;
    this.points = false;
    commonprefabmanager.removeClickGuide(this.scene.decomposeselectbtn.node);
    setGuideValue(WAKE_GUIDE_KEY.GUIDE_ALTAR_FIRST, 2);
  }

  /** Somebody has been picked for a place; too few are picked again, if there are more. */
  onPicked(place: number, hasMore: boolean): void {
    if (!this.isWaiting) return;
    const { composing } = this.scene;
    if (composing.countAt(place) >= composing.needAt(place) || !hasMore) return void this.goOn();
    showToast(getTips('petnotenough'));
    this.scene.scheduleOnce(() => composing.pickFor(place), PAUSE);
  }
}
