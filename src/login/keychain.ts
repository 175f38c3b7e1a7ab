/** The browser's own safe for passwords. The game itself stores none; a player who lets the browser keep his is in at a tap. */

interface Kept {
  readonly id: string;
  readonly password?: string;
}
interface Safe {
  get(question: { password: true; mediation: 'silent' }): Promise<Kept | null>;
  store(entry: Kept): Promise<unknown>;
}
type PasswordEntry = new (entry: Kept) => Kept;

const safe = () => (globalThis.navigator as { credentials?: Safe } | undefined)?.credentials;
const entryType = () => (globalThis as { PasswordCredential?: PasswordEntry }).PasswordCredential;

/** The password of the account, when the browser has it and may hand it over without a question; '' otherwise. */
export async function recallPassword(account: string): Promise<string> {
  if (!entryType()) return '';
  const kept = await safe()
    ?.get({ password: true, mediation: 'silent' })
    .catch(() => null);
  return kept?.id === account ? (kept.password ?? '') : '';
}

/** Offers the password to the browser, which asks the player. */
export function offerPassword(account: string, password: string): void {
  const Entry = entryType();
  if (!Entry || !account || !password) return;
  safe()
    ?.store(new Entry({ id: account, password }))
    .catch(() => {});
}
