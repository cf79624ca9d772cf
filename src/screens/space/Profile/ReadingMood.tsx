interface Props {
  /** Told the mood's id, or null, once it is known and at each choice. */
  onMoodChange?: (mood: string | null) => void;
}

export const ReadingMood: (props: Props) => null = () => null;
