#include "state/quest/event_effects.h"

#include "api/party/party.h"
#include "api/quest/events.h"
#include "basics/id.h"
#include "basics/window.h"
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

using Skill = EventEffect;
using Skills = EventEffects::Skills;
using Effect = EventEffects::Effect;
using SelectType = EventEffects::SelectType;

struct EffectsInForce {
  Skills _currentPassiveSkillInfoList = Skills::Empty();
  List<String> _allTargetRiderIdList = List<String>::Empty();
  List<String> _allTargetTavrinIdList = List<String>::Empty();
};
constinit Global<EffectsInForce> inForce;

Effect EffectOf(const Skill& skill) { return static_cast<Effect>(skill.EffectContent->EffectType); }

template <class Match>
Skills SkillsWhere(Match match) {
  auto skills = Skills::Empty();
  for (auto& skill : inForce->_currentPassiveSkillInfoList)
    if (match(*skill)) skills.Add(skill);
  return skills;
}

Skills SkillsAt(EnumQuestCategory category, const String& nodeId) {
  return SkillsWhere(
      [&](const Skill& skill) { return EventEffects::CoversNode(category, nodeId, skill.TargetQuestListArray); });
}

struct EffectHolder {  // a tag; an id is null where it has none
  String riderId, tavrinId, cityId;

  bool Has(const Skill& skill) const {
    if (skill.SelectId.IsNull()) return false;
    return (skill.SelectType == SelectType::RIDER && skill.SelectId == riderId) ||
           (skill.SelectType == SelectType::TAVRIN_EGG && skill.SelectId == tavrinId) ||
           (skill.SelectType == SelectType::CITY && skill.SelectId == cityId);
  }
  List<Effect> KindsAmong(const Skills& skills) const {
    auto kinds = List<Effect>::Empty();
    for (auto& skill : skills)
      if (Has(*skill) && !kinds.Contains(EffectOf(*skill))) kinds.Add(EffectOf(*skill));
    kinds.Sort(std::less<>());
    return kinds;
  }
};

String CityOf(const String& riderCategoryId) {
  if (!IsId(riderCategoryId)) return nullptr;
  auto category = MasterRiderCategory::Instance().Get(riderCategoryId);
  return category ? category->MasterCityId : nullptr;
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

// None in story and commission quests, nor where the party is lent: no effect counts there.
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
  inForce->_currentPassiveSkillInfoList.Clear();
  if (VeldenManager::state->quests->EventInfoList.IsNull()) return;
  for (auto& event : VeldenManager::state->quests->EventInfoList)
    for (auto& effect : event->SpecialEffectListArray)
      for (auto& content : effect->EffectContentListArray)
        if (Window{content->StartAt, content->EndAt}.IsOpen())
          inForce->_currentPassiveSkillInfoList.Add(
              New<Skill>(event->MasterEventBaseId, static_cast<SelectType>(effect->SelectType), effect->SelectId,
                         effect->TargetQuestListArray, effect->TargetTowerListArray, content));
  inForce->_allTargetRiderIdList = GetTargetIdList(SelectType::RIDER);
  inForce->_allTargetTavrinIdList = GetTargetIdList(SelectType::TAVRIN_EGG);
}

Skills EventEffects::AllSkills() { return inForce->_currentPassiveSkillInfoList; }

List<String> EventEffects::GetTargetIdList(SelectType selectType) {
  auto ids = List<String>::Empty();
  for (auto& skill : inForce->_currentPassiveSkillInfoList)
    if (skill->SelectType == selectType && !ids.Contains(skill->SelectId)) ids.Add(skill->SelectId);
  return ids;
}
List<String> EventEffects::RidersWithEffects() { return inForce->_allTargetRiderIdList; }
List<String> EventEffects::TavrinsWithEffects() { return inForce->_allTargetTavrinIdList; }

Skills EventEffects::GetSkillList(SelectType selectType, const String& selectId) {
  return SkillsWhere([&](const Skill& skill) { return skill.SelectType == selectType && skill.SelectId == selectId; });
}
Skills EventEffects::GetSkillList(SelectType selectType, EnumQuestCategory questNodeCategory,
                                  const String& targetNodeId) {
  return SkillsWhere([&](const Skill& skill) {
    return skill.SelectType == selectType && CoversNode(questNodeCategory, targetNodeId, skill.TargetQuestListArray);
  });
}
Skills EventEffects::OfRider(const String& riderId) { return GetSkillList(SelectType::RIDER, riderId); }
Skills EventEffects::OfTavrin(const String& tavrinId) { return GetSkillList(SelectType::TAVRIN_EGG, tavrinId); }
Skills EventEffects::OfCities(EnumQuestCategory questNodeCategory, const String& targetNodeId) {
  return GetSkillList(SelectType::CITY, questNodeCategory, targetNodeId);
}

bool EventEffects::CoversNode(EnumQuestCategory category, const String& id,
                              const Array<Ref<CommonEventTargetQuestInfo>>& targetQuestList) {
  return category == EnumQuestCategory::NONE ||
         targetQuestList.Any([&](auto& target) { return NamesNode(*target, category, id); });
}

bool EventEffects::CoversTower(const String& id, const Array<Ref<CommonEventTargetTowerInfo>>& targetTowerList) {
  return targetTowerList.Any([&](auto& target) { return target->TowerId == id; });
}

List<Effect> EventEffects::KindsForTag(EnumQuestCategory questNodeCategory, const String& targetNodeId,
                                       const String& riderId, const String& tavrinId, const String& questId,
                                       EnumQuestCategory questCategory) {
  auto rider = IsId(riderId) ? MasterRider::Instance().Get(riderId) : nullptr;
  EffectHolder tag{riderId, tavrinId, rider ? CityOf(rider->MasterRiderCategoryId) : nullptr};
  auto kinds = tag.KindsAmong(SkillsAt(questNodeCategory, targetNodeId));
  auto quest = kinds.Contains(Effect::ADD_DROP) ? QuestFamily::Of(questCategory).GetQuest(questId) : nullptr;
  if (quest && !IsId(quest->MasterAddDropRewardId)) kinds.Remove(Effect::ADD_DROP);
  return kinds;
}

List<Effect> EventEffects::KindsForTagInTower(const String& towerId, const String& riderId, const String& tavrinId) {
  EffectHolder tag{.riderId = riderId, .tavrinId = tavrinId};  // cities count for nothing in towers
  return tag.KindsAmong(
      SkillsWhere([&](const Skill& skill) { return CoversTower(towerId, skill.TargetTowerListArray); }));
}

auto EventEffects::EffectsForParty(EnumQuestCategory questNodeCategory, const String& targetNodeId,
                                   const Ref<CommonPartyInfo>& partyInfo, Effect effect) -> Contents {
  auto contents = Contents::Empty();
  std::vector<EffectHolder> tags = HoldersOf(*partyInfo);
  for (auto& skill : SkillsAt(questNodeCategory, targetNodeId))
    for (const EffectHolder& tag : tags)
      if (EffectOf(*skill) == effect && tag.Has(*skill)) contents.Add(skill->EffectContent);
  return contents;
}

auto EventEffects::EffectsForAnybody(EnumQuestCategory questNodeCategory, const String& targetNodeId, Effect effect)
    -> Contents {
  auto contents = Contents::Empty();
  for (auto& skill : SkillsAt(questNodeCategory, targetNodeId))
    if (EffectOf(*skill) == effect) contents.Add(skill->EffectContent);
  return contents;
}

List<Ref<PointIncrease>> EventEffects::PointIncreasesFor(EnumQuestCategory questNodeCategory,
                                                         const String& targetNodeId,
                                                         const Ref<CommonPartyInfo>& partyInfo) {
  auto increases = List<Ref<PointIncrease>>::Empty();
  for (auto& content : EffectsForParty(questNodeCategory, targetNodeId, partyInfo, Effect::POINT_INCREASE)) {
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
  Contents contents = alsoUnearned ? EffectsForAnybody(questNodeCategory, targetNodeId, Effect::ADD_DROP)
                                   : EffectsForParty(questNodeCategory, targetNodeId, partyInfo, Effect::ADD_DROP);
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
