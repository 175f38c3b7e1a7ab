import { getItemCF, getNumberValue } from '../data/configdata';
import { petType } from '../data/constants';
import { getRolePicUrl } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Component, type Picture, type Sprite } from '../engine';
import { resmanager } from '../shell/resmanager';
import { lastWinner } from './offers';

const PLAIN_FACE = 20001;
/** Heads of generals in a costume have the general's number and one digit more. */
const COSTUMES = [200_000, 300_000] as const;

/** Which of a general's pictures shows him in a costume; only the noblest have several. */
export function formOfCostume(costume: number, quality: number): number {
  const form = costume >= 1 && costume <= 3 ? costume - 1 : 0;
  if (quality === 4) return Math.min(form, 1);
  if (quality === 5) return form >= 2 ? 1 : 0;
  return form;
}

function faceOf(headpic: number): Picture | null {
  const picture = headpic || PLAIN_FACE;
  const isDressed = picture > COSTUMES[0] && picture < COSTUMES[1];
  const general = isDressed ? Math.floor(picture / 10) : picture;
  if (!getItemCF(general)) return null;
  const form = isDressed ? formOfCostume(picture % 10, getNumberValue('petbase', general, 'quality')) : 0;
  return resmanager.picture('pethead', getRolePicUrl(general, petType.petHead), form);
}

/** On the way to the bride tournament: the face of him who won, while he is celebrated. */
export class winnerhead extends Component {
  portrait!: Sprite;
  private shown = -1;

  override onLoad(): void {
    registeNotificationCenter(userEvent.pulse, this.refresh, this);
    this.refresh();
  }
  private refresh(): void {
    const headpic = lastWinner()?.iheadpic ?? -1;
    if (headpic === this.shown) return;
    this.shown = headpic;
    if (headpic >= 0) this.portrait.picture = faceOf(headpic);
  }
}
