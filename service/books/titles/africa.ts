/** The format is described in `seedTitles.ts`. */
export const AFRICA = `
# Littérature africaine
L'Enfant noir | Camara Laye | Plon, 1953 | 224 p. | Guinée, enfance
  Le fils d'un forgeron de Kouroussa raconte la case, l'or qui fond, l'école et le départ.
Une si longue lettre | Mariama Bâ | Nouvelles Éditions africaines, 1979 | 168 p. | Sénégal, femmes
  Devenue veuve, Ramatoulaye écrit à son amie d'enfance ce qu'elle a tu pendant trente ans.
Les Soleils des indépendances | Ahmadou Kourouma | Seuil, 1970 | 208 p. | Côte d'Ivoire
  Le dernier prince d'un pays qui n'existe plus cherche une place dans celui qui vient de naître.
Things Fall Apart | Chinua Achebe | Heinemann, 1958 | 224 p. | Nigeria | Anglais
  Okonkwo built his name with his own hands. Then strangers came with a church and a court.
Cahier d'un retour au pays natal | Aimé Césaire | Présence africaine, 1956 | 96 p. | Martinique, poème
  Un long poème debout : celui d'un homme qui rentre et ne veut plus baisser la voix.
Les Bouts de bois de Dieu | Ousmane Sembène | Le Livre contemporain, 1960 | 384 p. | grève, rail
  En 1947, les cheminots du Dakar-Niger arrêtent les trains, et leurs femmes se mettent en marche.
L'Aventure ambiguë | Cheikh Hamidou Kane | Julliard, 1961 | 192 p. | école, foi
  Faut-il envoyer l'enfant du maître coranique à l'école des étrangers ? Ce qu'il y gagne vaut-il
  ce qu'il y perd ?
Batouala | René Maran | Albin Michel, 1921 | 192 p. | Oubangui
  La vie d'un chef de village, les danses, la chasse, et des administrateurs que l'on plaint peu.
Nour, 1947 | Jean-Luc Raharimanana | Le Serpent à plumes, 2001 | 224 p. | Madagascar, 1947
  Un tirailleur en fuite porte la mémoire d'une femme aimée et d'une île en révolte.
Au-delà des rizières | Naivo | Sépia, 2012 | 416 p. | Imerina, XIXe siècle
  Un enfant esclave et la fille de son maître grandissent ensemble pendant que le royaume change
  de dieux.
L'Interférence | Jean-Joseph Rabearivelo | Hatier, 1988 | 192 p. | Imerina, famille
  Trois générations d'une famille noble d'Antananarivo, des fastes du palais à la fin du royaume.
Mille et un contes du quartier | Volatiana Razanakoto | Éditions du Jacaranda, 2014 | 256 p. | nouvelles
  Une épicerie, un puits, un taxi-be en panne : vingt nouvelles d'Antananarivo qui se répondent.
Njaka sy ny renirano | Haingo Rabeharisoa | Trano Printy, 2008 | 144 p. | tantara, ala | Malgache
  Manaraka ny renirano i Njaka hitady ny rainy, ary mianatra mihaino ny ala eny an-dalana.
Ny lalan'ny vary | Solofo Andriantahina | Trano Printy, 1998 | 176 p. | tantara, tontolo ambanivohitra | Malgache
  Tantaran'ny tanàna iray manodidina ny tanimbary.

# Histoire
Histoire de Madagascar | Hery Ratsimbazafy | Éditions du Jacaranda, 2011 | 416 p. | royaumes, île
  Des premiers bateaux venus d'Asie à la République, l'île racontée par ceux qui y ont vécu.
Le Palais de la reine | Lalao Rasoamanana | Éditions du Jacaranda, 2005 | 208 p. | Rova, Antananarivo
  Ses bâtisseurs, ses habitants, l'incendie de 1995 et le long chantier qui a suivi.
1947, paroles de témoins | Recueil | Éditions du Jacaranda, 2007 | 288 p. | insurrection, mémoire
  Trente anciens racontent l'insurrection telle qu'ils l'ont vue, enfants, depuis leur village.
Ny Tantaran'ny Andriana | François Callet | Trano Printy, 1908 | 640 p. | mpanjaka, lovantsofina | Malgache
  Fitantaran'ny razana momba ny mpanjaka teto Imerina.
Histoire de ma vie au marché | Berthe Razafindrabe | Éditions du Jacaranda, 2013 | 192 p. | Zoma, Analakely
  Quarante ans de commerce sous les parasols du Zoma, jusqu'à son dernier vendredi.
Discours sur l'histoire universelle | Jacques-Bénigne Bossuet | Mabre-Cramoisy, 1681 | 480 p. | Antiquité
  Écrit pour l'éducation d'un prince : les empires se lèvent, tombent, et il faut en tirer leçon.
A Short History of the Indian Ocean | Edwin Marlow | Harbour Press, 1999 | 352 p. | commerce, mousson | Anglais
  Two monsoons a year carried cloth, rice, people and words between three continents.

# Biographie
Les Confessions | Jean-Jacques Rousseau | Société typographique, 1782 | 768 p. | mémoires
  Un homme promet de tout dire de lui, même le ruban volé, et le fait.
Ranavalona, trois reines | Noro Ralaimihoatra | Éditions du Jacaranda, 2010 | 304 p. | reines, Imerina
  Trois femmes portèrent ce nom et cette couronne ; aucune ne régna comme les deux autres.
Rabearivelo, une vie brève | Tovo Andrianarisoa | Éditions du Jacaranda, 2017 | 256 p. | poète
  Correcteur d'imprimerie le jour, poète la nuit : le portrait d'un homme entre deux langues.
Marie Curie, lettres et souvenirs | Recueil | Fonds des sciences, 1938 | 224 p. | science, Nobel
  La chambre sous les toits, le hangar sans chauffage, deux prix Nobel, et beaucoup de patience.
Narrative of the Life of Frederick Douglass | Frederick Douglass | Anti-Slavery Office, 1845 | 144 p. | esclavage, liberté | Anglais
  He learned to read in secret, and then nobody could keep him a slave.

# Voyage
Voyage autour de ma chambre | Xavier de Maistre | Lausanne, 1795 | 128 p. | humour
  Aux arrêts quarante-deux jours, un officier explore son fauteuil, son lit et ses gravures.
La Route du Sud | Fidy Randriamanantena | Éditions du Jacaranda, 2018 | 240 p. | RN7, Toliara
  Mille kilomètres en taxi-brousse, d'Antananarivo à la mer, avec une chèvre pour voisine.
Le Livre des merveilles | Marco Polo | Manuscrit, 1298 | 416 p. | Asie, soie
  Un marchand de Venise dicte en prison vingt-quatre ans de routes, de marchés et de cours.
رحلة ابن بطوطة | ابن بطوطة | دار الرحالة, 1355 | 640 p. | أسفار | Arabe
  خرج من طنجة شابا يريد الحج، فعاد بعد ثلاثين سنة وقد رأى نصف الدنيا.
Carnets de l'Est — Du Mangoro à Sainte-Marie | Clémence Aubin | Presses du Large, 2003 | 192 p. | pluie, pirogue
  Des aquarelles, des horaires de bacs et l'odeur du girofle qui sèche devant les maisons.
`;
