import { useEffect, useRef, useState } from 'react';

import { adminMembers, type AdminMember } from '../../../api/adminMembers';
import { tellChanged } from '../../../api/changes';
import type { ApiResponse } from '../../../api/client';
import { useToast } from '../../../feedback/ToastProvider';
import { promiseBatch } from '../../../utils/promiseBatch';

export interface Progress {
  processed: number;
  total: number;
}

/** Decides on several registrations, each on its own: what fails is counted, and stays listed. */
export function useBulkDecision(listed: readonly AdminMember[], onEnd: () => void) {
  const { showToast } = useToast();
  const [progress, setProgress] = useState<Progress | null>(null);
  const latest = useRef(listed);
  useEffect(() => {
    latest.current = listed;
  }, [listed]);

  const run = async (
    picked: readonly AdminMember[],
    decide: (uuid: string) => Promise<ApiResponse>,
    done: string,
  ) => {
    // A colleague may have decided on some while the question stood there.
    const members = picked.filter((row) => latest.current.some(({ uuid }) => uuid === row.uuid));
    if (members.length === 0) return showToast('Aucun membre sélectionné', 'error');
    setProgress({ processed: 0, total: members.length });
    const { success, failures } = await promiseBatch(
      members,
      async ({ uuid }) => {
        const { success: isDone, message } = await decide(uuid);
        if (!isDone) throw new Error(message);
      },
      5,
      (processed, total) => setProgress({ processed, total }),
    );
    setProgress(null);
    tellChanged('members');
    showToast(
      `${success} ${done}${failures > 0 ? `, ${failures} échec(s)` : ''}`,
      failures > 0 ? 'error' : 'success',
    );
    onEnd();
  };

  return {
    /** Set while a run goes on. */
    progress,
    approve: (members: readonly AdminMember[]) =>
      run(members, (uuid) => adminMembers.approve(uuid, true), 'approuvé(s)'),
    reject: (members: readonly AdminMember[], reason: string) =>
      run(members, (uuid) => adminMembers.reject(uuid, reason, true), 'rejeté(s)'),
  };
}
