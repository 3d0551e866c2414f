/**
 * Holds the help texts and turns them into numbered articles by category. The texts are written as
 * pairs of a title and an HTML body; when the module loads, each list is mapped once into objects
 * with an id, and callers look up the result by category. The menu of categories stands apart from
 * the texts and is tied to them by its ids alone.
 */
interface Article {
  id: number;
  title: string;
  body: string;
}

/**
 * Each id must also be a key of the texts below, since load_kayako_help takes the articles by it.
 * The texts under general, purchasing and gameplay have no entry here, so this menu doesn't offer
 * them.
 */
export const helpCategories = [
  { id: 'outbreaks', icon: 'shambling-zombie', name: 'Outbreaks' },
  { id: 'fights', icon: 'crossed-swords', name: 'Fights' },
  { id: 'squad', icon: 'three-friends', name: 'Squad' },
  { id: 'credits', icon: 'wooden-crate', name: 'Relief Credits' },
];

const written: Record<string, [title: string, body: string][]> = {
  general: [
    [
      'I changed my phone. How do I get my character back?',
      '<p>Open <b>More</b>, then <b>My Account</b>, and secure your account with an email address. On the new phone, choose <b>Login with Tessaro Play</b>.</p>',
    ],
    [
      'The game says that it lost its connection',
      '<p>Check that other apps can reach the internet. If they can:</p><ol><li>Close the game.</li><li>Wait a minute.</li><li>Open it again.</li></ol><p>Nothing that you earned is lost.</p>',
    ],
    ['Can I play on two phones?', '<p>Yes, with one account, but not on both at the same time.</p>'],
  ],
  purchasing: [
    [
      "I bought Relief Credits and they didn't arrive",
      '<p>A purchase is kept on your phone until it has been credited. Open the game again with a good connection, and it will be reported by itself.</p>',
    ],
    ['Can I give a purchase back?', '<p>The store that sold it decides. Ask there first.</p>'],
  ],
  gameplay: [
    [
      'Why is a feature locked?',
      '<p>Features open as you gain levels. Tap the lock to see from which level on it is yours.</p>',
    ],
    [
      'How does my strength count in a fight?',
      '<p>Your own attack and defense, the items that you carry, and what your squad brings.</p>',
    ],
  ],
  outbreaks: [
    [
      'What does an outbreak cost?',
      '<p>Energy. A point comes back every minute, and all of it at a new level.</p>',
    ],
    [
      'What are the stars for?',
      '<p>Each star is a step to mastering the outbreak. Three stars master it.</p>',
    ],
  ],
  fights: [
    ['Whom should I fight?', '<p>Someone of your level with a smaller squad. Look before you leap.</p>'],
  ],
  squad: [
    [
      'How do I find people?',
      '<p>Share your invite code, or ask in the world chat. Everybody needs people.</p>',
    ],
  ],
  credits: [
    ['How do I earn Relief Credits?', '<p>Some come with levels, achievements and daily rewards.</p>'],
  ],
};

/**
 * Ids count from 1 within a category, by position: the second text under general and the second
 * under purchasing both get 2. An id therefore means something only together with its category,
 * and a text put in front renumbers those after it.
 */
export const articles: Record<string, Article[]> = Object.fromEntries(
  Object.entries(written).map(([category, list]) => [
    category,
    list.map(([title, body], index) => ({ id: index + 1, title, body })),
  ]),
);
