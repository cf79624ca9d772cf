type Watch = (onChange: () => void) => () => void;

/** A phone opens the app once. */
export const watchOtherTabs: Watch = () => () => undefined;

export const oneTabAtATime = <Result>(work: () => Promise<Result>): Promise<Result> => work();
