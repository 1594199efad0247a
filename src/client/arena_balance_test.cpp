// All that the arena promises for scores can be earned in automatic battles, by three riders of the highest level with
// the best accessories.
#include <gtest/gtest.h>

#include "api/quest/arena_battle.h"
#include "api/quest/play_logs.h"
#include "battle/testing/quest_play.h"
#include "engine/testing/side_by_side.h"
#include "master/arena/arena_rewards.h"
#include "master/quests/quest_families.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/rules/arena.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

std::uint32_t ScoreIn(const String& questId, int seed) {
  PlaySetup::SetParty(
      {{"rider_kuro", "★5_yoru", 80}, {"rider_asahi", "★5_kagari", 80}, {"rider_mio", "★5_hikari", 80}});
  PlaySetup::WearAccessories(10);
  PlaySetup::SetQuest(EnumQuestCategory::BATTLE_ARENA_QUEST, questId);
  QuestManager::Current()->LoadArenaMissions(questId);
  QuestPlay play({.seed = seed});
  if (play.Finish() != BATTLE_PHASE::CLEAR) return 0;
  auto turns = static_cast<std::uint32_t>(play.Summary().turn);
  return sandbox::ArenaScore(questId, *ArenaMeasures(), turns)->TotalScore;
}

TEST(ArenaBalance, SomebodyReachesEveryScoreThatPays) {
  constexpr int Tries = 40;
  ContentGame game;
  auto quests = MasterQuestBattleArenaQuest::Instance().Records();
  auto scores = SideBySide<std::uint32_t>(quests.Count() * Tries,
                                          [&](int i) { return ScoreIn(quests[i / Tries]->Id, i % Tries + 1); });
  std::map<std::pair<std::string, std::uint32_t>, std::uint32_t> totals;
  for (int i = 0; i < quests.Count(); ++i)
    totals[{quests[i]->MasterQuestNodeId.str(), quests[i]->QuestDifficulty}] +=
        *std::max_element(scores.begin() + i * Tries, scores.begin() + (i + 1) * Tries);
  for (auto& [place, total] : totals) {
    SCOPED_TRACE(place.first + " " + std::to_string(place.second));
    EXPECT_GE(total, sandbox::RivalScore(static_cast<sandbox::League>(place.second), 1)) << "nobody can be the first";
    for (auto& group : MasterQuestBattleArenaRewardGroup::Instance().Records())
      if (group.MasterQuestNodeId == place.first && group.QuestDifficulty == place.second)
        for (auto& step : MasterQuestBattleArenaRewardNormaGroup::Instance().GetList(group.RewardGroupId))
          EXPECT_GE(total, step.Score);
  }
}

}  // namespace
}  // namespace velden
