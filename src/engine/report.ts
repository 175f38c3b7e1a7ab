/** Where the engine tells what went wrong; tests may listen in. */
export const reporter = {
  error: (message: string, cause?: unknown): void => console.error(message, cause ?? ''),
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
