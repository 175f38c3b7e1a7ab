/*
 * Shows what sending one general home brings and, after a confirmation, asks the server to do it.
 * show stores his instance id and the caller's onSuccess, then splits the awards into his own
 * keepsakes, which are summed into one number, and the rest, which fill the list. The dispatch
 * button leads through askFirst to dismiss, and the caller hears of it only when the server
 * agrees.
 */
import { getCommConf, getItemCF, getTips } from '../../data/configdata';
import { getGeneralDb, getItemColor, getPetName, mirror } from '../../data/datamanager';
import type { Label, Node } from '../../engine';
import { ask } from '../../net/ask';
import {
  COMMCONF_GENERAL_DISMISS_MONEY,
  COMMCONF_GENERAL_DISMISS_RETURN_RATE,
  ParamWrapper_SORP as cmd,
  type TCommAward,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { rankitem } from '../../shell/widgets/rankitem';
import type { pethead } from '../pethead';

const SMALL = 0.78;

/** Sending the general on the stage home: his travel money, and what he leaves behind. */
export class petdissolutionpanel extends panelbase {
  override bHideClickOut = true;
  nodePetHead!: Node;
  headPrefab?: Prefab;
  petRank!: rankitem;
  textconsume!: Label;
  dissolutionlv!: Label;
  textXinwu!: Label;
  textXinwuCount!: Label;
  itemList!: listview;

  private currentpitid = 0;
  private head: pethead | null = null;
  private onSuccess: () => void = () => {};

  override show(
    father: PanelOwner | null,
    insId = 0,
    awards: readonly TCommAward[] = [],
    onSuccess: () => void = () => {},
  ): void {
    super.show(father);
    this.currentpitid = insId;
    this.onSuccess = onSuccess;
    // The getter looks him up by currentpitid, so that must be set before this line.
    const id = this.petid;
    if (!this.head) {
      this.head = this.headPrefab!().getComponent<pethead>('pethead')!;
      this.nodePetHead.addChild(this.head.node);
      this.head.setCallBack(this, () => {});
    }
    this.head.setData(insId);
    this.petRank.setRank(id);
    this.textconsume.text = `x${getCommConf(COMMCONF_GENERAL_DISMISS_MONEY)}`;
    this.dissolutionlv.text = `${getCommConf(COMMCONF_GENERAL_DISMISS_RETURN_RATE)}%${getTips('demobreturn')}`;
    // His keepsakes come under two ids, his own and the one shifted by petidinterval. Both count
    // as one sum: 3 of the first and 2 of the second show x5.
    const isKeepsake = ({ iawardid }: TCommAward) => iawardid === id || iawardid === id + mirror.petidinterval;
    const keepsakes = awards.filter(isKeepsake).reduce((sum, { iawardnums }) => sum + iawardnums, 0);
    this.textXinwu.text = getPetName(id) + getTips('chiptip');
    this.textXinwuCount.text = `x${keepsakes}`;
    this.showBack(awards.filter((award) => !isKeepsake(award)));
  }
  /**
   * The kind of the stored general, or 0 when he isn't among the player's generals.
   */
  private get petid(): number {
    return getGeneralDb(this.currentpitid)?.iid ?? 0;
  }
  /** A few things stand in the middle. */
  private showBack(awards: readonly TCommAward[]): void {
    const { itemList } = this;
    itemList.show(awards, { at: 0, scale: SMALL });
    // Half of the free width goes to the left: items that need 300 of 500 start at 100. If they
    // need more than the width, the result would be negative and 0 is used.
    itemList.node.x = Math.max(0, (itemList.node.width - itemList.getItemsSpace(awards.length)) / 2);
  }

  protected override readonly taps: Taps = {
    dispatchbtn: () => this.askFirst(),
  };
  private askFirst(): void {
    const { petid } = this;
    // The text must hold exactly one bar, which marks where the coloured name goes. With any other
    // number of parts no question is asked, and so nobody is dismissed.
    const words = getTips('confirmdissolutiontips').split('|');
    if (!getItemCF(petid) || words.length !== 2) return;
    const colour = getItemColor(petid, getGeneralDb(this.currentpitid)?.shqualitylvl);
    const question = words.join(`<color=${colour}>${getPetName(petid)}</color>`);
    void commpanelmanager.showOkCancelPanel(this.father, question, () => this.dismiss(), { okOnly: true });
  }
  private dismiss(): void {
    // Taken now because the answer comes later, when show may already have stored another general
    // and another callback.
    const { onSuccess, currentpitid: igeneralinsid } = this;
    ask(cmd.CMD_GENERAL_DISMISS, { igeneralinsid }, () => {
      showToast(getTips('dissolutionsuccess'));
      onSuccess();
    });
    // Closes at once, without waiting for the answer; the toast and onSuccess follow when it
    // arrives.
    this.hide(true);
  }
}
