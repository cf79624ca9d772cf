/*
 * Turns rows of loans into the lines of a PDF, a heading first and then one block a loan; textPdf
 * does the layout.
 */
import type { AdminBorrowRow } from '../../src/api/adminBorrows';
import { calendarDay } from '../../src/utils/dates';
import { type Line, textPdf } from './textPdf';

/**
 * Turns 2024-03-05 into 05/03/2024, and shows a dash when calendarDay gives an empty string.
 */
const day = (moment?: string | null) => calendarDay(moment).split('-').reverse().join('/') || '—';

/**
 * The blank fourth line is part of the block: a page of 48 lines holds exactly twelve blocks of
 * four.
 */
function linesOf(row: AdminBorrowRow, index: number): Line[] {
  const { title, author, member_name: name, member_phone: phone, member_city: city } = row;
  const late = row.borrow_status === 'overdue' ? ` (${row.days_overdue} j de retard)` : '';
  return [
    { text: `${index + 1}. ${title} — ${author ?? 'Auteur inconnu'}`, isBold: true },
    { text: [name, phone, city].filter(Boolean).join(' · ') },
    { text: `Du ${day(row.accepted_at)} au ${day(row.due_date)}${late}` },
    { text: '' },
  ];
}

export const report = (rows: AdminBorrowRow[]) =>
  textPdf([
    { text: 'Tezi Varandel — Emprunts', isBold: true },
    { text: `Le ${day(new Date().toISOString())}, ${rows.length} ligne(s)` },
    // Fills the heading up to the four lines of a loan, so that no loan is split between two pages.
    { text: '' },
    { text: '' },
    ...rows.flatMap(linesOf),
  ]);
