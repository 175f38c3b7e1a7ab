/*
 * Lets a group be picked for the war and sent to the server. `show` fetches the candidates, `read`
 * takes over the stored choice or has `propose` make one, and `refresh` redraws the list, the
 * count and the button. Taps on members arrive as `enterwar` events and change `vJoinInfolist`;
 * taps on the size toggles replace it. `clicknum` is the size to reach, and `okbtn` works only
 * while the number of chosen keys equals it.
 */
import { setPanelTitle } from '../../common/panelframe';
import { getTips } from '../../data/configdata';
import { type BusEvent, registeNotificationCenter } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import type { Button, ClickEvent, Label, Toggle } from '../../engine';
import { ask, whenOvertaken } from '../../net/ask';
import { ParamWrapper_SORP as cmd, type TPositionInfo } from '../../proto';
import { zoneIDuin } from '../../shell/gamerules';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { leaguewarsignupitem } from './leaguewarsignupitem';
import { ownWar } from './war';

/** How many may go to war together, the smallest group first. */
export const GROUPS = [6, 12, 16, 20] as const;

interface WarScene extends PanelOwner {
  loadInfo(): void;
}

const keyOf = ({ izoneid, suin }: TPositionInfo): string => zoneIDuin(izoneid, suin)!;

/** Officers choose the group that goes to war; everybody else may only look who is in it. */
export class leaguewarsignuppanel extends panelbase<WarScene> {
  /** By the sizes of the groups. */
  toggles!: readonly Toggle[];
  groupnumlab!: Label;
  members!: listview;
  okbtn!: Button;

  private bNormalPlayer = false;
  private positionInfolist: readonly TPositionInfo[] = [];
  private vJoinInfolist: string[] = [];
  /** The size that the choice has to reach. */
  private clicknum: number = GROUPS[0];
  /**
   * The last size accepted, to be ticked again when another is refused.
   */
  private oldClickToggle: Toggle | null = null;

  override onLoad(): void {
    super.onLoad();
    registeNotificationCenter(userEvent.enterwar, this.onEnterWar, this);
  }

  override show(father: PanelOwner | null, isViewOnly = false): void {
    super.show(father);
    this.bNormalPlayer = isViewOnly;
    // Stays off until `refresh` has counted the choice, so nothing can be confirmed before the
    // answer is read.
    this.okbtn.interactable = false;
    setPanelTitle(this.node, getTips(isViewOnly ? 'selectionmembersinthewar2' : 'selectionmembersinthewar'));
    this.fetch();
  }
  private fetch(): void {
    ask(cmd.CMD_LEAGUE_BATTLE_REGISTER_INFO, {}, () => this.isValid && this.read());
  }
  private read(): void {
    const candidates = getUserDb('positionInfoList');
    if (!candidates) return;
    this.positionInfolist = candidates;
    const own = ownWar();
    if (own?.sjoininfo.length) {
      // Officers see only members who are still in the league, and can fill the free places.
      const keys = candidates.map(keyOf);
      // With 12 chosen and one of them gone, 11 keys remain against a `clicknum` of 12, so the
      // button stays off until somebody takes the place. Viewers keep the full list.
      this.vJoinInfolist = own.sjoininfo.filter((key) => this.bNormalPlayer || keys.includes(key));
      this.setSize(own.igroupnums);
    } else this.propose(candidates.length);
    this.refresh(0);
  }

  /** The largest group that there are enough people for, or everybody. */
  private propose(most: number): void {
    // Relies on `GROUPS` being sorted: 14 candidates give 12, and the first 12 of the list are
    // chosen. With 4 candidates no group fits, so all 4 are taken, and `setSize` still asks for 6.
    const size = GROUPS.findLast((group) => group <= most) ?? most;
    this.vJoinInfolist = this.positionInfolist.slice(0, size).map(keyOf);
    this.setSize(size);
  }
  private setSize(size: number): void {
    this.clicknum = Math.max(size, GROUPS[0]);
    // `toggles` runs parallel to `GROUPS`: size 16 ticks index 2. A size below 6 finds -1, which
    // is raised to 0.
    const i = Math.max(
      0,
      GROUPS.findLastIndex((group) => group <= size),
    );
    this.oldClickToggle = this.toggles[i];
    this.oldClickToggle.checked = true;
  }
  private refresh(at?: number): void {
    const { vJoinInfolist, clicknum } = this;
    this.members.show(
      this.positionInfolist.map((info) => ({ info, vJoinInfolist })),
      { at },
    );
    this.groupnumlab.text = getTips('groupnum', vJoinInfolist.length, clicknum);
    this.okbtn.interactable = vJoinInfolist.length === clicknum;
  }

  private onEnterWar({
    data,
  }: BusEvent<{ positionInfo: TPositionInfo; enterwar: boolean; thisitem: leaguewarsignupitem }>): void {
    const { positionInfo, enterwar, thisitem } = data;
    // A full group blocks only joining; an officer can still take somebody out at 12 of 12.
    const isFull = enterwar && this.vJoinInfolist.length >= this.clicknum;
    if (this.bNormalPlayer || isFull) {
      // The toggle has already moved, so a refusal has to turn it back.
      thisitem.toggle.checked = !enterwar;
      return showToast(getTips(this.bNormalPlayer ? 'leagueenrolltip2' : 'memberswarfull'));
    }
    const key = keyOf(positionInfo);
    if (enterwar) this.vJoinInfolist.push(key);
    else this.vJoinInfolist.splice(this.vJoinInfolist.indexOf(key), 1);
    this.refresh();
  }

  private chooseSize(toggle: Toggle): void {
    const size = GROUPS[this.toggles.indexOf(toggle)];
    const refusal = this.bNormalPlayer
      ? 'leagueenrolltip2'
      : this.positionInfolist.length < size
        ? 'insufficientmembershipwar'
        : '';
    if (refusal) {
      if (this.oldClickToggle) this.oldClickToggle.checked = true;
      return showToast(getTips(refusal));
    }
    // Drops the choice made by hand and starts again from the top of the list.
    this.propose(size);
    this.refresh();
  }
  private confirm(): void {
    if (this.bNormalPlayer) return this.hide(true);
    const request = { igroupnums: this.vJoinInfolist.length, sjoininfo: this.vJoinInfolist };
    const done = () => {
      // The scene is redrawn even if the panel has been closed meanwhile; only `hide` needs the
      // panel to be valid.
      this.father?.loadInfo();
      showToast(getTips('enrollsuccess'));
      if (this.isValid) this.hide(true);
    };
    // Somebody of the group has left the league.
    const redraw = whenOvertaken(() => this.isValid && this.fetch());
    ask(cmd.CMD_LEAGUE_BATTLE_REGISTER, request, done, { ...redraw, waiting: false });
  }

  protected override readonly taps: Taps = {
    okbtn: () => this.confirm(),
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    // The size toggles aren't in `taps`; they are found by the node that was hit.
    const toggle = this.toggles.find(({ node }) => node === event.target);
    if (toggle) this.chooseSize(toggle);
  }
}
