import { inFights, isPlace, PATIENT, tellAll } from './newcomers';

// On the map. The list of chapters has a file of its own, so that both are played at the same time.
tellAll('android_ok', [
  ['taps every 0.15 seconds', 0.15],
  ['taps every 0.6 seconds', 0.6],
  ['closes the page whenever he is told or taught something new', PATIENT, (seen) => !isPlace(seen)],
  ['leaves each fight and goes on with his other device', PATIENT, inFights],
]);
