/*
 * Writes four values of the last greeting into the guide record, one after another, and reads
 * after each whether the check asks for the panels.
 */
import { expect, test } from 'vitest';
import { play } from '../../tests/game';
import { getProfileDb, getServerTime, mirror } from '../data/datamanager';
import { GB_HAD_LOGIN_TODAY } from '../data/guidekeys';
import { clearTimeKeepDays } from '../data/times';
import { selectzonescene } from './selectzonescene';

test('the city greets the player once a day, by his own midnight', async () => {
  await play();
  const midnight = clearTimeKeepDays(getServerTime());
  const { msysguiderecord } = getProfileDb()!.stsysguiderecorddb!;
  const isGreeted = (last?: number) => {
    if (last === undefined) delete msysguiderecord[GB_HAD_LOGIN_TODAY];
    else msysguiderecord[GB_HAD_LOGIN_TODAY] = last;
    new selectzonescene().getIsFirstTimeLoginInDay();
    return mirror.needToShowPanelArray;
  };
  // The day begins at midnight itself: one second earlier is yesterday, while midnight and now are
  // today.
  expect([undefined, midnight - 1, midnight, getServerTime()].map(isGreeted)).toEqual([true, true, false, false]);
});
