/*
 * Plays a dice match with fixed results between two conversations. The start-fight event opens the
 * first talk; when its panel is removed the table appears. A tap on high or low shakes the dice
 * and opens the dice panel, whose removal scores the round. After the last round the level's own
 * talk plays, and its removal leads to the server request. Both talks end in onPanelRemoveEvent,
 * so the opening flag decides where control goes next, while playRound picks the result and the
 * lamps.
 */
import { battlefield } from '../../art/scenery';
import { getNumberValue, getTips } from '../../data/configdata';
import { FightType, petType } from '../../data/constants';
import { getPetCharacter, getProfileDb, mirror, recordPvePass } from '../../data/datamanager';
import { registeNotificationCenter } from '../../data/notification';
import { getUserDb, setUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import type { Button, ClickEvent, ClipPlayer, Label, Node, Sprite } from '../../engine';
import type { pet } from '../../generals/pet';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, PK_RET_WIN, PVE_NORMAL, RET_INVALIDPARAM, type TPkPveLvlParamOut } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { sceneData } from '../../shell/shell';
import type { dicepointpanel } from './dicepointpanel';
import { specialscene } from './specialscene';

/** Which rounds the player wins: the story fixes it. */
const WON = [true, false, true];
/**
 * The plot id of the first talk, whatever the level; the closing talk takes its id from the level
 * data.
 */
const OPENING = 108;
const BOARD = 1.5;

interface PlotLevel {
  mapid: number;
  levelid: number;
  plotid: number;
  plottype?: string;
  /** Told again, a story gives nothing. */
  pass?: boolean;
}

/** A story told with dice: three rounds of high or low, between two talks; the fight itself is the server's affair. */
export class fightplotscene extends specialscene {
  override isfightscene = true;
  mylblname!: Label;
  npclblname!: Label;
  petnode!: Node;
  diceaninode!: ClipPlayer;
  bigbtn!: Button;
  smallbtn!: Button;
  /** Lamps that count the rounds, lit for whoever won. */
  mytipsyicon?: readonly Sprite[];
  npctipsyicon?: readonly Sprite[];
  tipsy?: { iconright: Sprite['picture']; iconwrong: Sprite['picture'] };
  uinode!: Node;
  winBoardBG!: Node;
  failBoardBG!: Node;
  /** Who sits opposite. */
  petid = 20_022;

  private playRound = 0;
  private opening = false;
  /** What the level itself tells; it ends the game. */
  private level: PlotLevel | null = null;

  override onLoad(): void {
    super.onLoad();
    this.uinode.active = false;
    this.level = sceneData<PlotLevel>();
    this.mylblname.text = getProfileDb()?.snick ?? '';
    this.npclblname.text = getTips('nonamenpc');
    registeNotificationCenter(userEvent.startfight, this.onStartFight, this);
  }

  onStartFight(): void {
    // Set before the talk starts, because onPanelRemoveEvent reads it to tell the opening talk
    // from the closing one; sitDown clears it.
    this.opening = true;
    this.playRound = 0;
    void this.showPlot(OPENING);
  }
  private async showPlot(plotid: number): Promise<void> {
    const { mapid = 0, levelid = 0, pass = false } = this.level ?? {};
    this.playFightBgMusic(true);
    const talk = await this.talk({ plotid, mapid, levelid, pass }, true);
    // The backdrop is set on the panel that the talk resolves to, hence the await above; a bg_url
    // of 0 leaves it as it is.
    const place = getNumberValue('plotbg', plotid, 'bg_url');
    if (place > 0) talk?.showBackGround(battlefield(place));
  }

  onPanelRemoveEvent(name: string): void {
    if (name === 'dicepointpanel') this.endRound();
    if (name !== 'conversation') return;
    if (this.opening) this.sitDown();
    else this.onPlotEndCallBack();
  }

  // ---- the game

  private sitDown(): void {
    this.opening = false;
    this.uinode.active = true;
    // The figure stays in petnode, so a second opening doesn't seat another one on top of it.
    if (!this.petid || this.petnode.children.length) return;
    const figure = getPetCharacter(this.petid, petType.petBody);
    if (!figure) return;
    this.petnode.addChild(figure);
    figure.getComponent<pet>('pet')?.initHero(this.petid);
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    if (name !== 'bignode' && name !== 'smallnode') return;
    // Ignores taps while a round runs and after the last one, when playRound is 3 and WON has no
    // entry for it.
    if (!this.bigbtn.interactable || this.playRound >= WON.length) return;
    this.setTurn(false);
    // Set before play, so the end of the shake finds it. playRound still names the current round
    // by then, since only endRound raises it.
    this.diceaninode.onFinished = async () => {
      const dice = await openPanel<dicepointpanel>(this, 'pve/dicepointpanel', name === 'bignode', WON[this.playRound]);
      // The stage has no way out of its own.
      if (!dice && this.isValid) this.fightOver();
    };
    this.diceaninode.play('shake');
  }
  private setTurn(mine: boolean): void {
    this.bigbtn.interactable = this.smallbtn.interactable = mine;
  }
  private endRound(): void {
    // Round 0 is won: the player's first lamp gets iconright and the other side's gets iconwrong.
    // Round 1 is lost, and the two are swapped.
    const won = WON[this.playRound];
    this.winBoardBG.active = won;
    this.failBoardBG.active = !won;
    const { iconright, iconwrong } = this.tipsy!;
    this.mytipsyicon![this.playRound].picture = won ? iconright : iconwrong;
    this.npctipsyicon![this.playRound].picture = won ? iconwrong : iconright;
    // Raised before the delay, so the callback compares rounds played with three: at 1 and 2 the
    // buttons come back, at 3 the table goes and the closing talk starts.
    this.playRound++;
    this.scheduleOnce(() => {
      this.winBoardBG.active = this.failBoardBG.active = false;
      if (this.playRound < WON.length) return this.setTurn(true);
      this.uinode.active = false;
      void this.showPlot(this.level?.plotid ?? 0);
    }, BOARD);
  }

  // ---- the end

  private onPlotEndCallBack(): void {
    // A replayed story, or one without level data, ends without a request, so it can't be recorded
    // as a win.
    if (getUserDb('reviewStoryMode') || !this.level) return this.fightOver();
    const { mapid, levelid } = this.level;
    mirror.pvetype = PVE_NORMAL;
    const onOk = ({ stpkreport }: TPkPveLvlParamOut) => {
      const result = stpkreport?.shpkret;
      // Only a win is recorded, but the result panel is shown either way.
      if (result === PK_RET_WIN) recordPvePass(mapid, levelid);
      void commpanelmanager.showPveResultPanel(this, FightType.Pve, result, { hidePlayAgain: true });
    };
    ask(cmd.CMD_PK_PVE_LVL, { imaptype: PVE_NORMAL, imapid: mapid, ilvl: levelid }, onOk, {
      // Without an answer no result panel will come, so the scene is left from here.
      onDone: (isAnswered) => isAnswered || this.fightOver(),
      onFail: ({ shresultid }) =>
        shresultid === RET_INVALIDPARAM ? this.scheduleOnce(() => showScene('PveMainScene', null, true), 1) : this.fightOver(),
    });
  }
  override fightOver(): void {
    // Cleared on the way out, or the next story would be taken for a replay and never reach the
    // server.
    setUserDb('reviewStoryMode', false);
    super.fightOver();
  }
}
