import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import type { commonstaritem } from '../../common/commonstaritem';
import type { playerhead } from '../../common/playerhead';
import { FightType } from '../../data/constants';
import { setUserDb } from '../../data/userdata';
import { Component, type Label, type Node } from '../../engine';
import { HOT_DATA_NICK, type TLeagueBattleAttack, type TPositionInfo } from '../../proto';
import { showScene } from '../../shell/navigation';
import { lightStars, showLine } from './war';

interface LogEntry {
  readonly info: TPositionInfo;
  readonly selattack: boolean;
  readonly selmyteam: boolean;
}
/** One attack: who, how many stars, and the way to its battle; or that there has been none. */
export interface AttackSlot {
  readonly node: Node;
  readonly done: Node;
  readonly nick: Label;
  readonly stars: readonly commonstaritem[];
  readonly play: Node;
  readonly notuse: Node;
}

/** The two sides on the paper of the log. */
const INKS = { own: '#1F62A0', enemy: '#B8200F' } as const;

/** Without his card, the attacker's own name stands there. */
const nickOfAttacked = (attack: TLeagueBattleAttack | undefined): string | undefined =>
  attack?.stpashotdatainfo?.mhotdata[HOT_DATA_NICK] ?? attack?.sattacknick;

/** Somebody of either league in the log: what his attacks have brought, or how his lantern was defended. */
export class leaguewarattackitem extends Component {
  itemHeadImage!: playerhead;
  lblrank!: Label;
  lblnick!: Label;
  lblscore!: Label;
  lblstar!: Label;
  starnode!: Node;
  heads!: readonly pvelinehead[];
  attacknode!: Node;
  defencenode!: Node;
  /** First and second attack, and the best one on his lantern. */
  slots!: readonly AttackSlot[];
  lbldefencetimes!: Label;
  positionInfo: TPositionInfo | null = null;
  private battles: readonly (TLeagueBattleAttack | undefined)[] = [];

  updateItem(index: number, { info, selattack, selmyteam }: LogEntry): void {
    this.positionInfo = info;
    this.lblrank.text = String(index + 1);
    this.lblnick.text = info.snick;
    this.lblnick.node.color = selmyteam ? INKS.own : INKS.enemy;
    this.lblscore.text = String(info.iscore);
    this.lblstar.text = String(info.igetstarnum);
    this.itemHeadImage.createByServerData(info);
    this.itemHeadImage.setPlayer(info.izoneid, info.suin);
    showLine(this.heads, info);
    this.attacknode.active = this.starnode.active = selattack;
    this.defencenode.active = !selattack;
    const best = info.stbestattack?.sattackuin ? info.stbestattack : undefined;
    const [first, second] = info.vattackinfo;
    this.battles = [first, second, best];
    // Whom he has attacked, and who has attacked him.
    const others = [nickOfAttacked(first), nickOfAttacked(second), best?.sattacknick];
    for (const [i, slot] of this.slots.entries()) this.fill(slot, this.battles[i], others[i]);
    this.lbldefencetimes.text = `${info.idefensesucnums}/${info.idefenseallnums}`;
  }
  private fill({ done, nick, stars, play, notuse }: AttackSlot, attack: TLeagueBattleAttack | undefined, other = ''): void {
    done.active = attack !== undefined;
    notuse.active = !attack;
    nick.text = other;
    lightStars(stars, attack?.iattackstarnum ?? 0);
    // Without a report there is nothing to be seen.
    play.active = attack?.stpkreport !== undefined;
  }

  onBtnClick(play: Node): void {
    const attack = this.battles[this.slots.findIndex((slot) => slot.play === play)];
    if (!attack?.stpkreport) return;
    setUserDb('pkReport', attack.stpkreport);
    setUserDb('iniPlayerHotDataMap', attack.stinihotdatainfo?.mhotdata);
    setUserDb('pkingPlayerHotDataMap', attack.stpashotdatainfo?.mhotdata);
    showScene('FightScene', { fromscene: 'LeagueWarScene', data: { fighttype: FightType.PvpComm, again: true } }, true);
  }
}
