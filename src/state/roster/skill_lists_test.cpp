#include "state/roster/skill_lists.h"

#include <gtest/gtest.h>

#include "api/box/accessories.h"
#include "api/party/party.h"
#include "frame/resources/message.h"
#include "frame/testing/game.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_passives.h"
#include "master/enums/skills.h"
#include "master/riders/rider_growth.h"
#include "master/riders/rider_skill_trees.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_skill_trees.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "state/roster/roster.h"

namespace velden {
namespace {

class SkillListsTest : public testing::Test, protected Game {
 protected:
  using Type = EnumBattlePassiveSkillTypeRider;

  SkillListsTest() {
    FillTable<MasterRider>("Id | MasterRiderPassiveSkillTreeId\naoi | tree");
    FillTable<MasterRiderLevelEffect>("Id | Level\naoi | 1\naoi | 35");
    FillTable<MasterRiderPassiveSkillTree>(R"(
      Id   | TreeNo | PassiveSkillType | MasterRiderPassiveSkillId | LearnLevel | OverrideGroupId
      tree | 1      | 1                | might2                    | 30         | might
      tree | 2      | 1                | might1                    | 10         | might
      tree | 3      | 1                | might3                    | 40         | might
      tree | 4      | 1                | keen                      | 10         | なし
      tree | 5      | 2                | duo                       | 1          | なし
      tree | 6      | 2                | trio                      | 2          | なし
      tree | 7      | 2                | solo                      | 3          | なし
      tree | 8      | 3                | pride                     | 5          | なし)");
    FillTable<MasterTavrin>("Id | MasterTavrinPassiveSkillTreeId\nhomura | tree");
    FillTable<MasterTavrinPassiveSkillTree>(R"(
      Id   | TreeNo | PassiveSkillType | MasterTavrinPassiveSkillId | LearnLevel | OverrideGroupId
      tree | 1      | 2                | trio                       | 1          | なし
      tree | 2      | 2                | duo                        | 5          | なし
      tree | 3      | 1                | solo                       | 1          | なし)");
  }

  static std::string Joined(const List<String>& ids) { return String::Join(" ", ids.ToArray()).str(); }

  Ref<CommonPartyTag> tag = New<CommonPartyTag>(1u, New<CommonPartyRider>("", 3u, "aoi", 9u),
                                                New<CommonPartyTavrin>("", "", 3u, "homura", 5u));
};

TEST_F(SkillListsTest, ALearnedStageHidesTheEarlierOnes) {
  struct Case {
    std::uint32_t level;
    bool isOverrideEnable;
    Type type;
    const char* learned;
  };
  for (auto [level, isOverrideEnable, type, learned] : {Case{9, true, Type::NORMAL, ""},
                                                        {20, true, Type::NORMAL, "might1 keen"},
                                                        {30, true, Type::NORMAL, "keen might2"},
                                                        {30, false, Type::NORMAL, "might1 keen might2"},
                                                        {10, true, Type::NONE, "duo trio solo pride might1 keen"},
                                                        {10, true, Type::COMBAT_POWER, "pride"}})
    EXPECT_EQ(Joined(SkillLists::GetLearnedRiderPassiveSkillList("aoi", level, isOverrideEnable, type)), learned);
  EXPECT_EQ(Joined(SkillLists::GetAllRiderPassiveSkillList("aoi", true, Type::NORMAL)), "keen might2");
  EXPECT_EQ(Joined(SkillLists::GetAllTavrinPassiveSkillList("homura", true, EnumBattlePassiveSkillTypeTavrin::TAG)),
            "trio");
  EXPECT_EQ(Joined(SkillLists::GetLearnedRiderPassiveSkillList("unknown", 99, true, Type::NONE)), "");
}

TEST_F(SkillListsTest, ATagSkillNeedsBothPartners) {
  EXPECT_EQ(Joined(SkillLists::GetUsableTagPassiveSkillList(tag)), "duo trio");
  EXPECT_EQ(Joined(SkillLists::GetUsableTavrinPassiveSkillList(tag)), "solo");
  EXPECT_EQ(Joined(SkillLists::GetUsableRiderCombatPowerPassiveSkillList(tag)), "pride");
  tag->Tavrin->Level = 4;
  EXPECT_EQ(Joined(SkillLists::GetUsableTagPassiveSkillList(tag)), "trio");
  tag->Tavrin->TavrinId = "なし";
  EXPECT_EQ(Joined(SkillLists::GetUsableTagPassiveSkillList(tag)), "");
  for (auto* costOf :
       {&SkillLists::GetTagSkillConsumeSp, &SkillLists::GetRiderSkillConsumeSp, &SkillLists::GetTavrinSkillConsumeSp})
    EXPECT_EQ(costOf("なし"), 0u);
  EXPECT_FALSE(state.IsMasterError);
}

TEST_F(SkillListsTest, PotentialAndAccessoriesInOpenSlotsAddSp) {
  FillTable<MasterRiderPotentialTable>("Level | Effect\n1 | first\n2 | second\n3 | second");
  FillTable<MasterRiderPotentialEffect>("Id | EffectType | Value\nfirst | 2 | 1\nsecond | 1 | 7\nsecond | 2 | 10");
  EXPECT_EQ(SkillLists::GetRiderPotentiaInitSpAdd(1), 0u);
  EXPECT_EQ(SkillLists::GetRiderPotentiaInitSpAdd(3), 20u);
  EXPECT_EQ(SkillLists::GetRiderPotentialFreeSkillNum(3), 2u);
  EXPECT_EQ(SkillLists::GetPotentialSpTotalSkill(3).At(2), 21u);
  EXPECT_EQ(SkillLists::GetPotentialSpTotalSkill(Ref<RiderInfo>()).Count(), 5);

  FillTable<MasterAccessorySlotFrame>("SlotNo | Level\n1 | 1\n2 | 9\n3 | 10");
  FillTable<MasterAccessoryPassiveSkill>("Id | PassiveEffect\ncalm | calm");
  FillTable<MasterAccessoryPassiveEffect>("Id\ncalm");
  FillTable<MasterAccessoryPassiveSet>("Id | Number | PackageId\ncalm | 1 | most\ncalm | 2 | start\ncalm | 3 | hit");
  FillTable<MasterAccessoryPassivePackage>(
      "PassiveEffectSet | PassiveSkillEffect | Value\nmost | 15 | 100\nstart | 16 | 1000\nhit | 4 | 5");
  state.accessoryList.Add(New<CommonBoxAccessory>("a", "ring", 1u, "calm"));
  state.riderList.Add(New<RiderInfo>(RiderInfo{.Rider = "aoi", .PotentialLevel = 2}));
  tag->AccessoryArray = {New<CommonBoxAccessorySlot>("a", 1u), New<CommonBoxAccessorySlot>("a", 2u),
                         New<CommonBoxAccessorySlot>("a", 3u)};
  EXPECT_EQ(Joined(SkillLists::GetAccessoryPassiveSkillList(tag)), "calm calm");
  auto totals = SkillLists::GetPotentialAndAccessorySpTotalSkill(tag);
  EXPECT_EQ(totals.At(2), 2011u);
  EXPECT_EQ(totals.At(3), 200u);
  auto words = New<MessageAsset>();
  for (auto [key, line] : {std::pair("SP_MAX_UP", "most {0}"), {"SP_INIT_UP", "start {0}"}, {"HIT_UP", "hit"}})
    words->_messageDataList.Add({key, line});
  Message::SetMessageAsset(Message::SHEET::INFO_ACCESSORY_EFC, words);
  String text;
  SkillLists::GetPotentialAndAccessoryTotalSkillText(tag, text);
  EXPECT_EQ(text.str(), "most 200\nstart 2011\nhit\n");
  tag->Tavrin->TavrinId = "なし";
  EXPECT_EQ(SkillLists::GetPotentialAndAccessorySpTotalSkill(tag).At(2), 0u);
}

}  // namespace
}  // namespace velden
