/*
 * Lists generals and acts on the chosen one: in Send mode those free to study here, in Disciples
 * mode those who belong to the school. show() resets the state and, after a short delay,
 * buildList() fills entries and selects the first. A tap on a head arrives as an event, moves the
 * mark within entries and calls select(), which fills the details. The action button then either
 * opens the commit panel through the owner or asks whether the general shall leave.
 */
import { setPanelTitle } from '../../common/panelframe';
import { getCommConfInt, getStringValue, getTips } from '../../data/configdata';
import { PET_HEAD_TYPE } from '../../data/constants';
import { getAttName, getGeneralDb, getSchoolDispatchPet, ownGenerals } from '../../data/datamanager';
import type { BusEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Button, Node } from '../../engine';
import type { PetHeadData } from '../../generals/pethead';
import { ask } from '../../net/ask';
import {
  COMMCONF_SECT_QUIT_GENERAL_COST,
  COMMCONF_SECT_QUIT_GENERAL_RETURN_RATE,
  COMMCONF_SEND_GENERAL_SP,
  ParamWrapper_SORP as cmd,
  ITEMID_SHELL_MONEY,
  ITEMID_WENMO_VALUE,
  type TGeneralDb,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { CommSortPet } from '../../shell/gamerules';
import { setButtonStringByCfgTips } from '../../shell/nodes';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showAwardAction, showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { dispatchprogressitem } from './dispatchprogressitem';
import type { schooldispatchitem } from './schooldispatchitem';
import { giftOf, lessonOf, pointsIn } from './standing';

export const PickerMode = { Send: 0, Disciples: 1 } as const;
/**
 * Seconds between opening the panel and building its list.
 */
const SETTLE = 0.1;
/** Schools in which one general can be known. */
const MOST_SCHOOLS = 3;

interface Owner extends PanelOwner {
  showDispatchCommitPanel(general: number): unknown;
  refreshWenmoLab(): void;
}

/** Studies nowhere, and may be known in this school. */
function mayStudy({ stsectstudydb }: TGeneralDb, school: number): boolean {
  // Object keys are strings, hence the String(school) in the comparison below.
  const known = Object.keys(stsectstudydb?.msectsp ?? {});
  // Whoever knows schools 1, 2 and 5 can go on in 2 but not begin in 4; with two known schools, a
  // third is still open to him. A nonzero icursect means that he is studying somewhere now.
  return !stsectstudydb?.icursect && (known.length < MOST_SCHOOLS || known.includes(String(school)));
}

/** Who goes to study, or which disciple leaves the school. */
export class schooldispatchpanel extends panelbase {
  declare father: Owner | null;
  list!: listview;
  leftnode!: Node;
  rightnode!: Node;
  nonetips!: Node;
  actionbtn!: Button;
  /** The chosen one, and what he has learned where. */
  detail!: schooldispatchitem;
  attritem!: readonly dispatchprogressitem[];

  private schoolid = 1;
  private type: number = PickerMode.Send;
  private petid = 0;
  private lastClickIndex = 0;
  private entries: PetHeadData[] = [];

  override onLoad(): void {
    super.onLoad();
    // The heads in the list report taps through this event, so the panel needs no callback on each
    // row.
    this.node.listen(userEvent.clickpethead, this.onClickPetHead, this);
  }
  override show(father: PanelOwner | null, school = 1, mode: number = PickerMode.Send): void {
    super.show(father);
    // petid 0 means that nobody is chosen, which keeps the action button without effect until the
    // list is built.
    Object.assign(this, { schoolid: school, type: mode, petid: 0, entries: [] });
    const isSending = mode === PickerMode.Send;
    setButtonStringByCfgTips(this.actionbtn, isSending ? 'travellearn_' : 'abandonschool');
    setPanelTitle(this.node, getTips(isSending ? 'dispatchtitle' : 'menketitle'));
    // Whether there is anybody to show is known after buildList(), so neither the hint nor the two
    // halves may appear before.
    for (const part of [this.nonetips, this.leftnode, this.rightnode]) part.active = false;
    this.list.show([]);
    this.scheduleOnce(() => this.buildList(), SETTLE);
  }

  private buildList(): void {
    // Disciples whose data can't be found are left out, since row and details are drawn from it.
    const numbers =
      this.type === PickerMode.Send ? this.free() : getSchoolDispatchPet(this.schoolid).filter((id) => getGeneralDb(id));
    this.nonetips.active = !numbers.length;
    this.leftnode.active = this.rightnode.active = numbers.length > 0;
    this.entries = numbers.map((petid, i) => ({
      type: PET_HEAD_TYPE.PET_LIST,
      petid,
      bPetMainScene: true,
      isenable: true,
      data: getGeneralDb(petid),
      isclicked: i === 0,
    }));
    // Must agree with the entry marked isclicked above, as the next tap takes the mark from this
    // index.
    this.lastClickIndex = 0;
    this.list.show(this.entries);
    if (numbers[0]) this.select(numbers[0]);
  }
  private free(): number[] {
    const all = ownGenerals().filter((general) => mayStudy(general, this.schoolid));
    return CommSortPet(
      all.map(({ igeneralinsid }) => igeneralinsid),
      true,
      this.schoolid,
    );
  }

  private onClickPetHead({ data }: BusEvent<TGeneralDb | null>): void {
    // A tap with no general, or with one not in the list, gives index -1 and thus no entry, and is
    // ignored.
    const index = this.entries.findIndex(({ petid }) => petid === data?.igeneralinsid);
    const entry = this.entries[index];
    if (!entry) return;
    // The old mark goes before the new one is set; a second tap on the same head leaves it marked.
    if (index !== this.lastClickIndex) this.entries[this.lastClickIndex].isclicked = false;
    entry.isclicked = true;
    this.lastClickIndex = index;
    this.list.refreshList();
    this.select(entry.petid!);
  }
  private select(petid: number): void {
    this.petid = petid;
    const general = getGeneralDb(petid);
    if (!general) return;
    // A copy with the mark taken off: the large head isn't shown as chosen, and the entry in the
    // list keeps its own mark. lastClickIndex must already point to this general.
    this.detail.updateItem(0, { ...this.entries[this.lastClickIndex], isclicked: false });
    const half = giftOf(general) / 2;
    // Sorted by the number of the school, so that 2 comes before 10.
    const known = Object.entries(general.stsectstudydb?.msectsp ?? {}).sort(([a], [b]) => Number(a) - Number(b));
    for (const [i, item] of this.attritem.entries()) {
      // Rows beyond the known schools get school 0, which the item shows as empty.
      const [school, points] = [Number(known[i]?.[0] ?? 0), known[i]?.[1] ?? 0];
      const { attribute, gain } = lessonOf(school);
      // With a gift of 300, half is 150, so 60 points fill the bar to 0.4; with a gain of 2 they
      // are worth 120 of the attribute.
      item.setData(school, points, half ? points / half : 0, getAttName(attribute), points * gain);
    }
  }

  // ---- what is done with him

  protected override readonly taps: Taps = { actionbtn: () => this.act() };
  private act(): void {
    if (!this.petid) return;
    if (this.type === PickerMode.Send) return void this.father?.showDispatchCommitPanel(this.petid);
    const general = getGeneralDb(this.petid);
    // A set completion time means that a study is still to be finished or given up, so he can't
    // leave yet.
    if (general?.stsectstudydb?.icompletetime) return showToast(getTips('abandonschooltips2'));
    void this.askToLeave(pointsIn(general, this.schoolid));
  }
  private async askToLeave(points: number): Promise<void> {
    // Taken before the wait, so that the confirmation concerns the general the question was about,
    // whoever is chosen by then.
    const { schoolid, petid } = this;
    const cost = getCommConfInt(COMMCONF_SECT_QUIT_GENERAL_COST) * points;
    const paid = points * getCommConfInt(COMMCONF_SEND_GENERAL_SP);
    // The rate is in percent. For 10 points at 20 each, 200 was paid; a rate of 50 gives 100 back.
    const back = (getCommConfInt(COMMCONF_SECT_QUIT_GENERAL_RETURN_RATE) * paid) / 100;
    const panel = await commpanelmanager.showOkCancelPanel(this, '', () => this.reqQuitGeneralSect(schoolid, petid));
    // The question opens without text and is filled in here; if no panel came, there is nothing to
    // fill.
    panel?.showAbandonSchool(
      ITEMID_SHELL_MONEY,
      cost,
      ITEMID_WENMO_VALUE,
      back,
      getStringValue('schoolbase', schoolid, 'sect_name'),
    );
  }
  private reqQuitGeneralSect(isect: number, igeneralinsid: number): void {
    ask(cmd.CMD_QUIT_GENERAL_SECT, { isect, igeneralinsid }, ({ vawardlist }) => {
      // The award is shown even if this panel has gone meanwhile; what follows needs the panel.
      showAwardAction(vawardlist);
      if (!this.isValid) return;
      this.father?.refreshWenmoLab();
      this.hide(true);
    });
  }

  /** The guide sends the first of them. */
  setNewguideSchoolPetdispatch(): void {
    // The entries are empty until the list has been built, and the call then does nothing.
    const [first] = this.entries;
    if (first?.petid) this.father?.showDispatchCommitPanel(Number(first.petid));
  }
}
