export const SuccessSection = () => null;
