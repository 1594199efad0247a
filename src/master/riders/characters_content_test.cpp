// What readers count on in the rows of riders, tavrins, cities and party skills.
#include <gmock/gmock.h>

#include "engine/objects/world.h"
#include "master/battle/active_skills.h"
#include "master/battle/motions.h"
#include "master/battle/passive_skills.h"
#include "master/cities/cities.h"
#include "master/enums/skills.h"
#include "master/party_skills/party_skills.h"
#include "master/riders/rider_items.h"
#include "master/riders/rider_skill_trees.h"
#include "master/riders/rider_talk.h"
#include "master/riders/rider_true_limit_break.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_growth.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrin_skill_trees.h"
#include "master/tavrins/tavrin_true_limit_break.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/links.h"

namespace velden {
namespace {

class CharactersContentTest : public testing::Test {
 protected:
  CharactersContentTest() { FillAllFromContent(); }
  World world;
};

TEST_F(CharactersContentTest, EveryIdNamesARow) {
  CHECK_LINK(MasterRiderCommonGem, Rarity);
  CHECK_LINK(MasterRiderCommonScale, Rarity);
  CHECK_LINK(MasterRiderSecretCommonGem, Rarity);
  CHECK_LINK(MasterRiderPhantomCommonGem, Rarity);
  CHECK_LINK(MasterRiderTrueLimitBreakCommonGem, Rarity);
  CHECK_LINK(MasterRiderActiveSkillTree, MasterRiderActiveSkillActionId);
  CHECK_LINK(MasterRiderPassiveSkillEnemyTree, MasterRiderPassiveSkillId);
  CHECK_LINK(MasterRiderTalk, RiderCategoryId), CHECK_LINK(MasterRiderTalk, Voice);
  CHECK_LINK(MasterRiderTalkLimitedTalk, RiderCategoryId), CHECK_LINK(MasterRiderTalkLimitedTalk, Voice);
  CHECK_LINK(MasterRiderTalkVoice, Motion);
  CHECK_LINK(MasterRiderTalkMotion, MotionParts);
  CHECK_LINK(MasterRiderTalkInitFace, MasterRiderCategoryId), CHECK_LINK(MasterRiderTalkInitFace, MotionParts);
  CHECK_LINK(MasterRiderTrueLimitBreakInfo, MasterRiderId),
      CHECK_LINK(MasterRiderTrueLimitBreakInfo, MasterRiderTrueLimitBreakConditionId),
      CHECK_LINK(MasterRiderTrueLimitBreakInfo, MasterRiderTrueLimitBreakAfterTableId),
      CHECK_LINK(MasterRiderTrueLimitBreakInfo, MasterRiderTrueLimitBreakUpperConditionId);
  CHECK_LINK(MasterRiderTrueLimitBreakBaseItem, TargetRarity);
  CHECK_LINK(MasterRiderPotentialTable, Effect);
  CHECK_LINK(MasterRiderTrust, LevelUpFixTable);
  CHECK_LINK(MasterRider, MasterRiderCategoryId), CHECK_LINK(MasterRider, MasterRiderRarityId),
      CHECK_LINK(MasterRider, MasterRiderProfileId), CHECK_LINK(MasterRider, MasterRiderLevelEffectId),
      CHECK_LINK(MasterRider, MasterRiderLevelExpId), CHECK_LINK(MasterRider, MasterRiderActiveSkillTreeId),
      CHECK_LINK(MasterRider, MasterRiderPassiveSkillTreeId), CHECK_LINK(MasterRider, MasterRiderResourceId),
      CHECK_LINK(MasterRider, MasterRiderLimitBreakId), CHECK_LINK(MasterRider, MasterRiderLevelRewardId),
      CHECK_LINK(MasterRider, GachaAppealSkill), CHECK_LINK(MasterRider, GemMedalExchange),
      CHECK_LINK(MasterRider, TrueGemMedalExchange), CHECK_LINK(MasterRider, ScaleMedalExchange);
  CHECK_LINK(MasterRiderCategory, MasterCityId), CHECK_LINK(MasterRiderCategory, TrustReferenceCategory),
      CHECK_LINK(MasterRiderCategory, TrustId), CHECK_LINK(MasterRiderCategory, MasterRiderResourceId),
      CHECK_LINK(MasterRiderCategory, MasterTavrinId);
  CHECK_LINK(MasterRiderProfile, MasterRiderCategoryId);
  CHECK_LINK(MasterTavrinActiveSkillTree, MasterTavrinActiveSkillActionId);
  CHECK_LINK(MasterTavrinPassiveSkillEnemyTree, MasterTavrinPassiveSkillId);
  CHECK_LINK(MasterTavrinCommonGem, Rarity);
  CHECK_LINK(MasterTavrinTrueLimitBreakCommonGem, Rarity);
  CHECK_LINK(MasterTavrinTrueLimitBreakInfo, MasterTavrinId),
      CHECK_LINK(MasterTavrinTrueLimitBreakInfo, MasterTavrinTrueLimitBreakConditionId),
      CHECK_LINK(MasterTavrinTrueLimitBreakInfo, MasterTavrinTrueLimitBreakAfterTableId),
      CHECK_LINK(MasterTavrinTrueLimitBreakInfo, MasterTavrinTrueLimitBreakUpperConditionId);
  CHECK_LINK(MasterTavrin, MasterTavrinCategoryId), CHECK_LINK(MasterTavrin, MasterTavrinRarityId),
      CHECK_LINK(MasterTavrin, MasterTavrinProfileId), CHECK_LINK(MasterTavrin, MasterTavrinLevelEffectId),
      CHECK_LINK(MasterTavrin, MasterTavrinLevelExpId), CHECK_LINK(MasterTavrin, MasterTavrinActiveSkillTreeId),
      CHECK_LINK(MasterTavrin, MasterBattleActiveSkillTagTreeId),
      CHECK_LINK(MasterTavrin, MasterTavrinPassiveSkillTreeId), CHECK_LINK(MasterTavrin, MasterTavrinLimitBreakId),
      CHECK_LINK(MasterTavrin, MasterTavrinLevelRewardId), CHECK_LINK(MasterTavrin, GemMedalExchange),
      CHECK_LINK(MasterTavrin, TrueGemMedalExchange);
  CHECK_LINK(MasterTavrinCategory, ProficiencyReferenceCategory),
      CHECK_LINK(MasterTavrinCategory, MasterTavrinProficiencyId),
      CHECK_LINK(MasterTavrinCategory, MasterTavrinProficiencyExpId),
      CHECK_LINK(MasterTavrinCategory, MasterTavrinProficiencyLimitBreakId),
      CHECK_LINK(MasterTavrinCategory, UiDisplayType);
  CHECK_LINK(MasterTavrinProfile, MasterTavrinCategoryId);
  CHECK_LINK(MasterCity, MasterCityBlessItemId), CHECK_LINK(MasterCity, MasterCityBlessId);
  CHECK_LINK(MasterPartySkillTreeTable, Id), CHECK_LINK(MasterPartySkillTreeTable, PassiveSkillPartySet),
      CHECK_LINK(MasterPartySkillTreeTable, RiderCondition),
      CHECK_LINK(MasterPartySkillTreeTable, MemoryStoneCondition);
  CHECK_LINK(MasterPartySkillRiderCondition, RiderId);
  CHECK_RESISTANCES(MasterTavrin);
}

// Battles put ids together and take them apart.
TEST_F(CharactersContentTest, IdsAreBuiltFromCategories) {
  for (auto& rider : MasterRider::Instance().Records()) {
    EXPECT_EQ(rider.Id.Split("_")[1], rider.MasterRiderCategoryId);
    EXPECT_EQ(rider.MasterRiderLevelEffectId, rider.Id);
  }
  for (auto& tavrin : MasterTavrin::Instance().Records()) {
    EXPECT_EQ(tavrin.Id, Format("★{0}_{1}", tavrin.MasterTavrinRarityId, tavrin.MasterTavrinCategoryId));
    EXPECT_EQ(tavrin.Id.Split("_")[1], tavrin.MasterTavrinCategoryId);
    EXPECT_EQ(tavrin.MasterTavrinLevelEffectId, tavrin.Id);
  }
  for (auto& city : MasterCity::Instance().Records())
    if (city.Id != "なし") EXPECT_EQ(city.Id, city.MasterCityBlessId);
}

// The paths of models, timelines and voices are cut out of these.
TEST_F(CharactersContentTest, ResourceIdsHaveTheirForms) {
  auto check = [](const auto& table, const char* form) {
    for (auto& row : table.Records()) EXPECT_THAT(std::string(row.ResourceId.view()), testing::MatchesRegex(form));
  };
  check(MasterRider::Instance(), "[0-9]{3}_[0-9]{3}");
  check(MasterRiderCategory::Instance(), "[0-9]{3}_[0-9]{3}");
  check(MasterRiderResource::Instance(), "[0-9]{3}_[0-9]{3}");
  check(MasterTavrinCategory::Instance(), "[0-9]{4}");
  for (auto& row : MasterBattleTavrinMotion::Instance().Records())
    EXPECT_THAT(std::string(row.MotionId.view()), testing::MatchesRegex("mo_[0-9]{4}_waza_[mt]_[0-9]{4}"));
}

// Stats between two rows are read off the line between them, in unsigned numbers.
void CheckCurve(const Rows<MasterRiderLevelEffectRecord>& curve) {
  EXPECT_EQ(curve[0]->Level, 1u);
  for (int i = 1; i < curve.Count(); ++i) {
    EXPECT_GT(curve[i]->Level, curve[i - 1]->Level);
    for (auto stat : {&MasterRiderLevelEffectRecord::Vitality, &MasterRiderLevelEffectRecord::Attack,
                      &MasterRiderLevelEffectRecord::Defense, &MasterRiderLevelEffectRecord::Intelligence,
                      &MasterRiderLevelEffectRecord::Speed})
      EXPECT_GE((*curve[i]).*stat, (*curve[i - 1]).*stat) << curve[i]->Id.view();
  }
}

// Every step from one level to another has its row.
template <class Steps>
void CheckSteps(const Steps& steps, const String& id, std::uint32_t first, std::uint32_t last) {
  EXPECT_LE(first, last) << id.view();
  for (std::uint32_t level = first; level <= last; ++level)
    EXPECT_TRUE(steps.Get(id, level)) << Steps::TableName << ", " << id.view() << ": " << level;
}

template <class Row>
std::uint32_t Highest(const Rows<Row>& rows, std::uint32_t Row::* column) {
  std::uint32_t highest = 0;
  for (auto& row : rows) highest = std::max(highest, row.*column);
  return highest;
}

TEST_F(CharactersContentTest, RidersGrowWithoutGaps) {
  for (auto& rider : MasterRider::Instance().Records()) {
    auto& limitBreaks = rider.MasterRiderLimitBreakIdTable();
    std::uint32_t first = rider.MasterRiderRarityIdTable().Get(rider.MasterRiderRarityId)->InitMaxLevel;
    std::uint32_t cap =
        Highest(limitBreaks.GetList(rider.MasterRiderLimitBreakId), &MasterRiderLimitBreakRecord::MaxLv);
    CheckCurve(rider.MasterRiderLevelEffectIdTable().GetList(rider.MasterRiderLevelEffectId));
    CheckSteps(limitBreaks, rider.MasterRiderLimitBreakId, first + 1, cap);
    CheckSteps(rider.MasterRiderLevelExpIdTable(), rider.MasterRiderLevelExpId, 2, cap);
    if (!MasterRiderTrueLimitBreakInfo::Instance().ContainsKey(rider.Id)) continue;

    auto info = MasterRiderTrueLimitBreakInfo::Instance().Get(rider.Id);
    std::uint32_t top = cap, count = 0;
    for (auto& stage : {info->MasterRiderTrueLimitBreakConditionId, info->MasterRiderTrueLimitBreakUpperConditionId}) {
      if (NamesNothing(stage)) continue;
      for (auto& step : MasterRiderTrueLimitBreakCondition::Instance().GetList(stage)) {
        EXPECT_EQ(step.TrueBreakCount, ++count);
        EXPECT_LE(step.NeedLimitLv, top);
        top = step.LimitLv;
      }
    }
    CheckSteps(info->MasterRiderTrueLimitBreakAfterTableIdTable(), info->MasterRiderTrueLimitBreakAfterTableId, cap + 1,
               top);
    CheckSteps(rider.MasterRiderLevelExpIdTable(), rider.MasterRiderLevelExpId, 2, top);
  }
}

TEST_F(CharactersContentTest, TavrinsGrowWithoutGaps) {
  for (auto& tavrin : MasterTavrin::Instance().Records()) {
    auto& limitBreaks = tavrin.MasterTavrinLimitBreakIdTable();
    std::uint32_t first = tavrin.MasterTavrinRarityIdTable().Get(tavrin.MasterTavrinRarityId)->InitMaxLevel;
    std::uint32_t cap =
        Highest(limitBreaks.GetList(tavrin.MasterTavrinLimitBreakId), &MasterTavrinLimitBreakRecord::MaxLv);
    CheckCurve(tavrin.MasterTavrinLevelEffectIdTable().GetList(tavrin.MasterTavrinLevelEffectId));
    CheckSteps(limitBreaks, tavrin.MasterTavrinLimitBreakId, first + 1, cap);
    if (MasterTavrinTrueLimitBreakInfo::Instance().ContainsKey(tavrin.Id)) {
      auto info = MasterTavrinTrueLimitBreakInfo::Instance().Get(tavrin.Id);
      std::uint32_t top = 0;
      for (auto& stage :
           {info->MasterTavrinTrueLimitBreakConditionId, info->MasterTavrinTrueLimitBreakUpperConditionId})
        if (!NamesNothing(stage))
          top = Highest(MasterTavrinTrueLimitBreakCondition::Instance().GetList(stage),
                        &MasterTavrinTrueLimitBreakConditionRecord::LimitLv);
      CheckSteps(info->MasterTavrinTrueLimitBreakAfterTableIdTable(), info->MasterTavrinTrueLimitBreakAfterTableId,
                 cap + 1, top);
      cap = top;
    }
    CheckSteps(tavrin.MasterTavrinLevelExpIdTable(), tavrin.MasterTavrinLevelExpId, 2, cap);
  }
}

// The kind of a passive skill names its table.
TEST_F(CharactersContentTest, PassiveSkillsAreInTheTableOfTheirKind) {
  auto check = [](std::uint32_t type, const String& skill, const auto& own) {
    using enum EnumBattlePassiveSkillTypeRider;
    auto kind = static_cast<EnumBattlePassiveSkillTypeRider>(type);
    EXPECT_TRUE(kind == TAG            ? MasterBattlePassiveSkillTag::Instance().ContainsKey(skill)
                : kind == COMBAT_POWER ? MasterBattlePassiveSkillCombatPower::Instance().ContainsKey(skill)
                                       : kind == NORMAL && own.ContainsKey(skill))
        << skill.view();
  };
  for (auto& row : MasterRiderPassiveSkillTree::Instance().Records())
    check(row.PassiveSkillType, row.MasterRiderPassiveSkillId, MasterBattlePassiveSkillRider::Instance());
  for (auto& row : MasterTavrinPassiveSkillTree::Instance().Records())
    check(row.PassiveSkillType, row.MasterTavrinPassiveSkillId, MasterBattlePassiveSkillTavrin::Instance());
}

// Readers look these up without asking whether there are any.
TEST_F(CharactersContentTest, GroupsThatMeanNothingAreThereToo) {
  for (auto& row : MasterRiderPotentialTable::Instance().Records())
    EXPECT_TRUE(row.EffectTable().ContainsKey(row.Effect)) << row.Level;
  for (auto& row : MasterPartySkillTreeTable::Instance().Records()) {
    EXPECT_TRUE(row.RiderConditionTable().ContainsKey(row.RiderCondition)) << row.Id.view();
    EXPECT_TRUE(row.MemoryStoneConditionTable().ContainsKey(row.MemoryStoneCondition)) << row.Id.view();
  }
  for (auto& row : MasterRiderCategory::Instance().Records())
    EXPECT_TRUE(row.MasterCityIdTable().ContainsKey(row.MasterCityId)) << row.Id.view();
}

}  // namespace
}  // namespace velden
