#include "state/roster/skill_lists.h"

#include <gtest/gtest.h>

#include "api/party/party.h"
#include "master/enums/skills.h"
#include "master/loading.h"
#include "master/riders/rider_growth.h"
#include "master/riders/rider_skill_trees.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_skill_trees.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "state/roster/roster.h"
#include "state/testing/game.h"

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
    bool hidesOverridden;
    Type type;
    const char* learned;
  };
  for (auto [level, hidesOverridden, type, learned] : {Case{9, true, Type::NORMAL, ""},
                                                       {20, true, Type::NORMAL, "might1 keen"},
                                                       {30, true, Type::NORMAL, "keen might2"},
                                                       {30, false, Type::NORMAL, "might1 keen might2"},
                                                       {10, true, Type::NONE, "duo trio solo pride might1 keen"},
                                                       {10, true, Type::COMBAT_POWER, "pride"}})
    EXPECT_EQ(Joined(SkillLists::GetLearnedRiderPassiveSkillList("aoi", level, hidesOverridden, type)), learned);
  EXPECT_EQ(Joined(SkillLists::GetAllRiderPassiveSkillList("aoi", true, Type::NORMAL)), "keen might2");
  EXPECT_EQ(Joined(SkillLists::GetAllTavrinPassiveSkillList("homura", true, EnumBattlePassiveSkillTypeTavrin::TAG)),
            "trio");
  EXPECT_EQ(Joined(SkillLists::GetLearnedRiderPassiveSkillList("unknown", 99, true, Type::NONE)), "");
}

TEST_F(SkillListsTest, ATagSkillNeedsBothPartners) {
  EXPECT_EQ(Joined(SkillLists::UsableTagPassives(tag)), "duo trio");
  EXPECT_EQ(Joined(SkillLists::UsableTavrinPassives(tag)), "solo");
  EXPECT_EQ(Joined(SkillLists::UsableRiderPowerPassives(tag)), "pride");
  tag->Tavrin->Level = 4;
  EXPECT_EQ(Joined(SkillLists::UsableTagPassives(tag)), "trio");
  tag->Tavrin->TavrinId = "なし";
  EXPECT_EQ(Joined(SkillLists::UsableTagPassives(tag)), "");
  for (auto* costOf :
       {&SkillLists::GetTagSkillConsumeSp, &SkillLists::GetRiderSkillConsumeSp, &SkillLists::GetTavrinSkillConsumeSp})
    EXPECT_EQ(costOf("なし"), 0u);
  EXPECT_FALSE(*MasterLoading::hasErrors);
}

}  // namespace
}  // namespace velden
