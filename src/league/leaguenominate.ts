/*
 * Offers two offices for a member and passes the chosen one to the common league panel, which
 * opens with the member's data. Nothing is changed here: this panel stays open until
 * leaguenominateconfirm is posted, and then hides itself.
 */
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import type { Label, Point } from '../engine';
import { LEAGUE_KING_PLAYER, LEAGUE_KINGASSIST_PLAYER, LEAGUE_NORMAL_PLAYER } from '../proto';
import { openPanel } from '../shell/openpanel';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import { nameOfPost } from './posts';
import type { Member } from './questions';

/** The two offices that a member could have instead of their own. */
export class leaguenominate extends panelbase {
  lblOne!: Label;
  lblOther!: Label;
  private member!: Member & { readonly operatetype: number };

  override onLoad(): void {
    super.onLoad();
    this.setEnableClickOutHide(true);
    registeNotificationCenter(userEvent.leaguenominateconfirm, this.onDone, this);
  }
  /**
   * The listener is registered once on load and not per showing, so the event can arrive while the
   * panel is closed; hence the check.
   */
  private onDone(): void {
    if (this.isShowing()) this.hide();
  }
  /**
   * The first button is always the chief's office; this is the second. An assistant is offered
   * ordinary membership, anybody else the assistant's office.
   */
  private get other(): number {
    return this.member.operatetype === LEAGUE_KINGASSIST_PLAYER ? LEAGUE_NORMAL_PLAYER : LEAGUE_KINGASSIST_PLAYER;
  }

  /** Stands at the height of the touch that asked for it. */
  override show(father: PanelOwner | null, member: Member & { readonly operatetype: number }, touch?: Point): void {
    super.show(father, true, true, 1);
    this.member = member;
    // Converted to the father's coordinates and kept within 220 of the middle: a touch at 300 puts
    // the panel at 220. Without a touch the height stays as it was.
    if (father && touch) this.node.y = Math.max(-220, Math.min(220, father.node.toNode(touch).y));
    this.lblOne.text = nameOfPost(LEAGUE_KING_PLAYER);
    this.lblOther.text = nameOfPost(this.other);
  }

  protected override readonly taps: Taps = {
    onebtn: () => this.nominate(LEAGUE_KING_PLAYER),
    anotherbtn: () => this.nominate(this.other),
  };
  private nominate(type: number): void {
    // type comes after the spread, so the chosen office wins over a field of that name in the
    // member.
    void openPanel(this.father, 'league/leaguecommonpanel', { isLeagueNominate: true, ...this.member, type });
  }
}
