/*
 * Shows the held kite's progress along a drawn way and the chests on it. Opening the panel labels
 * the chests, decides whether sharing is allowed and sets the mark walking; a tap on a chest
 * previews its gift. Chests and `treasures()` belong together by index, so both have to keep the
 * same order.
 */
import { getGiftMsgCF } from '../../data/configdata';
import { CommAwardType } from '../../data/constants';
import { isOwnZoneIdUin } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type Button, type ClickEvent, type Label, moveTo, type Node, sequence } from '../../engine';
import { SHARE_CHANNEL_CROSS, SHARE_CHANNEL_LEAGUE } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { makeCommAward } from '../../shell/factories';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { shareKite } from './flygledeplatformscenecommon';
import { heldKite, isOwn, treasures } from './kites';
import { movesAlong, route, wayOf } from './route';

/** Seconds for a unit of the way. */
const PACE = 0.01;

/** The ruined city above the clouds: how far the kite has come, and which chests wait there. */
export class flygledemysterycastle extends panelbase {
  override bHideClickOut = true;
  /** Each with the score at which it is reached. */
  boxes!: readonly { readonly node: Node; readonly lblNum: Label }[];
  btnShare!: Button;
  nodeShareType!: Node;
  positionMark!: Node;
  lblPosition!: Label;

  override show(father: PanelOwner | null): void {
    super.show(father);
    const kite = heldKite();
    const known = treasures();
    // A chest without a treasure keeps the text that it had.
    for (const [i, { lblNum }] of this.boxes.entries()) if (known[i]) lblNum.text = String(known[i].threshold);
    const aboard = Object.values(kite?.mplayer ?? {}).some(({ izoneid, suin }) => isOwnZoneIdUin(izoneid, suin));
    // Sharing is for the kite's owner and for players with somebody of their own aboard.
    this.btnShare.interactable = kite !== null && (isOwn(kite) || aboard);
    this.nodeShareType.active = false;
    this.restartMoving();
  }

  /** Walks from the beginning of the way to where the score has brought the kite. */
  restartMoving(): void {
    const score = heldKite()?.itotalscore ?? 0;
    const thresholds = treasures().map(({ threshold }) => threshold);
    // Each leg takes time by its length, so the pace stays even: a leg of 300 lasts 3 seconds.
    const moves = movesAlong(wayOf(score, thresholds)).map(({ x, y, length }) => moveTo(PACE * length, x, y));
    this.lblPosition.text = String(score);
    // An earlier walk may still be running and would pull the mark away from the start.
    this.positionMark.stopAllActions();
    this.positionMark.setPosition(...route[0]);
    // With no legs to walk the mark stays at the start, and no empty sequence is made.
    if (moves.length) this.positionMark.runAction(sequence(...moves));
  }

  private previewBox(index: number): void {
    // An index without a treasure asks for gift 0; when no gift is found, nothing opens.
    const gift = getGiftMsgCF(treasures()[index]?.gift ?? 0);
    if (!gift) return;
    const awards = gift.vaward.map(({ iid, ivalue }) => makeCommAward(iid, ivalue));
    void commpanelmanager
      .showCommonAwardPanel(this, CommAwardType.Preview, null, { awards })
      .then((panel) => panel?.setTitle(gift.stitle));
  }

  private readonly hideTypes = (): void => void (this.nodeShareType.active = false);
  protected override readonly taps: Taps = {
    btnShare: () => void (this.nodeShareType.active = !this.nodeShareType.active),
    btnWorld: () => shareKite(SHARE_CHANNEL_CROSS, this.hideTypes),
    btnLeague: () => shareKite(SHARE_CHANNEL_LEAGUE, this.hideTypes),
    btnFriend: () => postEvent(userEvent.shareToFriends),
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    // -1 for a tap on something else.
    const box = this.boxes.findIndex(({ node }) => node === event.target);
    if (box >= 0) this.previewBox(box);
  }
}
