/*
 * Appends an administrator's trimmed and dated remark to a loan; blank or missing text leaves the
 * loan as it was.
 */
import type { Context } from 'hono';

import type { Loan } from '../borrows/borrows';
import { textOrNull } from '../http';
import type { MemberEnv } from '../signedIn';

export function noteOn(c: Context<MemberEnv>, loan: Loan, written: unknown): void {
  const text = textOrNull(written)?.trim();
  if (!text) return;
  const note = { text, adminId: c.var.member.id, created_at: new Date().toISOString() };
  loan.admin_notes = [...(loan.admin_notes ?? []), note];
}
