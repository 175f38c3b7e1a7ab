/** A sound that is worked out when it is first played. */
export interface SoundData {
  readonly key: string;
  /** Seconds. */
  readonly duration: number;
  /** One or two channels of samples, exactly duration × rate long. */
  readonly render?: (rate: number) => Float32Array[];
  /** A sound file that is played in place of a rendered one. */
  readonly url?: string;
  /** Comes a little higher or lower each time, as every blow does. */
  readonly loose?: boolean;
  /** Music steps back for it. */
  readonly solo?: boolean;
  /** What is played by turns: several takes of one effect, or the chapters that a piece of music has for this mood. */
  readonly turns?: (mood: string) => readonly SoundData[];
  /** Of a chapter: seconds of a bar, and those at its end that ring on into the next one. */
  readonly bar?: number;
  readonly ring?: number;
}
