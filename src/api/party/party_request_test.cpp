#include "api/party/party_request.h"

#include <gmock/gmock.h>

#include "api/box/riders.h"
#include "api/box/tavrins.h"
#include "api/party/party.h"
#include "api/party/party_skill_request.h"
#include "api/party/party_skills.h"
#include "api/shared/word_check.h"
#include "api/testing/answers.h"
#include "api/tutorial/tutorial_steps.h"
#include "master/items/memory_stones.h"
#include "master/party_skills/party_skills.h"
#include "master/riders/rider_skill_trees.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_skill_trees.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "state/roster/party_skill.h"
#include "state/roster/party_skill_mark.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/testing/game.h"

namespace velden {
namespace {

using namespace std::string_literals;

class PartyRequestTest : public testing::Test, protected Game {
 protected:
  using enum EnumPartyType;

  PartyRequestTest() {
    FillTable<MasterRider>("Id | MasterRiderPassiveSkillTreeId\nrider_aoi | tree");
    FillTable<MasterTavrin>("Id | MasterTavrinPassiveSkillTreeId\n★3_homura | tree");
    state.roster->partyList.AddRange(Array<Ref<CommonPartyInfo>>{Party(QUEST, 1, "q1"), Party(QUEST, 2, "q2")});
    state.roster->raidPartyList.AddRange(Array<Ref<CommonPartyInfo>>{Party(TOWER, 1, "t1"), Party(TOWER, 2, "t2")});
  }

  static Ref<CommonPartyInfo> Party(EnumPartyType type, std::uint32_t setNo, const char* name,
                                    const char* riderId = "rider_aoi") {
    auto tag = New<CommonPartyTag>(1u, New<CommonPartyRider>("aoi", 3u, riderId),
                                   New<CommonPartyTavrin>("", "なし", 1u, "なし"));
    return New<CommonPartyInfo>(setNo, static_cast<std::uint32_t>(type), name, Array<Ref<CommonPartyTag>>{tag});
  }
  std::string Names() const {
    String names = "";
    for (auto& parties : {state.roster->partyList, state.roster->raidPartyList})
      for (auto& party : parties) names += party->Name + " ";
    return names.Trim().str();
  }

  PartyRequest requests;
};

TEST_F(PartyRequestTest, AListReplacesThePartiesOfItsType) {
  EXPECT_EQ(requests.Parties(QUEST)->body, "\x91\x01");
  Answer(requests.Parties(TOWER), Filled(OutputPartyList{{Party(TOWER, 1, "new")}}));
  EXPECT_EQ(Names(), "q1 q2 new");
  Answer(requests.Parties(TOWER), Filled(OutputPartyList{}));
  EXPECT_EQ(Names(), "q1 q2") << "an empty answer is of the type that was asked for";
  Answer(requests.Parties(ARENA), Filled(OutputPartyList{{Party(ARENA, 1, "new")}}));
  EXPECT_EQ(Names(), "new");
}

TEST_F(PartyRequestTest, PartiesAndTagsStandByTheirNumbersHoweverTheyArrive) {
  auto first = Party(QUEST, 1, "first"), second = Party(QUEST, 2, "second");
  auto tag = New<CommonPartyTag>(*first->TagListArray[0]);
  tag->Order = 2;
  first->TagListArray = {tag, first->TagListArray[0]};
  Answer(requests.Parties(QUEST), Filled(OutputPartyList{{second, first}}));
  EXPECT_EQ(Names(), "first second t1 t2");
  EXPECT_EQ(state.roster->partyList[0]->TagListArray[0]->Order, 1u);
}

TEST_F(PartyRequestTest, AChangedPartyTakesItsPlace) {
  Answer(requests.SetBlessing({}), New<OutputPartySetCityBless>(Party(TOWER, 2, "blessed")));
  Answer(requests.SetActiveSkills({}), New<OutputPartySetActiveSkills>(Party(ARENA, 2, "skilled")));
  Answer(requests.SetWholeParty({New<CommonPartyPlan>()}), New<OutputPartySetBulk>(Party(QUEST, 1, "pasted")));
  EXPECT_EQ(Names(), "pasted skilled t1 blessed");
  EXPECT_EQ(state.roster->partyList[0]->TagListArray[0]->AccessoryArray.Count(), 0) << "nil slots are no slots";

  auto check = New<CommonAllWordCheckResult>(Array<std::int32_t>{4}, "**");
  auto rename = PartyRequest::ChangeNameAndSkill(*state.roster->partyList[0], "ばか", "なし");
  Answer(rename, New<OutputPartySetParty>(Party(QUEST, 1, "**"), check));
  EXPECT_EQ(rename.Answer()->CheckResult->Checked, "**");
  EXPECT_EQ(state.roster->partyList[0]->Name, "pasted");
}

TEST_F(PartyRequestTest, ABadAnswerChangesNothing) {
  auto observe = [&] { return Names() + std::to_string(state.tutorialStep); };
  const std::string before = observe();
  auto change = PartyRequest::ChangeTag(QUEST, 1, 1, "なし", "なし");
  for (auto& party : {Party(QUEST, 0, "x"), Party(QUEST, 3, "x"), Party(TOWER, 0xFFFFFFFF, "x")})
    EXPECT_ANY_THROW(Answer(change, New<OutputTutorialPartySetTag>(party, 10900u)));
  EXPECT_EQ(observe(), before);

  ExpectWholeOrNothing(change, Filled(OutputTutorialPartySetTag{Party(QUEST, 1, "x"), 10900}), observe,
                       {".Party.TagListArray[].FreeSkillListArray", ".Party.TagListArray[].AccessoryArray"});
  ExpectWholeOrNothing(
      requests.Parties(QUEST), Filled(OutputPartyList{{Party(QUEST, 1, "x"), Party(QUEST, 2, "x")}}), observe,
      {".PartyListArray[].TagListArray[].FreeSkillListArray", ".PartyListArray[].TagListArray[].AccessoryArray"});
}

TEST_F(PartyRequestTest, WhatHasLeftTheTablesLeavesItsPlaceEmpty) {
  auto party = Party(QUEST, 1, "x", "rider_of_last_year");
  FillTable<MasterItemMemoryStone>("Id\nmoon");
  party->MemoryStone = "stone_of_last_year";
  Answer(requests.Parties(QUEST), Filled(OutputPartyList{{party}}));
  const CommonPartyInfo& shown = *state.roster->partyList[0];
  EXPECT_EQ(shown.MemoryStone, "なし");
  EXPECT_EQ(shown.TagListArray[0]->Rider->RiderId, "なし");
  EXPECT_EQ(shown.TagListArray[0]->Tavrin->TavrinId, "なし") << "nobody rides it";
}

TEST_F(PartyRequestTest, ANewTagTellsTheServerItsPassiveSkills) {
  FillTable<MasterRiderPassiveSkillTree>("Id | PassiveSkillType | MasterRiderPassiveSkillId\ntree | 2 | duo");
  FillTable<MasterTavrinPassiveSkillTree>("Id | PassiveSkillType | MasterTavrinPassiveSkillId\ntree | 2 | duo");
  state.roster->riderList.Add(RiderInfo::Create(New<CommonBoxRider>("aoi", 3u, "rider_aoi", 1u)));
  state.roster->tavrinsByPerson["aoi"] = {
      TavrinInfo::Create(New<CommonBoxTavrin>(1u, "", "aoi", "homura", 3u, "★3_homura", 1u))};
  state.tutorialStep = TutorialComplete;
  auto sent = [&](const char* riderId, const char* tavrinId) {
    return PartyRequest::ChangeTag(QUEST, 1, 1, riderId, tavrinId)->body;
  };
  EXPECT_THAT(sent("rider_aoi", "★3_homura"), testing::EndsWith("\x91\xA3"s + "duo"));
  EXPECT_THAT(sent("rider_aoi", "★3_shizuku"), testing::EndsWith("\x90"));
  EXPECT_THAT(sent("なし", "なし"), testing::EndsWith("\x90"));
}

TEST_F(PartyRequestTest, TheListOfPartySkillsRaisesTheMark) {
  FillTable<MasterPartySkillTree>("Id\nwind");
  FillTable<MasterPartySkillTreeTable>("Id | SkillLevel\nwind | 1\nwind | 2");
  SetServerTime(1000);
  auto list = PartySkillRequest::Skills();
  EXPECT_EQ(list->body, "\x90");
  auto wind = New<CommonPartySkillInfo>("wind", 1u, 100u);
  Answer(list, Filled(OutputPartySkillList{{wind}}));
  EXPECT_TRUE(PartySkillMark::Instance()->IsNew());

  wind->Level = 2;
  EXPECT_ANY_THROW(Answer(list, New<OutputPartySkillList>(OutputPartySkillList{{wind, nullptr}})));
  EXPECT_EQ(PartySkill::GetPartySkillLevel("wind"), 1u);
  Answer(list, Filled(OutputPartySkillList{{New<CommonPartySkillInfo>("of_last_year"), wind}}));
  EXPECT_EQ(state.roster->partySkillTrees.Count(), 1);
  Answer(list, New<OutputPartySkillList>());
  EXPECT_EQ(state.roster->partySkillTrees.Count(), 0);
}

}  // namespace
}  // namespace velden
