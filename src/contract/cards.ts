export interface CardsActions {
  /** For the card where skill points are spent: what they went to too little so far. */
  check_skill_balance: { answer: { low_fight: boolean; low_hp: boolean } };
}
