#include "roster/profiles/profile_skills.h"

#include "basics/children.h"
#include "master/battle/active_skills.h"
#include "master/enums/skills.h"
#include "master/riders/rider_skill_trees.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_skill_trees.h"
#include "master/tavrins/tavrins.h"
#include "state/quest/event_effects.h"
#include "state/roster/growth_rules.h"
#include "state/roster/roster.h"
#include "state/roster/skill_lists.h"

namespace velden {

VELDEN_COMPONENT(ProfileSkillList)

struct ProfileSkillList::TreeSkill {
  String id;
  std::uint32_t learnLevel = 0;
  std::uint32_t passiveType = 0;

  // The rows of a tree up to `maxLevel`, in the order in which they are learned.
  template <class Tree, class Column>
  static std::vector<TreeSkill> AllOf(const String& treeId, Column skillId, std::uint32_t maxLevel) {
    std::vector<TreeSkill> skills;
    for (auto& row : Tree::Instance().GetListOrNone(treeId)) {
      if (row.LearnLevel > maxLevel) continue;
      skills.push_back({row.*skillId, row.LearnLevel});
      if constexpr (requires { row.PassiveSkillType; }) skills.back().passiveType = row.PassiveSkillType;
    }
    std::ranges::stable_sort(skills, {}, &TreeSkill::learnLevel);
    return skills;
  }
};

// How a panel shows a rider's passive skills, or a tavrin's. The trees of both number their types alike.
struct ProfileSkillList::PassiveKinds {
  static constexpr std::uint32_t Normal = 1, Tag = 2, CombatPower = 3;
  PassiveSource normal, combatPower;
  TagPassiveKind tagSide;

  void Fill(PassiveSkillPanel& panel, std::uint32_t type, const String& skillId) const {
    if (type == Tag) panel.SetPassiveSkillTag(tagSide, skillId, /*showsWholeText=*/false);
    if (type == Normal) panel.SetPassiveSkill(normal, skillId, /*showsWholeText=*/false);
    if (type == CombatPower) panel.SetPassiveSkill(combatPower, skillId, /*showsWholeText=*/false);
    panel.ShowOverrideMark(false);
  }
};

void ProfileSkillList::Clear() const {
  for (auto& panel : _skillPanels->children()) panel->SetActive(false);  // they take no room meanwhile
  DestroyChildren(*_skillPanels);
}

// ---- active skills

void ProfileSkillList::AddRiderActives(const RiderInfo& rider) const {
  auto tree = TreeSkill::AllOf<MasterRiderActiveSkillTree>(
      MasterRider::Instance().Get(rider.Rider)->MasterRiderActiveSkillTreeId,
      &MasterRiderActiveSkillTreeRecord::MasterRiderActiveSkillActionId, GrowthRules::HighestRiderCeiling(rider.Rider));
  AddActiveSkills(EnumBattleActiveSkillType::RIDER, tree, rider.Level);
}

void ProfileSkillList::AddTagActives(const TavrinInfo& tavrin) const {
  auto tree = TreeSkill::AllOf<MasterBattleActiveSkillTagTree>(
      MasterTavrin::Instance().Get(tavrin.Tavrin)->MasterBattleActiveSkillTagTreeId,
      &MasterBattleActiveSkillTagTreeRecord::MasterBattleActiveSkillTagId,
      GrowthRules::HighestTavrinCeiling(tavrin.Tavrin));
  AddActiveSkills(EnumBattleActiveSkillType::TAG, tree, tavrin.Level);
}

void ProfileSkillList::AddTavrinActives(const TavrinInfo& tavrin) const {
  auto tree = TreeSkill::AllOf<MasterTavrinActiveSkillTree>(
      MasterTavrin::Instance().Get(tavrin.Tavrin)->MasterTavrinActiveSkillTreeId,
      &MasterTavrinActiveSkillTreeRecord::MasterTavrinActiveSkillActionId,
      GrowthRules::HighestTavrinCeiling(tavrin.Tavrin));
  AddActiveSkills(EnumBattleActiveSkillType::TAVRIN, tree, tavrin.Level);
}

void ProfileSkillList::AddActiveSkills(EnumBattleActiveSkillType type, const std::vector<TreeSkill>& tree,
                                       std::uint32_t level) const {
  for (const TreeSkill& skill : tree) {
    ActiveSkillPanel* panel = _activeSkillTemplate.Create(&*_skillPanels);
    panel->SetSkill(type, skill.id, /*showsWholeText=*/false);
    if (level < skill.learnLevel) panel->ShowLock(true, skill.learnLevel);
  }
}

// ---- passive skills

void ProfileSkillList::AddRiderPassives(const RiderInfo& rider) const {
  using enum PassiveSource;
  auto learned = [&rider](std::uint32_t type) {
    return SkillLists::GetLearnedRiderPassiveSkillList(rider.Rider, rider.Level, /*hidesOverridden=*/true,
                                                       static_cast<EnumBattlePassiveSkillTypeRider>(type));
  };
  auto tree = TreeSkill::AllOf<MasterRiderPassiveSkillTree>(
      MasterRider::Instance().Get(rider.Rider)->MasterRiderPassiveSkillTreeId,
      &MasterRiderPassiveSkillTreeRecord::MasterRiderPassiveSkillId, GrowthRules::HighestRiderCeiling(rider.Rider));
  AddEventEffects(EventEffects::OfRider(rider.Rider));
  AddPassiveSkills({RIDER_PASSIVE_SKILL, RIDER_COMBAT_POWER_PASSIVE_SKILL, TagPassiveKind::RIDER}, learned, tree,
                   rider.Level);
}

void ProfileSkillList::AddTavrinPassives(const TavrinInfo& tavrin) const {
  using enum PassiveSource;
  auto learned = [&tavrin](std::uint32_t type) {
    return SkillLists::GetLearnedTavrinPassiveSkillList(tavrin.Tavrin, tavrin.Level, /*hidesOverridden=*/true,
                                                        static_cast<EnumBattlePassiveSkillTypeTavrin>(type));
  };
  auto tree = TreeSkill::AllOf<MasterTavrinPassiveSkillTree>(
      MasterTavrin::Instance().Get(tavrin.Tavrin)->MasterTavrinPassiveSkillTreeId,
      &MasterTavrinPassiveSkillTreeRecord::MasterTavrinPassiveSkillId,
      GrowthRules::HighestTavrinCeiling(tavrin.Tavrin));
  AddEventEffects(EventEffects::OfTavrin(tavrin.Tavrin));
  AddPassiveSkills({TAVRIN_PASSIVE_SKILL, TAVRIN_COMBAT_POWER_PASSIVE_SKILL, TagPassiveKind::TAVRIN}, learned, tree,
                   tavrin.Level);
}

void ProfileSkillList::AddEventEffects(const List<Ref<EventEffect>>& effects) const {
  for (auto& effect : effects) {
    PassiveSkillPanel& panel = AddPassivePanel();
    panel.SetEventEffect(effect, /*showsWholeText=*/false);
    panel.ShowOverrideMark(false);
  }
}

void ProfileSkillList::AddPassiveSkills(const PassiveKinds& kinds,
                                        const Func<List<String>, std::uint32_t>& learnedOfType,
                                        const std::vector<TreeSkill>& tree, std::uint32_t level) const {
  for (std::uint32_t type : {PassiveKinds::CombatPower, PassiveKinds::Tag, PassiveKinds::Normal})
    for (const String& skillId : learnedOfType(type)) kinds.Fill(AddPassivePanel(), type, skillId);
  for (const TreeSkill& skill : tree) {
    if (skill.learnLevel <= level) continue;
    PassiveSkillPanel& panel = AddPassivePanel();
    kinds.Fill(panel, skill.passiveType, skill.id);
    panel.ShowLock(true, skill.learnLevel);
  }
}

PassiveSkillPanel& ProfileSkillList::AddPassivePanel() const {
  PassiveSkillPanel* panel = _passiveSkillTemplate.Create(&*_skillPanels);
  return *panel;
}

}  // namespace velden
