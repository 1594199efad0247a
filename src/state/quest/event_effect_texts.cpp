// How the screens describe the effects of events.
#include "basics/id.h"
#include "basics/utility.h"
#include "master/quests/event_effects.h"
#include "master/quests/event_points.h"
#include "state/quest/event_effects.h"

namespace velden {
namespace {

// `describe` gets the effect's row and its event's name. Empty if a row is missing.
template <class Effects, class Describe>
String DescribeEffect(const String& effectId, Describe describe) {
  auto effect = Effects::Instance().Find(effectId);
  auto event = effect ? MasterEventBase::Instance().Get(effect->MasterEventBaseId) : nullptr;
  return event ? describe(*effect, event->DisplayName) : "";
}

}  // namespace

String EventEffects::PeriodText(std::uint64_t startDate, std::uint64_t endDate) {
  auto text = [](std::uint64_t date) {
    return date ? Utility::ToDateTime(date).ToString(Utility::DateTimeFormat) : String("");
  };
  return Format("{0} ～ {1}", text(startDate), text(endDate));
}

String EventEffects::EffectText(EffectKind type, const String& effectId, std::uint32_t value) {
  if (!IsId(effectId)) return "";
  std::uint32_t percent = value / 100;
  switch (type) {
    case EffectKind::POINT_INCREASE:
      return DescribeEffect<MasterEventSpecialEffectPointIncrease>(effectId, [&](auto& effect, auto& event) {
        auto point = MasterEventPoint::Instance().Get(effect.TargetPoint);
        return point ? Format("{0}のクエストで、\n{1}の入手量が{2}%増加", event, point->DisplayName, percent) : "";
      });
    case EffectKind::ADD_DROP:
      return DescribeEffect<MasterEventSpecialEffectAddDrop>(effectId, [](auto&, auto& event) {
        return Format("{0}の一部のクエストで、\n報酬が増える（クエスト詳細に表示）", event);
      });
    case EffectKind::DAMAGE_UP:
      return DescribeEffect<MasterEventSpecialEffectDamageUp>(effectId, [&](auto& effect, auto& event) {
        bool isForTowers = IsId(effect.TargetTowerListId);
        return Format(isForTowers ? "{0}の守護竜戦で\n与ダメージが{1}%増加" : "{0}のクエストで、\n与ダメージが{1}%増加",
                      event, percent);
      });
    case EffectKind::PARAMETER_UP:
      return DescribeEffect<MasterEventSpecialEffectParameterUp>(effectId, [&](auto&, auto& event) {
        return Format("{0}のクエストで、\n全能力値が{1}%増加", event, percent);
      });
    case EffectKind::PROGRESS_UP:
      return DescribeEffect<MasterEventSpecialEffectProgressUp>(effectId, [&](auto&, auto& event) {
        return Format("{0}の間、塔の探索で\n1歩の探索率が{1:F2}%増加", event, static_cast<float>(value) / 100.0f);
      });
    default:
      return "";
  }
}

}  // namespace velden
