type Listener = (...values: unknown[]) => void;

const listeners = new Map<string, Listener>();
const hear = (event: string, listener: Listener) => listeners.set(event, listener);

/** Takes the place of `socket.io-client` where a test moves the clock itself. */
export const io = () => ({
  on: hear,
  onAny: (listener: Listener) => hear('any', listener),
  active: true,
  disconnect: () => listeners.clear(),
});

export const fakeService = {
  connect: () => listeners.get('connect')?.(),
  drop: () => listeners.get('disconnect')?.(),
  send: (event: string, payload?: unknown) => listeners.get('any')?.(event, payload),
};
