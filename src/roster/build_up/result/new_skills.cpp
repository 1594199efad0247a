#include "roster/build_up/result/new_skills.h"

#include "master/battle/active_skills.h"
#include "master/riders/rider_skill_trees.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_skill_trees.h"
#include "master/tavrins/tavrins.h"
#include "state/roster/table_lookups.h"

namespace velden {
namespace {

struct SkillGatherer {
  std::uint32_t beforeLevel, afterLevel;
  std::vector<NewSkills> found = {};

  template <class Tree, class Column>
  void Add(NewSkills::Kind kind, const String& treeId, Column skillIdColumn) {
    NewSkills learned{kind, {}};
    for (const auto* row : GroupOrderedBy<Tree>(treeId, &Tree::Record::LearnLevel)) {
      if (row->LearnLevel <= beforeLevel || row->LearnLevel > afterLevel) continue;
      learned.skills.push_back({row->*skillIdColumn});
      if constexpr (requires { row->PassiveSkillType; }) learned.skills.back().passiveSkillType = row->PassiveSkillType;
    }
    if (!learned.skills.empty()) found.push_back(std::move(learned));
  }
};

}  // namespace

std::vector<NewSkills> NewSkills::OfRider(const String& riderId, std::uint32_t beforeLevel, std::uint32_t afterLevel) {
  auto rider = RowOf<MasterRider>(riderId);
  if (!rider) return {};
  SkillGatherer skills{beforeLevel, afterLevel};
  skills.Add<MasterRiderActiveSkillTree>(Kind::RIDER_ACTIVE, rider->MasterRiderActiveSkillTreeId,
                                         &MasterRiderActiveSkillTreeRecord::MasterRiderActiveSkillActionId);
  skills.Add<MasterRiderPassiveSkillTree>(Kind::RIDER_PASSIVE, rider->MasterRiderPassiveSkillTreeId,
                                          &MasterRiderPassiveSkillTreeRecord::MasterRiderPassiveSkillId);
  return skills.found;
}

std::vector<NewSkills> NewSkills::OfTavrin(const String& tavrinId, std::uint32_t beforeLevel,
                                           std::uint32_t afterLevel) {
  auto tavrin = RowOf<MasterTavrin>(tavrinId);
  if (!tavrin) return {};
  SkillGatherer skills{beforeLevel, afterLevel};
  skills.Add<MasterTavrinActiveSkillTree>(Kind::TAVRIN_ACTIVE, tavrin->MasterTavrinActiveSkillTreeId,
                                          &MasterTavrinActiveSkillTreeRecord::MasterTavrinActiveSkillActionId);
  skills.Add<MasterBattleActiveSkillTagTree>(Kind::TAG, tavrin->MasterBattleActiveSkillTagTreeId,
                                             &MasterBattleActiveSkillTagTreeRecord::MasterBattleActiveSkillTagId);
  skills.Add<MasterTavrinPassiveSkillTree>(Kind::TAVRIN_PASSIVE, tavrin->MasterTavrinPassiveSkillTreeId,
                                           &MasterTavrinPassiveSkillTreeRecord::MasterTavrinPassiveSkillId);
  return skills.found;
}

}  // namespace velden
