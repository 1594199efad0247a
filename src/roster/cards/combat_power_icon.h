// The mark of a tag whose passive skills need the recommended power. Its template is UI/Parts/Prefab/CombatPowerIcon.
#pragma once
#include "engine/objects/templates.h"

namespace velden {

struct CommonPartyTag;

// Formerly UiParts104Controller.
class CombatPowerIcon : public Component {
 public:
  void SetTag(const Ref<CommonPartyTag>& partyTag);   // null: an empty place
  void ShowWhetherActive(bool isStrongEnough) const;  // nothing for a tag without such skills
  void ShowActive() const;
  void ShowInactive() const;
  void HideBoth() const;

 private:
  Layout<GameObject> _combatPowerSkillOn{this, "_combatPowerSkillOn"};
  Layout<GameObject> _combatPowerSkillOff{this, "_combatPowerSkillOff"};
  bool _hasPowerSkills = false;
};

}  // namespace velden
