// What battles count on in their rows.
#include "engine/objects/world.h"
#include "master/battle/active_effect_kinds.h"
#include "master/battle/active_effects.h"
#include "master/battle/active_skills.h"
#include "master/battle/blocks.h"
#include "master/battle/conditions.h"
#include "master/battle/enemies.h"
#include "master/battle/enemy_actions.h"
#include "master/battle/motions.h"
#include "master/battle/passive_effects.h"
#include "master/battle/passive_skills.h"
#include "master/battle/player_parties.h"
#include "master/enums/characters.h"
#include "master/enums/skills.h"
#include "master/riders/rider_skill_trees.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_skill_trees.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/links.h"

namespace velden {
namespace {

class BattleContentTest : public testing::Test {
 protected:
  BattleContentTest() { FillAllFromContent(); }
  World world;
};

TEST_F(BattleContentTest, EveryIdNamesARow) {
  CHECK_LINK(MasterBattleActiveEffect, PackageId), CHECK_LINK(MasterBattleActiveEffect, ConditionSet),
      CHECK_LINK(MasterBattleActiveEffect, BeforeDamageSetId),
      CHECK_LINK(MasterBattleActiveEffect, BeforeDamageConditionSet);
  CHECK_LINK(MasterBattleActiveEffectSet, Package), CHECK_LINK(MasterBattleActiveEffectSet, ConditionSet);
  CHECK_LINK(MasterBattleActiveEffectPackage, ReleaseConditionSet);
  CHECK_LINK(MasterBattleActiveEffectBeforeDamageSet, Package);
  CHECK_LINK(MasterBattleActiveSkillRider, HitAndCriticalId), CHECK_LINK(MasterBattleActiveSkillRider, ActiveEffectSet),
      CHECK_LINK(MasterBattleActiveSkillRider, RiderMotion);
  CHECK_LINK(MasterBattleActiveSkillTavrin, HitAndCriticalId),
      CHECK_LINK(MasterBattleActiveSkillTavrin, ActiveEffectSet),
      CHECK_LINK(MasterBattleActiveSkillTavrin, TavrinMotion);
  CHECK_LINK(MasterBattleActiveSkillTag, HitAndCriticalId), CHECK_LINK(MasterBattleActiveSkillTag, ActiveEffectSet),
      CHECK_LINK(MasterBattleActiveSkillTag, TavrinMotion);
  CHECK_LINK(MasterBattleActiveSkillTagTree, MasterBattleActiveSkillTagId);
  CHECK_LINK(MasterBattleBlockSet, Block);
  CHECK_LINK(MasterBattleBlock, EnemyParty), CHECK_LINK(MasterBattleBlock, Background);
  CHECK_LINK(MasterBattleRandomBlockSet, Id), CHECK_LINK(MasterBattleRandomBlockSet, Block);
  CHECK_LINK(MasterBattleEnemyTag, RiderId), CHECK_LINK(MasterBattleEnemyTag, TavrinCategoryId),
      CHECK_LINK(MasterBattleEnemyTag, RiderPassiveSkillTree), CHECK_LINK(MasterBattleEnemyTag, TavrinPassiveSkillTree),
      CHECK_LINK(MasterBattleEnemyTag, ActionId);
  CHECK_LINK(MasterBattleEnemyTavrin, TavrinCategoryId), CHECK_LINK(MasterBattleEnemyTavrin, TavrinPassiveSkillTree),
      CHECK_LINK(MasterBattleEnemyTavrin, ActionId);
  CHECK_LINK(MasterBattleActionTable, IdCondition), CHECK_LINK(MasterBattleActionTable, IdWeight);
  CHECK_LINK(MasterBattleRiderMotion, MasterRiderCategoryId);
  CHECK_LINK(MasterBattlePassiveEffect, SetId), CHECK_LINK(MasterBattlePassiveEffect, ConditionSetId),
      CHECK_LINK(MasterBattlePassiveEffect, BeforeDamageSetId),
      CHECK_LINK(MasterBattlePassiveEffect, BeforeDamageConditionSetId);
  CHECK_LINK(MasterBattlePassiveEffectSet, PackageId);
  CHECK_LINK(MasterBattlePassiveEffectBeforeDamageSet, PackageId);
  CHECK_LINK(MasterBattlePassiveSkillRider, PassiveEffect), CHECK_LINK(MasterBattlePassiveSkillRider, ConditionSetId),
      CHECK_LINK(MasterBattlePassiveSkillRider, ReleaseConditionSetId);
  CHECK_LINK(MasterBattlePassiveSkillTavrin, PassiveEffect), CHECK_LINK(MasterBattlePassiveSkillTavrin, ConditionSetId),
      CHECK_LINK(MasterBattlePassiveSkillTavrin, ReleaseConditionSetId);
  CHECK_LINK(MasterBattlePassiveSkillTag, PassiveEffect), CHECK_LINK(MasterBattlePassiveSkillTag, ConditionSetId),
      CHECK_LINK(MasterBattlePassiveSkillTag, ReleaseConditionSetId);
  CHECK_LINK(MasterBattlePassiveSkillCombatPower, PassiveEffect),
      CHECK_LINK(MasterBattlePassiveSkillCombatPower, ConditionSetId),
      CHECK_LINK(MasterBattlePassiveSkillCombatPower, ReleaseConditionSetId);
  CHECK_LINK(MasterBattlePassiveSkillParty, PassiveEffect), CHECK_LINK(MasterBattlePassiveSkillParty, ConditionSetId),
      CHECK_LINK(MasterBattlePassiveSkillParty, ReleaseConditionSetId);
  CHECK_LINK(MasterBattlePassiveSkillPartySet, PassiveSkillParty);
  CHECK_LINK(MasterBattlePlayerParty, TagId1), CHECK_LINK(MasterBattlePlayerParty, TagId2),
      CHECK_LINK(MasterBattlePlayerParty, TagId3);
  CHECK_LINK(MasterBattlePlayerTag, RiderId), CHECK_LINK(MasterBattlePlayerTag, TavrinCategoryId),
      CHECK_LINK(MasterBattlePlayerTag, RiderPassiveSkillTree),
      CHECK_LINK(MasterBattlePlayerTag, TavrinPassiveSkillTree);
  CHECK_RESISTANCES(MasterBattleEnemyTag);
  CHECK_RESISTANCES(MasterBattleEnemyTavrin);
}

TEST_F(BattleContentTest, EnemiesAreInTheTableOfTheirKind) {
  for (auto& party : MasterBattleEnemyParty::Instance().Records()) {
    int fighters = 0;  // rocks never act, and a party of rocks alone counts as beaten
    for (auto& [type, id, isBoss] : SlotsOf(party)) {
      if (id == "なし") continue;
      bool isTag = type == static_cast<std::uint32_t>(EnumBattleEnemyType::TAG);
      EXPECT_TRUE(isTag ? MasterBattleEnemyTag::Instance().ContainsKey(id)
                        : MasterBattleEnemyTavrin::Instance().ContainsKey(id))
          << party.Id.view() << ": " << id.view();
      fighters += isTag || MasterBattleEnemyTavrin::Instance().Get(id)->ActionId != "rock";
    }
    EXPECT_GT(fighters, 0) << party.Id.view();
  }
}

// The rocks of a rock lord don't count: a wave of them alone is won before it begins.
TEST_F(BattleContentTest, EveryPartyHasAnEnemyThatFights) {
  auto fights = [](const String& id) {
    if (MasterBattleEnemyTag::Instance().ContainsKey(id)) return true;
    if (!MasterBattleEnemyTavrin::Instance().ContainsKey(id)) return false;
    const String& kind = MasterBattleEnemyTavrin::Instance().Get(id)->TavrinCategoryId;
    return kind != "火薬岩" && kind != "鉱石岩";
  };
  for (auto& party : MasterBattleEnemyParty::Instance().Records())
    EXPECT_TRUE(fights(party.TagId1) || fights(party.TagId2) || fights(party.TagId3)) << party.Id.view();
}

TEST_F(BattleContentTest, EnemiesKnowWhatToDo) {
  for (auto& row : MasterBattleActionWeight::Instance().Records())
    for (auto& [type, skill] :
         {std::pair(row.Type1, row.Skill1), std::pair(row.Type2, row.Skill2), std::pair(row.Type3, row.Skill3),
          std::pair(row.Type4, row.Skill4), std::pair(row.Type5, row.Skill5)}) {
      auto kind = static_cast<EnumBattleEnemyActionSelectType>(type);
      using enum EnumBattleEnemyActionSelectType;
      if (kind == NONE || kind == ATTACK_ACTIVE_SKILL) continue;
      EXPECT_TRUE(kind == RIDER_ACTIVE_SKILL ? MasterBattleActiveSkillRider::Instance().ContainsKey(skill)
                  : kind == TAG_ACTIVE_SKILL ? MasterBattleActiveSkillTag::Instance().ContainsKey(skill)
                                             : MasterBattleActiveSkillTavrin::Instance().ContainsKey(skill))
          << row.Id.view() << ": " << skill.view();
    }
  auto& actions = MasterBattleActionTable::Instance();
  for (auto& row : actions.Records())
    if (row.NextEntryNumber) EXPECT_TRUE(actions.Get(row.Id, row.NextEntryNumber)) << row.Id.view();
}

TEST_F(BattleContentTest, ABossStandsAlone) {
  for (auto& row : MasterBattleEnemyParty::Instance().Records()) {
    constexpr std::uint32_t Yes = 2;
    EXPECT_LE((row.IsBoss1 == Yes) + (row.IsBoss2 == Yes) + (row.IsBoss3 == Yes), 1) << row.Id.view();
  }
}

TEST_F(BattleContentTest, ARewardIsForAnEnemyOfItsBlock) {
  for (auto& row : MasterBattleEnemyDefeatReward::Instance().Records()) {
    auto party = MasterBattleEnemyParty::Instance().Get(MasterBattleBlock::Instance().Get(row.Block)->EnemyParty);
    EXPECT_TRUE(std::ranges::any_of(
        SlotsOf(*party), [&](const EnemySlot& slot) { return slot.type == row.TagType && slot.id == row.TagId; }))
        << row.Block.view() << ": " << row.TagId.view();
  }
}

template <class Table, class Match>
bool AnyRowOf(const String& id, Match matches) {
  return std::ranges::any_of(Table::Instance().Records(), [&](auto& row) { return row.Id == id && matches(row); });
}

// Otherwise nobody could lose the battle, or win it.
TEST_F(BattleContentTest, WhoFallsRisesAgainOnlyOnce) {
  auto revives = [](const MasterBattlePassiveEffectSetRecord& part) {
    using enum EnumBattleEffectPassiveSkillEffect;
    auto package = MasterBattlePassiveEffectPackage::Instance().Find(part.PackageId);
    auto kind = static_cast<EnumBattleEffectPassiveSkillEffect>(package ? package->PassiveSkillEffect : 0);
    return kind == ZOMBIE || kind == RESURRECTION_ONLY_ONCE || kind == GUTS_GRANT;
  };
  int count = 0;
  auto check = [&](auto& skills) {
    for (auto& skill : skills.Records()) {
      auto effect = MasterBattlePassiveEffect::Instance().Find(skill.PassiveEffect);
      if (!effect || !AnyRowOf<MasterBattlePassiveEffectSet>(effect->SetId, revives)) continue;
      EXPECT_EQ(skill.Count, 1u) << skill.Id.view();
      ++count;
    }
  };
  check(MasterBattlePassiveSkillRider::Instance()), check(MasterBattlePassiveSkillTavrin::Instance());
  check(MasterBattlePassiveSkillTag::Instance()), check(MasterBattlePassiveSkillParty::Instance());
  check(MasterBattlePassiveSkillCombatPower::Instance());
  EXPECT_GT(count, 0);
}

// A skill for all has no single target, and a unit that has run away can't be shown striking.
TEST_F(BattleContentTest, ASkillsEffectsFitItsTargetAndItsDamage) {
  auto aimsAtOne = [](std::uint32_t aim) {
    using enum EnumBattleActiveSkillEffectTarget;
    return aim == static_cast<std::uint32_t>(ENEMY_ONE) || aim == static_cast<std::uint32_t>(PLAYER_ONE);
  };
  auto runsAway = [](const MasterBattleActiveEffectSetRecord& part) {
    auto package = MasterBattleActiveEffectPackage::Instance().Find(part.Package);
    return package &&
           package->ActiveSkillEffect == static_cast<std::uint32_t>(EnumBattleEffectActiveSkillEffect::RUN_AWAY);
  };
  auto check = [&](auto& skills) {
    for (auto& skill : skills.Records()) {
      using enum EnumBattleSkillTarget;
      auto target = static_cast<EnumBattleSkillTarget>(skill.SkillTarget);
      auto effect = MasterBattleActiveEffect::Instance().Find(skill.ActiveEffectSet);
      if (!effect) continue;
      bool needsOne = aimsAtOne(effect->TargetType) ||
                      AnyRowOf<MasterBattleActiveEffectSet>(effect->PackageId,
                                                            [&](auto& part) { return aimsAtOne(part.TargetType); });
      if (needsOne) EXPECT_TRUE(target == ENEMY_ONE || target == PLAYER_ONE) << skill.Id.view();
      if (skill.SkillTypeMain == static_cast<std::uint32_t>(EnumBattleSkillType::DAMAGE))
        EXPECT_FALSE(AnyRowOf<MasterBattleActiveEffectSet>(effect->PackageId, runsAway)) << skill.Id.view();
    }
  };
  check(MasterBattleActiveSkillRider::Instance()), check(MasterBattleActiveSkillTavrin::Instance());
  check(MasterBattleActiveSkillTag::Instance());
}

// The ranks that a unit can reach each have a rate; attack ranks add up with those of an attribute.
TEST_F(BattleContentTest, EveryRankHasItsRate) {
  auto check = [](EnumParameterType parameter, std::uint32_t top) {
    std::uint32_t last = 0;
    for (std::uint32_t rank = 100 - top; rank <= 100 + top; ++rank) {
      auto row = MasterBattleParamRank::Instance().FirstWhere([&](auto& row) {
        return row.ParameterTypeId == static_cast<std::uint32_t>(parameter) && row.RankDistance == rank;
      });
      ASSERT_TRUE(row) << NameOf(parameter).view() << " " << rank;
      EXPECT_GT(row->Coef, last);
      if (rank == 100) EXPECT_EQ(row->Coef, 10000u);
      last = row->Coef;
    }
  };
  using enum EnumParameterType;
  check(ATTACK, 4);
  for (auto parameter : {DEFENSE, INTELLIGENCE, SPEED, HIT}) check(parameter, 2);
}

}  // namespace
}  // namespace velden
