import type {
  BossFeat,
  BossRewards,
  PromisedItem,
  RewardItems,
  RewardNote,
  RewardTitle,
  ShownItem,
} from '../../../contract/bosses';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { figure } from '../../../ui/numbers';
import { trueLike, withFlags } from '../../../ui/outcome';
import { itemReward, pointRewards, type Reward } from '../../../ui/rewards';

/** The fields that each part of the answer stands in; it is told of when there is a title. */
interface Part {
  title: RewardTitle;
  desc?: RewardNote | RewardTitle;
  items?: RewardItems;
  fp?: 'rwrds_fp' | 'random_drop_fp';
  feats?: 'achv_list' | 'help_achv_list';
  rarity?: string;
}

const parts = (raid: boolean): Part[] => [
  { title: 'rwrds_txt', desc: 'rwrds_min_desc', items: 'rwds_invt', fp: 'rwrds_fp' },
  { title: 'owner_kill_rwrd_txt', desc: 'owner_kill_rwrd_desc', items: 'owner_kill_rwrd_invt' },
  { title: 'helper_kill_rwrd_txt', desc: 'helper_kill_rwrd_desc', items: 'helper_kill_rwrd_invt' },
  { title: 'min_dmg_kill_rwrd_txt', desc: 'min_dmg_kill_rwrd_desc', items: 'min_dmg_kill_invt' },
  { title: 'min_lvl_kill_rwrd_txt', desc: 'min_lvl_kill_rwrd_desc', items: 'min_lvl_invt' },
  ...(raid
    ? ([
        { title: 'random_drop_txt', items: 'random_drop_invt', rarity: 'epic' },
        {
          title: 'random_drop_txt_common',
          items: 'random_drop_invt_common',
          fp: 'random_drop_fp',
          rarity: 'common',
        },
      ] as const)
    : ([
        {
          title: 'random_drop_txt',
          desc: 'random_drop_desc',
          items: 'random_drop_invt',
          fp: 'random_drop_fp',
        },
      ] as const)),
  { title: 'challenge_rwd_txt', feats: 'achv_list' },
  { title: 'challenge_help_rwrd_txt', desc: 'challenge_help_rwrd_txt', feats: 'help_achv_list' },
];

/** Some items are only for those of a level: they say so, and stand one level deeper. */
const itemsOf = (list: PromisedItem[]): ShownItem[] =>
  list.flatMap((entry) => ('item' in entry ? (trueLike(entry.valid) ? entry.item : []) : entry));

const sumsOf = ({ fp, sp, cash, xp }: BossFeat): string[] =>
  [
    fp && `${fp} ${QorLanguage.fetch('global.credit')}(s)`,
    sp && `${sp} Skill Point(s)`,
    cash && `${cash} Coin(s)`,
    xp && `${xp} XP`,
  ].filter((sum): sum is string => Boolean(sum));

interface RewardPart {
  title: string;
  desc?: string;
  rewards: Reward[];
  feats: (BossFeat & { sums: string[] })[];
}

/** What a fallen boss can bring, part by part. */
export const rewardParts = (answer: BossRewards): RewardPart[] =>
  parts(trueLike(answer.is_raid))
    .filter(({ title }) => answer[title])
    .map(({ title, desc, items, fp, feats, rarity }) => ({
      title: answer[title]!,
      desc: desc && answer[desc],
      rewards: [
        ...itemsOf(listOf(items && answer[items])).map((item) => ({
          ...itemReward({ ...item, image: item.path }),
          ...(rarity && { rarity }),
        })),
        ...(fp ? pointRewards({ fp: answer[fp] }) : []),
      ],
      feats: listOf(feats && answer[feats]).map((feat) => ({
        ...withFlags(feat, 'earned'),
        sums: sumsOf(feat),
      })),
    }));

/** How far the player is towards a raid's better rewards. The bar is full only once nothing is missing. */
export function participation({
  reward_chance,
  min_actions_percent_progress: progress,
}: Pick<BossRewards, 'reward_chance' | 'min_actions_percent_progress'>) {
  const percent = figure(progress) ?? 0;
  return trueLike(reward_chance)
    ? { percent: Math.round(percent * 10) / 10, full: percent === 100 }
    : undefined;
}
