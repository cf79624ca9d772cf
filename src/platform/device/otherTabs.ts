type Watch = (onChange: () => void) => () => void;

export const watchOtherTabs: Watch = () => () => undefined;

export const oneTabAtATime = <Result>(
  _name: string,
  work: () => Promise<Result>,
): Promise<Result> => work();
