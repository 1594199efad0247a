#include "api/box/accessory_request.h"
#include "api/box/tavrin_request.h"
#include "api/party/party_calls.h"
#include "api/tutorial/tutorial_steps.h"
#include "basics/id.h"
#include "master/enums/skills.h"
#include "roster/party/editor/party_plans.h"
#include "sandbox/player/roster.h"
#include "sandbox/rule.h"
#include "sandbox/rules/settlement.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/skill_lists.h"
#include "state/roster_state.h"

namespace velden {
namespace {

class PartyRules : public SandboxTest {
 protected:
  static constexpr std::uint32_t Quest = 1;
  const CommonPartyTag& TagAt(int order) const { return *state.roster->partyList[0]->TagListArray[order - 1]; }
  static Ref<CommonPartyPlanTag> BulkTag(std::uint32_t order, const String& rider, const String& tavrin) {
    return New<CommonPartyPlanTag>(CommonPartyPlanTag{
        .Order = order, .Rider = New<CommonPartyPlanRider>(rider), .Tavrin = New<CommonPartyPlanTavrin>(tavrin)});
  }
  Ref<AnyCall> Bulk(Array<Ref<CommonPartyPlanTag>> tags) const {
    return parties.SetWholeParty({New<CommonPartyPlan>(1u, Quest, tags)});
  }
  Ref<AnyCall> FirstRidersSkill(const String& id) const {
    return parties.SetActiveSkills({.PartyType = Quest, .PartySetNo = 1, .TagOrder = 1, .RiderActiveSkillId = id});
  }
  PartyRequest parties;
};

TEST_F(PartyRules, ANewPlayerHasEverySetAndEmptyPlacesSayNone) {
  LogIn(NewPlayer());
  ASSERT_TRUE(Send({parties.Parties(EnumPartyType::TOWER)}));
  EXPECT_EQ(state.roster->partyList.Count(), 10);
  EXPECT_EQ(state.roster->raidPartyList.Count(), 5);
  EXPECT_EQ(TagAt(1).Rider->SelectedActiveSkill, SkillLists::GetLearnedRiderActiveSkillList("rider_aoi", 1)[0]);
  for (const String& id : {TagAt(3).Rider->RiderId, TagAt(3).Tavrin->TavrinId, TagAt(3).CityBless})
    EXPECT_EQ(id, "なし");
}

TEST_F(PartyRules, TheFirstPartyAgainstDragonsIsFormedOfTheStrongestOnce) {
  LogIn(PlayerAtTutorialStep(sandbox::Number(EnumTutorialStep::TUTORIAL_COMPLETE)));
  auto ridersInIt = [&] {
    EXPECT_TRUE(Send({parties.Parties(EnumPartyType::TOWER)}));
    int riders = 0;
    for (auto& tag : state.roster->raidPartyList[0]->TagListArray) riders += IsId(tag->Rider->RiderId);
    return riders;
  };
  EXPECT_EQ(ridersInIt(), 2) << "the tower is closed";
  server.game.Change([](SandboxPlayer& who) {
    sandbox::SettleWin(who, *QuestFamily::Of(EnumQuestCategory::STORY_QUEST).GetQuest("第2章_バトルクエスト_3_N"), {});
  });
  EXPECT_EQ(ridersInIt(), 3);
  ASSERT_TRUE(Send({PartyRequest::ChangeTag(EnumPartyType::TOWER, 1, 2, "なし", "なし")}));
  EXPECT_EQ(ridersInIt(), 2) << "he has left a place empty";
}

TEST_F(PartyRules, APartyAgainstDragonsThatSomebodyHasMadeStays) {
  using enum EnumPartyType;
  auto made = [this] {
    std::vector<std::string> choices;
    for (auto& tag : sandbox::PartyOf(player, sandbox::Number(TOWER), 1).tags)
      choices.push_back((tag->rider + tag->tavrin + tag->cityBless).str());
    return choices;
  };
  for (bool hasBlessing : {true, false}) {
    LogIn(SeasonedPlayer());
    server.game.Change([&](SandboxPlayer& who) {
      auto& tags = sandbox::PartyOf(who, sandbox::Number(TOWER), 1).tags;
      *tags[2] = {};
      if (hasBlessing)
        tags[0]->cityBless = "city_kazeno";
      else
        std::swap(*tags[0], *tags[1]);
    });
    auto before = made();
    ASSERT_TRUE(Send({parties.Parties(TOWER)}));
    EXPECT_EQ(made(), before);
  }
}

TEST_F(PartyRules, EveryEditIsKept) {
  LogIn(SeasonedPlayer());
  String skill = SkillLists::GetLearnedRiderActiveSkillList("rider_aoi", 30)[1];
  CommonPartyInfo first = *state.roster->partyList[0];
  first.MemoryStone = "stone_valley";
  ASSERT_TRUE(Send({FirstRidersSkill(skill), parties.SetBlessing({Quest, 1, 1, "city_kazeno"}),
                    PartyRequest::ChangeTag(EnumPartyType::QUEST, 1, 3, "rider_aoi", "★3_shizuku"),
                    PartyRequest::ChangeTag(EnumPartyType::QUEST, 1, 2, "なし", "なし"),
                    PartyRequest::ChangeNameAndSkill(first, "風の組", "morning_wind")}));
  Reload();
  EXPECT_EQ(TagAt(1).Rider->RiderId, "rider_suzu");  // has changed places
  EXPECT_EQ(TagAt(2).Tavrin->TavrinId, "なし");
  EXPECT_EQ(TagAt(3).Rider->SelectedActiveSkill, skill);
  EXPECT_EQ(TagAt(3).CityBless, "city_kazeno");
  EXPECT_EQ(TagAt(3).Tavrin->SelectedActiveSkill1, SkillLists::GetLearnedTavrinActiveSkillList("★3_shizuku", 30)[0]);
  EXPECT_EQ(state.roster->partyList[0]->Name, "風の組");
  EXPECT_EQ(state.roster->partyList[0]->PartySkill, "morning_wind");

  ASSERT_TRUE(Send({Bulk(
      {BulkTag(1, "rider_aoi", "★3_homura"), BulkTag(2, "rider_mio", "★5_hikari"), BulkTag(3, "なし", "なし")})}));
  EXPECT_EQ(TagAt(2).Tavrin->TavrinId, "★5_hikari");
  EXPECT_EQ(TagAt(3).Rider->RiderId, "なし");
}

TEST_F(PartyRules, AnEmptiedPlaceKeepsItsBlessingAndAccessories) {
  LogIn(SeasonedPlayer());
  String worn = player.accessories[0]->id;
  ASSERT_TRUE(Send({AccessoryRequest::Equip({New<CommonBoxAccessorySlot>(worn, 1u)}, EnumPartyType::QUEST, 1, 2, {}),
                    parties.SetBlessing({Quest, 1, 2, "city_kazeno"})}));
  const String rider = TagAt(2).Rider->RiderId, category = TagAt(2).Rider->CategoryId,
               tavrin = TagAt(2).Tavrin->TavrinId;
  std::uint32_t slot = sandbox::TavrinOf(player, category, tavrin).slot;
  auto expectAllKept = [&](const char* after) {
    Reload();
    EXPECT_EQ(TagAt(2).Rider->RiderId, "なし") << after;
    EXPECT_EQ(TagAt(2).AccessoryArray[0]->AccessoryId, worn) << after;
    EXPECT_EQ(TagAt(2).CityBless, "city_kazeno") << after;
  };
  ASSERT_TRUE(Send({PartyRequest::ChangeTag(EnumPartyType::QUEST, 1, 2, "なし", "なし")}));
  expectAllKept("taken out");
  ASSERT_TRUE(Send({PartyRequest::ChangeTag(EnumPartyType::QUEST, 1, 2, rider, tavrin),
                    TavrinRequest::MoveToStable(category, {slot})}));
  expectAllKept("its tavrin went to the stable");
}

TEST_F(PartyRules, APartyWhoseTavrinHasLeftTheTablesCanBeCopied) {
  LogIn(SeasonedPlayer());
  player.parties[1]->tags[0]->tavrin = "last_years";
  Reload();
  auto& sets = state.roster->partyList;
  EXPECT_TRUE(Send({parties.SetWholeParty(PartyPlans::CopyOf(*sets[1], *sets[0]))}));
}

TEST_F(PartyRules, ATagThatComesBackHasTheSkillsThatWereChosenForIt) {
  using enum EnumPartyType;
  LogIn(SeasonedPlayer());
  const String rider = TagAt(1).Rider->RiderId, tavrin = TagAt(1).Tavrin->TavrinId;
  auto skillsAt = [this](int order) {
    return TagAt(order).Rider->SelectedActiveSkill + "/" + TagAt(order).Tavrin->SelectedActiveSkill1 + "/" +
           TagAt(order).Tavrin->SelectedActiveSkill2;
  };
  auto learned = Owned::Tavrin(TagAt(1).Rider->CategoryId, tavrin)->LearnedActiveSkillsList;
  server.game.Change([&](SandboxPlayer& who) {
    sandbox::Tag& tag = sandbox::TagOf(sandbox::PartyOf(who, Quest, 1), 1);
    tag.riderSkill = "なし";
    tag.tavrinSkill1 = learned[2];
    tag.tavrinSkill2 = learned[1];
  });
  Reload();
  String chosen = skillsAt(1);
  ASSERT_TRUE(Send(
      {PartyRequest::ChangeTag(QUEST, 1, 1, "なし", "なし"), PartyRequest::ChangeTag(QUEST, 1, 3, rider, tavrin)}));
  EXPECT_EQ(skillsAt(3), chosen);

  server.game.Change([&](SandboxPlayer& who) { sandbox::TavrinOf(who, "aoi", tavrin).level = 1; });  // another one came
  ASSERT_TRUE(Send(
      {PartyRequest::ChangeTag(QUEST, 1, 3, "なし", "なし"), PartyRequest::ChangeTag(QUEST, 1, 3, rider, tavrin)}));
  EXPECT_EQ(TagAt(3).Tavrin->SelectedActiveSkill1, learned[0]) << "it hasn't learned them";
}

TEST_F(PartyRules, ATagComesBackToEachPartyWithTheSkillsThatItHadThere) {
  using enum EnumPartyType;
  LogIn(SeasonedPlayer());
  const String rider = TagAt(1).Rider->RiderId, tavrin = TagAt(1).Tavrin->TavrinId;
  List<String> learned = Owned::Rider(rider)->LearnedActiveSkillsList;
  auto changeBoth = [&](const String& riderId, const String& tavrinId) {
    ASSERT_TRUE(Send({PartyRequest::ChangeTag(QUEST, 1, 1, riderId, tavrinId),
                      PartyRequest::ChangeTag(QUEST, 2, 1, riderId, tavrinId)}));
  };
  changeBoth(rider, tavrin);
  for (std::uint32_t setNo : {1, 2})
    ASSERT_TRUE(Send({parties.SetActiveSkills(
        {.PartyType = Quest, .PartySetNo = setNo, .TagOrder = 1, .RiderActiveSkillId = learned[setNo - 1]})}));
  changeBoth("なし", "なし");
  changeBoth(rider, tavrin);
  for (int party : {0, 1})
    EXPECT_EQ(state.roster->partyList[party]->TagListArray[0]->Rider->SelectedActiveSkill, learned[party]);
}

TEST_F(PartyRules, EditionsOfAPersonDoNotRideTogether) {
  LogIn(SeasonedPlayer());
  server.game.Change([](SandboxPlayer& player) { player.Give({{EnumItemType::RIDER, "rider_aoi_5"}}); });
  EXPECT_EQ(RefusalOf(PartyRequest::ChangeTag(EnumPartyType::QUEST, 1, 2, "rider_aoi_5", "★3_homura")), 400);
  EXPECT_EQ(RefusalOf(Bulk({BulkTag(1, "rider_aoi", "★3_homura"), BulkTag(2, "rider_aoi_5", "★3_shizuku")})), 400);
  EXPECT_EQ(RefusalOf(PartyRequest::ChangeTag(EnumPartyType::QUEST, 1, 1, "rider_aoi_5", "★3_homura")), 0);
}

TEST_F(PartyRules, AFreeSlotMustBeOpenAndTakesNoSkillThatStandsElsewhere) {
  LogIn(SeasonedPlayer());
  ASSERT_TRUE(Send({PartyRequest::ChangeTag(EnumPartyType::QUEST, 1, 1, "rider_mio", "★5_hikari")}));
  List<String> learned = SkillLists::GetLearnedRiderActiveSkillList("rider_mio", 61);
  auto inFreeSlot = [&](std::uint32_t slotNo, const String& id) {
    constexpr auto OfRider = static_cast<std::uint32_t>(EnumBattleActiveSkillType::RIDER);
    return parties.SetActiveSkills({.PartyType = Quest,
                                    .PartySetNo = 1,
                                    .TagOrder = 1,
                                    .RiderActiveSkillId = learned[0],
                                    .FreeSkillListArray = {New<CommonPartyFreeSkill>(slotNo, OfRider, id)}});
  };
  EXPECT_GE(RefusalOf(inFreeSlot(2, learned[1])), 400);
  EXPECT_GE(RefusalOf(inFreeSlot(1, learned[0])), 400);
  ASSERT_TRUE(Send({inFreeSlot(1, learned[1])}));
  ASSERT_TRUE(Send({PartyRequest::ChangeTag(EnumPartyType::QUEST, 1, 1, "rider_mio", "★5_yoru")}));
  EXPECT_EQ(TagAt(1).FreeSkillListArray[0]->SkillId, learned[1]) << "the rider's own skills outlast a change of tavrin";
}

TEST_F(PartyRules, ATagFormedInTheTutorialEndsItsStep) {
  SandboxPlayer player = NewPlayer();
  player.tutorialStep = 10800;
  LogIn(player);
  for (const char* rider : {"なし", "rider_dan"}) {
    ASSERT_TRUE(Send({PartyRequest::ChangeTag(EnumPartyType::QUEST, 1, 2, rider, "なし")}));
    EXPECT_EQ(TagAt(2).Rider->RiderId, rider);
    EXPECT_EQ(state.tutorialStep, 10900u);
  }
}

TEST_F(PartyRules, WhatThePlayerLacksIsRefused) {
  LogIn(NewPlayer());
  const Ref<AnyCall> edits[] = {
      PartyRequest::ChangeTag(EnumPartyType::QUEST, 1, 3, "rider_kuro", "なし"),
      PartyRequest::ChangeTag(EnumPartyType::QUEST, 1, 2, "rider_aoi", "★3_shizuku"),
      PartyRequest::ChangeTag(EnumPartyType::QUEST, 11, 1, "rider_aoi", "★3_homura"),
      PartyRequest::ChangeTag(EnumPartyType::QUEST, 1, 4, "rider_aoi", "★3_homura"),
      FirstRidersSkill("ren_water_arrow"),
      parties.SetBlessing({Quest, 1, 1, "city_kazeno"}),
      PartyRequest::ChangeNameAndSkill(*state.roster->partyList[0], "組", "morning_wind"),
      Bulk({BulkTag(3, "rider_aoi", "★3_homura")}),
  };
  for (auto& edit : edits) EXPECT_GE(RefusalOf(edit), 400) << &edit - edits;
  Reload();
  EXPECT_EQ(TagAt(1).Rider->RiderId, "rider_aoi");
  EXPECT_EQ(TagAt(3).Rider->RiderId, "なし");
}

}  // namespace
}  // namespace velden
