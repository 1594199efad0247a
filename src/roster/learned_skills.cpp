#include "engine/objects/log.h"
#include "master/battle/active_skills.h"
#include "master/riders/rider_skill_trees.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_skill_trees.h"
#include "master/tavrins/tavrins.h"
#include "roster/party_common.h"

namespace velden {
namespace {

template <class Trees, class Unit>
List<String> SkillsLearned(const Ref<Unit>& unit, String Unit::* treeId, String Trees::Record::* skillId,
                           std::uint32_t level, const char* failure) {
  auto ids = List<String>::Empty();
  if (!unit || !Trees::Instance().ContainsKey((*unit).*treeId)) return Log::Error(failure), ids;
  auto learned = Trees::Instance().FindAll((*unit).*treeId, [&](auto& row) { return row.LearnLevel <= level; });
  learned.Sort([](auto& a, auto& b) { return a->LearnLevel < b->LearnLevel; });
  for (auto& row : learned) ids.Add((*row).*skillId);
  return ids;
}

}  // namespace

List<String> PartyCommon::GetLearnedRiderActiveSkillList(const String& riderId, std::uint32_t currentLevel) {
  return SkillsLearned<MasterRiderActiveSkillTree>(MasterRider::Instance().Get(riderId),
                                                   &MasterRiderRecord::MasterRiderActiveSkillTreeId,
                                                   &MasterRiderActiveSkillTreeRecord::MasterRiderActiveSkillActionId,
                                                   currentLevel, "修得しているライダー技リスト取得失敗");
}
List<String> PartyCommon::GetLearnedTavrinActiveSkillList(const String& tavrinId, std::uint32_t currentLevel) {
  return SkillsLearned<MasterTavrinActiveSkillTree>(MasterTavrin::Instance().Get(tavrinId),
                                                    &MasterTavrinRecord::MasterTavrinActiveSkillTreeId,
                                                    &MasterTavrinActiveSkillTreeRecord::MasterTavrinActiveSkillActionId,
                                                    currentLevel, "修得しているタヴリン技リスト取得失敗");
}
List<String> PartyCommon::GetLearnedTagActiveSkillList(const String& tavrinId, std::uint32_t currentLevel) {
  return SkillsLearned<MasterBattleActiveSkillTagTree>(
      MasterTavrin::Instance().Get(tavrinId), &MasterTavrinRecord::MasterBattleActiveSkillTagTreeId,
      &MasterBattleActiveSkillTagTreeRecord::MasterBattleActiveSkillTagId, currentLevel,
      "修得しているタッグ技リスト取得失敗");
}

}  // namespace velden
