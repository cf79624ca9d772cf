export function watchArrowKeys(onStep: (step: 1 | -1) => void): () => void {
  const press = (event: KeyboardEvent) => {
    if (event.key !== 'ArrowLeft' && event.key !== 'ArrowRight') return;
    event.preventDefault();
    onStep(event.key === 'ArrowRight' ? 1 : -1);
  };
  document.addEventListener('keydown', press);
  return () => document.removeEventListener('keydown', press);
}
