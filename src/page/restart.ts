/** Seconds that the server may take to answer. */
const PATIENCE = 10;

/**
 * Loads the page anew: some browsers keep a script that couldn't be loaded as failed until then. Nothing happens while the server
 * can't be reached, since the browser would show its own error page.
 */
export async function restart(leaving = () => {}): Promise<void> {
  const control = new AbortController();
  setTimeout(() => control.abort(), PATIENCE * 1000);
  try {
    const { ok } = await fetch(location.href, { cache: 'no-store', signal: control.signal });
    if (!ok) return;
    leaving();
    location.reload();
  } catch (error) {
    console.error(error);
  }
}
