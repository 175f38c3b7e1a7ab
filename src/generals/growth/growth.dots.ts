/*
 * Lights the tabs and buttons of the training board while the general on it can take the step in
 * question. He is looked up at each asking, so the rules stay right when another takes his place.
 */
import { mirror } from '../../data/datamanager';
import type { DotRules } from '../../shell/dots';
import { canAwaken, canClassUp, canEquip, canLevelUp, canRaiseQuality } from '../dues';

/** Whoever stands on the training board. */
const trained = (): number => mirror.petmainpetuid;

export const dots: DotRules = {
  'pettrainui/toggle1': () => canLevelUp(trained()) || canClassUp(trained()),
  'pettrainui/toggle2': () => canRaiseQuality(trained()),
  'pettrainui/toggle3': () => canAwaken(trained()),
  'pettrainui/toggle4': () => canEquip(trained()),
  'uplvnode/upgradebtn': () => canLevelUp(trained()),
  'upclassnode/upclassbtn': () => canClassUp(trained()),
  'upqualitynode/upclassbtn': () => canRaiseQuality(trained()),
  'petupgradestar/upgradebtn': () => canAwaken(trained()),
};
