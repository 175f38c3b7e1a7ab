import { isPlace, PATIENT, tellAll } from './newcomers';

// On the list of chapters.
tellAll('android_nalo', [
  ['taps every 0.3 seconds', 0.3],
  ['closes the page in each new place', PATIENT, isPlace],
  ['closes it whenever he is told or taught something new', PATIENT, (seen) => !isPlace(seen)],
]);
