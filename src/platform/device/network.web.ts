export function watchNetwork(onReading: (isOnline: boolean) => void): () => void {
  const read = () => onReading(navigator.onLine);
  read();
  window.addEventListener('online', read);
  window.addEventListener('offline', read);
  return () => {
    window.removeEventListener('online', read);
    window.removeEventListener('offline', read);
  };
}
