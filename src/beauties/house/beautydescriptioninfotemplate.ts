/*
 * Fills the page about one beauty with her description, her gains, her dresses and whichever of
 * three steps her favour has reached. showPanel remembers owner and beauty for the later clicks,
 * then runs showStep before markGuess, because the latter reads which step node is active. Clicks
 * go to the owner, whose methods may be absent, or out as events.
 */
import { costumeMedal } from '../../art/visits';
import { getStringValue, getTips } from '../../data/configdata';
import { getBeautyDb, getCurrentEnergy, getCurrentLv, getGuideValue, setGuideValue } from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type ClickEvent, Component, type Label, type Node, type Sprite } from '../../engine';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { glamouritem } from '../gifts/glamouritem';
import { pictureOf } from '../own/costumes';
import { type Gain, showGains } from './gains';

/** The owner's part in it; a panel elsewhere may lack them. */
export interface Host {
  changeToInteract?(): void;
  showFlowerPanel?(): void;
}

const GUIDE_BEAUTY = 30005;
/**
 * These are indexes into steplist, so the nodes there have to keep this order.
 */
const Step = { Fond: 0, Ready: 1, Close: 2 } as const;

/** Who she is, what she gives, how far courting her has come, and what she could wear. */
export class beautydescriptioninfotemplate extends Component {
  lblIntroduce!: Label;
  lblAbility!: Gain[];
  /** Growing fond; ready for more; and from then on her charms. */
  steplist!: Node[];
  progressBar!: progressbar;
  lblFavor!: Label;
  btnFingerGuess!: Node;
  btnGiveFlower!: Node;
  glamours!: glamouritem[];
  /** Her dresses; a tap lets her try one on. */
  costumes!: Sprite[];

  private owner: Host | null = null;
  private beauty = 0;
  /**
   * Whether the finger is on the button now, so that it is added and removed only when that
   * changes.
   */
  private isMarked = false;

  showPanel(owner: Host | null, beauty: number): void {
    this.owner = owner;
    this.beauty = beauty;
    this.lblIntroduce.text = getStringValue('beautybase', beauty, 'beauty_desc');
    showGains(this.lblAbility, beauty, 'activate_attr');
    for (const [i, costume] of this.costumes.entries()) costume.picture = costumeMedal(beauty, pictureOf(i));
    this.showStep();
    this.markGuess();
  }

  private showStep(): void {
    const own = getBeautyDb(this.beauty);
    const [favour, needed] = [own?.ifavor ?? 0, Number.parseInt(getStringValue('beautybase', this.beauty, 'favor'), 10) || 0];
    // A favour level of 1 or more settles it, whatever the points. Below that, with 100 needed, 99
    // points give Fond and 100 give Ready. A need that can't be read counts as 0, which gives
    // Ready at once.
    const step = own?.shfavorlvl ? Step.Close : favour < needed ? Step.Fond : Step.Ready;
    for (const [i, node] of this.steplist.entries()) node.active = i === step;
    this.lblFavor.text = getTips(step === Step.Close ? 'glamourattribute' : 'lingeringcondition');
    if (step === Step.Fond) this.progressBar.setMaxAndCurrent(needed, favour, true);
    if (step !== Step.Close) return;
    // Cells are filled only in the last step; in the others their node is hidden.
    for (const [i, cell] of this.glamours.entries()) cell.setGlamourDB(this.beauty, own?.vglamourdb[i]);
  }

  /** A finger shows newcomers how to begin with somebody else than their guide, while she would play. */
  private markGuess(): void {
    const isNew = getCurrentLv() <= WAKE_GUIDE_KEY.GUIDE_MAX_LV && !getGuideValue(WAKE_GUIDE_KEY.GUIDE_FIRST_BEAUTY_GUESS);
    // Reads what showStep has just set, so it would judge by the previous beauty if it ran
    // earlier.
    const plays = getBeautyDb(this.beauty) !== null && this.steplist[Step.Fond].active && getCurrentEnergy() > 0;
    const isDue = isNew && plays && this.beauty !== GUIDE_BEAUTY;
    // Without this, showing the page again would put a second finger on the button.
    if (isDue === this.isMarked) return;
    this.isMarked = isDue;
    if (isDue) commonprefabmanager.createClickGuide(this.btnFingerGuess, 0, 0, 1, true);
    else commonprefabmanager.removeClickGuide(this.btnFingerGuess);
  }
  private guess(): void {
    if (this.isMarked) {
      this.isMarked = false;
      commonprefabmanager.removeClickGuide(this.btnFingerGuess);
      // From here on isNew is false, so the finger doesn't come back for any beauty.
      setGuideValue(WAKE_GUIDE_KEY.GUIDE_FIRST_BEAUTY_GUESS, true);
    }
    this.owner?.changeToInteract?.();
  }

  onBtnClick(event: ClickEvent): void {
    const { name } = event.target;
    if (name === 'btnDetail') postEvent(userEvent.showBeautyFavorPanel, this.beauty);
    else if (name === 'btnFingerGuess') this.guess();
    else if (name === 'giveflowerbtn') this.owner?.showFlowerPanel?.();
    else if (name.startsWith('skin')) {
      // The digits after 'skin' are the same index that showPanel uses for the pictures: 'skin2'
      // gives pictureOf(2), the dress in costumes[2].
      const skinname = pictureOf(Number(name.slice(4)));
      postEvent(userEvent.beautychangeskin, { skinname, showeffect: true });
    }
  }
}
