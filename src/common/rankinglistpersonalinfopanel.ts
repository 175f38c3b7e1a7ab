/*
 * Fills a player's card in steps: the ids come first and empty the card if the player has changed,
 * then the answer to the team request brings the generals and the personal facts. An entry of a
 * ranking can supply name and head without waiting for that answer. The stored zoneID and uin tie
 * it together: they decide which answer is still wanted, whether the card is the player's own, and
 * whom the friend and block buttons act on. They must be set before anything that depends on them
 * is drawn.
 */
import { getCommConfInt, getItemCF, getTips } from '../data/configdata';
import { OtherTeamDataType } from '../data/constants';
import { getCurOtherTeamInfo, getCurrentLv, getLineUpTeamHotData, isOwnZoneIdUin, setCurSearchUin } from '../data/datamanager';
import { postEvent } from '../data/notification';
import { getUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { type Button, type Label, type Node, type Sprite, stage } from '../engine';
import type { pethead } from '../generals/pethead';
import { reqFriendProcBlack, reqGetLineUpTeam } from '../net/requestprotocol';
import type { vipitem } from '../offers/payments/vipitem';
import * as proto from '../proto';
import { commpanelmanager } from '../shell/commpanelmanager';
import { viewLineUpTeam, zoneIDuin } from '../shell/gamerules';
import { setButtonString } from '../shell/nodes';
import { panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import { askToBeFriend } from '../social/friends/company';
import { setPanelHeight } from './panelframe';
import type { playerhead } from './playerhead';
import { titleIcon } from './titleicon';

const DARK_NIGHT = proto.LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND;
const CHAMPIONSHIPS = proto.LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_DEFEND;
const LADDER = proto.LINEUP_GENERAL_CROSS_LADDER_DEFEND;
/** Some scenes have a defence of their own; everywhere else it is that of the dark night. */
const defences: Readonly<Record<string, number>> = {
  ChampionshipsScene: CHAMPIONSHIPS,
  ChampionshipsMasterScene: CHAMPIONSHIPS,
  ChampionshipsLegendScene: CHAMPIONSHIPS,
  HighLadderScene: LADDER,
};
/**
 * The scene is looked up at each call, so the same card asks for another defence when it is used
 * in another scene.
 */
const defenceHere = (): number => defences[stage.sceneName] ?? DARK_NIGHT;

/** Room of the buttons. */
const ACTIONS = 84;

type Team = proto.TLineUpTeamInfo['mgeneralteam'];

/** A player's card: who he is and which generals defend him; from here he becomes a friend, or is silenced. */
export class rankinglistpersonalinfopanel extends panelbase {
  override bHideClickOut = true;
  content!: Node;
  head!: playerhead;
  lblName!: Label;
  lblID!: Label;
  lblZone!: Label;
  lblLeagueName!: Label;
  titleicon!: Sprite;
  vipnode!: Node;
  vip!: vipitem;
  lblGeneralTotalPower!: Label;
  generals!: readonly pethead[];
  lblNobody!: Label;
  friendbtn!: Button;
  blockchatbtn!: Button;

  /**
   * 0 means not measured yet; fitHeight fills it once.
   */
  private height = 0;
  private zoneID = 0;
  private uin = '';
  private blockState = false;

  override onLoad(): void {
    super.onLoad();
    this.node.listen(userEvent.clicklineuphead, this.generalItemCallBack, this);
  }

  // ---- whose card it is

  setZoneIDandUin(zoneId: number, uin: string): void {
    // Asking again for the same player keeps what is shown until the new answer replaces it.
    if (zoneId !== this.zoneID || uin !== this.uin) this.clear();
    Object.assign(this, { zoneID: zoneId, uin });
    this.requestGetLineUpTeam();
  }
  /** A slow answer must not leave him the face of whoever was shown before. */
  private clear(): void {
    for (const label of [this.lblName, this.lblID, this.lblZone, this.lblLeagueName, this.lblGeneralTotalPower]) label.text = '';
    const { head, titleicon, vip, lblNobody, friendbtn, blockchatbtn, generals } = this;
    head.createByHotData({});
    // showVip leaves this node alone when the flag is neither yes nor no, so a node hidden for the
    // previous player would stay hidden without this reset.
    this.vipnode.active = true;
    for (const { node } of [head, titleicon, vip, lblNobody, friendbtn, blockchatbtn, ...generals]) node.active = false;
  }
  /** An entry of a ranking tells a part of it at once. */
  setScoreRankPlayer(record: proto.TScoreRankPlayer): void {
    // This has to come first: for another player it clears the very fields that are filled below.
    this.setZoneIDandUin(record.izoneid, record.suid);
    this.head.node.active = true;
    this.head.createByServerData(record);
    this.head.showFramEffect(false);
    this.lblName.text = record.snick;
    this.showIdentity(record.izoneid, record.suid);
  }

  /** Who has no defence on the ladder is shown with that of the dark night. */
  requestGetLineUpTeam(type = defenceHere()): void {
    const { zoneID, uin } = this;
    // Zone 0 or a missing uin makes this falsy, and no request is sent.
    const player = zoneID && uin && zoneIDuin(zoneID, uin);
    if (!player) return;
    setCurSearchUin(player);
    reqGetLineUpTeam(type, zoneID, uin, () => {
      // The player may look at somebody else by now.
      if (!this.isValid || zoneID !== this.zoneID || uin !== this.uin) return;
      const team = getCurOtherTeamInfo(OtherTeamDataType.Other_All, player);
      // The second request passes its type explicitly, so the scene is not consulted again and an
      // empty answer is then shown as nobody.
      if (type === LADDER && !Object.keys(team ?? {}).length) return this.requestGetLineUpTeam(DARK_NIGHT);
      this.setTeamInfo(team);
      this.setHotData(getLineUpTeamHotData(player));
    });
  }

  // ---- what it shows

  /** The first five by their place, and how strong they are together. */
  setTeamInfo(team: Team | null): void {
    // Places are compared as numbers, so 2 stands before 10. The cut to the number of cells comes
    // before entries without a general are dropped: with five cells and one such entry among the
    // first five, four generals are shown, without a gap, and a sixth doesn't move up.
    const members = Object.entries(team ?? {})
      .sort(([a], [b]) => Number(a) - Number(b))
      .slice(0, this.generals.length)
      .flatMap(([, { stgeneraldb }]) => stgeneraldb ?? []);
    // Cells beyond the last member are switched off, as they may still hold a general from an
    // earlier team.
    for (const [i, cell] of this.generals.entries()) {
      cell.node.active = i < members.length;
      if (cell.node.active) cell.createItem(-1, members[i]);
    }
    this.lblNobody.node.active = members.length === 0;
    // Adds up the members kept above, not the whole team; an empty team gives 0.
    this.lblGeneralTotalPower.text = String(members.reduce((sum, { iscore }) => sum + iscore, 0));
  }

  setHotData(card: proto.THotDataInfo | null): void {
    // Without a card everything stays as it is, so after a clear both buttons remain hidden.
    if (!card) return;
    const { izoneid, suin, mhotdata: facts } = card;
    // The ids are stored before the rest because isOwn and isShown compare against them further
    // down.
    Object.assign(this, { zoneID: izoneid, uin: suin });
    this.showIdentity(izoneid, suin);
    this.lblName.text = facts[proto.HOT_DATA_NICK] ?? '';
    // A missing or unreadable designation becomes 0, which hides the title icon.
    this.showTitle(Number(facts[proto.HOT_DATA_DESIGNATION]) || 0);
    const league = facts[proto.HOT_DATA_LEAGUE_NAME];
    this.lblLeagueName.text = league ? getTips('belongleague') + getTips('colon') + league : getTips('notaddleaguetip');
    this.head.node.active = true;
    // The head is redrawn only if both level and picture are known; otherwise it keeps what a
    // ranking entry, or the clearing, has put there.
    if (facts[proto.HOT_DATA_LVL] && facts[proto.HOT_DATA_ALL_HEAD_PIC]) this.head.createByHotData(facts);
    this.showVip(facts[proto.HOT_DATA_VIP_LEVEL], facts[proto.HOT_DATA_VIP_SHOW]);
    this.friendbtn.node.active = !this.isOwn && !this.weAreFriends() && this.allowAddFriend();
    this.refreshBlockChatBtnState();
    this.fitHeight();
  }
  /** The player's own card ends where the buttons of others begin. */
  private fitHeight(): void {
    // Measured once, before the first change of height. Read anew each time, an own card of 600
    // would shrink to 516 and then to 432.
    this.height ||= this.node.height;
    const spare = this.isOwn ? ACTIONS : 0;
    setPanelHeight(this.node, this.height - spare);
    // On the player's own card the content moves by half of the height taken away, 42 of 84; on
    // others it returns to 0.
    this.content.y = -spare / 2;
  }
  private showIdentity(zone: number, uin: string): void {
    this.lblID.text = `ID  : ${uin}`;
    this.lblZone.text = `${getTips('zoneserver')}: ${zone}${getTips('purezone')}`;
  }
  private showTitle(title: number): void {
    const config = title ? getItemCF(title) : null;
    this.titleicon.node.active = Boolean(config);
    if (config) this.titleicon.picture = titleIcon(config);
  }
  private showVip(level: string | undefined, shown: string | undefined): void {
    // Facts are strings, so a level of '0' still counts as present and is shown.
    if (level) {
      this.vip.node.active = true;
      this.vip.setVipData(Number(level));
    }
    if (Number(shown) === proto.VIP_SHOW_NO) this.vipnode.active = false;
    if (Number(shown) === proto.VIP_SHOW_YES) this.vipnode.active = true;
  }

  // ---- friends and enemies

  private get isOwn(): boolean {
    return isOwnZoneIdUin(this.zoneID, this.uin);
  }
  /**
   * An arrow function in a field keeps its this when handed bare to find and some.
   */
  private readonly isShown = ({ izoneid, suin }: proto.THotDataInfo): boolean => izoneid === this.zoneID && suin === this.uin;

  weAreFriends(): proto.THotDataInfo | undefined {
    return getUserDb('friendHotDataList')?.find(this.isShown);
  }
  allowAddFriend(): boolean {
    return getCurrentLv() >= getCommConfInt(proto.COMMCONF_FRIEND_OPEN_LV);
  }
  refreshBlockChatBtnState(): void {
    this.blockchatbtn.node.active = !this.isOwn;
    // Kept because toggleBlock and reqBlockChatEvent read it to choose the direction; a list that
    // isn't loaded counts as not blocked.
    this.blockState = getUserDb('blackHotDataList')?.some(this.isShown) ?? false;
    setButtonString(this.blockchatbtn, getTips(this.blockState ? 'cancelblockchat' : 'blockchat'));
  }

  private addFriend(): void {
    askToBeFriend({ izoneid: this.zoneID, suin: this.uin }, () => {
      if (this.isValid) this.friendbtn.node.active = false;
    });
  }
  /** Silencing somebody is asked about, hearing him again is not. */
  private toggleBlock(): void {
    if (this.blockState) return this.reqBlockChatEvent();
    void commpanelmanager.showOkCancelPanel(this.father, getTips('blockchattip'), () => this.reqBlockChatEvent());
  }
  reqBlockChatEvent(): void {
    // The key joins zone and uin, and the value is the state wanted: for zone 3 and uin 77, not
    // blocked so far, this is { '3_77': true }.
    const mblack = { [`${this.zoneID}_${this.uin}`]: !this.blockState };
    const done = () => {
      // Posted even when the card has gone meanwhile; only the button's own update needs the panel
      // to be alive.
      postEvent(userEvent.refresh);
      if (this.isValid) this.refreshBlockChatBtnState();
    };
    reqFriendProcBlack(mblack, done);
  }

  /** A tap on one of his generals leads to all of them. */
  generalItemCallBack(): void {
    const type = defenceHere();
    viewLineUpTeam(type === LADDER ? DARK_NIGHT : type, this.zoneID, this.uin);
  }

  protected override readonly taps: Taps = {
    friendbtn: () => this.addFriend(),
    blockchatbtn: () => this.toggleBlock(),
  };
}
