#include "state/quest/event_effects.h"

#include "api/party/party.h"
#include "api/quest/events.h"
#include "basics/id.h"
#include "basics/time_window.h"
#include "master/battle/player_parties.h"
#include "master/quests/event_effects.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_rows.h"
#include "master/riders/riders.h"
#include "state/economy/item_info.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using EffectList = EventEffects::EffectList;
using EffectKind = EventEffects::EffectKind;
using SelectType = EventEffects::SelectType;

struct EffectsInForce {
  EffectList effects = EffectList::Empty();
  List<String> riderIds = List<String>::Empty();
  List<String> tavrinIds = List<String>::Empty();
};
constinit Global<EffectsInForce> inForce;

EffectKind KindOf(const EventEffect& effect) { return static_cast<EffectKind>(effect.EffectContent->EffectType); }

template <class Match>
EffectList EffectsWhere(Match match) {
  auto effects = EffectList::Empty();
  for (auto& effect : inForce->effects)
    if (match(*effect)) effects.Add(effect);
  return effects;
}

EffectList EffectsAt(EnumQuestCategory category, const String& nodeId) {
  return EffectsWhere([&](const EventEffect& effect) {
    return EventEffects::CoversNode(category, nodeId, effect.TargetQuestListArray);
  });
}

struct EffectHolder {  // a tag; an id that it lacks is null
  String riderId, tavrinId, cityId;

  bool Has(const EventEffect& effect) const {
    if (effect.SelectId.IsNull()) return false;
    return (effect.SelectType == SelectType::RIDER && effect.SelectId == riderId) ||
           (effect.SelectType == SelectType::TAVRIN_EGG && effect.SelectId == tavrinId) ||
           (effect.SelectType == SelectType::CITY && effect.SelectId == cityId);
  }
  List<EffectKind> KindsAmong(const EffectList& effects) const {
    auto kinds = List<EffectKind>::Empty();
    for (auto& effect : effects)
      if (Has(*effect) && !kinds.Contains(KindOf(*effect))) kinds.Add(KindOf(*effect));
    kinds.Sort(std::less<>());
    return kinds;
  }
};

String CityOf(const String& personId) {
  if (!IsId(personId)) return nullptr;
  auto person = MasterRiderCategory::Instance().Get(personId);
  return person ? person->MasterCityId : nullptr;
}

std::vector<EffectHolder> HoldersOf(const CommonPartyInfo& party) {
  constexpr int TagsInParty = 3;
  std::vector<EffectHolder> holders(std::min(TagsInParty, party.TagListArray.Length()));
  for (std::size_t i = 0; i < holders.size(); ++i) {
    auto& tag = party.TagListArray[i];
    if (tag && tag->Rider) holders[i] = {.riderId = tag->Rider->RiderId, .cityId = CityOf(tag->Rider->CategoryId)};
    if (tag && tag->Tavrin) holders[i].tavrinId = tag->Tavrin->TavrinId;
  }
  return holders;
}

bool NamesNode(const CommonEventTargetQuestInfo& target, EnumQuestCategory category, const String& nodeId) {
  using enum EnumQuestNodeAndGroupCategory;
  auto isNodeOf = [&](EnumQuestCategory family) { return category == family && target.TargetId == nodeId; };
  auto isGroupOf = [&](EnumQuestCategory family) {
    auto node = category == family ? QuestFamily::Of(family).GetNode(nodeId) : nullptr;
    return node && node->MasterQuestNodeGroupId == target.TargetId;
  };
  switch (auto kind = static_cast<EnumQuestNodeAndGroupCategory>(target.QuestNodeAndGroupCategory)) {
    case EVENT_NODE_GROUP:
      return isGroupOf(EnumQuestCategory::EVENT_QUEST);
    case DAILY_NODE_GROUP:
      return isGroupOf(EnumQuestCategory::DAILY_QUEST);
    case CHALLENGE_NODE_GROUP:
      return isGroupOf(EnumQuestCategory::CHALLENGE_QUEST);
    case DRAGON_HEAVEN_DISASTER_NODE:
      return isNodeOf(EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST);
    default:  // the other kinds of nodes have the numbers of their categories
      return isNodeOf(static_cast<EnumQuestCategory>(kind));
  }
}

// None in story and commission quests, nor with a lent party: effects don't count there.
List<Ref<QuestRewardAddDropRecord>> AddDropsOf(EnumQuestCategory category, const String& questId) {
  const QuestFamily& family = QuestFamily::Of(category);
  bool mayHaveAny = category != EnumQuestCategory::STORY_QUEST && category != EnumQuestCategory::COMMISSION_QUEST &&
                    !MasterBattlePlayerParty::LentFor(category, questId);
  auto quest = mayHaveAny ? family.GetQuest(questId) : nullptr;
  if (!quest) return List<Ref<QuestRewardAddDropRecord>>::Empty();
  auto drops = family.EventDrops(quest->MasterAddDropRewardId);
  drops.RemoveAll([](auto& drop) { return !drop->ItemType || !drop->Amount || !IsId(drop->ItemId); });
  return drops;
}

Ref<ItemInfo> ItemOfDrop(const QuestRewardAddDropRecord& drop, std::uint32_t times) {
  return New<ItemInfo>(static_cast<EnumItemType>(drop.ItemType), drop.ItemId, drop.Amount * times);
}

}  // namespace

void EventEffects::RefreshEffects() {
  inForce->effects.Clear();
  if (VeldenManager::state->quests->eventInfoList.IsNull()) return;
  for (auto& event : VeldenManager::state->quests->eventInfoList)
    for (auto& effect : event->SpecialEffectListArray)
      for (auto& content : effect->EffectContentListArray)
        if (TimeWindow{content->StartAt, content->EndAt}.IsOpen())
          inForce->effects.Add(New<EventEffect>(event->MasterEventBaseId, static_cast<SelectType>(effect->SelectType),
                                                effect->SelectId, effect->TargetQuestListArray,
                                                effect->TargetTowerListArray, content));
  inForce->riderIds = IdsWithEffects(SelectType::RIDER);
  inForce->tavrinIds = IdsWithEffects(SelectType::TAVRIN_EGG);
}

EffectList EventEffects::All() { return inForce->effects; }

List<String> EventEffects::IdsWithEffects(SelectType selectType) {
  auto ids = List<String>::Empty();
  for (auto& effect : inForce->effects)
    if (effect->SelectType == selectType && !ids.Contains(effect->SelectId)) ids.Add(effect->SelectId);
  return ids;
}
List<String> EventEffects::RidersWithEffects() { return inForce->riderIds; }
List<String> EventEffects::TavrinsWithEffects() { return inForce->tavrinIds; }

EffectList EventEffects::EffectsOf(SelectType selectType, const String& selectId) {
  return EffectsWhere(
      [&](const EventEffect& effect) { return effect.SelectType == selectType && effect.SelectId == selectId; });
}
EffectList EventEffects::EffectsOf(SelectType selectType, EnumQuestCategory questNodeCategory,
                                   const String& targetNodeId) {
  return EffectsWhere([&](const EventEffect& effect) {
    return effect.SelectType == selectType && CoversNode(questNodeCategory, targetNodeId, effect.TargetQuestListArray);
  });
}
EffectList EventEffects::OfRider(const String& riderId) { return EffectsOf(SelectType::RIDER, riderId); }
EffectList EventEffects::OfTavrin(const String& tavrinId) { return EffectsOf(SelectType::TAVRIN_EGG, tavrinId); }
EffectList EventEffects::OfCities(EnumQuestCategory questNodeCategory, const String& targetNodeId) {
  return EffectsOf(SelectType::CITY, questNodeCategory, targetNodeId);
}

bool EventEffects::CoversNode(EnumQuestCategory category, const String& id,
                              const Array<Ref<CommonEventTargetQuestInfo>>& targetQuestList) {
  return category == EnumQuestCategory::NONE ||
         targetQuestList.Any([&](auto& target) { return NamesNode(*target, category, id); });
}

bool EventEffects::CoversTower(const String& id, const Array<Ref<CommonEventTargetTowerInfo>>& targetTowerList) {
  return targetTowerList.Any([&](auto& target) { return target->TowerId == id; });
}

List<EffectKind> EventEffects::KindsForTag(EnumQuestCategory category, const String& nodeId, const String& questId,
                                           const String& riderId, const String& tavrinId) {
  auto rider = IsId(riderId) ? MasterRider::Instance().Get(riderId) : nullptr;
  EffectHolder tag{riderId, tavrinId, rider ? CityOf(rider->MasterRiderCategoryId) : nullptr};
  auto kinds = tag.KindsAmong(EffectsAt(category, nodeId));
  auto quest = kinds.Contains(EffectKind::ADD_DROP) ? QuestFamily::Of(category).GetQuest(questId) : nullptr;
  if (quest && !IsId(quest->MasterAddDropRewardId)) kinds.Remove(EffectKind::ADD_DROP);
  return kinds;
}

List<EffectKind> EventEffects::KindsForTagInTower(const String& towerId, const String& riderId,
                                                  const String& tavrinId) {
  EffectHolder tag{.riderId = riderId, .tavrinId = tavrinId};  // in towers, cities don't count
  return tag.KindsAmong(
      EffectsWhere([&](const EventEffect& effect) { return CoversTower(towerId, effect.TargetTowerListArray); }));
}

auto EventEffects::EffectsForParty(EnumQuestCategory questNodeCategory, const String& targetNodeId,
                                   const Ref<CommonPartyInfo>& partyInfo, EffectKind kind) -> Contents {
  auto contents = Contents::Empty();
  std::vector<EffectHolder> tags = HoldersOf(*partyInfo);
  for (auto& effect : EffectsAt(questNodeCategory, targetNodeId))
    for (const EffectHolder& tag : tags)
      if (KindOf(*effect) == kind && tag.Has(*effect)) contents.Add(effect->EffectContent);
  return contents;
}

auto EventEffects::EffectsForAnybody(EnumQuestCategory questNodeCategory, const String& targetNodeId, EffectKind kind)
    -> Contents {
  auto contents = Contents::Empty();
  for (auto& effect : EffectsAt(questNodeCategory, targetNodeId))
    if (KindOf(*effect) == kind) contents.Add(effect->EffectContent);
  return contents;
}

List<Ref<PointIncrease>> EventEffects::PointIncreasesFor(EnumQuestCategory questNodeCategory,
                                                         const String& targetNodeId,
                                                         const Ref<CommonPartyInfo>& partyInfo) {
  auto increases = List<Ref<PointIncrease>>::Empty();
  for (auto& content : EffectsForParty(questNodeCategory, targetNodeId, partyInfo, EffectKind::POINT_INCREASE)) {
    if (auto* held = increases.Find([&](auto& increase) { return increase->TargetId == content->TargetId; }))
      (*held)->Rate += content->Value;
    else
      increases.Add(New<PointIncrease>(content->TargetId, content->Value));
  }
  return increases;
}

List<Ref<AddedDrop>> EventEffects::AddedDropsFor(EnumQuestCategory questNodeCategory, const String& targetNodeId,
                                                 const String& targetQuestId, const Ref<CommonPartyInfo>& partyInfo,
                                                 bool alsoUnearned, bool isMultiplied) {
  Contents contents = alsoUnearned ? EffectsForAnybody(questNodeCategory, targetNodeId, EffectKind::ADD_DROP)
                                   : EffectsForParty(questNodeCategory, targetNodeId, partyInfo, EffectKind::ADD_DROP);
  auto effects = List<Ref<AddedDrop>>::Empty();
  for (auto& content : contents) {
    if (auto* held = effects.Find([&](auto& effect) { return effect->AddDropId == content->Id; }))
      ++(*held)->ActivateCount;
    else
      effects.Add(New<AddedDrop>(content->Id, 1u, content->DisplayName));
  }
  for (auto& effect : effects)
    for (auto& drop : AddDropsOf(questNodeCategory, targetQuestId))
      if (drop->AddDropEffectId == effect->AddDropId)
        effect->ItemInfoList.Add(ItemOfDrop(*drop, isMultiplied ? effect->ActivateCount : 1));
  return effects;
}

List<Ref<ItemInfo>> EventEffects::ItemsOfAddedDrops(EnumQuestCategory questCategory, const String& questId) {
  auto items = List<Ref<ItemInfo>>::Empty();
  for (auto& drop : AddDropsOf(questCategory, questId)) items.Add(ItemOfDrop(*drop, 1));
  return items.Count() ? items : nullptr;
}

}  // namespace velden
