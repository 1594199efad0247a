// The mark of a tag whose passive skills need the recommended power. Its template is UI/Parts/Prefab/CombatPowerIcon.
#pragma once
#include "engine/objects/templates.h"

namespace velden {

struct CommonPartyTag;

class CombatPowerIcon : public Component {
 public:
  void SetTag(const Ref<CommonPartyTag>& partyTag);   // null if the party has no tag here
  void ShowWhetherActive(bool isStrongEnough) const;  // hides the mark of a tag without such skills
  void ShowActive() const;
  void ShowInactive() const;
  void HideBoth() const;

 private:
  Part<GameObject> _combatPowerSkillOn{this, "_combatPowerSkillOn"};
  Part<GameObject> _combatPowerSkillOff{this, "_combatPowerSkillOff"};
  bool _hasPowerSkills = false;
};

}  // namespace velden
