import { reporter } from './report';
import { services, track } from './services';
import { stage } from './stage';

/** Seconds until a file that got lost is asked for again. */
const AGAIN = 2;

/** A file of the game, by its `import()`. What gets lost on the way is asked for again: until it comes, or so many times. */
export async function fetchFile<T>(load: () => Promise<T>, tries = Number.POSITIVE_INFINITY): Promise<T> {
  for (let tried = 1; ; tried++) {
    try {
      return await track(load());
    } catch (error) {
      if (tried === 1) reporter.error('a file is lost or faulty:', error);
      if (tried >= tries) throw error;
      // The game goes on during this pause; no loading curtain stays down for it.
      const pause = stage.after(AGAIN);
      // A newer build may have taken the file's place: nobody should wait for long then.
      if (tries < Number.POSITIVE_INFINITY && (await Promise.race([services.device.lookForUpdate(), pause]))) throw error;
      await pause;
    }
  }
}
