const nothing = async () => undefined;

export const haptics = { selection: nothing, impact: nothing, notice: nothing, vibrate: nothing };
