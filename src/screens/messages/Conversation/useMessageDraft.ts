import { useState } from 'react';

import { drafts } from '../../../api/client/drafts';
import type { RootParams } from '../../../app/navigation/params';

type Params = RootParams['Conversation'];

interface Draft {
  text: string;
  proposed: string;
}

function proposalIn({ prefillMessage, context, userName }: Params): string {
  if (prefillMessage !== undefined) return prefillMessage;
  return context === 'book' && userName
    ? `Bonjour ${userName}, je vous contacte au sujet de ce livre.`
    : '';
}

/** An edited proposal is recognised by its « title ». */
const isStillAbout = ({ text, proposed }: Draft) =>
  proposed !== '' && text.includes(/«.+?»/.exec(proposed)?.[0] ?? proposed);

/** A new proposal replaces an earlier one, but not what the member has written freely. */
function withProposal(draft: Draft, params: Params): Draft {
  const next = proposalIn(params);
  const isFree = draft.text.trim() === '' || (next !== draft.proposed && isStillAbout(draft));
  return next && isFree ? { text: next, proposed: next } : draft;
}

/** The text in the field. It is still there when the member leaves the page and comes back. */
export function useMessageDraft(params: Params) {
  const { userUuid } = params;
  const proposal = `proposed ${userUuid}`;
  const [draft, setDraft] = useState(() => {
    const kept = { text: drafts.get(userUuid), proposed: drafts.get(proposal) };
    return withProposal({ text: kept.text ?? '', proposed: kept.proposed ?? '' }, params);
  });
  // A conversation that is already open gets new params.
  const [opening, setOpening] = useState(params);
  if (params !== opening) {
    setOpening(params);
    setDraft(withProposal(draft, params));
  }
  return {
    text: draft.text,
    write: (text: string) => {
      setDraft({ ...draft, text });
      drafts.set(userUuid, text);
      drafts.set(proposal, draft.proposed);
    },
    clear: () => {
      setDraft({ text: '', proposed: '' });
      drafts.delete(userUuid);
      drafts.delete(proposal);
    },
  };
}
