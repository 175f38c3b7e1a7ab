import { getTips } from '../../data/configdata';
import { getItemColor, getPetName } from '../../data/datamanager';
import type { TGeneralDb } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCanvas } from '../../shell/navigation';
import type { Cost } from '../dues';

/** Whoever is given away for somebody else doesn't come back: the player hears who goes and what is spent besides. */
export function agreeToPart(people: readonly TGeneralDb[], costs: readonly Cost[], pupil: number, onAgreed: () => void): void {
  if (!people.length) return onAgreed();
  const names = people.map(({ iid, shqualitylvl }) => `<color=${getItemColor(iid, shqualitylvl)}>${getPetName(iid)}</color>`);
  const what = getTips('partingtip', names.join('、'), getPetName(pupil));
  void commpanelmanager.showCostsPanel(getCanvas(), costs, what, onAgreed);
}
