type Watch = (onChange: () => void) => () => void;

export const watchOtherTabs: Watch = () => () => undefined;

export const oneTabAtATime = <Result>(work: () => Promise<Result>): Promise<Result> => work();
