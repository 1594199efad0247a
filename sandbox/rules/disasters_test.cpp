#include "sandbox/rules/disasters.h"

#include <set>

#include "api/event/event_requests.h"
#include "api/quest/events.h"
#include "api/quest/play_counts.h"
#include "api/shared/item.h"
#include "master/quests/quest_families.h"
#include "sandbox/player/disaster_run.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/holdings.h"
#include "state/modes/disaster.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"

namespace velden {
namespace {

class DisasterRules : public SandboxTest {
 protected:
  using enum EnumItemType;
  static constexpr auto Category = EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST;
  static constexpr auto Dragon = "dragon_awake", Scale = "dragon_scale", Request = "subjugation_dragon";

  static std::vector<std::uint32_t> Numbers(const Array<std::uint32_t>& array) { return {array.begin(), array.end()}; }
  // Gives the player exactly this many.
  void Hold(EnumItemType type, const String& id, std::uint32_t amount) {
    player.items.RemoveAll([&](auto& item) { return item->type == type && item->id == id; });
    player.items.Add(New<sandbox::Item>(type, id, amount));
  }
  static Ref<QuestNodeInfo> Node(const String& id = Dragon) {
    return QuestLookups::FindListedNode(EnumQuestListTabType::DRAGON_HEAVEN_DISASTER, Category, id, false);
  }
  Ref<AnyCall> Start(const String& id) {
    quest->QuestCategory = Category;
    quest->QuestId = id;
    return QuestFamily::Of(Category).GetQuest(id)->QuestType == EnumQuestType::BATTLE
               ? QuestRequest::StartOrdinaryBattle(Category, id, false, false)
               : QuestRequest::StartOrdinaryScenario(Category, id);
  }
  bool MayStart(const String& id) {
    player.run = nullptr;  // the one before is over
    return RefusalOf(Start(id)) == 0;
  }
  std::uint32_t PlaysLeft(const String& node = Dragon) {
    Reload();
    return Node(node)->NodeInfo->PlaysLeft;
  }
  Ref<OutputEventDisasterPointRewardReceive> Receive(const char* event = Dragon) {
    return Answer<OutputEventDisasterPointRewardReceive>(InputEventDisasterPointRewardReceive{event});
  }
  Ref<OutputEventDisasterRewardInfo> Rewards() {
    return Answer<OutputEventDisasterRewardInfo>(InputEventDisasterRewardInfo{Dragon});
  }
  DisasterState::Events Running() {
    EXPECT_TRUE(Send({EventRequest::Events()}));
    Disaster::RefreshEvents();
    return Disaster::RunningEvents();
  }
  void ForgetTheRelease() {
    player.quests.RemoveAll([](auto& cleared) { return cleared->id == "第2章_シナリオクエスト_第四話"; });
  }
  Ptr<QuestManager> quest = QuestManager::Create();
};

TEST_F(DisasterRules, EachRewardIsGivenOnce) {
  LogIn(SeasonedPlayer());
  EXPECT_EQ(Receive()->AccumulateReceiveListArray.Length(), 0);
  Hold(EVENT_POINT, Scale, 1600);
  EXPECT_EQ(Numbers(Receive()->AccumulateReceiveListArray), (std::vector{1600u}));
  EXPECT_EQ(player.AmountOf(SUBJUGATION_REQUEST, Request), 4u);
  EXPECT_EQ(Receive()->AccumulateReceiveListArray.Length(), 0);

  std::uint32_t kurel = player.AmountOf(CURRENCY, sandbox::Kurel(1).id);
  Hold(EVENT_POINT, Scale, 3000 + 2 * 200 + 199);
  auto received = Receive();
  EXPECT_EQ(Numbers(received->AccumulateReceiveListArray), (std::vector{2000u, 2400u, 2700u, 3000u}));
  EXPECT_EQ(received->LoopReceiveCount, 2u);
  EXPECT_EQ(player.AmountOf(SUBJUGATION_REQUEST, Request), 4u + 1 + 2);
  EXPECT_EQ(player.AmountOf(CURRENCY, sandbox::Kurel(1).id), kurel + 20'000 + 2 * 3000);
  auto rewards = Rewards();
  EXPECT_TRUE(rewards->PointAccumulateRewardListArray.All([](auto& step) { return step->IsReceived; }));
  EXPECT_EQ(rewards->PointLoopRewardInfo->ReceiveCount, 2u);

  Hold(EVENT_POINT, Scale, 9'999'999);
  EXPECT_EQ(Receive()->LoopReceiveCount, (9'999'999u - 3000) / 200 - 2);
  EXPECT_EQ(Receive()->LoopReceiveCount, 0u);
  EXPECT_EQ(RefusalOfInput(InputEventDisasterPointRewardReceive{"kazami"}), 400);
}

TEST_F(DisasterRules, OneThatAnUpdateBringsIsThereOnTheSameDay) {
  LogIn(SeasonedPlayer());
  player.disasters.Clear();
  EXPECT_GT(Rewards()->PointAccumulateRewardListArray.Length(), 0);
  Hold(EVENT_POINT, Scale, 100);
  EXPECT_EQ(Numbers(Receive()->AccumulateReceiveListArray), (std::vector{100u}));
  EXPECT_EQ(Receive()->AccumulateReceiveListArray.Length(), 0);
}

TEST_F(DisasterRules, ItIsToldWithItsEvent) {
  LogIn(SeasonedPlayer());
  auto events = Running();
  ASSERT_EQ(events.Count(), 4);  // one of the four that take turns is gone
  const CommonEventDisasterInfo& info = *Disaster::EventOfNode(Dragon)->Record;
  EXPECT_EQ(Numbers(info.PointLimitThresholdArray), (std::vector{100u, 500u, 1000u, 1600u, 2400u}));
  EXPECT_EQ(info.AccumulatePointRewardListArray.Length(), 12);
  std::set<std::string> kinds;
  int begun = 0, ended = 0;
  for (auto& place : info.ReferenceQuestInfosArray) {
    kinds.insert(std::to_string(place->NodeAndGroupCategory));
    EXPECT_LT(place->StartAt, place->EndAt);
    begun += place->StartAt <= sandbox::Now();
    ended += place->EndAt < sandbox::Now();
  }
  EXPECT_EQ(kinds.size(), 9u);
  EXPECT_GT(ended, 0);
  EXPECT_LT(begun, info.ReferenceQuestInfosArray.Length());
}

TEST_F(DisasterRules, ARequestHeldIsAPlayADay) {
  LogIn(SeasonedPlayer());
  EXPECT_EQ(PlaysLeft(), 3u);
  EXPECT_EQ(Node()->NodeInfo->MaxPlays, 3u);
  ASSERT_TRUE(MayStart("dragon_awake_shed"));  // a free one
  EXPECT_EQ(PlaysLeft(), 3u);
  for (int play = 0; play < 3; ++play) ASSERT_TRUE(MayStart("dragon_awake_1"));
  EXPECT_FALSE(MayStart("dragon_awake_1"));
  EXPECT_TRUE(MayStart("dragon_awake_shed"));
  std::uint32_t flags = player.AmountOf(BUILDUP_ADD_ITEM, "disaster_flag");
  ASSERT_TRUE(Send({QuestRequest::BuyPlays(7, Dragon, 1, true)}));
  EXPECT_EQ(player.AmountOf(BUILDUP_ADD_ITEM, "disaster_flag"), flags - 1);
  EXPECT_EQ(PlaysLeft(), 1u);
  EXPECT_TRUE(MayStart("dragon_awake_1"));

  EXPECT_FALSE(MayStart("dragon_awake_nest"));
  Hold(SUBJUGATION_REQUEST, Request, 4);
  EXPECT_FALSE(MayStart("dragon_awake_nest"));
  Hold(SUBJUGATION_REQUEST, Request, 5);
  EXPECT_TRUE(MayStart("dragon_awake_nest"));
  EXPECT_EQ(PlaysLeft(), 0u + 5 + 1 - 5);
  EXPECT_FALSE(MayStart("dragon_awake_moon"));
  LetPass(sandbox::Day);
  EXPECT_EQ(PlaysLeft(), 5u);
  EXPECT_TRUE(MayStart("dragon_awake_moon"));
}

TEST_F(DisasterRules, OtherQuestsBringCertificatesMeanwhile) {
  LogIn(SeasonedPlayer());
  auto win = [&](EnumQuestCategory category, const char* id) {
    std::uint32_t before = player.AmountOf(EVENT_POINT, Scale);
    quest->QuestCategory = category;
    quest->QuestId = id;
    EXPECT_TRUE(Send({QuestRequest::StartOrdinaryBattle(category, id, false, false),
                      QuestRequest::EndOrdinaryBattle(0, 0, 0, {"★3_homura"}, {})}));
    return player.AmountOf(EVENT_POINT, Scale) - before;
  };
  EXPECT_EQ(win(EnumQuestCategory::DAILY_QUEST, "daily_book_normal"), 5u);
  EXPECT_EQ(win(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_N"), 0u);
  ForgetTheRelease();
  EXPECT_EQ(win(EnumQuestCategory::DAILY_QUEST, "daily_book_normal"), 0u);
}

TEST_F(DisasterRules, OneIsPreparedForUntilItsEndAsItsQuestsTell) {
  LogIn(SeasonedPlayer());
  Running();
  auto brought = [&](const String& point) {
    auto quest = QuestFamily::Of(EnumQuestCategory::DAILY_QUEST).GetQuest("daily_book_normal");
    return std::ranges::count(sandbox::CertificatesFor(player, *quest), point, &sandbox::Item::id) > 0;
  };
  auto told = Disaster::PointIdsFrom(EnumQuestCategory::DAILY_QUEST, "daily_book");
  for (auto& disaster : sandbox::Disasters()) {
    auto node = Node(disaster.id);
    bool counts = node && (node->IsAnnounced() || node->IsOpenNode());
    EXPECT_EQ(brought(disaster.certificateId), counts) << disaster.id.str();
    EXPECT_EQ(told.Contains(disaster.certificateId), counts) << disaster.id.str();
  }
}

TEST_F(DisasterRules, EveryWeekShowsAllStates) {
  LogIn(SeasonedPlayer());
  std::set<std::string> everOpen;
  for (int week = 0; week < 4; ++week, LetPass(7 * sandbox::Day)) {
    SCOPED_TRACE(week);
    Reload();
    int announced = 0, open = 0, over = 0;
    for (const char* place : {"valley", "harbor", "forest", "hills"}) {
      String id = Format("dragon_{0}", place), request = Format("subjugation_{0}", place);
      SCOPED_TRACE(id.str());
      Hold(SUBJUGATION_REQUEST, request, 1);
      auto node = Node(id);
      announced += node->IsAnnounced();
      open += node->IsOpenNode();
      over += node->IsClosedButListed();
      if (node->IsOpenNode()) everOpen.insert(id.str());
      EXPECT_EQ(MayStart(Format("{0}_chase", id)), node->IsOpenNode());
      EXPECT_EQ(MayStart(Format("{0}_scales", id)), node->IsOpenNode() || node->IsAnnounced());
      EXPECT_EQ(sandbox::IsDisasterListed(*sandbox::FindDisaster(id)),
                node->IsAnnounced() || node->IsOpenNode() || node->IsClosedButListed());
    }
    EXPECT_EQ(std::tuple(announced, open, over), std::tuple(1, 1, 1));
  }
  EXPECT_EQ(everOpen.size(), 4u);
}

TEST_F(DisasterRules, ItComesAnewWithoutWhatWasEarned) {
  LogIn(SeasonedPlayer());
  LetPass(31 * sandbox::Day);
  EXPECT_EQ(PlaysLeft(), 0u);
  EXPECT_EQ(Holdings::GetItemAmount(EVENT_POINT, Scale), 0u);
  EXPECT_FALSE(Rewards()->PointAccumulateRewardListArray[0]->IsReceived);
  Hold(EVENT_POINT, Scale, 100);
  EXPECT_EQ(Receive()->AccumulateReceiveListArray.Length(), 1);
  EXPECT_EQ(PlaysLeft(), 1u);
}

}  // namespace
}  // namespace velden
