import { settings } from '../../../settings';
import type { LegalText } from '../register/LegalModal';

/** What the association does with its members' data. */
export const privacyPolicy: LegalText = {
  title: 'Politique de confidentialité',
  closeLabel: 'Fermer la Politique de confidentialité',
  sections: [
    [
      'Données collectées',
      'À l’inscription : nom, numéro de téléphone, adresse email si vous la donnez, ville, tranche d’âge, photo de profil et photo de votre certificat de résidence ou de votre CIN. Pendant l’utilisation : livres, emprunts et remises, avis, messages, préférences de lecture, position indiquée sur la carte et identifiant de notification de votre téléphone.',
    ],
    [
      'Utilisation des données',
      'Vos données servent à vérifier votre inscription, à organiser les prêts et les remises, à vous prévenir des échéances et des messages, à montrer les livres et les points relais proches de vous et à protéger la communauté contre les abus. Elles ne servent à aucune publicité.',
    ],
    [
      'Partage des données',
      'Les autres membres voient votre profil selon les réglages que vous choisissez. Votre certificat de résidence ou votre CIN n’est visible que des administrateurs. Vos données ne sont ni vendues ni louées ; elles ne sont transmises à une autorité que si la loi l’exige.',
    ],
    [
      'Sécurité',
      'Les échanges avec le service sont chiffrés et votre mot de passe n’est jamais conservé en clair. L’accès aux documents d’inscription est réservé aux administrateurs. Si un incident touche vos données, l’association vous en informe sans tarder.',
    ],
    [
      'Vos droits',
      `Vous pouvez consulter vos données, les corriger, les faire effacer, ou vous opposer à leur utilisation. La plupart de ces actions se font dans l’application ; pour les autres, écrivez à ${settings.contactEmail}. Une réponse vous est donnée sous un mois.`,
    ],
    [
      'Conservation',
      'Vos données sont conservées tant que votre compte existe. À sa suppression, vos données personnelles et vos messages sont effacés ; vos avis sur les livres restent visibles sous le nom « Compte supprimé ». Un compte seulement désactivé garde ses données, pour pouvoir être rouvert.',
    ],
    [
      'Responsable du traitement',
      `Le responsable du traitement est l’association Tezi Varandel, à Madagascar. Pour toute question sur vos données : ${settings.contactEmail}.`,
    ],
    [
      'Sous-traitants',
      'Quatre prestataires traitent des données pour le compte de l’association, et seulement sur ses instructions :\n• l’hébergeur du service et de sa base de données (Union européenne) ;\n• l’hébergeur des photos et des documents (Union européenne) ;\n• l’opérateur qui envoie les SMS (Madagascar) ;\n• le service qui achemine les notifications vers les téléphones (États-Unis).',
    ],
    [
      'Transferts à l’étranger',
      'Une partie de ces prestataires se trouve hors de Madagascar. L’association ne leur confie que les données nécessaires à leur tâche et s’assure, par contrat, qu’elles y reçoivent une protection équivalente.',
    ],
    [
      'Durées de conservation',
      '• Compte et profil : jusqu’à la suppression du compte.\n• Photo du certificat de résidence ou de la CIN : un an après la validation de l’inscription.\n• Inscription refusée ou non terminée : trois mois.\n• Historique des prêts : trois ans, puis sans lien avec votre nom.\n• Journaux de sécurité : un an.',
    ],
    [
      'Portabilité',
      'Vous pouvez télécharger à tout moment une copie de vos données (profil, livres, emprunts et avis) dans un format réutilisable, depuis les réglages de vie privée de l’application.',
    ],
    [
      'Opposition aux recommandations',
      `Les recommandations de livres s’appuient sur vos genres préférés et vos emprunts. Vous pouvez vous y opposer sans donner de raison, en écrivant à ${settings.contactEmail} ; le reste du service fonctionne alors comme avant.`,
    ],
    [
      'Réclamation',
      'Si vous estimez que vos droits ne sont pas respectés, vous pouvez saisir l’autorité chargée de la protection des données : à Madagascar, la Commission malagasy de l’informatique et des libertés.',
    ],
    [
      'Profilage',
      'L’application calcule des recommandations, des badges et des classements à partir de votre activité. Ces calculs n’ont aucun effet juridique : l’acceptation, la suspension ou le refus d’un compte sont toujours décidés par une personne.',
    ],
  ],
};
