/*
 * Answers what a player asks of the help desk. Articles are looked up by category, a message
 * becomes a ticket and is also passed on to the world's support, and a survey that was answered or
 * skipped stops being due. Each handler picks what it needs from the world, the player, the form
 * or the arguments, and returns a plain reply.
 */
import { text } from '../form';
import { answering } from './answering';
import type { PlayerAsk } from './area';
import { articles, helpCategories } from './support_articles';

const FAQ = ['general', 'purchasing', 'gameplay'];

export const supportActions = answering<PlayerAsk>()({
  load_kayako_faq({ world, player, args: [asked = ''] }) {
    // A missing or unlisted name falls back to general, so the lookup below finds a list. Even
    // 'squad', which has articles, gets general here.
    const category = FAQ.includes(asked) ? asked : 'general';
    return {
      helpshift_enabled: world.helpDesk,
      articles: articles[category]!,
      category: { [category]: true },
      email: player.email ?? '',
      first_name: player.firstName,
      helpshift_categories: { Gameplay: 'Gameplay', Account: 'Account', Purchasing: 'Purchasing' },
    };
  },

  load_kayako_help({ args: [id] }) {
    const category = helpCategories.find((one) => one.id === id);
    return category
      ? { category: category.name, articles: articles[category.id]! }
      : { menu_items: helpCategories };
  },

  send_support_email({ world, player, form }) {
    world.tickets.push({ from: player.id, ...form });
    world.support.open(player, text(form.body));
    return { txn_result: true, message: 'Your message is on its way.' };
  },

  do_submit_hs_ticket({ world, player, form }) {
    // One blank field is enough to refuse: nothing is filed and txn is false. Spaces alone count
    // as blank.
    const complete = ['name', 'email', 'category', 'subject', 'message'].every((field) =>
      text(form[field]).trim(),
    );
    if (complete) {
      world.tickets.push({ from: player.id, ...form });
      world.support.open(player, text(form.message));
    }
    return { txn: complete };
  },

  submit_nps_survey({ world, player, form }) {
    world.surveys.push({ from: player.id, ...form });
    player.surveyDue = false;
    return { values: { rating: text(form.rating) } };
  },

  skip_nps_survey({ player }) {
    player.surveyDue = false;
    return {};
  },
});
