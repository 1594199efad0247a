#include "state/modes/disaster.h"

#include "api/quest/events.h"
#include "master/enums/items.h"
#include "master/quests/disaster_quests.h"
#include "state/items_state.h"
#include "state/quests_state.h"
#include "state/testing/mode_game.h"
#include "storage/records/quest_records.h"

namespace velden {
namespace {

class DisasterTest : public testing::Test, protected ModeGame {
 protected:
  DisasterTest() {
    auto storm = New<CommonEventDisasterInfo>(
        CommonEventDisasterInfo{.TargetEventPointId = "scale", .TargetNodeIdsArray = {"storm"}});
    for (CommonEventInfo event : {CommonEventInfo{.MasterEventBaseId = "past", .EndDate = 249, .DisasterInfo = storm},
                                  {.MasterEventBaseId = "plain", .EndDate = 300},
                                  {.MasterEventBaseId = "gale", .EndDate = 300, .DisasterInfo = storm}})
      state.quests->eventInfoList.Add(New<CommonEventInfo>(event));
    Disaster::RefreshEvents();
  }
  void Hold(EnumItemType type, const String& id, std::uint32_t amount) {
    state.items->amountsByType[type] = Dictionary<String, std::uint32_t>::Empty();
    state.items->amountsByType[type].Add(id, amount);
  }
  String Announced() { return String::Join(" ", Disaster::QuestsToAnnounce(node).ToArray()); }
  Ref<QuestNodeInfo> node = AddNode(state.quests->disasterQuestList, "storm");
};

TEST_F(DisasterTest, ASharedSecondBelongsToBothPeriodsAndAllowsNoChallenge) {
  for (auto [now, expected] :
       {std::pair(200, "prepare open "), {201, "open challenge "}, {300, "open delay "}, {401, ""}}) {
    SetServerTime(now);
    std::string held;
    if (Disaster::IsAnnounced()) held += "prepare ";
    if (Disaster::IsOpen()) held += "open ";
    if (Disaster::IsClosedButListed()) held += "delay ";
    if (Disaster::EndsWithPlaysLeft()) held += "challenge ";
    EXPECT_EQ(held, expected) << now;
  }
  SetServerTime(250);
  state.tutorialStep = 0;
  EXPECT_FALSE(Disaster::IsOpen());
  EXPECT_TRUE(Disaster::EndsWithPlaysLeft());
}

TEST_F(DisasterTest, ASnapshotTellsOnlyWhatWasWonSinceTheLast) {
  ASSERT_EQ(Disaster::RunningEvents().Count(), 1);
  for (auto [id, held, won] : {std::tuple("scale", 50u, 0u),
                               {"scale", 80u, 30u},
                               {"scale", 20u, 0u},
                               {"other", 999u, 0u},  // it is new, and the player has no points
                               {"scale", 25u, 25u}}) {
    Hold(EnumItemType::EVENT_POINT, id, held);
    Disaster::MarkNewPointsShown("gale");
    Disaster::SnapshotPoints();
    EXPECT_EQ(Disaster::NewPoints("gale"), won) << held;
    EXPECT_FALSE(Disaster::WereNewPointsShown("gale"));
  }
  Hold(EnumItemType::SUBJUGATION_REQUEST, "writ", 8);
  EXPECT_EQ(Disaster::RequestsAbove(9, "writ"), 0u);
  EXPECT_EQ(Disaster::RequestsAbove(5, "writ"), 3u);
}

TEST_F(DisasterTest, BattlesOfTheNodesThatItNamesBringItsPointsToItsEnd) {
  constexpr auto EventNode = static_cast<std::uint32_t>(EnumQuestNodeAndGroupCategory::EVENT_NODE);
  Disaster::RunningEvents()[0]->Record->ReferenceQuestInfosArray = {New<CommonEventDisasterReferenceQuestInfo>(
      CommonEventDisasterReferenceQuestInfo{1, EventNode, "hunt", "なし", 200, 300})};
  auto pointsFrom = [](const char* node) {
    return String::Join(" ", Disaster::PointIdsFrom(EnumQuestCategory::EVENT_QUEST, node).ToArray());
  };
  EXPECT_EQ(pointsFrom("hunt"), "scale");
  EXPECT_EQ(pointsFrom("feast"), "");
  SetServerTime(150);
  EXPECT_EQ(pointsFrom("hunt"), "scale") << "it is announced";
  SetServerTime(400);
  EXPECT_EQ(pointsFrom("hunt"), "") << "its results are still to be seen";
}

TEST_F(DisasterTest, EachBattleIsAnnouncedOnce) {
  FillTable<MasterQuestDragonHeavenDisasterQuest>(
      "Id | QuestType | TabType\ntale | 2 | 1\nore | 1 | 2\none | 1 | 1\ntwo | 1 | 1");
  for (const char* id : {"unknown", "tale", "ore", "one", "two"}) node->CommonQuestInfos.Add(New<CommonQuestInfo>(id));
  EXPECT_EQ(Announced(), "one two");
  Disaster::state->_notices = {};  // as after a restart
  Disaster::MarkAsAnnounced(*node, "one");
  EXPECT_EQ(Announced(), "two");
}

TEST_F(DisasterTest, ADisasterThatComesBackAnnouncesItsQuestsAgain) {
  FillTable<MasterQuestDragonHeavenDisasterQuest>("Id | QuestType | TabType\nhunt | 1 | 1");
  node->CommonQuestInfos.Add(New<CommonQuestInfo>("hunt"));
  for (std::uint64_t start : {200, 201}) {
    node->NodeInfo->StartDate = start;
    EXPECT_EQ(Announced(), "hunt");
    Disaster::MarkAsAnnounced(*node, "hunt");
    EXPECT_EQ(Announced(), "");
  }
}

TEST_F(DisasterTest, AQuestIsAnnouncedOnceItCanBePlayed) {
  FillTable<MasterQuestDragonHeavenDisasterQuest>(
      "Id | QuestType | TabType | IsPlayableBeforeStart | RequireSubjugationRequestNum\nhunt | 1 | 1 | 0 | 3");
  Disaster::EventOfNode("storm")->Record->TargetSubjugationId = "writ";
  node->CommonQuestInfos.Add(New<CommonQuestInfo>("hunt"));
  CommonQuestInfo& listed = *node->CommonQuestInfos[0];
  auto isAnnounced = [&] { return Announced() == "hunt"; };
  Hold(EnumItemType::SUBJUGATION_REQUEST, "writ", 2);
  EXPECT_FALSE(isAnnounced());
  Hold(EnumItemType::SUBJUGATION_REQUEST, "writ", 3);
  EXPECT_TRUE(isAnnounced());
  listed.IsLocked = true;
  EXPECT_FALSE(isAnnounced());
  listed.IsLocked = false;
  listed.OwnStartDate = 251;
  EXPECT_FALSE(isAnnounced());
  listed.OwnStartDate = 0;
  SetServerTime(150);  // the node is announced
  EXPECT_FALSE(isAnnounced());
}

TEST_F(DisasterTest, ANodeHasOneThreshold) {
  DisasterLocalData file, reread;
  file.Load();
  EXPECT_FALSE(file.Create("なし", 7, 1) || file.Create("storm", 0, 1));
  for (std::uint32_t threshold : {100, 200}) file.Update(file.Create("storm", 7, threshold));
  file.Save();
  reread.Load();
  ASSERT_EQ(reread.ThresholdProgressList.Count(), 1);
  EXPECT_EQ(reread.Find("storm", 7)->reachedThreshold, 200u);
}

}  // namespace
}  // namespace velden
