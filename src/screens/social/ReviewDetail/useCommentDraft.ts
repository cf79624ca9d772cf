import { useAnswered } from '../../../hooks/useAnswered';
import { useTextSending, useDraft } from '../../../hooks/useDraft';

interface Target {
  uuid: string;
  name: string;
}

export interface Draft {
  text: string;
  target: Target | null;
}

export function useCommentDraft(review: string, post: (draft: Draft) => Promise<boolean>) {
  const name = `comment ${review}`;
  const [text, write] = useDraft(name);
  const [target, answer] = useAnswered<Target>(name);
  const { isSending, sendText } = useTextSending(name);
  return {
    draft: { text, target },
    isSending,
    write,
    reply: (to: Target | null) => {
      if (!isSending) answer(to);
    },
    send: () =>
      sendText(async () => {
        if (text.trim() === '' || !(await post({ text, target }))) return;
        write('');
        answer(null);
      }),
  };
}
