/*
 * Opens the panels that lie over the house scene and plays the two short displays that follow a
 * change of favour or a talk. Panels are opened through openPanel, whose promise may yield
 * nothing, so what has to be set on a panel is set once it is there. Both kinds of favour raise go
 * through one popup, which is loaded on demand and kept for the next time. When a panel goes,
 * onRemoved gets its name and refreshes the parts of the house it may have changed.
 */
import { getStringValue, getTips } from '../../data/configdata';
import { getBeautyDb } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { call, delay, fadeIn, fadeOut, hide, moveBy, type Node, sequence } from '../../engine';
import { reqGetTaskListInfo } from '../../net/requestprotocol';
import { TASK_TYPE_BEAUTY_GLAMOUR_LVL } from '../../proto';
import { showCommAwardPanel } from '../../shell/factories';
import { postEffect } from '../../shell/music';
import { openPanel, panelOf } from '../../shell/openpanel';
import { resmanager } from '../../shell/resmanager';
import { showToast } from '../../shell/toasts';
import type { beautygiftgivepanel } from '../gifts/beautygiftgivepanel';
import type { giveflowerpanel } from '../gifts/giveflowerpanel';
import type { interactresultpanel } from '../gifts/interactresultpanel';
import type { opiniongradectrl } from '../gifts/opiniongradectrl';
import type { beautyfavorpanel } from './beautyfavorpanel';
import { houseconcern } from './houseconcern';

const GIFTS = 'beauty/beautygiftgivepanel';
const FLOWERS = 'beauty/giveflowerpanel';
const FAVOUR = 'beauty/beautyfavorpanel';
const RESULT = 'beauty/interactresultpanel';
const POPUP = 'beauty/opiniongrade';
/** Where the favours slide in from, and where they stay. */
const [SLIDE, FROM, HERE] = [0.4, -1280, 10];
const BANNER = 1.5;
const GUIDED = 0.2;
/** How the raise of her favour comes and goes. */
const SHOWN = { from: 0.25, for: 2.3 };

/** What the cups have done for her favour. */
export interface FavourRaise {
  readonly addValue: number;
  readonly curValue: number;
  readonly maxValue: number;
  readonly result: { readonly wineResult: number; readonly continueFavor: number } | null;
}
/** What opens over the room: gifts, flowers, the favours, what a favour has brought, and how a talk has ended. */
export class housepanels extends houseconcern {
  bannerSuccess!: Node;
  bannerFail!: Node;
  /**
   * Kept between raises and used again; withPopup builds another once this one is no longer valid.
   */
  private popup: opiniongradectrl | null = null;

  showGiftGivePanel(): void {
    const { house } = this;
    const own = getBeautyDb(house.beautyid);
    if (!own) return;
    // At level 0 the player gets a tip and no panel; without a record for her nothing happens at
    // all.
    if (own.shfavorlvl < 1) return showToast(getTips('cantgivegift'));
    void openPanel<beautygiftgivepanel>(house, GIFTS, house.beautyid).then((panel) => {
      // The id is read again after the wait, so the panel gets the beauty the house has by then.
      panel?.setBeautyID(house.beautyid);
    });
  }
  showFlowerPanel(): void {
    const { house } = this;
    void openPanel<giveflowerpanel>(house, FLOWERS, house.beautyid);
  }
  hideFlowerPanel(): void {
    // Does nothing if the panel can't be found or isn't showing.
    const panel = panelOf(this.house, FLOWERS);
    if (panel?.isShowing()) panel.hide();
  }

  /** Slides in from the left, past her. */
  showBeautyFavorPanel(beauty: number): void {
    const { house } = this;
    void openPanel<beautyfavorpanel>(house, FAVOUR).then((panel) => {
      if (!panel) return;
      panel.setBeautyID(beauty);
      const { node } = panel;
      // The block taken here is given back at the end of the slide, so the two calls must stay a
      // pair.
      house.beginBlock();
      node.stopAllActions();
      node.opacity = 255;
      // The move is relative, so the start has to be set first: from -1280 by 10 - (-1280) = 1290
      // ends at 10.
      node.x = FROM;
      node.runAction(
        sequence(
          moveBy(SLIDE, HERE - FROM, 0, 'sineOut'),
          call(() => {
            house.endBlock();
            panel.playingActionIn = false;
          }),
        ),
      );
    });
  }

  /** What a new favour gives all generals. */
  showInteractResultPanel(): void {
    const { house } = this;
    void openPanel<interactresultpanel>(house, RESULT, house.beautyid);
    // Counted from the request, not from the panel's opening.
    this.scheduleOnce(() => house.guide.goOn(), GUIDED);
  }
  hideInteractResultPanel(): void {
    const panel = panelOf(this.house, RESULT);
    if (panel?.isShowing()) panel.hide();
  }

  // ---- her favour grows

  private withPopup(fill: (popup: opiniongradectrl) => void): void {
    // Without a prefab this call ends, and the callback starts over with the same fill, unless the
    // component has gone by then.
    const prefab = resmanager.loadPrefab(POPUP, () => this.isValid && this.withPopup(fill));
    if (!prefab) return;
    if (!this.popup?.isValid) {
      this.popup = prefab().getComponent<opiniongradectrl>('opiniongradectrl');
      if (!this.popup) return;
      this.node.addChild(this.popup.node, 3);
    }
    this.popup.node.active = true;
    this.popup.node.setPosition(90, 0);
    this.popup.playAnimation();
    fill(this.popup);
    this.stepForward();
  }
  /** While she shows herself before her room, nobody stands in it. */
  private stepForward(): void {
    const { beautynode } = this.house;
    // She is back after 0.25 + 2.3 + 0.25 = 2.8 seconds.
    beautynode.runAction(sequence(fadeOut(SHOWN.from), delay(SHOWN.for), fadeIn(SHOWN.from)));
  }
  /** A round of guessing has brought them closer. */
  playFavorAction({ addValue, curValue, maxValue, result }: FavourRaise): void {
    this.withPopup((popup) => {
      popup.setValueUpData(addValue, curValue, maxValue);
      popup.createNpc(this.house.beautyid);
      popup.setFingerGuessResult(result);
    });
  }
  createFavorLevelUpAction(): void {
    const { house } = this;
    const own = getBeautyDb(house.beautyid);
    this.withPopup((popup) => {
      // The record already holds the new level, so a rise to 2 is shown as 1 to 2.
      if (own) popup.setLevelUpData(own.shfavorlvl - 1, own.shfavorlvl);
      popup.createNpc(house.beautyid);
    });
    postEffect(`beautysound_${getStringValue('beautybase', house.beautyid, 'lvup_sound')}`);
    if (house.isNewGuide) this.scheduleOnce(() => house.setIsGuideBeautyLvUp(false), 5);
  }

  /** How a talk from heart to heart has ended, on a sash before her. */
  showInteractionResult(success: boolean): void {
    const { house, bannerSuccess, bannerFail } = this;
    // Both sashes are stopped and hidden first, so a leftover action can't hide the new one too
    // early.
    for (const banner of [bannerSuccess, bannerFail]) {
      banner.stopAllActions();
      banner.active = false;
    }
    // Red points are looked at anew before the sash has gone.
    const awards = success && house.hasnewevent ? (getUserDb('commawardList') ?? []) : [];
    // Runs last, after the 1.5 seconds and hide(), with the awards as they were read before the
    // wait.
    const told = call(() => {
      if (awards.length) void showCommAwardPanel(awards);
      house.manageRedPoint();
    });
    const banner = success ? bannerSuccess : bannerFail;
    banner.active = true;
    banner.runAction(sequence(delay(BANNER), hide(), told));
  }

  // ---- what follows when they close

  onRemoved(name: string): void {
    // Names come without the folder, so the path constants above wouldn't match here.
    const { house } = this;
    if (name === 'beautygiftgivepanel') {
      if (house.bOut) house.sidelist?.showPanel(house.beautyid, 'beautyhousescene');
      house.info.refresh(house.beautyid, true);
      house.info.refreshFetterRedPoint();
      this.askCharmTasks();
    } else if (name === 'mainactivitypanel') this.askCharmTasks();
    else if (name === 'dialawardpanel' && house.isNewGuide) {
      house.showInfoPanel();
      house.guide.goOn();
    } else if (name === 'beautyenergyexchangepanel') house.energy.takeClock();
  }
  private askCharmTasks(): void {
    // Tasks are requested only while isCharmDay holds.
    if (this.house.isCharmDay) reqGetTaskListInfo(TASK_TYPE_BEAUTY_GLAMOUR_LVL);
  }
}
