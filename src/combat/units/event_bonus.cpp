#include "combat/units/event_bonus.h"

#include "api/quest/battle_start.h"
#include "combat/core/rounding.h"
#include "master/quests/event_effects.h"

namespace velden {
namespace {

template <class Effects>
String EventEffectNameIn(const String& id) {
  auto row = Effects::Instance().Get(id);
  return row ? row->DisplayName : "";
}

String EventEffectName(EnumEventSpecialEffectCategory category, const String& id) {
  switch (category) {
    using enum EnumEventSpecialEffectCategory;
    case POINT_INCREASE:
      return EventEffectNameIn<MasterEventSpecialEffectPointIncrease>(id);
    case ADD_DROP:
      return EventEffectNameIn<MasterEventSpecialEffectAddDrop>(id);
    case DAMAGE_UP:
      return EventEffectNameIn<MasterEventSpecialEffectDamageUp>(id);
    case PARAMETER_UP:
      return EventEffectNameIn<MasterEventSpecialEffectParameterUp>(id);
    case PROGRESS_UP:
      return EventEffectNameIn<MasterEventSpecialEffectProgressUp>(id);
    default:
      return "";
  }
}

}  // namespace

void BattleUnitEventBonus::Setup(const CommonQuestTagEffects& specialEffectTag) {
  constexpr auto Tavrin = static_cast<std::uint32_t>(EnumEventTargetTypeRiderOrTavrin::TAVRIN_EGG);
  std::int64_t damage = 10000, parameter = 10000;
  for (const auto& content : specialEffectTag.EffectListArray) {
    auto category = static_cast<EnumEventSpecialEffectCategory>(content->EffectType);
    EffectList.push_back(
        {.Category = category,
         .IconType = content->TargetCategory == Tavrin ? PASSIVE_ICON_TYPE::MONSTER : PASSIVE_ICON_TYPE::RIDER,
         .DisplayName = EventEffectName(category, content->EffectId),
         .EffectId = content->EffectId,
         .Value = static_cast<int>(content->Value),
         .Start = content->Start,
         .End = content->End});
    if (category == EnumEventSpecialEffectCategory::DAMAGE_UP) damage += EffectList.back().Value;
    if (category == EnumEventSpecialEffectCategory::PARAMETER_UP) parameter += EffectList.back().Value;
  }
  DamageUpRate = RateOf(damage);
  ParameterUpRate = RateOf(parameter);
}

}  // namespace velden
