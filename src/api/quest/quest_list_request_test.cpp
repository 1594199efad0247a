#include "api/quest/quest_request.h"
#include "api/testing/answers.h"
#include "state/quests_state.h"
#include "state/testing/quest_game.h"
#include "storage/local_record.h"
#include "storage/records/quest_marks.h"
#include "storage/records/quest_records.h"

namespace velden {
namespace {

class QuestListTest : public QuestGame {
 protected:
  static Ref<CommonQuestNodeGroup> Group(std::uint32_t tab, const Array<Ref<CommonQuestNode>>& nodes) {
    return New<CommonQuestNodeGroup>("group", tab, tab, false, nodes);
  }
  static std::string Shown(const List<Ref<QuestListEntry>>& entries) {  // "[a b][c]"
    std::string text;
    for (auto& entry : entries) {
      auto ids = List<String>::Empty();
      for (auto& node : entry->NodeList) ids.Add(node->NodeInfo->Id);
      text += "[" + Joined(ids) + "]";
    }
    return text;
  }
  static void Receive(const OutputQuestList& list) { Answer(QuestRequest::Lists(), Filled(list)); }
};

TEST_F(QuestListTest, NodesFormTheEntriesOfTheirTabs) {
  OutputQuestList list{
      .StoryNodeListArray = {OpenNode("one"), OpenNode("side", "extra"), OpenNode("two")},
      .NormalNodeListArray = {Group(2, {OpenNode("a", "fair"), OpenNode("b"), OpenNode("c"), OpenNode("d", "fair")}),
                              Group(3, {OpenNode("e", "fair")}), Group(7, {OpenNode("lost")})},
      .CommissionNodeListArray = {OpenNode("x"), OpenNode("y")},
      .CommissionTabEnum = 3,
      .BattleArenaNodeListArray = {OpenNode("cup"), OpenNode("league")},
      .DisasterNodeListArray = {OpenNode("storm"), OpenNode("flood"), OpenNode("storm")}};
  state.maxTotalCombatPower = 900;
  auto held = state.quests->dailyQuestList;
  Receive(list);
  EXPECT_EQ(Shown(state.quests->mainStoryQuestList), "[one two][side]");
  EXPECT_EQ(Shown(state.quests->eventQuestList), "[a d][b][c]");
  EXPECT_EQ(Shown(held), "[e][x y]");
  EXPECT_EQ(Shown(state.quests->challengeQuestList), "");
  EXPECT_EQ(Shown(state.quests->battleArenaQuestList), "[cup league]");
  EXPECT_EQ(Shown(state.quests->disasterQuestList), "[storm storm][flood]");
  EXPECT_EQ(state.quests->eventQuestList[0]->Group->Id, "group");
  EXPECT_EQ(state.powerAtQuestList, 900u);

  list.StoryNodeListArray = {OpenNode("new", "なし", {OpenQuest("wolf")})};
  ExpectWholeOrNothing(QuestRequest::Lists(), Filled(list), [&] { return Shown(state.quests->mainStoryQuestList); },
                       {".OrderQuestIdsArray"});

  Receive({.CommissionNodeListArray = {OpenNode("x")}, .CommissionTabEnum = 1});
  EXPECT_EQ(Shown(state.quests->mainStoryQuestList) + Shown(held) + Shown(state.quests->battleArenaQuestList), "");
}

TEST_F(QuestListTest, TheDeviceForgetsWhatIsNoLongerListed) {
  for (auto id : {"new", "locked", "old"}) SeenNewQuestsFile().MarkAsSeen(id, 2);
  ViewedNodesFile viewed;
  viewed.LocalData->Nodes = {viewed.MakeEntry(2, "fair", "gone"), viewed.MakeEntry(2, "なし", "alone"),
                             viewed.MakeEntry(2, "なし", "over"), viewed.MakeEntry(5, "なし", "errand")};
  viewed.Save();
  using Progress = DisasterLocalData::ThresholdProgress;
  SaveLocal(DisasterLocalData{{New<Progress>("calm", 7u), New<Progress>("storm", 7u)}});

  auto fresh = OpenQuest("new"), locked = OpenQuest("locked");
  fresh->IsNew = locked->IsNew = locked->IsLocked = true;
  Receive(
      {.NormalNodeListArray = {Group(2, {OpenNode("a", "fair", {fresh, locked, OpenQuest("old")}), OpenNode("alone")})},
       .CommissionNodeListArray = {OpenNode("errand")},
       .DisasterNodeListArray = {OpenNode("storm")}});
  auto seen = SeenNewQuestsFile().LocalData->QuestDataList;
  ASSERT_EQ(seen.Count(), 1);
  EXPECT_EQ(seen[0]->MasterQuestId, "new");
  auto nodes = ViewedNodesFile().LocalData->Nodes;
  ASSERT_EQ(nodes.Count(), 3);
  EXPECT_EQ(nodes[0]->NodeId + nodes[1]->NodeId + nodes[2]->NodeId, "gonealoneerrand");
  auto progress = LoadLocal<DisasterLocalData>()->ThresholdProgressList;
  ASSERT_EQ(progress.Count(), 1);
  EXPECT_EQ(progress[0]->nodeId, "storm");

  WriteLocalList("newQuest.dat", "", "\xC1");
  Receive({.StoryNodeListArray = {OpenNode("next")}});
  EXPECT_EQ(Shown(state.quests->mainStoryQuestList), "[next]") << "a damaged file of marks doesn't hold the list up";
  EXPECT_EQ(LoadLocal<DisasterLocalData>()->ThresholdProgressList.Count(), 0);
}

}  // namespace
}  // namespace velden
