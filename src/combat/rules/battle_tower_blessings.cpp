#include "combat/rules/battle_tower_blessings.h"

#include "master/items/tower_items.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace tower_blessings {
namespace {

using Kind = EnumTowerBlessEffect;
using enum ModifierSlot::Table;

struct Line {
  Kind kind;
  ModifierSlot slot;
};
constexpr Line Lines[] = {
    {Kind::NONE, NOTHING},
    {Kind::PROGRESS_UP, NOTHING},
    {Kind::BLESS_ENCOUNTER_UP, NOTHING},
    {Kind::FRIEND_ENCOUNTER_UP, NOTHING},
    {Kind::ITEM_ENCOUNTER_UP, NOTHING},
    {Kind::MEMORY_STONE, NOTHING},
    {Kind::TAVRIN_SKILL_SP_USE, {SP_POINTS, ACTIVE_SKILL_CATEGORY::MONSTER}},
    {Kind::RIDER_SKILL_SP_USE, {SP_POINTS, ACTIVE_SKILL_CATEGORY::RIDER}},
    {Kind::TAG_SKILL_SP_USE, {SP_POINTS, ACTIVE_SKILL_CATEGORY::TAG}},
    {Kind::ALL_SKILL_SP_USE, {SP_POINTS, ACTIVE_SKILL_CATEGORY::NONE}},
    {Kind::FIRE_DAMAGE, {ATTRIBUTE, EnumAttribute::FIRE}},
    {Kind::WATER_DAMAGE, {ATTRIBUTE, EnumAttribute::WATER}},
    {Kind::THUNDER_DAMAGE, {ATTRIBUTE, EnumAttribute::THUNDER}},
    {Kind::ICE_DAMAGE, {ATTRIBUTE, EnumAttribute::ICE}},
    {Kind::DRAGON_DAMAGE, {ATTRIBUTE, EnumAttribute::DRAGON}},
    {Kind::NO_ATTRIBUTE_DAMAGE, {ATTRIBUTE, EnumAttribute::NORMAL}},
    {Kind::SHORT_DISTANCE_DAMAGE, {RANGE, EnumBattleSkillRange::SHORT}},
    {Kind::LONG_DISTANCE_DAMAGE, {RANGE, EnumBattleSkillRange::LONG}},
    {Kind::ATTACK_TYPE_DAMAGE, {ROLE, EnumRoleType::ATTACK}},
    {Kind::DEFENCE_TYPE_DAMAGE, {ROLE, EnumRoleType::DEFENCE}},
    {Kind::RECOVERY_TYPE_DAMAGE, {ROLE, EnumRoleType::HEAL}},
    {Kind::SUPPORT_TYPE_DAMAGE, {ROLE, EnumRoleType::SUPPORT}},
    {Kind::ATTACK_DAMAGE, ATTACK},
    {Kind::RECOVERY_OF_RECOVERY, HEAL},
};
static_assert(std::size(Lines) == SlotOf(Kind::MAX) && IsIndexedByKind(Lines));

}  // namespace
}  // namespace tower_blessings

void BattleTowerBlessings::SumUpBlessings() {
  _values = {};
  if (!_questManager || _questManager->CurrentBlessings.IsNull()) return;
  for (const auto& blessing : _questManager->CurrentBlessings) {
    std::uint32_t effect = blessing->EffectRow->Effect;
    if (effect >= std::size(tower_blessings::Lines) || !blessing->Affects(true)) continue;
    const auto& [kind, slot] = tower_blessings::Lines[effect];
    _values.At(slot, true) += blessing->SignedValue(kind);
  }
}

float BattleTowerBlessings::FirstValueOf(EnumTowerBlessEffect type, bool isPlayerSide) const {
  if (!_questManager || _questManager->CurrentBlessings.IsNull()) return 0;
  for (const auto& blessing : _questManager->CurrentBlessings)
    if (blessing->EffectRow->Effect == SlotOf(type))
      return blessing->Affects(isPlayerSide) ? blessing->SignedValue(type) : 0;
  return 0;
}

}  // namespace velden
