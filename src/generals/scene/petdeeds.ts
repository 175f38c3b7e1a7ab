import { getCommConfInt, getTips } from '../../data/configdata';
import { getCurrentLv, getUin, getUpdateTotalPower, getZoneID } from '../../data/datamanager';
import { Component, call, type Node, sequence } from '../../engine';
import { ask } from '../../net/ask';
import { reqShare } from '../../net/requestprotocol';
import {
  COMMCONF_MAKE_KEEP_SAKE_OPEN_LV,
  ParamWrapper_SORP as cmd,
  GENERAL_LOCK_OP,
  SHARE_TYPE_GENEAL,
  type TCommAward,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCanvas } from '../../shell/navigation';
import { openPanel, panelOf } from '../../shell/openpanel';
import type { panelbase } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';
import { showPowerUpTips, showToast } from '../../shell/toasts';
import type { simpleani } from '../../shell/widgets/simpleani';
import type { stepctrl } from '../growth/stepctrl';
import { reasonsToStay } from '../locks';
import type { petmainscene } from './petmainscene';

/** The message of new power appears over the general, so that the numbers beside him stay readable. */
const NEWS_X = 250;
export function tellPower(): void {
  if (getUpdateTotalPower() > 0) showPowerUpTips()?.node.setPosition(NEWS_X, 0);
}

/** What can be done to the general on the stage, apart from training him. */
export class petdeeds extends Component {
  private readonly effects = new Map<string, Node>();
  private get scene(): petmainscene {
    return this.getComponent<petmainscene>('petmainscene')!;
  }

  /** Nobody gives a locked general away by accident. */
  lockPet(): void {
    const own = this.scene.ownGeneral;
    if (!own) return;
    const blockup = !(own.ilockflag & GENERAL_LOCK_OP);
    ask(cmd.CMD_LOCK_GENERAL, { igeneralinsid: own.igeneralinsid, blockup }, () => this.scene.showPlate());
  }

  /** Asks the server what would come back, and lets the player decide. */
  dissolutionPet(): void {
    const { scene } = this;
    if (!scene.ownGeneral) return;
    const { igeneralinsid, ilockflag } = scene.ownGeneral;
    const reasons = reasonsToStay(ilockflag);
    if (reasons) return showToast(getTips('teamonlinetips', reasons));
    ask(cmd.CMD_GENERAL_DISMISS_UI, { igeneralinsid }, ({ vawardlist }) => {
      const back = vawardlist;
      void openPanel<panelbase>(scene, 'pet/petdissolutionpanel', igeneralinsid, back, () => scene.onDismissed());
    });
  }

  showComposePetPanel(): void {
    const level = getCommConfInt(COMMCONF_MAKE_KEEP_SAKE_OPEN_LV);
    if (getCurrentLv() < level) return showToast(getTips('limitlvopen', level));
    void openPanel(this.scene, 'pet/keepsakecombinepanel');
  }

  share(): void {
    const choose = (channel: number) => this.selectShareChannel(channel);
    void commpanelmanager.showSelectShareChannelPanel(this.scene, getTips('shareassassinto'), choose);
  }
  selectShareChannel(channel: number): void {
    reqShare(channel, getZoneID(), getUin(), [], SHARE_TYPE_GENEAL, this.scene.curpetuid, 0, () => {
      showToast(getTips('sharesuccess'));
      panelOf(getCanvas(), 'common/selectsharechannelpanel')?.hide(true);
    });
  }

  // ---- after training

  /** Plays an effect over the stage and goes on when it has ended; each is made once. */
  private play(name: string, x: number, y: number, scale: number, onShown = (_: Node): void => {}, then = (): void => {}): void {
    const made = this.effects.get(name);
    if (!made) {
      resmanager.loadPrefabAsyn(`effect/scene/${name}`, (prefab) => {
        if (!this.isValid) return;
        if (!this.effects.has(name)) this.effects.set(name, prefab());
        this.play(name, x, y, scale, onShown, then);
      });
      return;
    }
    if (!made.parent) this.node.addChild(made, 1);
    made.setPosition(x, y).scale = scale;
    made.active = true;
    onShown(made);
    const effect = made.getComponent<simpleani>('simpleani');
    if (!effect) return then();
    effect.bEndHide = true;
    made.runAction(sequence(effect.createTimeAnimation(name, true), call(then)));
  }
  createUpgradeAction(): void {
    this.play('upgrade', 320, -60, 1.5);
  }
  /** After it the new skill is presented, or the new power and what the training has given back. */
  createUpClassAction(returned: readonly TCommAward[] = [], unlockSkill = 0): void {
    const strike = (effect: Node) => effect.getComponent<stepctrl>('stepctrl')?.setInfo(this.scene.curpetuid);
    this.play('step', 0, 0, 1, strike, () => {
      if (unlockSkill > 0) return this.showUnlockSkillPanel(unlockSkill);
      // With the panel of returned items open, the message of new power would cover it.
      if (!returned.length) return tellPower();
      void commpanelmanager.showPveTrophyPanel(this.scene, returned, { title: getTips('itemrestoretitle') });
    });
  }
  showUpgradeDesPanel(insId: number): void {
    void openPanel<panelbase>(this.scene, 'pet/upgradedespanel', insId);
  }
  private showUnlockSkillPanel(skill: number): void {
    void openPanel<panelbase>(this.scene, 'pet/unlockskillpanel', this.scene.generalId, skill);
  }
}
