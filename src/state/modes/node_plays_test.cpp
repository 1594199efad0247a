#include "state/modes/node_plays.h"

#include "api/quest/events.h"
#include "master/enums/items.h"
#include "master/quests/disaster_quests.h"
#include "state/items_state.h"
#include "state/modes/disaster.h"
#include "state/quests_state.h"
#include "state/testing/mode_game.h"

namespace velden {
namespace {

class DisasterRulesTest : public testing::Test, protected ModeGame {
 protected:
  DisasterRulesTest() {
    CommonEventDisasterInfo storm{.TargetSubjugationId = "writ", .TargetNodeIdsArray = {"storm"}};
    state.quests->eventInfoList.Add(New<CommonEventInfo>(CommonEventInfo{
        .MasterEventBaseId = "gale", .EndDate = 500, .DisasterInfo = New<CommonEventDisasterInfo>(storm)}));
    Disaster::RefreshEvents();
    node->NodeInfo->MaxPlays = 3;
    node->NodeInfo->PlaysLeft = 1;
  }
  void HoldRequests(std::uint32_t amount) {
    state.items->amountsByType[EnumItemType::SUBJUGATION_REQUEST] = Dictionary<String, std::uint32_t>::Empty();
    state.items->amountsByType[EnumItemType::SUBJUGATION_REQUEST].Add("writ", amount);
  }
  Ref<QuestNodeInfo> node = AddNode(state.quests->disasterQuestList, "storm");
};

TEST_F(DisasterRulesTest, RequestsBeyondTheMaximumArePlays) {
  for (auto [held, left, most] : {std::tuple(0u, 1u, 3u), {3u, 1u, 3u}, {5u, 3u, 5u}}) {
    HoldRequests(held);
    NodePlays plays = NodePlays::Of(*node);
    EXPECT_EQ(std::pair(plays.left, plays.most), std::pair(left, most)) << held;
  }
}

TEST_F(DisasterRulesTest, EachKindOfQuestHasItsOwnLocks) {
  constexpr auto Announced = 150u, Open = 250u, Over = 350u;
  using Quest = MasterQuestDragonHeavenDisasterQuestRecord;
  auto battle = [](const char* ticket, std::uint32_t opensEarly) {
    return Quest{.QuestType = 1,
                 .MasterItemQuestTicketId = ticket,
                 .IsPlayableBeforeStart = opensEarly,
                 .RequireSubjugationRequestNum = 5};
  };
  Quest hunt = battle("なし", 0), early = battle("なし", 1), ticket = battle("bell", 0), tale{.QuestType = 2};
  constexpr auto Few = "討伐依頼書5枚で解放", Late = "イベントが終了しているため\n受注することができません";
  struct {
    const Quest& quest;
    std::uint32_t now, held;
    const char* lock;  // null: it tells the time until its start
  } cases[] = {{hunt, Open, 4, Few},          {hunt, Open, 5, ""},
               {hunt, Announced, 5, nullptr}, {hunt, Over, 4, Late},
               {early, Open, 4, Few},         {early, Announced, 5, ""},
               {early, Announced, 4, Few},    {ticket, Open, 0, ""},
               {tale, Over, 5, Late},         {ticket, Announced, 5, nullptr},
               {tale, Announced, 0, ""},      {tale, Open, 0, ""}};
  for (auto& each : cases) {
    SetServerTime(each.now);
    HoldRequests(each.held);
    String lock = DisasterLockText(*node, each.quest);
    if (each.lock)
      EXPECT_EQ(lock, each.lock) << &each - cases;
    else
      EXPECT_TRUE(lock.view().starts_with("開催まで")) << &each - cases;
  }
}

}  // namespace
}  // namespace velden
