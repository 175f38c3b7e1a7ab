import { runtime } from './contract';

type Values = readonly (string | number)[];

/** The application that carries the game on a phone; it puts this on the page as `nativeshell` before the game starts. */
export interface NativeShell {
  /** A static method of the Android activity. The signature, in the notation of the JVM, tells it from its namesakes. */
  callActivity?(method: string, signature: string, ...values: Values): unknown;
  /** A class method on iOS. */
  callClass?(owner: string, selector: string, ...values: Values): unknown;
}
const shell = () => runtime<NativeShell>('nativeshell');

export const android = (method: string, signature: string, ...values: Values): unknown =>
  shell()?.callActivity?.(method, signature, ...values);
export const ios = (owner: string, selector: string, ...values: Values): unknown =>
  shell()?.callClass?.(owner, selector, ...values);
