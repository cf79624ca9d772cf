import type { Translate } from '../../i18n/createTranslate';
import type { Palette } from '../../theme/palettes';
import { coverageScript } from './generated/coverageScript';
import type { CoveragePageSettings } from './page/coveragePage';
import { pageText } from './pageText';

export const buildCoverageMapHtml = (palette: Palette, t: Translate) =>
  pageText<CoveragePageSettings>({
    title: 'Couverture',
    script: coverageScript,
    settings: {
      texts: {
        depot: t('suivi.covPopDepot'),
        member: t('suivi.covPopMember'),
        stock: t('suivi.covPopStockees'),
        activity: t('suivi.covPopTraitees'),
        saturated: t('suivi.covPopSature'),
        inactive: t('suivi.covRelayInactive'),
        covered: t('suivi.covPopCovered'),
        proposal: t('suivi.covPopProposal'),
        fromMembers: t('suivi.covOriginMembres'),
        fromDemand: t('suivi.covOriginDemande'),
        proposalCounts: t('suivi.covPopDemMem'),
        inactiveRelays: t('suivi.covInactiveRelays'),
        watch: t('suivi.covPopWatch'),
        watchCounts: t('suivi.covPopDemMemShort'),
        high: t('suivi.covPrioHaute'),
        medium: t('suivi.covPrioMoyenne'),
        low: t('suivi.covPrioFaible'),
      },
    },
    palette,
  });
