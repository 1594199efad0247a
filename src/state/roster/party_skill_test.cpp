#include "state/roster/party_skill.h"

#include <gmock/gmock.h>

#include "api/box/accessories.h"
#include "api/box/eggs.h"
#include "api/box/items.h"
#include "api/box/riders.h"
#include "api/box/tavrins.h"
#include "api/mission/missions.h"
#include "api/party/party.h"
#include "api/quest/quest_list.h"
#include "api/shared/item.h"
#include "api/shared/stats.h"
#include "api/testing/answers.h"
#include "api/user/user_request.h"
#include "master/battle/passive_skills.h"
#include "master/enums/items.h"
#include "master/party_skills/party_skills.h"
#include "master/testing/fill_table.h"
#include "state/items_state.h"
#include "state/roster/party_skill_mark.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/testing/game.h"
#include "storage/local_record.h"
#include "storage/records/home_records.h"

namespace velden {
namespace {

class PartySkillTest : public testing::Test, protected Game {
 protected:
  PartySkillTest() {
    FillTable<MasterPartySkillTree>("Id | SortNo | StartDate\nwind | 1 | 100\nfire | 2 | 100\nmoon | 3 | 100");
    FillTable<MasterPartySkillTreeTable>(R"(
      Id   | SkillLevel | PassiveSkillPartySet | RiderCondition | MemoryStoneCondition
      wind | 1          | set                  | なし           | なし
      wind | 2          | set                  | なし           | なし
      wind | 3          | set                  | aoi            | なし
      fire | 1          | set                  | なし           | なし
      moon | 1          | set                  | many           | stones
      moon | 2          | set                  | aoi            | なし)");
    FillTable<MasterPartySkillRiderCondition>(R"(
      Id   | Idx | RiderId | Level | SkillStoneAmount
      なし | 1   | なし    | 0     | 9
      aoi  | 1   | aoi     | 20    | 1
      many | 4   | gaku    | 1     | 0
      many | 1   | aoi     | 10    | 4
      many | 2   | ren     | 1     | 3
      many | 3   | suzu    | 1     | 0)");
    FillTable<MasterPartySkillMemoryStoneCondition>(
        "Id | Idx | MemoryStoneId | Amount | SkillStoneAmount\nなし | 1 | なし | 0 | 9\n"
        "stones | 2 | forest | 1 | 50\nstones | 1 | valley | 2 | 2");
    FillTable<MasterBattlePassiveSkillPartySet>("Id | Number | DisplayName\nset | 2 | 二\nset | 1 | 一");
    state.roster->riderList.Add(aoi);
    SetServerTime(1000);
  }

  void ListTrees(std::initializer_list<PartySkillTreeState> trees) {
    state.roster->partySkillTrees.Clear();
    for (auto& tree : trees) state.roster->partySkillTrees.Add(New<PartySkillTreeState>(tree));
  }
  static std::string Levels(const List<Ref<PartySkillInfo>>& skills) {
    String text = "";
    for (auto& skill : skills) text += Format("{0}{1} ", skill->MasterPartySkillTreeId, skill->Level);
    return text.Trim().str();
  }

  Ref<RiderInfo> aoi = New<RiderInfo>("aoi", 3u, "aoi", 10u);
};

TEST_F(PartySkillTest, LearningItemsStandInForTheFirstFiveConditionsThatFail) {
  state.items->amountsByType[EnumItemType::MEMORY_STONE] = {{"valley", 1u}};
  auto moon = PartySkill::SkillAtLevel("moon", 1, true);
  std::vector<std::string> ids;
  for (auto& condition : moon->ConditionList) ids.push_back(condition->ItemId.str());
  EXPECT_THAT(ids, testing::ElementsAre("aoi", "ren", "suzu", "gaku", "valley"));
  EXPECT_EQ(moon->ConditionList[4]->NowAmount, 1u);
  EXPECT_FALSE(moon->AreConditionsMet);
  EXPECT_EQ(moon->ItemsForUnmetConditions, 5u);
  EXPECT_EQ(moon->DisplayName, "一");

  EXPECT_TRUE(PartySkill::SkillAtLevel("wind", 1, true)->AreConditionsMet);
  EXPECT_FALSE(PartySkill::SkillAtLevel("wind", 1, false)->AreConditionsMet);
  EXPECT_FALSE(PartySkill::SkillAtLevel("なし", 0, true));
  EXPECT_FALSE(PartySkill::SkillAtLevel("wind", 4, true));
  EXPECT_FALSE(PartySkill::NextLevelOf("wind", 0));
  EXPECT_FALSE(PartySkill::NextLevelOf("wind", 3));
  EXPECT_EQ(PartySkill::NextLevelOf("wind", 2)->Level, 3u);
}

TEST_F(PartySkillTest, ListsHoldTheTreesThatHaveStarted) {
  EXPECT_TRUE(PartySkill::IsPartySkillMaxLevel("wind", 3) && !PartySkill::IsPartySkillMaxLevel("wind", 2));
  ListTrees({{"wind", 1, 100}, {"fire", 1, 100}, {"moon", 0, 999}});
  EXPECT_EQ(Levels(PartySkill::LearnedSkills()), "fire1 wind1");
  EXPECT_EQ(Levels(PartySkill::SkillsToLearn()), "wind2 moon1");
  EXPECT_EQ(Levels(PartySkill::SkillsAskingFor({"aoi"})), "moon2 wind3");
  EXPECT_EQ(Levels(PartySkill::SkillsAskingFor({"ren"})), "moon1");
  SetServerTime(999);
  PartySkill::SetPartySkillLevel("wind", 2);
  PartySkill::SetPartySkillLevel("unlisted", 2);
  EXPECT_EQ(Levels(PartySkill::SkillsToLearn()), "wind3");
  EXPECT_EQ(PartySkill::GetPartySkillLevel("unlisted"), 0u);
}

TEST_F(PartySkillTest, AutoEditChoosesByLevelThenTheServersDateThenSortNumber) {
  ListTrees({{"wind", 0, 100}, {"fire", 1, 1000}});
  EXPECT_EQ(PartySkill::BestLearnedTree(), "なし");
  ListTrees({{"fire", 1, 900}, {"wind", 2, 100}});
  EXPECT_EQ(PartySkill::BestLearnedTree(), "wind");
  ListTrees({{"wind", 1, 900}, {"fire", 1, 900}, {"moon", 1, 100}});  // the table says 100 for all
  EXPECT_EQ(PartySkill::BestLearnedTree(), "fire");
}

TEST_F(PartySkillTest, TheMarkIsUpUntilWhatCanBeLearnedHasBeenSeen) {
  ListTrees({{"wind", 1, 100}, {"fire", 0, 2000}, {"moon", 0, 1500}});
  auto marks = PartySkillMark::Instance();
  marks->RefreshMark(false);
  EXPECT_FALSE(marks->IsNew()) << "the server has listed nothing yet";
  marks->NoteFutureTrees();
  marks->RefreshMark(false);
  EXPECT_TRUE(marks->IsNew());
  marks->MarkAsSeen();
  marks->RefreshMark(false);
  EXPECT_FALSE(marks->IsNew());
  EXPECT_EQ(LoadLocal<SeenPartySkills>()->SeenSkills[0]->Level, 2u);

  PartySkill::SetPartySkillLevel("wind", 2);
  marks->RefreshMark(false);
  EXPECT_FALSE(marks->IsNew()) << "the next level needs a stronger rider";
  aoi->Level = 20;
  marks->RefreshMark(false);
  EXPECT_TRUE(marks->IsNew());
  PartySkill::SetPartySkillLevel("wind", 3);
  marks->RefreshMark(false);
  EXPECT_TRUE(marks->IsNew());
  marks->RefreshMark(true);
  EXPECT_FALSE(marks->IsNew());

  SetServerTime(2000);
  marks->NoteStartedTrees();
  EXPECT_FALSE(marks->IsNew()) << "the tree that has started can't be learned";
  SetServerTime(2001);
  marks->NoteStartedTrees();
  EXPECT_TRUE(marks->IsNew());

  LocalSaveManager::DeletePlayersData();
  marks->RefreshMark(false);
  EXPECT_FALSE(marks->IsNew()) << "the trees were another player's";
}

TEST_F(PartySkillTest, ADamagedFileCountsAsNothingSeen) {
  SaveLocal(SeenPartySkills{{nullptr}, 5});
  ListTrees({{"wind", 0, 100}});
  auto marks = PartySkillMark::Instance();
  marks->NoteFutureTrees();
  marks->RefreshMark(false);
  EXPECT_TRUE(marks->IsNew());
}

TEST_F(PartySkillTest, AnAnswerWithItemsPutsTheMarkUp) {
  ListTrees({{"wind", 0, 100}});
  auto marks = PartySkillMark::Instance();
  marks->NoteFutureTrees();
  Answer(UserRequest::Resources({}), Filled(OutputUserResource{}));
  EXPECT_FALSE(marks->IsNew());
  Answer(UserRequest::Resources({.BoxItem = true}),
         Filled(OutputUserResource{.BoxItemArray = {New<CommonResourceItems>()}}));
  EXPECT_TRUE(marks->IsNew());
}

TEST_F(PartySkillTest, TheNoticeListsWhatHasStartedSinceItWasClosed) {
  ListTrees({{"wind", 0, 300}, {"fire", 0, 200}, {"moon", 0, 100}});
  EXPECT_EQ(Levels(PartySkill::NewlyStartedSkills(0, 2)), "fire1 wind1");
  EXPECT_EQ(Levels(PartySkill::NewlyStartedSkills(200, 10)), "wind1");

  EXPECT_EQ(PartySkill::NewlyStartedSkills().Count(), 3);
  PartySkill::MarkNewAsSeen();
  EXPECT_EQ(PartySkill::NewlyStartedSkills().Count(), 0);
}

}  // namespace
}  // namespace velden
