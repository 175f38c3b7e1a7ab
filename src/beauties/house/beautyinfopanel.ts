/*
 * Keeps one of four tabs open for the beauty at hand. A tap goes through onBtnClick, which may
 * refuse it, to switchTab, which chooses, and on to showInfoPanel, which fills the tab and tells
 * the scene by events. Two of the panels are there from the start; the other two are fetched
 * through latecomers, so whatever concerns them runs in callbacks that may come later. The fields
 * tab and beauty say what should be seen, and show() has to set them before anything else makes
 * sense.
 */
import { getTips } from '../../data/configdata';
import { getBeautyDb } from '../../data/datamanager';
import { postEvent, registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type ClickEvent, Component, type Node, type Toggle } from '../../engine';
import { latecomer } from '../../generals/scene/latecomer';
import { resmanager } from '../../shell/resmanager';
import { showToast } from '../../shell/toasts';
import { canSew, costumesOf, pictureOf } from '../own/costumes';
import type { Host } from './beautydescriptioninfotemplate';

/**
 * The numbers double as indices into toggles, infopanel and nodeToggleEffect, so their order must
 * match those lists. None lies above the range that switchTab accepts and can only be set
 * directly.
 */
const Tab = { Description: 0, Destiny: 1, Skin: 2, Fetter: 3, None: 4 } as const;
/** A step of the guides at which the player has to wipe. */
const WIPING = 3;

/** The house, as far as the tabs ask it for something. */
export interface InfoOwner extends Host {
  readonly isNewGuide?: boolean;
  readonly guideStep?: number;
}
interface InfoTab extends Component {
  showPanel(owner: InfoOwner | null, beauty: number): void;
}
/**
 * The optional methods are reached with ?., so a panel that lacks one simply ignores the request.
 */
interface SkinTab extends InfoTab {
  setGuideMode?(guided: boolean): void;
  setDuration?(animated: boolean): void;
  managerListXPos?(index: number): void;
  setCurData?(index: number): void;
  reqCompose?(): void;
  reqChangeBeautySkin?(): void;
}
interface FetterTab extends InfoTab {
  setIsGuideBeautyLvUp?(guided: boolean): void;
  manageRedPoint?(refresh: boolean): void;
}

/** All about her on one sheet: who she is, her bonds, her dresses, and the talk from heart to heart. */
export class beautyinfopanel extends Component {
  beautyTab!: Node;
  toggles!: Toggle[];
  /** Description and destiny; the others come when they are wanted. */
  infopanel!: readonly [InfoTab, InfoTab];
  /** Petals that drift over the chosen tab. */
  nodeToggleEffect!: Node[];
  /** Where those others come in. */
  holder!: Node;

  private owner: InfoOwner | null = null;
  private beauty = 0;
  private tab: number = Tab.None;
  private isGuideBeautyLvUp = false;

  private readonly skins = new latecomer<SkinTab>('beauty/beautyskintemplate', 'beautyskintemplate', () => this.holder);
  private readonly fetter = new latecomer<FetterTab>('beauty/fetterpanel', 'fetterpanel', () => this.holder);

  override onLoad(): void {
    registeNotificationCenter(userEvent.clickbeautyother, this.onOther, this);
    registeNotificationCenter(userEvent.favorupdate, this.manageRedPoint, this);
  }
  private onOther({ data }: { data: number }): void {
    this.refresh(data);
    this.manageRedPoint();
  }

  /**
   * Starts afresh, also for the same beauty. The tab goes back to None because switchTab ignores a
   * tab that is already open; without it a second show() would leave the description hidden. The
   * guide flag is cleared here, so setGuideBeautyData has to come after show().
   */
  show(owner: InfoOwner, beauty: number): void {
    this.hideTab();
    this.isGuideBeautyLvUp = false;
    this.owner = owner;
    this.beauty = beauty;
    this.node.active = true;
    this.tab = Tab.None;
    this.switchTab(Tab.Description);
    this.manageRedPoint();
    this.scheduleOnce(this.loadLabelEffect, 1);
  }
  private readonly loadLabelEffect = (): void => {
    resmanager.loadPrefabAsyn('effect/scene/red_label', (prefab) => {
      // The prefab may arrive after the panel is destroyed, or after an earlier show() has already
      // placed the petals. All places are filled together, so looking at the first is enough.
      if (!this.isValid || this.nodeToggleEffect[0].children.length) return;
      for (const place of this.nodeToggleEffect) place.addChild(prefab());
    });
  };
  /**
   * Does nothing for the same beauty unless forced. A beauty of 0 keeps the present one and only
   * redraws her, and before the first tab is open the id is stored without drawing.
   */
  refresh(beauty: number, force = false): void {
    if (!force && beauty === this.beauty) return;
    this.beauty = beauty || this.beauty;
    if (this.tab !== Tab.None) this.showInfoPanel();
  }

  // ---- tabs

  private hideTab(): void {
    for (const panel of [...this.infopanel, this.skins.panel, this.fetter.panel]) if (panel) panel.node.active = false;
  }
  switchTab(tab: number): void {
    if (tab === this.tab || tab < Tab.Description || tab > Tab.Fetter) return;
    const late = tab === Tab.Skin ? this.skins : tab === Tab.Fetter ? this.fetter : null;
    if (late && !late.exists) {
      // The tab has not changed yet, so this puts the tapped toggle back to the sheet that is
      // still open.
      this.mark();
      return showToast(getTips('temporarynotopen'));
    }
    this.hideTab();
    this.tab = tab;
    this.showInfoPanel();
    this.beautyTab.active = tab !== Tab.Fetter;
    // On the fetter tab the petals are left as they were.
    if (tab < Tab.Fetter) for (const [i, place] of this.nodeToggleEffect.entries()) place.active = i === tab;
  }
  /** The bar shows which sheet lies on top. */
  private mark(): void {
    for (const [i, toggle] of this.toggles.entries()) toggle.checked = i === this.tab;
  }
  /**
   * Also runs when only the beauty changes, so the events at its end can repeat the same tab.
   */
  private showInfoPanel(): void {
    const { tab } = this;
    this.mark();
    const reveal = (panel: InfoTab) => {
      // Another one may have been chosen while it was loading.
      if (tab !== this.tab) return;
      panel.node.active = true;
      panel.showPanel(this.owner, this.beauty);
    };
    if (tab === Tab.Skin) this.skins.with(reveal);
    else if (tab === Tab.Fetter)
      this.fetter.with((panel) => {
        reveal(panel);
        if (this.isGuideBeautyLvUp) panel.setIsGuideBeautyLvUp?.(true);
      });
    else reveal(this.infopanel[tab as 0 | 1]);
    // What she has tried on stays in the wardrobe.
    const skinname = pictureOf(getBeautyDb(this.beauty)?.shskinid ?? 0);
    // Sends the picture of the dress on her record, or the one for id 0 if she has no record.
    if (tab !== Tab.Skin) postEvent(userEvent.beautychangeskin, { skinname, showeffect: false });
    postEvent(userEvent.toggleChange, tab);
  }

  onBtnClick(event: ClickEvent): void {
    const at = this.toggles.findIndex(({ node }) => node === event.target);
    if (at < 0) return;
    // The guide for raising her is asked first, then the wiping step; an empty refusal lets the
    // tap through to switchTab.
    const refusal = this.isGuideBeautyLvUp
      ? 'talkbeautytip'
      : this.owner?.isNewGuide && this.owner.guideStep === WIPING
        ? 'sliderightzone'
        : '';
    if (!refusal) return this.switchTab(at);
    this.mark();
    showToast(getTips(refusal));
  }

  // ---- what the house does with them

  isFetterTab(): boolean {
    return this.tab === Tab.Fetter;
  }
  switchTab2Fetter(): void {
    this.switchTab(Tab.Fetter);
  }
  refreshFetterRedPoint(): void {
    if (this.isFetterTab()) this.fetter.panel?.manageRedPoint?.(true);
  }
  setGuideBeautyData(): void {
    // Set before the switch, because the callback in showInfoPanel reads it when the panel is
    // ready.
    this.isGuideBeautyLvUp = true;
    this.switchTab2Fetter();
  }
  setIsGuideBeautyLvUp(guided: boolean): void {
    this.isGuideBeautyLvUp = guided;
  }
  switchTab2Skin(guided: boolean): void {
    this.switchTab(Tab.Skin);
    this.skins.with((panel) => panel.setGuideMode?.(guided));
  }
  selectSecondSkin(): void {
    this.skins.with((panel) => {
      // Turned off before the list is moved to index 2, so that the order of these calls matters.
      panel.setDuration?.(false);
      panel.managerListXPos?.(2);
      panel.setCurData?.(2);
    });
  }
  activeSecondSkin(): void {
    this.skins.with((panel) => panel.reqCompose?.());
  }
  saveSecondSkin(): void {
    this.skins.with((panel) => panel.reqChangeBeautySkin?.());
  }

  /** A dress of hers could be sewn from what is in the bag. */
  checkNewSkin(): boolean {
    // Stops at the first dress that can be sewn; with no dresses the answer is false.
    return costumesOf(this.beauty).some(canSew);
  }
  /** Has the red points looked at anew. */
  manageRedPoint(): void {
    postEvent(userEvent.pulse);
  }
}
