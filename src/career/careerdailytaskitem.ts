import { getConfigStruct, getTips } from '../data/configdata';
import { extractPacketCF } from '../data/datamanager';
import { type Button, Component, type Label, type Node } from '../engine';
import {
  ITEMID_CAREER_VALUE,
  ITEMSUBTYPE_COMBRAND,
  ITEMTYPE_PACKET,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_OVER,
  TASK_STATUS_UNCOMPLETED,
  type TTaskDetail,
  type TTaskInfoCF,
} from '../proto';
import { setButtonString } from '../shell/nodes';
import type { progressbar } from '../shell/widgets/progressbar';
import type { awardrow } from './awardrow';

export interface TaskEntry {
  readonly config: TTaskInfoCF;
  readonly task: TTaskDetail;
}

/** Packets are shown by what is in them, unless chance decides. */
function awardsOf({ icareerval, iawardid, iawardnums }: TTaskInfoCF) {
  const { shitemtype, shsubitemtype } = getConfigStruct('mitemcfMap', iawardid) ?? {};
  const isOpen = shitemtype === ITEMTYPE_PACKET && shsubitemtype !== ITEMSUBTYPE_COMBRAND;
  const things = isOpen
    ? extractPacketCF(getConfigStruct('mpacketcfMap', iawardid) ?? null, iawardnums)
    : [{ id: iawardid, num: iawardnums }];
  return icareerval > 0 ? [{ id: ITEMID_CAREER_VALUE, num: icareerval }, ...things] : things;
}

const buttonTips: Readonly<Record<number, string>> = {
  [TASK_STATUS_UNCOMPLETED]: 'goto',
  [TASK_STATUS_COMPLETED]: 'othergetlab',
};

/** A daily or weekly task: its score, how far it is, what it gives, and the way there or the award. */
export class careerdailytaskitem extends Component {
  index = -1;
  lblScore!: Label;
  lblTitle!: Label;
  lblTip!: Label;
  bar!: progressbar;
  awards!: awardrow;
  /** The way there, and the award: one of them shows. */
  btnGo!: Button;
  btn!: Button;
  redtip!: Node;
  /** The seal on what is done. */
  taken!: Node;
  entry!: TaskEntry;

  updateItem(_index: number, entry: TaskEntry): void {
    this.entry = entry;
    const { config, task } = entry;
    const { icurcount, itotalcount, istatus } = task;
    this.lblScore.text = `X${config.iscore}`;
    this.lblTitle.text = config.sname;
    this.lblTip.text = config.sinfodesc;
    this.bar.setPercent(itotalcount ? icurcount / itotalcount : 0);
    this.bar.setLabString(`${icurcount}/${itotalcount}`);
    this.awards.show(awardsOf(config));
    const isDue = istatus === TASK_STATUS_COMPLETED;
    this.taken.active = istatus === TASK_STATUS_OVER;
    this.btn.node.active = isDue;
    this.btnGo.node.active = !isDue && !this.taken.active;
    this.redtip.active = isDue;
    for (const button of [this.btn, this.btnGo]) setButtonString(button, getTips(buttonTips[istatus] ?? 'goto'));
  }
}
