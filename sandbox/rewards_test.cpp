// Everything that a win brings is shown: on the pages of its result, and in the summary of its laps.
#include <map>

#include "api/box/items.h"
#include "api/box/presents.h"
#include "api/quest/arena_battle.h"
#include "api/quest/battle_rewards.h"
#include "api/quest/settlement.h"
#include "api/shared/item.h"
#include "master/items/item_set.h"
#include "master/quests/quest_families.h"
#include "net/api_registry.h"
#include "sandbox/blank_record.h"
#include "sandbox/rule.h"
#include "sandbox/rules/settlement.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/quest/quest_manager.h"
#include "state/quest/tally.h"

namespace velden {
namespace {

using sandbox::Append;
using sandbox::Number;
using enum EnumQuestCategory;

class Sums {
 public:
  void Add(EnumItemType type, const String& id, std::int64_t amount) {
    const char* orbs = id.EndsWith("2") ? "paid" : "free";  // some ids name their platform, too
    _sums[{type, type == EnumItemType::ORB ? orbs : id.str()}] += amount;
  }
  template <class Rows>
  void AddAll(const Rows& rows) {
    for (auto& row : rows) Add(static_cast<EnumItemType>(row->ItemType), row->ItemId, row->Amount);
  }
  void AddKurel(std::int64_t amount) { Add(EnumItemType::CURRENCY, sandbox::Kurel(1).id, amount); }

  std::string Beyond(const Sums& others) const {
    auto rest = _sums;
    for (auto& [item, amount] : others._sums) rest[item] -= amount;
    std::string text;
    for (auto& [item, amount] : rest)
      if (amount) text += NameOf(item.first).str() + " " + item.second + ": " + std::to_string(amount) + "; ";
    return text;
  }

 private:
  std::map<std::pair<EnumItemType, std::string>, std::int64_t> _sums;
};

// What is in the pouch, or in the present box because there was no room. Other presents name their own reason.
Sums HeldBy(const SandboxPlayer& who) {
  Sums held;
  for (auto& item : who.items) held.Add(item->type, item->id, item->amount);
  for (auto& rider : who.riders) held.Add(EnumItemType::RIDER, rider->id, 1);
  for (auto& emblem : who.emblems) held.Add(EnumItemType::EMBLEM, emblem->MasterEmblemId, 1);
  for (auto& accessory : who.accessories) held.Add(EnumItemType::ACCESSORY, accessory->masterId, 1);
  for (auto& present : who.presents)
    if (present->Message == ConstantTextOf(EnumConfig::PRESENT_BOX_LIMIT_OVER_SENT_MESSAGE))
      held.Add(static_cast<EnumItemType>(present->ItemType), present->ItemId, present->Amount);
  return held;
}

void AddMissionRewards(Sums& told, const QuestRow& quest, const CommonQuestMissionInfo& missions) {
  const QuestFamily& family = QuestFamily::Of(quest.Category);
  auto rewards = family.GetMissionReward(quest.MasterQuestMissionRewardId);
  if (!rewards) return;
  auto add = [&](std::uint32_t state, const String& id) {
    if (state == Number(EnumQuestMissionState::NOW_CLEAR)) told.AddAll(family.FixedRewards(id));
  };
  add(missions.Mission1State, rewards->MasterQuestMissionRewardIds[0]);
  add(missions.Mission2State, rewards->MasterQuestMissionRewardIds[1]);
  add(missions.Mission3State, rewards->MasterQuestMissionRewardIds[2]);
  add(missions.CompleteState, rewards->MasterQuestMissionCompleteRewardId);
}

void AddArenaRewards(Sums& told, const CommonBattleArenaQuestResultData& arena) {
  for (auto& reached : arena.NormaRewardListArray) told.AddAll(reached->RewardListArray);
  if (!arena.SeasonPassInfo) return;
  told.AddAll(arena.SeasonPassInfo->StandardRewardListArray);
  told.AddAll(arena.SeasonPassInfo->PremiumRewardListArray);
}

// As the screens list them. A scene has only the first page; the arena's result has others.
void AddResult(Sums& told, const QuestManager& result, const QuestRow& quest) {
  if (quest.QuestType == EnumQuestType::SCENARIO) return told.AddAll(result.FirstRewardList);
  told.AddKurel(result.GainedKurel + result.OrderKurelAmount + result.SpecialPassKurelAmount);
  for (auto& rewards : {result.EnemyDefeatRewardList, result.RandomRewardList, result.OrderRandomRewardList,
                        result.SpecialPassRandomRewardList})
    told.AddAll(rewards);
  if (quest.Category == BATTLE_ARENA_QUEST) return AddArenaRewards(told, *result.BattleArenaResultData);
  for (auto& rewards : {result.FirstRewardList, result.AdditionalRewardList, result.OrderAdditionalRewardList,
                        result.SpecialPassAdditionalRewardList})
    told.AddAll(rewards);
  AddMissionRewards(told, quest, *result.QuestMissionInfo);
}

void AddSummaryOfLaps(Sums& told) {
  LapTally laps;
  laps.Load();
  for (auto& rewards : laps.RewardsByKind) told.AddAll(rewards.Value);
  for (auto& reached : laps.ArenaScoreRewards) told.AddAll(reached->RewardListArray);
  told.AddKurel(laps.GainedKurel + laps.OrderKurelAmount + laps.SpecialPassKurelAmount + laps.SeasonPassKurelAmount);
}

class RewardsTest : public SandboxTest {
 protected:
  // Wins `times` plays, and handles the answer as the client does.
  void Win(const QuestRow& quest, std::uint32_t times) {
    Ref<OutputQuestBattleEnd> answer;
    server.game.Change([&](SandboxPlayer& who) {
      who.run = New<sandbox::BattleRun>(quest.Category, quest.Id);
      auto arena = New<CommonBattleArenaMeasures>(Array<bool>{true, true, true, true, true}, 200'000 * times);
      answer = sandbox::SettleWin(who, quest,
                                  {.times = times, .missions = 7, .party = who.parties[0], .arena = arena, .turns = 4});
      who.run = nullptr;
    });
    FillBlanks(*FindApiCall(InputQuestBattleEnd::Endpoint)->output, &answer);
    result->IsAutoLap = true;
    Settle(answer);
  }

  Ptr<QuestManager> result = QuestManager::Create();
};

TEST_F(RewardsTest, AllThatAnyQuestBringsIsTold) {
  LogIn(SeasonedPlayer());
  server.game.Change([](SandboxPlayer& who) {
    for (const char* pass : {"kazami", "traveler"}) Append(who.passes, {pass, sandbox::Now() + 30 * sandbox::Day});
  });
  for (auto category : {STORY_QUEST, EVENT_QUEST, DAILY_QUEST, CHALLENGE_QUEST, COMMISSION_QUEST, BATTLE_ARENA_QUEST,
                        DRAGON_HEAVEN_DISASTER_QUEST})
    for (auto& node : QuestFamily::Of(category).GetNodes())
      for (auto& quest : QuestFamily::Of(category).GetQuestsOfNode(node->Id)) {
        SCOPED_TRACE(quest->Id.str());
        result->Choose({.category = category, .nodeId = node->Id, .questId = quest->Id});
        StartTally(*result);
        Sums toldByLaps = HeldBy(player);
        for (std::uint32_t times : {1, 5}) {
          Sums told = HeldBy(player);
          std::uint32_t exp = player.exp;
          Win(*quest, times);
          AddResult(told, *result, *quest);
          EXPECT_EQ(HeldBy(player).Beyond(told), "");
          EXPECT_EQ(player.exp, exp + result->GainedExp);
        }
        AddSummaryOfLaps(toldByLaps);
        EXPECT_EQ(HeldBy(player).Beyond(toldByLaps), "") << "after the laps";
      }
}

}  // namespace
}  // namespace velden
