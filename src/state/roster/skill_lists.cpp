#include "state/roster/skill_lists.h"

#include <ranges>

#include "api/box/accessories.h"
#include "api/party/party.h"
#include "basics/id.h"
#include "engine/objects/log.h"
#include "master/battle/active_skills.h"
#include "master/enums/skills.h"
#include "master/highest.h"
#include "master/riders/rider_growth.h"
#include "master/riders/rider_skill_trees.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_growth.h"
#include "master/tavrins/tavrin_skill_trees.h"
#include "master/tavrins/tavrins.h"
#include "state/roster/owned.h"
#include "state/roster/table_lookups.h"
#include "state/roster/unit_stats.h"

namespace velden {
namespace {

using RiderPassiveType = EnumBattlePassiveSkillTypeRider;
using TavrinPassiveType = EnumBattlePassiveSkillTypeTavrin;

// In the order of learning; empty if the unit or its tree is unknown.
template <class Units, class Trees>
auto SkillTreeOf(const String& unitId, String Units::Record::* treeId) {
  auto unit = RowOf<Units>(unitId);
  return unit ? GroupOrderedBy<Trees>((*unit).*treeId, &Trees::Record::LearnLevel)
              : std::vector<const typename Trees::Record*>();
}

template <class Row>
List<String> ActivesLearned(const std::vector<const Row*>& tree, String Row::* skillId, std::uint32_t level,
                            const char* failure) {
  if (tree.empty()) Log::Error(failure);
  std::vector<String> ids;
  ids.reserve(tree.size());
  for (auto* row : tree)
    if (row->LearnLevel <= level) ids.push_back(row->*skillId);
  return List<String>(std::move(ids));
}

template <class Row, class Type>
List<String> PassivesLearned(const std::vector<const Row*>& tree, String Row::* skillId, std::uint32_t level,
                             bool hidesOverridden, Type type, const char* failure) {
  if (tree.empty()) Log::Error(Format(failure, NameOf(type)));
  bool takesAll = type == Type::NONE || type == Type::MAX;
  auto ids = List<String>::Empty(), groupsSeen = List<String>::Empty();
  for (auto* row : std::views::reverse(tree)) {
    if (row->LearnLevel > level || (!takesAll && row->PassiveSkillType != static_cast<std::uint32_t>(type))) continue;
    if (hidesOverridden && groupsSeen.Contains(row->OverrideGroupId)) continue;
    ids.Add(row->*skillId);
    if (IsId(row->OverrideGroupId)) groupsSeen.Add(row->OverrideGroupId);
  }
  std::reverse(ids.data(), ids.dataEnd());
  return ids;
}

// A unit's levels are found by the unit's own id.
template <class Growth>
std::uint32_t TopLevelOf(const String& unitId) {
  if (Growth::Instance().ContainsKey(unitId)) return HighestOf<Growth>(unitId, &Growth::Record::Level);
  Log::Error(Format("{0} has no levels of {1}", NameOfType<Growth>(), unitId));
  return 1;
}

template <class Skills>
std::uint32_t SpCostOf(const String& skillId) {
  auto skill = RowOf<Skills>(skillId);
  return skill ? skill->ConsumeSp : 0;
}

List<String> RiderPassivesOf(const CommonPartyTag& tag, RiderPassiveType type) {
  return SkillLists::GetLearnedRiderPassiveSkillList(tag.Rider->RiderId, tag.Rider->Level, true, type);
}
List<String> TavrinPassivesOf(const CommonPartyTag& tag, TavrinPassiveType type) {
  return SkillLists::GetLearnedTavrinPassiveSkillList(tag.Tavrin->TavrinId, tag.Tavrin->Level, true, type);
}

}  // namespace

List<String> SkillLists::GetLearnedRiderActiveSkillList(const String& riderId, std::uint32_t currentLevel) {
  auto tree =
      SkillTreeOf<MasterRider, MasterRiderActiveSkillTree>(riderId, &MasterRiderRecord::MasterRiderActiveSkillTreeId);
  return ActivesLearned(tree, &MasterRiderActiveSkillTreeRecord::MasterRiderActiveSkillActionId, currentLevel,
                        "修得しているライダー技リスト取得失敗");
}

List<String> SkillLists::GetLearnedTavrinActiveSkillList(const String& tavrinId, std::uint32_t currentLevel) {
  auto tree = SkillTreeOf<MasterTavrin, MasterTavrinActiveSkillTree>(
      tavrinId, &MasterTavrinRecord::MasterTavrinActiveSkillTreeId);
  return ActivesLearned(tree, &MasterTavrinActiveSkillTreeRecord::MasterTavrinActiveSkillActionId, currentLevel,
                        "修得しているタヴリン技リスト取得失敗");
}

List<String> SkillLists::GetLearnedTagActiveSkillList(const String& tavrinId, std::uint32_t currentLevel) {
  auto tree = SkillTreeOf<MasterTavrin, MasterBattleActiveSkillTagTree>(
      tavrinId, &MasterTavrinRecord::MasterBattleActiveSkillTagTreeId);
  return ActivesLearned(tree, &MasterBattleActiveSkillTagTreeRecord::MasterBattleActiveSkillTagId, currentLevel,
                        "修得しているタッグ技リスト取得失敗");
}

std::uint32_t SkillLists::GetRiderSkillConsumeSp(const String& skillId) {
  return SpCostOf<MasterBattleActiveSkillRider>(skillId);
}
std::uint32_t SkillLists::GetTavrinSkillConsumeSp(const String& skillId) {
  return SpCostOf<MasterBattleActiveSkillTavrin>(skillId);
}
std::uint32_t SkillLists::GetTagSkillConsumeSp(const String& skillId) {
  return SpCostOf<MasterBattleActiveSkillTag>(skillId);
}

List<String> SkillLists::GetLearnedRiderPassiveSkillList(const String& riderId, std::uint32_t currentLevel,
                                                         bool hidesOverridden, RiderPassiveType type) {
  auto tree =
      SkillTreeOf<MasterRider, MasterRiderPassiveSkillTree>(riderId, &MasterRiderRecord::MasterRiderPassiveSkillTreeId);
  return PassivesLearned(tree, &MasterRiderPassiveSkillTreeRecord::MasterRiderPassiveSkillId, currentLevel,
                         hidesOverridden, type, "修得しているライダー特性リスト取得失敗:[{0}]");
}

List<String> SkillLists::GetLearnedTavrinPassiveSkillList(const String& tavrinId, std::uint32_t currentLevel,
                                                          bool hidesOverridden, TavrinPassiveType type) {
  auto tree = SkillTreeOf<MasterTavrin, MasterTavrinPassiveSkillTree>(
      tavrinId, &MasterTavrinRecord::MasterTavrinPassiveSkillTreeId);
  return PassivesLearned(tree, &MasterTavrinPassiveSkillTreeRecord::MasterTavrinPassiveSkillId, currentLevel,
                         hidesOverridden, type, "修得しているタヴリン特性リスト取得失敗:[{0}]");
}

List<String> SkillLists::GetAllRiderPassiveSkillList(const String& riderId, bool hidesOverridden,
                                                     RiderPassiveType type) {
  return GetLearnedRiderPassiveSkillList(riderId, TopLevelOf<MasterRiderLevelEffect>(riderId), hidesOverridden, type);
}

List<String> SkillLists::GetAllTavrinPassiveSkillList(const String& tavrinId, bool hidesOverridden,
                                                      TavrinPassiveType type) {
  return GetLearnedTavrinPassiveSkillList(tavrinId, TopLevelOf<MasterTavrinLevelEffect>(tavrinId), hidesOverridden,
                                          type);
}

List<String> SkillLists::UsableRiderPassives(const Ref<CommonPartyTag>& info) {
  return RiderPassivesOf(*info, RiderPassiveType::NORMAL);
}
List<String> SkillLists::UsableTavrinPassives(const Ref<CommonPartyTag>& info) {
  return TavrinPassivesOf(*info, TavrinPassiveType::NORMAL);
}
List<String> SkillLists::UsableRiderPowerPassives(const Ref<CommonPartyTag>& info) {
  return RiderPassivesOf(*info, RiderPassiveType::COMBAT_POWER);
}
List<String> SkillLists::UsableTavrinPowerPassives(const Ref<CommonPartyTag>& info) {
  return TavrinPassivesOf(*info, TavrinPassiveType::COMBAT_POWER);
}

List<String> SkillLists::UsableTagPassives(const Ref<CommonPartyTag>& info) {
  List<String> usable = RiderPassivesOf(*info, RiderPassiveType::TAG);
  List<String> ofTavrin = TavrinPassivesOf(*info, TavrinPassiveType::TAG);
  usable.RemoveAll([&](const String& id) { return !ofTavrin.Contains(id); });
  return usable;
}

List<String> SkillLists::GetAccessoryPassiveSkillList(const Ref<CommonPartyTag>& tagInfo) {
  auto ids = List<String>::Empty();
  if (!tagInfo || tagInfo->AccessoryArray.IsNull()) return ids;
  for (auto& slot : tagInfo->AccessoryArray) {
    if (!IsId(slot->AccessoryId) || !UnitStats::IsAccessorySlotReleased(slot->SlotNo, tagInfo->Rider->Level)) continue;
    auto accessory = Owned::Accessory(slot->AccessoryId);
    if (accessory && IsId(accessory->PassiveSkill)) ids.Add(accessory->PassiveSkill);
  }
  return ids;
}

}  // namespace velden
