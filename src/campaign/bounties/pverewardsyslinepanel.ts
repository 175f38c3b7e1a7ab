/*
 * Lets the player put together the team for one bounty and sends it off. Heads tapped in the list,
 * heads tapped in the places and the one-key choice all change `onlineList`, and `showTeam` then
 * redraws places, list and conditions from it. `show` has to come first, as it sets the bounty and
 * the board that the rest relies on. When the server accepts the team, the board's poster and
 * points are brought up to date and the panel closes.
 */
import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import { getTips } from '../../data/configdata';
import { FontColor } from '../../data/constants';
import { getGeneralDb, getItemCount, getServerErrorCodeMsg, ownGenerals } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Button, Label, Node } from '../../engine';
import type { petlist } from '../../generals/petlist';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  ITEMID_REWARD_POINTS,
  RET_REWARD_SYSTEM_NO_CONDITION,
  TASK_TYPE_REWARD_SYSTEM,
  TASK_UPDATE_TYPE_ADD,
  type TGeneralDb,
} from '../../proto';
import { CommSortPet } from '../../shell/gamerules';
import { Lesson, learn } from '../../shell/lessons';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { progressbar } from '../../shell/widgets/progressbar';
import { chooseTeam, isMet } from './conditions';
import type { pverewardsysicon } from './pverewardsysicon';
import { type Bounty, lengthOf, type pverewardsyspanel, showPoints } from './pverewardsyspanel';

/** Readable on paper. */
const MET = '#2F7A34';
/**
 * Also tells that the conditions aren't met yet; it doesn't keep the team from being sent.
 */
const LACKING = '#B8200F';

/** Who goes on a bounty: up to three generals, who together have what it asks for. */
export class pverewardsyslinepanel extends panelbase {
  generals!: petlist;
  lblBounty!: Label;
  lblTip!: Label;
  lblDuration!: Label;
  lblPrice!: Label;
  scorebar!: progressbar;
  conditions!: Node;
  /** Places of the generals, with a head that shows while somebody stands there. */
  slots!: readonly pvelinehead[];
  /** The frames below them, which choose for whoever has chosen nobody. */
  places!: readonly Button[];
  dispatchbtn!: Button;
  iconPrefab?: Prefab;

  /** Generals by their place from 1, 0 for nobody. */
  onlineList: Record<number, number> = {};
  /**
   * Set by `show` alone, so `taskId` can't be read before the panel has first been opened.
   */
  private board!: pverewardsyspanel;
  private bounty!: Bounty;
  private clickItem: pvelinehead | null = null;

  override onLoad(): void {
    super.onLoad();
    this.node.listen(userEvent.clicklineuphead, ({ data }: { data: TGeneralDb | null }) => data && this.pick(data));
    this.slots.forEach((head, i) => {
      // The tag is the place's key in `onlineList`, which counts from 1, while `slots` counts from
      // 0.
      head.setTag(i + 1);
      head.setCallBack(this, this.onClickEvent);
    });
  }
  override show(father: PanelOwner | null, board?: pverewardsyspanel, bounty?: Bounty): void {
    // Without a bounty there is nothing to show, and the panel stays as it was.
    if (!board || !bounty) return;
    super.show(father);
    Object.assign(this, { board, bounty });
    this.clickItem?.showEffect(false);
    this.clickItem = null;
    this.clear();
    this.generals.show(false, undefined, false, true);
    this.showTeam();
    this.setTopData();
  }
  override hide(): void {
    this.clear();
    super.hide(true);
  }
  private clear(): void {
    // Each place keeps its key with 0 in it, so a free place is found by its falsy value.
    this.onlineList = Object.fromEntries(this.slots.map((_, i) => [i + 1, 0]));
  }
  get taskId(): number {
    return this.bounty.iTaskid;
  }
  /**
   * Without the gaps, so an index in here doesn't tell the place.
   */
  private get team(): number[] {
    return Object.values(this.onlineList).filter(Boolean);
  }

  // ---- what it shows

  private setTopData(): void {
    const { name, iTime, iScore } = this.bounty;
    this.lblBounty.text = name;
    this.lblDuration.text = lengthOf(iTime);
    this.lblPrice.text = String(iScore);
    showPoints(this.scorebar);
    const affordable = getItemCount(ITEMID_REWARD_POINTS) >= iScore;
    if (this.scorebar.lab) this.scorebar.lab.node.color = affordable ? FontColor.WHITE : FontColor.RED;
  }
  /** The places, and how far those on them are what the bounty asks for. */
  private showTeam(): void {
    this.slots.forEach((head, i) => {
      const general = this.onlineList[i + 1];
      head.node.active = Boolean(general);
      if (!general) return;
      head.setData(general);
      head.hideProgress();
    });
    // Once somebody stands in a place, the frames no longer answer, so a stray tap can't replace a
    // team chosen by hand.
    for (const place of this.places) place.enabled = !this.team.length;
    this.generals.setOnlineEffect(this.onlineList);
    this.setCondition();
  }
  private setCondition(): void {
    const { team } = this;
    const { vtaskneedList: needs } = this.bounty;
    // Goes over a copy, because destroying an icon may take it out of `children` during the loop.
    for (const icon of [...this.conditions.children]) icon.destroy();
    for (const need of needs) {
      // A need with `ixval` 2 is drawn as two icons, and both light up together as soon as one
      // general meets it.
      for (let i = 0; i < need.ixval; i++) {
        const node = this.iconPrefab!();
        this.conditions.addChild(node);
        node.getComponent<pverewardsysicon>('pverewardsysicon')!.setData(need, isMet(need, team));
      }
    }
    this.lblTip.node.color = needs.every((need) => isMet(need, team)) ? MET : LACKING;
  }

  // ---- choosing

  private pick(general: TGeneralDb): void {
    if (general.brewardsystem) return showToast(getTips('pethasbeendispatched'));
    if (this.team.includes(general.igeneralinsid)) return;
    // The first gap is filled, not the end of the row: with places 1 and 3 taken, the next general
    // goes to 2.
    const free = this.slots.findIndex((_, i) => !this.onlineList[i + 1]);
    if (free < 0) return showToast(getTips('linefull'));
    this.onlineList[free + 1] = general.igeneralinsid;
    this.showTeam();
  }
  private onClickEvent(head: pvelinehead): void {
    this.clickItem?.showEffect(false);
    this.clickItem = head;
    // A tap on a head sends that general back and leaves a gap; the others keep their places.
    this.onlineList[head.getTag() as number] = 0;
    this.showTeam();
  }
  /** The weakest who will do; the strong have better things to do. */
  autoSet(): void {
    const owned = ownGenerals().map(({ igeneralinsid }) => igeneralinsid);
    if (!owned.length) return;
    const refuse = () => showToast(getTips('nousepettip2'));
    // `chooseTeam` takes the first who fits, so the order has to run from the weakest on. Generals
    // who are already away are left out beforehand.
    const free = CommSortPet(
      owned.filter((id) => !getGeneralDb(id)?.brewardsystem),
      true,
    ).reverse();
    const { vtaskneedList: needs } = this.bounty;
    const chosen = chooseTeam(needs, free);
    // Refused before anything is cleared, so a team that was chosen by hand stays.
    if (!chosen) return refuse();
    this.clear();
    const isReady = () => needs.every((need) => isMet(need, this.team));
    for (const [i, general] of chosen.slice(0, this.slots.length).entries()) {
      // Asked again before each general, so that nobody is added once those already placed meet
      // every need.
      if (!isReady()) this.onlineList[i + 1] = general;
    }
    // Happens when the choice needs more generals than there are places: of four chosen, three are
    // placed and a need stays open. Part of a team is not left standing.
    if (!isReady()) {
      this.clear();
      refuse();
    }
    this.showTeam();
  }

  // ---- off they go

  reqDoTask(updateType: number): void {
    // Kept for the answer, which comes later: the poster to update is the one the request was sent
    // for.
    const { team, bounty, board } = this;
    if (!team.length) return showToast(getServerErrorCodeMsg(RET_REWARD_SYSTEM_NO_CONDITION));
    const request = { itasktype: TASK_TYPE_REWARD_SYSTEM, itaskid: bounty.iTaskid, iupdatetype: updateType, icount: 1 };
    const sent = () => {
      showToast(getTips('dispatchsuccess'));
      learn(Lesson.dispatch);
      // Marks the poster where it hangs; the list isn't sorted anew until the board is loaded
      // again.
      board.updateTaskItem(bounty.iTaskid);
      showPoints(board.scorebar);
      postEvent(userEvent.refreshrewardsysbar);
      this.hide();
    };
    // After a refusal the board loads its list again. That closes this panel if the bounty has
    // gone; otherwise it stays open with the team in place.
    ask(cmd.CMD_DO_TASK_COUNT, { ...request, vupbeauty: team }, sent, { onFail: board.lookAgain });
  }

  protected override readonly taps: Taps = {
    dispatchbtn: () => this.reqDoTask(TASK_UPDATE_TYPE_ADD),
    onkeybtn: () => this.autoSet(),
    // A frame does the same as the one-key button, whichever of the places is tapped.
    place: () => this.autoSet(),
  };
}
