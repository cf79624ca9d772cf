import type { LegalText } from '../register/LegalModal';

/** What a member agrees to when joining. */
export const terms: LegalText = {
  title: 'Conditions d’utilisation',
  closeLabel: "Fermer les Conditions d'utilisation",
  sections: [
    [
      'Objet du service',
      'Tezi Varandel est la bibliothèque communautaire d’une association de lecteurs de Madagascar. L’application permet aux membres de se prêter des livres, de les remettre en main propre ou par un point relais, et d’échanger autour de leurs lectures. Le service est gratuit et sans but commercial.',
    ],
    [
      'Utilisation du service',
      'Vous donnez des informations exactes et n’utilisez qu’un seul compte, qui reste personnel. Vous prenez soin des livres qui vous sont confiés, vous les rendez ou les transmettez à la date convenue, et vous confirmez chaque remise dans l’application. La vente de livres, la publicité et toute utilisation automatisée du service sont interdites.',
    ],
    [
      'Respect des autres membres',
      'Les échanges restent courtois, dans les messages comme lors des rencontres. Les propos injurieux, discriminatoires ou menaçants, le harcèlement et la diffusion des coordonnées d’un autre membre sont interdits. Vous pouvez signaler un contenu ou un comportement aux administrateurs.',
    ],
    [
      'Responsabilité',
      'L’association met les membres en relation, mais n’est partie à aucun prêt. Un livre perdu ou abîmé est remplacé ou remboursé par le membre qui en avait la garde, d’un commun accord avec son propriétaire ; les administrateurs peuvent proposer une solution. Pour vos rencontres, préférez un point relais ou un lieu public. Le service peut être interrompu pour maintenance, sans garantie de disponibilité.',
    ],
    [
      'Données personnelles',
      'L’association n’utilise vos données que pour faire fonctionner la bibliothèque, et ne les vend jamais. La Politique de confidentialité précise ce qui est collecté, pourquoi, pendant combien de temps, et comment exercer vos droits.',
    ],
    [
      'Validation et suspension des comptes',
      'Chaque inscription est examinée par un administrateur, qui vérifie la photo de profil et le certificat de résidence ou la CIN. Un compte peut être refusé, suspendu ou désactivé si les informations sont fausses, si des livres ne sont pas rendus ou si ces conditions ne sont pas respectées. Le motif vous est communiqué et vous pouvez demander un nouvel examen.',
    ],
    [
      'Modification des conditions',
      'Ces conditions peuvent évoluer avec le service. Tout changement important est annoncé dans l’application avant de s’appliquer. Si vous ne l’acceptez pas, vous pouvez supprimer votre compte après avoir rendu les livres en votre possession.',
    ],
    [
      'Âge requis',
      'L’inscription est ouverte à partir de 15 ans. Les plus jeunes peuvent participer avec l’accord d’un parent ou d’un tuteur, qui inscrit l’enfant et reste responsable de ses emprunts.',
    ],
  ],
};
