import { getTips } from '../data/configdata';
import { postEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { ask } from '../net/ask';
import { ParamWrapper_SORP as cmd, type TCommAward } from '../proto';
import { commpanelmanager } from '../shell/commpanelmanager';
import type { PanelOwner } from '../shell/panelbase';

/** What the panels of awards have in common. */

/** Shows what has just come out of a pack or a box; `unmerged` keeps things of one kind apart. */
export const showAcquired = (owner: PanelOwner | null, awards: readonly TCommAward[] | null | undefined, unmerged = false) =>
  commpanelmanager.showDialAwardPanel(owner, awards, { title: getTips('congratulationsacquire'), unmerged });

/** Collects what the idle generals have found. */
export const collectDrop = (onOk: () => void): void =>
  ask(cmd.CMD_GET_PVE_IDLE_DROP_AWARD, {}, () => {
    postEvent(userEvent.clickcollectdrop);
    onOk();
  });
