#include "state/roster/party_skill_new_state_manager.h"

#include "basics/utility.h"
#include "state/roster/party_skill.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"
#include "storage/records/home_records.h"

namespace velden {

void PartySkillNewStateManager::Init() {
  gameObject().KeepAcrossScenes();
  _partySkillNewLocalData = LoadLocal<PartySkillNewLocalData>();
  auto& seen = _partySkillNewLocalData->NewTargetList;
  if (seen.IsNull()) seen = List<Ref<PartySkillNewData>>::Empty();
}

void PartySkillNewStateManager::NoteFutureTrees() {
  std::uint64_t now = Utility::GetServerTimeNow();
  _futureTrees.Clear();
  for (auto& tree : VeldenManager::state->roster->partySkillListInfoList)
    if (tree->startDate > now && tree->Level == 0) _futureTrees.Add(tree);
  _knowsTrees = true;
}

void PartySkillNewStateManager::LookAtStartedTrees() {
  std::uint64_t now = Utility::GetServerTimeNow();
  for (int i = _futureTrees.Count() - 1; i >= 0; --i) {
    if (_futureTrees[i]->startDate >= now) continue;
    auto first = PartySkill::SkillAtLevel(_futureTrees[i]->MstPartySkillTreeId, 1, true);
    if (first && first->AreConditionsMet) _isNew = true;
    _futureTrees.RemoveAt(i);
  }
}

void PartySkillNewStateManager::RefreshMark(bool mayClear) {
  if (!_knowsTrees || (_isNew && !mayClear)) return;
  _isNew = false;
  LookAtStartedTrees();
  if (!_isNew) CompareWithSeen();
}

void PartySkillNewStateManager::CompareWithSeen() {
  auto isSeen = [&](const Ref<PartySkillInfo>& skill) {
    return _partySkillNewLocalData->NewTargetList.Any([&](auto& seen) {
      return seen && seen->MasterPartySkillTreeId == skill->MasterPartySkillTreeId && seen->Level == skill->Level;
    });
  };
  _isNew = !LearnableSkills().All(isSeen);
}

void PartySkillNewStateManager::MarkAsSeen() {
  auto& seen = _partySkillNewLocalData->NewTargetList;
  seen.Clear();
  for (auto& skill : LearnableSkills()) seen.Add(New<PartySkillNewData>(skill->MasterPartySkillTreeId, skill->Level));
  _partySkillNewLocalData->SaveDate = Utility::GetServerTimeNow();
  SaveLocal(_partySkillNewLocalData);
  _isNew = false;
}

void PartySkillNewStateManager::Delete() {
  LocalSaveManager::Delete(PartySkillNewLocalData::SAVE_DATA_NAME, LocalSaveManager::SavePath());
  _partySkillNewLocalData->NewTargetList.Clear();
  _partySkillNewLocalData->SaveDate = 0;
  _futureTrees.Clear();
  _isNew = _knowsTrees = false;
}

// The next levels that can be learned. The newest trees come first; those that the table starts together stay
// together, by their sort numbers.
List<Ref<PartySkillInfo>> PartySkillNewStateManager::LearnableSkills() {
  auto trees = PartySkill::StartedTrees();
  trees.Sort([](auto& a, auto& b) { return a->startDate > b->startDate; });
  auto skills = List<Ref<PartySkillInfo>>::Empty();
  auto groupOfDate = Dictionary<std::uint64_t, int>::Empty();
  for (auto& tree : trees) {
    auto skill = PartySkill::CreateNextLevel(*tree);
    if (!skill) continue;
    skills.Add(skill);
    if (!groupOfDate.ContainsKey(skill->StartDate)) groupOfDate.Add(skill->StartDate, groupOfDate.Count());
  }
  skills.Sort([&](auto& a, auto& b) {
    if (a->StartDate == b->StartDate) return a->SortNo > b->SortNo;
    return groupOfDate.At(a->StartDate) < groupOfDate.At(b->StartDate);
  });
  while (skills.Count() > SaveDataCount) skills.RemoveAt(skills.Count() - 1);
  skills.RemoveAll([](auto& skill) { return !skill->AreConditionsMet; });
  return skills;
}

static const OnSavesDeleted skillMarks([] { PartySkillNewStateManager::Instance()->Delete(); });

}  // namespace velden
