const LONGEST_WAIT = 5000;

export interface ServerTest {
  ok: boolean;
  /** 0 when no answer came. */
  status: number;
  ms: number;
}

/** Asks a server whether it is well. */
export async function testServer(address: string): Promise<ServerTest> {
  const start = Date.now();
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), LONGEST_WAIT);
  const { ok, status } = await fetch(`${address.replace(/\/+$/, '')}/health`, {
    signal: abort.signal,
  }).catch(() => ({ ok: false, status: 0 }));
  clearTimeout(timer);
  return { ok, status, ms: Date.now() - start };
}
