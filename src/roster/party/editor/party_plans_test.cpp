#include "roster/party/editor/party_plans.h"

#include <gtest/gtest.h>

#include "api/box/accessories.h"
#include "api/box/riders.h"
#include "master/battle/active_skills.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "roster/party/editor/skill_choices.h"
#include "state/roster/party_records.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/testing/game.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

class PartyPlansTest : public testing::Test, protected Game {
 protected:
  using Slot = SkillChoices::Slot;
  using enum EnumBattleActiveSkillType;

  PartyPlansTest() {
    FillTable<MasterRider>("Id\naoi");
    FillTable<MasterTavrin>("Id\nhomura");
    FillTable<MasterRiderPotentialEffect>("Id | EffectType:EnumRiderPotentialSkillType\nslot | FREE_SKILL_SLOT");
    FillTable<MasterRiderPotentialTable>("Level | Effect\n2 | slot\n3 | slot\n4 | slot\n5 | slot");
  }

  static Ref<RiderInfo> Own(const String& id, const String& category, const String& bestTavrin, std::uint32_t power) {
    auto rider = New<RiderInfo>(RiderInfo{.MasterRiderCategoryId = category,
                                          .Rider = id,
                                          .CombatPower = New<CommonRiderCombatPower>(0u, bestTavrin, power)});
    VeldenManager::state->roster->riderList.Add(rider);
    return rider;
  }
  static List<String> Learned(const char* prefix, int count) {
    auto ids = List<String>::Empty();
    for (int i = 1; i <= count; ++i) ids.Add(Format("{0}{1}", prefix, i));
    return ids;
  }
  void OwnAoiAndHomura(int tagSkills, int riderSkills, int tavrinSkills, std::uint32_t freeSlots) {
    VeldenManager::state->roster->riderList.Clear();
    rider = Own("aoi", "aoi", "homura", 1);
    rider->LearnedActiveSkillsList = Learned("r", riderSkills);
    rider->PotentialLevel = freeSlots + 1;
    tavrin = New<TavrinInfo>(TavrinInfo{.Tavrin = "homura",
                                        .LearnedActiveSkillsList = Learned("m", tavrinSkills),
                                        .LearnedTagSkillsList = Learned("t", tagSkills)});
    VeldenManager::state->roster->tavrinsByPerson["aoi"] = {tavrin};
  }

  Ref<RiderInfo> rider;
  Ref<TavrinInfo> tavrin;
};

TEST_F(PartyPlansTest, TheStrongestRiderOfEachCategoryWithATavrinIsChosen) {
  Own("weak", "a", "m", 10);
  Own("alone", "b", "なし", 99);
  Own("twin", "c", "m", 70);
  Own("strong", "c", "m", 80);
  Own("third", "d", "m", 20);
  Own("second", "e", "m", 30);
  std::string chosen;
  for (auto& tag : PartyPlans::ChooseStrongestTags()) chosen += tag.RiderId.str() + " ";
  EXPECT_EQ(chosen, "strong second third ");
}

TEST_F(PartyPlansTest, TheNewestSkillsAreSetAndFreeSlotsTakeTurns) {
  struct Case {
    int tagSkills, riderSkills, tavrinSkills;
    std::uint32_t freeSlots;
    const char* set;
  };
  for (auto [tagSkills, riderSkills, tavrinSkills, freeSlots, set] : {Case{3, 2, 3, 4, "t3 r2 m3 m2 0t2 1r1 2m1 0t1"},
                                                                      {1, 3, 2, 3, "t1 r3 m2 m1 1r2 1r1 4なし"},
                                                                      {1, 3, 4, 3, "t1 r3 m4 m3 1r2 2m2 1r1"},
                                                                      {0, 1, 1, 0, "なし r1 m1 なし"}}) {
    OwnAoiAndHomura(tagSkills, riderSkills, tavrinSkills, freeSlots);
    auto party = PartyPlans::RequestToFill(EnumPartyType::QUEST, 2, {{"aoi", "lost"}, {"aoi", "homura"}}).Party;
    EXPECT_EQ(party->TagListArray[0]->Rider->RiderId, "なし");
    const CommonPartyPlanTag& tag = *party->TagListArray[1];
    String skills = String::Join(" ", {tag.TagActiveSkill, tag.Rider->SelectedActiveSkill,
                                       tag.Tavrin->SelectedActiveSkill1, tag.Tavrin->SelectedActiveSkill2});
    for (auto& free : tag.FreeSkillListArray) skills += Format(" {0}{1}", free->SkillType, free->SkillId);
    EXPECT_EQ(skills.str(), set);
    EXPECT_EQ(rider->LearnedActiveSkillsList.Count(), riderSkills) << "the roster's own lists stay whole";
  }
}

TEST_F(PartyPlansTest, AnAttackerAttacksThoughHisNewestSkillsHeal) {
  FillTable<MasterBattleActiveSkillRider>(
      "Id | SkillTypeMain:EnumBattleSkillType\nr1 | DAMAGE\nr2 | DAMAGE\nr3 | BUFF_HEAL");
  FillTable<MasterBattleActiveSkillTavrin>("Id | SkillTypeMain:EnumBattleSkillType\nm1 | DAMAGE\nm2 | HEAL\nm3 | BUFF");
  OwnAoiAndHomura(/*tagSkills=*/1, /*riderSkills=*/3, /*tavrinSkills=*/3, /*freeSlots=*/0);
  auto tag = PartyPlans::RequestToFill(EnumPartyType::TOWER, 1, {{"aoi", "homura"}}).Party->TagListArray[0];
  EXPECT_EQ(tag->Rider->SelectedActiveSkill, "r2");
  EXPECT_EQ(tag->Tavrin->SelectedActiveSkill1, "m1");
  EXPECT_EQ(tag->Tavrin->SelectedActiveSkill2, "m3") << "the newest of the others";
}

TEST_F(PartyPlansTest, OnlyAccessoriesThatDifferAreCopied) {
  auto wearing = [](std::initializer_list<CommonBoxAccessorySlot> slots) {
    auto worn = List<Ref<CommonBoxAccessorySlot>>::Empty();
    for (auto& slot : slots) worn.Add(New<CommonBoxAccessorySlot>(slot));
    return CommonPartyInfo{.TagListArray = {New<CommonPartyTag>(CommonPartyTag{.AccessoryArray = worn.ToArray()})}};
  };
  for (const char* id : {"ring", "bell", "pin", "fang"})
    VeldenManager::state->roster->accessoryList.Add(New<CommonBoxAccessory>(id, id));
  auto changes =
      PartyPlans::AccessoryDifferences(wearing({{"なし", 2}, {"ring", 1}, {"bell", 3}, {"last_years", 4}, {"pin", 5}}),
                                       wearing({{"ring", 1}, {"fang", 2}, {"bell", 4}, {"なし", 5}}));
  String told = "";
  for (auto& slot : changes[0]) told += Format("{0}:{1} ", slot->SlotNo, slot->AccessoryId);
  EXPECT_EQ(told, "2:なし 3:bell 4:なし ") << "what has left the tables can't be worn anew";
}

TEST_F(PartyPlansTest, ASkillStandsInOneSlotAndTheStoredTagIsLeftAlone) {
  OwnAoiAndHomura(1, 2, 2, 1);
  auto tag = PartyRecords::CreatePartyTagInfo(1, rider, tavrin);
  tag->FreeSkillListArray = {New<CommonPartyFreeSkill>(1u, 4u, "なし")};
  const SkillChoices saved(*tag);
  SkillChoices pending(*tag);
  EXPECT_FALSE(pending.IsLocked(Slot::FREE_1));
  EXPECT_TRUE(pending.IsLocked(Slot::FREE_2));

  String offered = "";
  for (auto& skill : SkillChoices::Offered(*tag, Slot::FREE_1)) offered += skill.id + " ";
  EXPECT_EQ(offered, "t1 r1 r2 m1 m2 なし ");
  EXPECT_EQ(pending.OtherSlotWith({RIDER, "r1"}, Slot::FREE_1), Slot::RIDER);
  EXPECT_FALSE(pending.OtherSlotWith({RIDER, "r1"}, Slot::RIDER));
  EXPECT_FALSE(pending.OtherSlotWith({TAVRIN, "r1"}, Slot::FREE_1));

  pending.Choose(Slot::FREE_1, {RIDER, "r2"});
  EXPECT_EQ(pending.OtherSlotWith({RIDER, "r2"}, Slot::RIDER), Slot::FREE_1);
  EXPECT_FALSE(pending.IsSameAs(saved));
  EXPECT_EQ(tag->FreeSkillListArray[0]->SkillId, "なし");
  pending.Choose(Slot::FREE_1, SkillChoices::Offered(*tag, Slot::FREE_1).back());
  EXPECT_TRUE(pending.IsSameAs(saved));
}

}  // namespace
}  // namespace velden
