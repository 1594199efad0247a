#include "sandbox/rules/events.h"

#include "api/quest/events.h"
#include "basics/id.h"
#include "master/quests/event_effects.h"
#include "master/quests/event_points.h"
#include "master/quests/quest_rows.h"
#include "master/riders/riders.h"
#include "master/rows_or_none.h"
#include "sandbox/player/clock.h"
#include "sandbox/player/disaster_run.h"
#include "sandbox/player/roster.h"
#include "sandbox/rule.h"
#include "sandbox/rules/disasters.h"
#include "state/quest/event_effects.h"

namespace velden::sandbox {
namespace {

using EffectKind = EnumEventSpecialEffectCategory;

// An entry for each effect of the table and each character that has it.
template <class Table>
void AddEffects(CommonEventInfo& event, EffectKind kind) {
  for (auto& row : Table::Instance().Records()) {
    if (row.MasterEventBaseId != event.MasterEventBaseId) continue;
    auto term = MasterEventSpecialEffectTerm::Instance().Get(row.TermId);
    CommonEventEffect content{.EffectType = Number(kind),
                              .Id = row.Id,
                              .DisplayName = row.DisplayName,
                              .TargetId = NoId,
                              .StartAt = std::max<std::uint64_t>(term->StartAt, event.StartDate),
                              .EndAt = std::min<std::uint64_t>(term->EndAt, event.EndDate)};
    auto quests = Array<Ref<CommonEventTargetQuestInfo>>::Empty();
    auto towers = Array<Ref<CommonEventTargetTowerInfo>>::Empty();
    if constexpr (requires { row.Value; }) content.Value = row.Value;
    if constexpr (requires { row.TargetPoint; }) {
      content.TargetCategory = Number(EnumItemType::EVENT_POINT);
      content.TargetId = row.TargetPoint;
    }
    if constexpr (requires { row.TargetQuestListId; })
      for (auto& target : RowsOrNone<MasterEventSpecialEffectTargetQuestList>(row.TargetQuestListId))
        Append(quests, {target->NodeAndGroupCategory, target->NodeAndGroupId});
    if constexpr (requires { row.TargetTowerListId; })
      for (auto& target : RowsOrNone<MasterEventSpecialEffectTargetTowerList>(row.TargetTowerListId))
        Append(towers, {target->TowerId});
    for (auto& holder : RowsOrNone<MasterEventSpecialEffectLinkCharacterList>(row.LinkCharacterListId)) {
      auto& effect =
          Append(event.SpecialEffectListArray, {holder->LinkCharacterType, holder->SelectId, quests, towers, nullptr});
      Append(effect.EffectContentListArray, content);
    }
  }
}

TimeWindow DatesInForce(const MasterEventBaseRecord& base) {
  const Disaster* disaster = FindDisaster(base.Id);
  if (!disaster) return Current(Period::MONTH);  // like its quests
  NodeDates dates = DatesOf(*disaster);
  return {dates.announced, dates.listedUntil};
}

Array<Ref<CommonEventInfo>> EventsInForce() {
  auto events = Array<Ref<CommonEventInfo>>::Empty();
  for (auto& base : MasterEventBase::Instance().Records()) {
    TimeWindow window = DatesInForce(base);
    if (!window.Contains(Now())) continue;
    auto& event = Append(events, {base.Id, window.start, window.end, Array<Ref<CommonEventSpecialEffect>>::Empty(),
                                  New<CommonEventDisasterInfo>()});
    AddEffects<MasterEventSpecialEffectPointIncrease>(event, EffectKind::POINT_INCREASE);
    AddEffects<MasterEventSpecialEffectAddDrop>(event, EffectKind::ADD_DROP);
    AddEffects<MasterEventSpecialEffectDamageUp>(event, EffectKind::DAMAGE_UP);
    AddEffects<MasterEventSpecialEffectParameterUp>(event, EffectKind::PARAMETER_UP);
    AddEffects<MasterEventSpecialEffectProgressUp>(event, EffectKind::PROGRESS_UP);
  }
  return events;
}

bool HasEffect(const Player& player, const Tag& tag, const CommonEventSpecialEffect& effect) {
  using enum EnumEventTargetTypeRiderOrTavrin;
  if (effect.SelectType == Number(TAVRIN_EGG)) return effect.SelectId == tag.tavrin;
  if (effect.SelectType == Number(RIDER)) return effect.SelectId == tag.rider;
  return IsId(tag.rider) &&
         effect.SelectId == MasterRiderCategory::Instance().Get(PersonOf(RiderOf(player, tag.rider)))->MasterCityId;
}

}  // namespace

VELDEN_RULE(EventList) {
  out.EventInfoListArray = EventsInForce();
  for (auto& event : out.EventInfoListArray) *event->DisasterInfo = DisasterInfoOf(event->MasterEventBaseId);
}

TagEffects EventEffectsOn(const Player& player, const Ref<Party>& party, const QuestRow& quest) {
  auto tags = TagEffects::Empty();
  if (!party) return tags;
  auto events = EventsInForce();
  std::uint32_t order = 0;
  for (auto& tag : party->tags) {
    CommonQuestTagEffects onTag{++order, nullptr};
    for (auto& event : events)
      for (auto& effect : event->SpecialEffectListArray) {
        const auto& content = *effect->EffectContentListArray[0];
        if (content.StartAt <= Now() && Now() <= content.EndAt && HasEffect(player, *tag, *effect) &&
            EventEffects::CoversNode(quest.Category, quest.MasterQuestNodeId, effect->TargetQuestListArray))
          Append(onTag.EffectListArray, {effect->SelectType, effect->SelectId, content.EffectType, content.Id,
                                         content.Value, content.StartAt, content.EndAt});
      }
    if (!onTag.EffectListArray.IsNull()) Append(tags, onTag);
  }
  return tags;
}

std::uint32_t ProgressBonusIn(const String& towerId, const Player& player, const Records<Tag>& explorers) {
  std::uint32_t rate = 0;
  for (auto& event : EventsInForce())
    for (auto& effect : event->SpecialEffectListArray) {
      const auto& content = *effect->EffectContentListArray[0];
      if (content.EffectType == Number(EffectKind::PROGRESS_UP) &&
          effect->SelectType != Number(EnumEventTargetTypeRiderOrTavrin::CITY) &&  // which count only in quests
          TimeWindow{content.StartAt, content.EndAt}.Contains(Now()) &&
          FindById(effect->TargetTowerListArray, &CommonEventTargetTowerInfo::TowerId, towerId) &&
          explorers.Any([&](auto& tag) { return HasEffect(player, *tag, *effect); }))
        rate += content.Value;
    }
  return rate;
}

std::uint32_t PointIncreaseOf(const TagEffects& effects, const Item& drop) {
  if (drop.type != EnumItemType::EVENT_POINT) return 0;
  std::uint32_t rate = 0;
  for (auto& tag : effects)
    for (auto& effect : tag->EffectListArray)
      if (effect->EffectType == Number(EffectKind::POINT_INCREASE) &&
          MasterEventSpecialEffectPointIncrease::Instance().Get(effect->EffectId)->TargetPoint == drop.id)
        rate += effect->Value;
  return rate;
}

Items AddedDrops(const TagEffects& effects, const QuestRow& quest) {
  Items drops;
  for (auto& tag : effects)
    for (auto& effect : tag->EffectListArray)
      for (auto& drop : QuestFamily::Of(quest.Category).EventDrops(quest.MasterAddDropRewardId))
        if (effect->EffectType == Number(EffectKind::ADD_DROP) && drop->AddDropEffectId == effect->EffectId)
          drops.push_back(ItemOf(*drop));
  return drops;
}

}  // namespace velden::sandbox
