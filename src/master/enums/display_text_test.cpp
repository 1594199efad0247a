#include "basics/display_text.h"

#include <gtest/gtest.h>

#include "master/enums/skills.h"

namespace velden {

TEST(DisplayTextTest, BelongsToTheMemberNotToTheNumber) {
  EXPECT_EQ(DisplayText(EnumBattleSkillType::SP_HEAL), "回復");
  EXPECT_EQ(DisplayText(EnumBattleActiveSkillType::TAG), "タッグ技");
  EXPECT_EQ(DisplayText(EnumBattleSkillTarget::MAX), "");
  EXPECT_EQ(DisplayText(static_cast<EnumBattleSkillTarget>(99)), "");
}

}  // namespace velden
