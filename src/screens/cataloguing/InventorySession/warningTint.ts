/** Of what was scanned without being added. */
export const warningTint = {
  borderColor: 'rgba(139,69,19,0.3)',
  backgroundColor: 'rgba(139,69,19,0.05)',
};
