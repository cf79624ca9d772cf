/** Only browsers forget it. */
export const keepKeyboardPlace: (page?: string) => void = () => undefined;
export const takeUpKeyboardPlace: () => void = () => undefined;
