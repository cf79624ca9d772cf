export const HelpCenterScreen = () => null;
