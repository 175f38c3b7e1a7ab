import type { newguide } from '../../common/newguide';
import { getDataBy1Key, getStringValue, getTips } from '../../data/configdata';
import { ATT_TYPE } from '../../data/constants';
import { getCurrentLv, getGuideValue, setGuideValue } from '../../data/datamanager';
import { GuideSceneType, WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { Component, type Node } from '../../engine';
import { GENERAL_GOLD_LVL } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { backScene } from '../../shell/navigation';
import { openPanel, panelOf } from '../../shell/openpanel';
import { sceneData, shell } from '../../shell/shell';
import { showToast } from '../../shell/toasts';
import { canCompose } from '../dues';
import { Cure } from './petdismissprivilegepanel';
import type { petsamsarascene } from './petsamsarascene';

const GUIDE = 'common/newguide';
const ON_TOP = 999;
const PAUSE = 0.2;
/** The one whom a guide has made; he is gold then. */
const PUPIL = 20_097;

/** Does a step for the player; true when the next one waits for what comes of it. */
type Step = (scene: petsamsarascene) => unknown;
const pick =
  (place: number): Step =>
  (scene) => {
    const open = scene.composing.openPlaces[place];
    if (open === undefined) return false;
    scene.composing.pickFor(open);
    return true;
  };

const [DISMISSING, COMPOSING] = [20, 45];
/** What the steps of each guide do, in their order. */
const guides: Readonly<Record<number, readonly Step[]>> = {
  [DISMISSING]: [
    (scene) => scene.showTab(Cure.Dismiss),
    (scene) => scene.dismissing.getFirstDismissItem(),
    (scene) => {
      scene.reqGeneralDismiss();
      return true;
    },
    () => void commpanelmanager.hidePveTrophyPanel(),
    () => backScene(),
  ],
  [COMPOSING]: [
    (scene) => scene.filter(ATT_TYPE.ATT_WOOD),
    (scene) => scene.chooseRecipe(PUPIL, GENERAL_GOLD_LVL),
    pick(0),
    pick(1),
    (scene) => scene.composing.reqGeneralSamsara(),
  ],
};

/** The buttons that they are about. */
const buttons: Readonly<Record<number, readonly string[]>> = {
  [DISMISSING]: ['decomposeselectbtn', '', 'dismissbtn', '', 'backbtn'],
  [COMPOSING]: ['woodbtn', '', '', '', 'composebtn'],
};

/** Leads new players through the clinic, and shows them once where generals go home. */
export class samsaraguide extends Component {
  /** Where generals are dismissed. */
  decomposeselectbtn!: Node;
  private guideid = 0;
  private guideStep = 0;
  private points = false;

  private get scene(): petsamsarascene {
    return this.getComponent<petsamsarascene>('petsamsarascene')!;
  }

  begin(): void {
    const { enable, type } = shell.SceneData;
    const wanted = enable && type === GuideSceneType.PetSamsaraFirstGuide ? sceneData<{ indeguideid?: number }>() : null;
    // Whoever has nobody to give looks around by himself.
    const made = getStringValue('petquality', 1000 * PUPIL + GENERAL_GOLD_LVL, 'spe_cost_item');
    if (wanted?.indeguideid === COMPOSING && !canCompose(made)) return;
    if (wanted?.indeguideid) {
      Object.assign(this, { guideid: wanted.indeguideid, guideStep: 1 });
      return this.show();
    }
    this.points = getCurrentLv() <= WAKE_GUIDE_KEY.GUIDE_MAX_LV && !getGuideValue(WAKE_GUIDE_KEY.GUIDE_ALTAR_FIRST);
    if (this.points) commonprefabmanager.createClickGuide(this.decomposeselectbtn, 0, 0, 1, true);
  }
  /** He has found it. */
  wake(): void {
    if (!this.points) return;
    this.points = false;
    commonprefabmanager.removeClickGuide(this.decomposeselectbtn);
    setGuideValue(WAKE_GUIDE_KEY.GUIDE_ALTAR_FIRST, 2);
  }

  // ---- step by step

  private readonly show = (): void => {
    if (this.guideStep > getDataBy1Key('insidenewguide', this.guideid).length) return;
    void openPanel<newguide>(this.scene, GUIDE, this.guideid, { insideStep: this.guideStep }).then((panel) => {
      if (panel) panel.node.zIndex = ON_TOP;
    });
  };
  /** The player has touched what the step pointed at. */
  follow(): void {
    if (!this.guideid || !panelOf(this.scene, GUIDE)) return;
    const waits = guides[this.guideid]?.[this.guideStep - 1]?.(this.scene);
    this.guideStep++;
    if (waits !== true) this.scheduleOnce(this.show, PAUSE);
  }
  /** What the last step waited for has happened. */
  advance(): void {
    if (this.guideid) this.scheduleOnce(this.show, PAUSE);
  }
  /** Somebody has been picked for a place; too few are picked again, if there are more. */
  onPicked(place: number, hasMore: boolean): void {
    if (!this.guideid) return;
    const { composing } = this.scene;
    if (composing.countAt(place) >= composing.needAt(place) || !hasMore) return this.advance();
    showToast(getTips('petnotenough'));
    this.scheduleOnce(() => composing.pickFor(place), PAUSE);
  }
  /** Where the finger points; where the table says when nothing is named. */
  targetOf(step: number): Node | null {
    const { scene, guideid } = this;
    const { composing, dismissing } = scene;
    if (guideid === COMPOSING) {
      if (step === 2) return scene.headAt(scene.findRecipe(PUPIL, GENERAL_GOLD_LVL));
      if (step === 3 || step === 4) return composing.places[composing.openPlaces[step - 3]] ?? null;
    } else if (step === 2 && dismissing.first) return scene.headAt(dismissing.listed.indexOf(dismissing.first));
    return scene.node.find(buttons[guideid]?.[step - 1] ?? '');
  }
}
