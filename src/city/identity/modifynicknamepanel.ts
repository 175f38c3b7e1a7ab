import { getCommConf, getTips } from '../../data/configdata';
import { getProfileDb, getUin } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { ClickEvent, EditBox, Label } from '../../engine';
import { sendmessageEx } from '../../net/sendmessage';
import { COMMCONF_CHG_NAME_MONEY, ParamWrapper_SORP, RET_OK } from '../../proto';
import { checkWord, showErrorToast } from '../../shell/commonutils';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { IdentityOwner } from './personalinfopanel';

/** The player gives himself another name, of his own or one that the dice suggest. */
export class modifynicknamepanel extends panelbase {
  editBox!: EditBox;
  lblPrice!: Label;
  lblFree!: Label;
  /** Names drawn from the present list. */
  randomTimes = 0;
  /** A list is good for so many. */
  readonly maxRetryTimes = 10;

  override onLoad(): void {
    super.onLoad();
    this.editBox.text = getProfileDb()?.snick ?? '';
    this.lblPrice.text = `${getTips('modifynameneedtospend')}    x${getCommConf(COMMCONF_CHG_NAME_MONEY)}`;
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    this.showFreeTips();
  }
  /** The first change costs nothing. */
  showFreeTips(): void {
    const isFree = !getProfileDb()?.ichgrolenamenums;
    this.lblFree.node.active = isFree;
    this.lblPrice.node.active = !isFree;
  }

  // ---- the dice

  private rollDice(): void {
    if (this.randomTimes > 0) this.showRandomName();
    else this.reqGetRandNameList();
  }
  reqGetRandNameList(): void {
    const command = ParamWrapper_SORP.CMD_GET_RAND_NAME_LIST;
    const onReply = ({ shresultid, shcmd }: { shresultid: number; shcmd: number }) => {
      if (this.isValid && shresultid === RET_OK && shcmd === command) this.showRandomName();
    };
    sendmessageEx(command, { suin: getUin() }, onReply, true);
  }
  showRandomName(): void {
    const names = getUserDb('randomNameList') ?? [];
    const name = names[Math.floor(Math.random() * names.length)];
    if (name) this.editBox.text = name;
    else this.randomTimes = this.maxRetryTimes;
    if (++this.randomTimes >= this.maxRetryTimes) this.randomTimes = 0;
  }

  private confirm(): void {
    const name = this.editBox.text;
    checkWord(name, (accepted: boolean) => {
      if (!accepted) return showErrorToast(getTips('notvalidstring'));
      (this.father as IdentityOwner | null)?.reqChangeRoleName?.(name);
      this.hide(true);
    });
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    if (name === 'btnDice') this.rollDice();
    else if (name === 'btnConfirm') this.confirm();
    else if (name === 'btnCancel') this.hide(true);
  }
}
