/** Where the engine tells what went wrong; tests may listen in. */
export const reporter = {
  error: (message: string, cause?: unknown): void => console.error(message, cause ?? ''),
  /** The player had to be helped out of a place that left him nothing to do: there is a fault that nobody has told of. */
  rescue: (place: string): void => console.error(`${place} left nothing to touch, and begins anew`),
};

/** Runs foreign code; a failure is logged under its owner's name and the frame goes on. */
export function guard<T>(owner: string, run: () => T): T | undefined {
  try {
    return run();
  } catch (error) {
    reporter.error(`${owner}:`, error);
    return undefined;
  }
}
