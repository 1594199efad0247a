#include "roster/cards/accessory_stats.h"

#include <gtest/gtest.h>

#include "api/shared/stats.h"
#include "basics/define.h"
#include "engine/objects/templates.h"
#include "frame/testing/game_stage.h"
#include "master/testing/links.h"

namespace velden {
namespace {

TEST(AccessoryStats, ShowsIncrementsTheirChangeAndThePassiveSkill) {
  GameStage stage;
  FillAllFromContent();
  GameObject* body = Templates::Create("UI/Kit/Screen", stage.canvas)->FindDeep("Body");
  auto& block = *Templates::Create<AccessoryStats>("UI/Parts/Prefab/AccessoryStats", body);
  auto colorOf = [&](const char* name) { return Color(stage.Get<TextElement>(name).color); };

  CommonAllParameter before{100, 50, 40, 30, 20}, after{100, 1250, 0, 30, 20};
  block.Set(before, &after, {.passiveSkillId = "attack_1"});
  stage.Look("accessory_stats");
  EXPECT_EQ(stage.TextOf("_powerText"), "+380");
  EXPECT_EQ(stage.TextOf("_intText"), "+30");
  EXPECT_EQ(stage.TextOf("_atkAfterText"), "+1250");
  EXPECT_EQ(stage.TextOf("_defAfterText"), "0");
  EXPECT_EQ(colorOf("_hpAfterText"), Common::Define::UnchangedColor);
  EXPECT_EQ(colorOf("_atkAfterText"), Common::Define::BetterColor);
  EXPECT_EQ(colorOf("_defAfterText"), Common::Define::WorseColor);
  EXPECT_EQ(stage.TextOf("_passiveSkillText"), "攻撃+20");

  block.Set(before, nullptr, {.passiveSkillId = "なし", .passiveRandomTableId = "なし"});
  EXPECT_FALSE(stage.IsShown("_atkAfterText"));
  EXPECT_EQ(stage.TextOf("_passiveSkillText"), "なし");
  block.Set(before, nullptr, {.passiveRandomTableId = "any"});
  EXPECT_EQ(stage.TextOf("_passiveSkillText"), "？？？？");
  block.Set(before, nullptr, {.passiveRandomTableId = "any", .hidesMissingSkill = true});
  EXPECT_FALSE(stage.IsShown("_passiveSkillText"));
}

}  // namespace
}  // namespace velden
