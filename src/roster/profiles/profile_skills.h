// The lists of skills in a character's profile: all that it can ever learn, locked above its present level.
#pragma once
#include "engine/objects/templates.h"
#include "roster/skills/active_skill_panel.h"
#include "roster/skills/passive_skill_panel.h"

namespace velden {

struct RiderInfo;
struct TavrinInfo;

// Each list adds its panels to those that are there.
class ProfileSkillList : public Component {
 public:
  void Clear() const;
  void AddRiderActives(const RiderInfo& rider) const;
  void AddRiderPassives(const RiderInfo& rider) const;
  void AddTagActives(const TavrinInfo& tavrin) const;
  void AddTavrinActives(const TavrinInfo& tavrin) const;
  void AddTavrinPassives(const TavrinInfo& tavrin) const;

 private:
  struct TreeSkill;
  struct PassiveKinds;
  void AddActiveSkills(EnumBattleActiveSkillType type, const std::vector<TreeSkill>& tree, std::uint32_t level) const;
  void AddEventEffects(const List<Ref<EventEffect>>& effects) const;
  void AddPassiveSkills(const PassiveKinds& kinds, const Func<List<String>, std::uint32_t>& learnedOfType,
                        const std::vector<TreeSkill>& tree, std::uint32_t level) const;
  PassiveSkillPanel& AddPassivePanel() const;

  Part<GameObject> _skillPanels{this, "_shadeScrlListContent"};
  Template<ActiveSkillPanel> _activeSkillTemplate{this, "_activeSkillPrefab", ActiveSkillPanel::PREFAB};
  Template<PassiveSkillPanel> _passiveSkillTemplate{this, "_passiveSkillPrefab", PassiveSkillPanel::PREFAB};
};

}  // namespace velden
