#include "state/roster/party_skill.h"

#include <tuple>

#include "basics/id.h"
#include "basics/utility.h"
#include "master/battle/passive_skills.h"
#include "master/enums/items.h"
#include "master/highest.h"
#include "master/party_skills/party_skills.h"
#include "master/system/constants.h"
#include "state/holdings.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/table_lookups.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/records/home_records.h"

namespace velden {
namespace {

using PartySkillList = List<Ref<PartySkillInfo>>;

Ref<PartySkillTreeState> ListedTree(const String& treeId) {
  auto* found = VeldenManager::state->roster->partySkillTrees.Find(
      [&](auto& tree) { return tree->MasterPartySkillTreeId == treeId; });
  return found ? *found : nullptr;
}

void AddConditions(PartySkillInfo& skill, const MasterPartySkillTreeTableRecord& level) {
  auto add = [&](const PartySkillConditionInfo& condition) {
    if (IsId(condition.ItemId) && skill.ConditionList.Count() < PartySkill::ConditionMax)
      skill.ConditionList.Add(New<PartySkillConditionInfo>(condition));
  };
  for (auto* row : GroupOrderedBy<MasterPartySkillRiderCondition>(level.RiderCondition,
                                                                  &MasterPartySkillRiderConditionRecord::Idx)) {
    auto rider = Owned::Rider(row->RiderId);
    add({EnumItemType::RIDER, row->RiderId, row->Level, rider ? rider->Level : 0, row->SkillStoneAmount});
  }
  for (auto* row : GroupOrderedBy<MasterPartySkillMemoryStoneCondition>(
           level.MemoryStoneCondition, &MasterPartySkillMemoryStoneConditionRecord::Idx)) {
    std::uint32_t held = Holdings::GetItemAmount(EnumItemType::MEMORY_STONE, row->MemoryStoneId);
    add({EnumItemType::MEMORY_STONE, row->MemoryStoneId, row->Amount, held, row->SkillStoneAmount});
  }
}

void JudgeConditions(PartySkillInfo& skill) {
  skill.AreConditionsMet = true;
  for (auto& condition : skill.ConditionList) {
    if (condition->NowAmount >= condition->ConditionAmount) continue;
    skill.AreConditionsMet = false;
    skill.ItemsForUnmetConditions += condition->ItemsInstead;
  }
}

// The records that `create` makes of the trees, by their sort numbers.
template <class Create>
PartySkillList SkillsOfTrees(const List<Ref<PartySkillTreeState>>& trees, Create create) {
  auto skills = PartySkillList::Empty();
  for (auto& tree : trees)
    if (Ref<PartySkillInfo> skill = create(*tree)) skills.Add(skill);
  skills.Sort([](auto& a, auto& b) { return a->SortNo > b->SortNo; });
  return skills;
}

std::uint32_t HighestLevelAskingFor(const String& treeId, const List<String>& riderIds) {  // 0: none does
  std::uint32_t highest = 0;
  for (auto& level : MasterPartySkillTreeTable::Instance().GetListOrNone(treeId))
    for (auto& condition : MasterPartySkillRiderCondition::Instance().GetListOrNone(level.RiderCondition))
      if (riderIds.Contains(condition.RiderId)) highest = std::max(highest, level.SkillLevel);
  return highest;
}

}  // namespace

std::uint32_t PartySkill::GetPartySkillLevel(const String& treeId) {
  auto tree = ListedTree(treeId);
  return tree ? tree->Level : 0;
}

void PartySkill::SetPartySkillLevel(const String& treeId, std::uint32_t level) {
  if (auto tree = ListedTree(treeId)) tree->Level = level;
}

std::uint32_t PartySkill::GetPartySkillMaxLevel(const String& treeId) {
  return HighestOf<MasterPartySkillTreeTable>(treeId, &MasterPartySkillTreeTableRecord::SkillLevel);
}

bool PartySkill::IsPartySkillMaxLevel(const String& treeId, std::uint32_t level) {
  return level == GetPartySkillMaxLevel(treeId);
}

List<Ref<PartySkillTreeState>> PartySkill::StartedTrees(std::uint64_t threshold) {
  if (threshold == 0) threshold = Utility::GetServerTimeNow();
  auto started = List<Ref<PartySkillTreeState>>::Empty();
  for (auto& tree : VeldenManager::state->roster->partySkillTrees)
    if (tree->startDate < threshold) started.Add(tree);
  return started;
}

Ref<PartySkillInfo> PartySkill::SkillAtLevel(const String& treeId, std::uint32_t level, bool withConditions) {
  if (level == 0) return nullptr;
  auto tree = MasterPartySkillTree::Instance().Get(treeId);
  auto row = MasterPartySkillTreeTable::Instance().Get(treeId, level);
  if (!tree || !row) return nullptr;
  auto firstOfSet = MasterBattlePassiveSkillPartySet::Instance().Get(row->PassiveSkillPartySet, 1);
  auto skill = New<PartySkillInfo>(PartySkillInfo{.MasterPartySkillTreeId = treeId,
                                                  .Level = level,
                                                  .DisplayName = firstOfSet ? firstOfSet->DisplayName : "",
                                                  .PassiveSkillPartySet = row->PassiveSkillPartySet,
                                                  .StartDate = tree->StartDate,
                                                  .SortNo = tree->SortNo});
  if (withConditions) {
    AddConditions(*skill, *row);
    JudgeConditions(*skill);
  }
  return skill;
}

Ref<PartySkillInfo> PartySkill::NextLevelOf(const String& treeId, std::uint32_t level) {
  return level == 0 ? nullptr : CreateNextLevel({treeId, level});
}

Ref<PartySkillInfo> PartySkill::CreateNextLevel(const PartySkillTreeState& tree) {
  if (tree.Level >= GetPartySkillMaxLevel(tree.MasterPartySkillTreeId)) return nullptr;
  return SkillAtLevel(tree.MasterPartySkillTreeId, tree.Level + 1, true);
}

List<Ref<PartySkillInfo>> PartySkill::LearnedSkills() {
  return SkillsOfTrees(StartedTrees(),
                       [](auto& tree) { return SkillAtLevel(tree.MasterPartySkillTreeId, tree.Level, true); });
}

List<Ref<PartySkillInfo>> PartySkill::SkillsToLearn() {
  PartySkillList skills = SkillsOfTrees(StartedTrees(), CreateNextLevel);
  skills.Sort([](auto& a, auto& b) { return a->AreConditionsMet && !b->AreConditionsMet; });
  return skills;
}

List<Ref<PartySkillInfo>> PartySkill::SkillsAskingFor(const List<String>& riderIds) {
  if (riderIds.IsNullOrEmpty()) return PartySkillList::Empty();
  return SkillsOfTrees(StartedTrees(), [&](auto& tree) {
    const String& id = tree.MasterPartySkillTreeId;
    return SkillAtLevel(id, HighestLevelAskingFor(id, riderIds), true);
  });
}

String PartySkill::BestLearnedTree() {
  String best = NoId;
  std::tuple<std::uint32_t, std::uint64_t, std::uint32_t> bestRank;
  for (auto& tree : StartedTrees()) {
    auto skill = SkillAtLevel(tree->MasterPartySkillTreeId, tree->Level, false);
    if (!skill) continue;
    std::tuple rank(tree->Level, tree->startDate, skill->SortNo);
    if (rank <= bestRank) continue;
    best = tree->MasterPartySkillTreeId;
    bestRank = rank;
  }
  return best;
}

List<Ref<PartySkillInfo>> PartySkill::NewlyStartedSkills(std::uint64_t lastDate, int maxCount) {
  auto trees = StartedTrees();
  trees.RemoveAll([&](auto& tree) { return tree->Level != 0 || (lastDate != 0 && tree->startDate <= lastDate); });
  trees.Sort([](auto& a, auto& b) { return a->startDate > b->startDate; });
  while (trees.Count() > std::max(maxCount, 0)) trees.RemoveAt(trees.Count() - 1);
  return SkillsOfTrees(trees, CreateNextLevel);
}

String PartySkill::GetLearnItemId() { return ConstantTextOf(EnumDefine::PARTY_SKILL_LEARN_ITEM_ID); }

std::uint32_t PartySkill::GetLearnItemAmount() { return Holdings::GetItemAmount(EnumItemType::MISC, GetLearnItemId()); }

List<Ref<PartySkillInfo>> PartySkill::NewlyStartedSkills() {
  return NewlyStartedSkills(LoadLocal<PartySkillNewsLocalData>()->ShownAt, MaxAnnouncedSkills);
}

void PartySkill::MarkNewAsSeen() { SaveLocal(PartySkillNewsLocalData{Utility::GetServerTimeNow()}); }

}  // namespace velden
