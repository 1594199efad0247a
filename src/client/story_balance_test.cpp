// A new player can win the story in automatic battles, without playing any quest twice. He has the first two riders, or
// from chapter 2 on Aoi, Suzu and the guaranteed four stars of the free draws, at the levels that the story's
// guaranteed rewards pay for.
#include <gtest/gtest.h>

#include "api/party/party.h"
#include "battle/testing/quest_play.h"
#include "engine/testing/side_by_side.h"
#include "master/battle/blocks.h"
#include "master/battle/enemies.h"
#include "master/enums/items.h"
#include "master/enums/yes_or_no.h"
#include "master/items/item_set.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_rows.h"
#include "master/riders/rider_growth.h"
#include "state/roster/unit_stats.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

// Tavrins cost as many snacks as riders cost books, and the player gets as many.
struct Purse {
  std::uint32_t kurel = 3000, books = 30;  // the starting kit

  void Earn(const QuestRow& quest) {
    kurel += quest.KurelRewardAmount;
    for (auto& item : QuestFamily::Of(quest.Category).FixedRewards(quest.MasterRewardFirstClearId)) {
      if (item->ItemType == static_cast<std::uint32_t>(EnumItemType::CURRENCY)) kurel += item->Amount;
      if (item->ItemId == "rider_book") books += item->Amount;
    }
  }

  std::uint32_t AffordableLevel(std::uint32_t tags) const {
    for (std::uint32_t level = 1, kurelSpent = 0, booksSpent = 0;; ++level) {
      auto next = MasterRiderLevelExp::Instance().Get("standard", level + 1);
      kurelSpent += next->KurelAmount * tags * 2;
      booksSpent += next->BuildupAmount * tags;
      if (kurelSpent > kurel || booksSpent > books) return level;
    }
  }
};

// A quest that a party must win at least this often. Each try has different luck.
struct Trial {
  EnumQuestCategory category;
  String questId;
  std::vector<PlayTag> party;
  int tries, leastWins;
  std::uint32_t accessoryLevel = 0;

  void GatherParty() const {
    PlaySetup::SetParty(party);
    PlaySetup::WearAccessories(accessoryLevel);
  }
  std::uint32_t Power() const {
    GatherParty();
    return UnitStats::GetCombatPower(VeldenManager::SelectedParty()->TagListArray);
  }
  int CountWins() const {
    int wins = 0;
    for (int seed = 1; seed <= tries && wins < leastWins; ++seed) {
      GatherParty();
      PlaySetup::SetQuest(category, questId);
      wins += QuestPlay({.seed = seed}).Finish() == BATTLE_PHASE::CLEAR;
    }
    return wins;
  }
};

void ExpectWins(const std::vector<Trial>& trials) {
  auto wins = SideBySide<int>(static_cast<int>(trials.size()), [&](int i) { return trials[i].CountWins(); });
  for (std::size_t i = 0; i < trials.size(); ++i)
    EXPECT_GE(wins[i], trials[i].leastWins) << trials[i].questId.str() << " with " << trials[i].party[1].riderId.str()
                                            << " at level " << trials[i].party[1].level;
}

struct StoryFight {
  EnumQuestCategory category;
  String questId;
  bool hasDrawn;                     // the party has riders from the free draws
  std::uint32_t level, levelBefore;  // what the rewards allow by now, and before the chapter's first fight

  Trial TrialAt(std::uint32_t partyLevel, int leastWins) const {
    std::vector<PlayTag> party{{"rider_aoi", "★3_homura", partyLevel}, {"rider_dan", "★3_kodama", partyLevel}};
    if (hasDrawn) party = {party[0], {"rider_suzu", "★4_hayate", partyLevel}, {"rider_gaku", "★4_iwao", partyLevel}};
    return {category, questId, party, /*tries=*/10, leastWins};
  }
};

std::vector<StoryFight> StoryFights() {
  Purse purse;
  std::vector<StoryFight> fights;
  const QuestFamily& story = QuestFamily::Of(EnumQuestCategory::STORY_QUEST);
  for (auto& chapter : story.GetNodes()) {
    bool hasDrawn = chapter->SortNumber > 2;
    std::uint32_t levelBefore = 0;
    for (auto& quest : story.GetQuestsOfNode(chapter->Id)) {
      if (quest->QuestDifficulty != EnumQuestDifficulty::NORMAL) continue;
      if (quest->QuestType == EnumQuestType::BATTLE) {
        std::uint32_t level = purse.AffordableLevel(hasDrawn ? 3 : 2);
        if (!levelBefore) levelBefore = level;
        fights.push_back({quest->Category, quest->Id, hasDrawn, level, levelBefore});
      }
      purse.Earn(*quest);
    }
  }
  return fights;
}

TEST(StoryBalance, ANewPlayerWinsEveryBattleOnNormal) {
  ContentGame game;
  std::vector<Trial> trials;
  for (const StoryFight& fight : StoryFights()) trials.push_back(fight.TrialAt(fight.level, /*leastWins=*/8));
  EXPECT_EQ(trials.size(), 12u);
  ExpectWins(trials);
}

// A player who has raised nobody since the chapter began loses, and is told to use what he has earned.
TEST(StoryBalance, AChaptersLastBattleIsLostWithoutItsRewards) {
  ContentGame game;
  std::vector<Trial> trials;
  auto fights = StoryFights();
  for (std::size_t i = 0; i < fights.size(); ++i)
    if (fights[i].hasDrawn && (i + 1 == fights.size() || fights[i + 1].levelBefore != fights[i].levelBefore))
      trials.push_back(fights[i].TrialAt(fights[i].levelBefore, /*leastWins=*/10));
  EXPECT_EQ(trials.size(), 2u);
  auto wins = SideBySide<int>(static_cast<int>(trials.size()), [&](int i) { return trials[i].CountWins(); });
  for (std::size_t i = 0; i < trials.size(); ++i) EXPECT_LE(wins[i], 4) << trials[i].questId.str();
}

// The first taps leave enemies for Aoi's own turn, and the first wound is worth healing.
TEST(StoryBalance, TheProloguesBattlesTeachWhatTheyShould) {
  constexpr int Tries = 20, LeastTaps = 3;
  ContentGame game;
  for (int seed = 1; seed <= Tries; ++seed) {
    SCOPED_TRACE(seed);
    game.SetParty({{"rider_aoi", "★3_homura", 10}, {"rider_suzu", "★4_hayate", 10}});
    game.SetQuest(EnumQuestCategory::STORY_QUEST, "序章_バトルクエスト_1_N");
    QuestPlay first(game, {.seed = seed, .autoType = AUTO_TYPE::NONE});
    int taps = 0;
    while (first.RunToChoice()) {
      first.Choose(*first.Actor().PlainAttack);
      ++taps;
    }
    EXPECT_GE(taps, LeastTaps);
  }
  for (int seed = 1; seed <= Tries; ++seed) {
    SCOPED_TRACE(seed);
    game.SetParty({{"rider_aoi", "★3_homura", 10}});
    game.SetQuest(EnumQuestCategory::STORY_QUEST, "序章_バトルクエスト_2_N");
    QuestPlay second(game, {.seed = seed, .autoType = AUTO_TYPE::NONE});
    ASSERT_TRUE(second.RunToChoice());
    BaseBattleUnit& aoi = second.Actor();
    second.Choose(*aoi.PlainAttack);
    ASSERT_TRUE(second.RunUntil([&] { return aoi.HpRatio() < 1; }));
    EXPECT_GT(aoi.HpRatio(), 0.55f);
    EXPECT_LT(aoi.HpRatio(), 0.85f);
  }
}

// They are fought one after another, with five riders who gain three levels from each to the next.
TEST(StoryBalance, EveryWildTavrinCanBeBeaten) {
  ContentGame game;
  std::vector<Trial> trials;
  std::uint32_t level = 20;
  for (auto& quest : QuestFamily::Of(EnumQuestCategory::EVENT_QUEST).GetQuestsOfNode("タヴリン獲得クエスト")) {
    std::vector<PlayTag> party{{"rider_aoi", "★3_homura", level},
                               {"rider_ren", "★3_shizuku", level},
                               {"rider_suzu", "★4_hayate", level},
                               {"rider_gaku", "★4_iwao", level},
                               {"rider_mio", "★5_hikari", level}};
    trials.push_back({quest->Category, quest->Id, party, /*tries=*/5, /*leastWins=*/4});
    level += 3;
  }
  ExpectWins(trials);
}

// Automatic battles with three typical parties, each with this share of the recommended power. Above the highest level,
// accessories make up the difference.
std::vector<Trial> TrialsWith(float share, std::uint32_t leastRecommended, int leastWins) {
  constexpr std::uint32_t HighestLevel = 80, HighestAccessoryLevel = 10;
  const std::vector<std::vector<PlayTag>> parties{
      {{"rider_aoi", "★3_homura"}, {"rider_mio", "★5_hikari"}, {"rider_kuro", "★4_hayate"}},
      {{"rider_aoi", "★3_homura"}, {"rider_suzu", "★4_hayate"}, {"rider_gaku", "★4_iwao"}},
      {{"rider_aoi", "★3_homura"}, {"rider_ren", "★3_shizuku"}, {"rider_dan", "★3_kodama"}}};
  std::vector<Trial> trials;
  for (auto& [category, id] : PlaySetup::AllBattleQuests()) {
    std::uint32_t recommended =
        MasterBattleBlockSet::RecommendedPower(QuestFamily::Of(category).GetQuest(id)->MasterBattleBlockSetId);
    if (recommended < leastRecommended) continue;
    auto power = static_cast<std::uint32_t>(share * static_cast<float>(recommended));
    for (auto& party : parties) {
      Trial trial{category, id, party, /*tries=*/10, leastWins};
      while (trial.Power() < power && trial.accessoryLevel < HighestAccessoryLevel)
        if (trial.party[0].level < HighestLevel)
          for (PlayTag& tag : trial.party) ++tag.level;
        else
          ++trial.accessoryLevel;
      EXPECT_GE(trial.Power(), power) << "nobody is as strong as " << id.view() << " asks for";
      trials.push_back(trial);
    }
  }
  return trials;
}

TEST(QuestBalance, TheRecommendedPowerMostlyWins) {
  ContentGame game;
  auto trials = TrialsWith(1, 0, /*leastWins=*/6);
  EXPECT_GT(trials.size(), 500u);
  ExpectWins(trials);
}

// The red number is a real warning. Weaker quests are left out: whoever has come this far wins them.
TEST(QuestBalance, SevenTenthsOfItMostlyLose) {
  constexpr std::uint32_t LeastRecommended = 2900;
  ContentGame game;
  auto trials = TrialsWith(0.7f, LeastRecommended, /*leastWins=*/10);
  EXPECT_GT(trials.size(), 300u);
  auto wins = SideBySide<int>(static_cast<int>(trials.size()), [&](int i) { return trials[i].CountWins(); });
  for (std::size_t i = 0; i < trials.size(); ++i)
    EXPECT_LE(wins[i], 4) << trials[i].questId.str() << " with " << trials[i].party[1].riderId.str();
}

}  // namespace
}  // namespace velden
