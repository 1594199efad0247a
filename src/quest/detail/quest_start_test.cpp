#include "quest/detail/quest_start.h"

#include "frame/scenes/scene_history.h"
#include "master/arena/arena_quests.h"
#include "master/quests/daily_quests.h"
#include "state/items_state.h"
#include "state/quest/quest_order.h"
#include "state/quests_state.h"
#include "state/testing/quest_game.h"

namespace velden {
namespace {

class QuestStartTest : public QuestGame {
 protected:
  // The player can pay for exactly one play.
  Ref<CommonQuestNode> ChooseQuest(EnumQuestCategory category, EnumQuestListTabType tab,
                                   const List<Ref<QuestListEntry>>& listed) {
    auto node = NodeOf(category, OpenNode("ruins", "なし", {OpenQuest("vault")}));
    node->NodeInfo->PlaysLeft = 1;
    listed.Add(EntryOf({node}));
    quest->Choose({.category = category, .tab = tab, .nodeId = "ruins", .questId = "vault"});
    state.questStaminaAtLastRecovery = 10;
    SetKeys(2);
    return node->NodeInfo;
  }
  void SetKeys(std::uint32_t amount) {
    auto keys = Dictionary<String, std::uint32_t>::Empty();
    keys["key"] = amount;
    state.items->amountsByType[EnumItemType::QUEST_TICKET] = keys;
  }
};

TEST_F(QuestStartTest, EachObstacleComesBeforeThoseThatItMakesIdle) {
  using enum StartObstacle;
  FillTable<MasterQuestDailyNode>("Id | HasPlayCount\nruins | 1");
  FillTable<MasterQuestDailyQuest>(
      "Id | MasterQuestNodeId | StaminaCost | MasterItemQuestTicketId | QuestTicketCost\nvault | ruins | 10 | key | 2");
  auto node = ChooseQuest(DAILY_QUEST, EnumQuestListTabType::DAILY, state.quests->dailyQuestList);
  SceneHistory::state->changedAt = DateTime::Now();
  auto placeOrder = [&] {
    state.quests->questOrderList.Add(New<QuestOrder>(
        QuestOrder{.targetClearNum = 3, .questCategory = static_cast<std::uint32_t>(DAILY_QUEST), .questId = "vault"}));
  };
  struct Case {
    std::function<void()> change;  // on top of the earlier changes
    StartObstacle obstacle;
  };
  for (int i = 0; const Case& each : {
                      Case{[] {}, NONE},
                      Case{[&] { state.questStaminaAtLastRecovery = 9; }, LITTLE_STAMINA},
                      Case{placeOrder, NONE},  // it halves the stamina's cost
                      Case{[&] { state.questStaminaAtLastRecovery = 4; }, LITTLE_STAMINA},
                      Case{[&] { SetKeys(1); }, FEW_TICKETS},
                      Case{[&] { node->PlaysLeft = 0; }, NO_PLAYS},
                      Case{[&] { node->EndDate = Now - 1; }, QUEST_ENDED},
                      Case{[&] { world.startedAt += 86'400'000; }, ORDER_ENDED},
                  }) {
    SCOPED_TRACE(i++);
    each.change();
    EXPECT_EQ(ObstacleTo(*quest), each.obstacle);
  }
}

TEST_F(QuestStartTest, TheArenaTakesOnlyPlays) {
  FillTable<MasterQuestBattleArenaNode>("Id\nruins");
  FillTable<MasterQuestBattleArenaQuest>("Id | MasterQuestNodeId\nvault | ruins");
  auto node = ChooseQuest(BATTLE_ARENA_QUEST, EnumQuestListTabType::BATTLE_ARENA, state.quests->battleArenaQuestList);
  state.questStaminaAtLastRecovery = 0;
  SetKeys(0);
  EXPECT_EQ(ObstacleTo(*quest), StartObstacle::NONE);
  node->PlaysLeft = 0;
  EXPECT_EQ(ObstacleTo(*quest), StartObstacle::NO_PLAYS);
}

}  // namespace
}  // namespace velden
