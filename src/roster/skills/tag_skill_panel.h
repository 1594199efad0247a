// A tag with its eight skill slots, of which the player picks one. Its template is UI/Parts/Prefab/TagSkillPanel: as
// wide as its column (950 to 1000) and 500 high.
#pragma once
#include "roster/cards/tag_profile.h"
#include "roster/skills/skill_slots.h"

namespace velden {

class TagSkillPanel : public Component {
 public:
  void Set(const Ref<CommonPartyTag>& tagInfo) const;
  void Set(const Ref<CommonRaidPartyTag>& tagInfo) const;
  bool IsDone() const { return _tagImage->IsDone(); }

  void SetSkill(ActiveSkillSlot slotType, EnumBattleActiveSkillType skillType, const String& skillId,
                bool isLocked) const;
  void SetFocus(ActiveSkillSlot slotType) const;
  void ResetFocus() const { SetFocus(ActiveSkillSlot::COUNT); }
  void SetSlotButtonsEnabled(bool isEnabled) const;
  void SetSlotClickedAction(const Action<ActiveSkillSlot>& action) const;  // is called for locked slots as well

 private:
  Part<TagProfile> _tagProfile{this, "_tagProfileController"};
  Part<TagImage> _tagImage{this, "_characterTag"};
  SkillSlots _skillSlots{this};
};

}  // namespace velden
