/**
 * Loads the page anew: some browsers keep a script that couldn't be loaded as failed until then. Nothing happens while the server
 * can't be reached, since the browser would show its own error page.
 */
export async function restart(): Promise<void> {
  try {
    const { ok } = await fetch(location.href, { cache: 'no-store' });
    if (ok) location.reload();
  } catch (error) {
    console.error(error);
  }
}
