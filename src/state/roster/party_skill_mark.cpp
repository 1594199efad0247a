#include "state/roster/party_skill_mark.h"

#include "basics/utility.h"
#include "state/roster/party_skill.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"
#include "storage/records/home_records.h"

namespace velden {

void PartySkillMark::Init() {
  gameObject().KeepAcrossScenes();
  _stored = LoadLocal<SeenPartySkills>();
  auto& seen = _stored->SeenSkills;
  if (seen.IsNull()) seen = List<Ref<SeenPartySkill>>::Empty();
}

void PartySkillMark::NoteFutureTrees() {
  std::uint64_t now = Utility::GetServerTimeNow();
  _futureTrees.Clear();
  for (auto& tree : VeldenManager::state->roster->partySkillTrees)
    if (tree->startDate > now && tree->Level == 0) _futureTrees.Add(tree);
  _knowsTrees = true;
}

void PartySkillMark::NoteStartedTrees() {
  std::uint64_t now = Utility::GetServerTimeNow();
  for (int i = _futureTrees.Count() - 1; i >= 0; --i) {
    if (_futureTrees[i]->startDate >= now) continue;
    auto first = PartySkill::SkillAtLevel(_futureTrees[i]->MasterPartySkillTreeId, 1, true);
    if (first && first->AreConditionsMet) _isNew = true;
    _futureTrees.RemoveAt(i);
  }
}

void PartySkillMark::RefreshMark(bool mayClear) {
  if (!_knowsTrees || (_isNew && !mayClear)) return;
  _isNew = false;
  NoteStartedTrees();
  if (!_isNew) CompareWithSeen();
}

void PartySkillMark::CompareWithSeen() {
  auto isSeen = [&](const Ref<PartySkillInfo>& skill) {
    return _stored->SeenSkills.Any([&](auto& seen) {
      return seen && seen->MasterPartySkillTreeId == skill->MasterPartySkillTreeId && seen->Level == skill->Level;
    });
  };
  _isNew = !LearnableSkills().All(isSeen);
}

void PartySkillMark::MarkAsSeen() {
  auto& seen = _stored->SeenSkills;
  seen.Clear();
  for (auto& skill : LearnableSkills()) seen.Add(New<SeenPartySkill>(skill->MasterPartySkillTreeId, skill->Level));
  _stored->SaveDate = Utility::GetServerTimeNow();
  SaveLocal(_stored);
  _isNew = false;
}

void PartySkillMark::Delete() {
  LocalSaveManager::Delete(SeenPartySkills::SAVE_DATA_NAME, LocalSaveManager::SavePath());
  _stored->SeenSkills.Clear();
  _stored->SaveDate = 0;
  _futureTrees.Clear();
  _isNew = _knowsTrees = false;
}

// The next levels that can be learned. The newest trees come first; those that start at the same time stay together, by
// their sort numbers.
List<Ref<PartySkillInfo>> PartySkillMark::LearnableSkills() {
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
  while (skills.Count() > MaxTrees) skills.RemoveAt(skills.Count() - 1);
  skills.RemoveAll([](auto& skill) { return !skill->AreConditionsMet; });
  return skills;
}

static const OnSavesDeleted skillMarks([] { PartySkillMark::Instance()->Delete(); });

}  // namespace velden
