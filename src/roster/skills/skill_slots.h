// The eight slots of a tag's active skills: the tag's, the rider's, two of the tavrin and four free ones.
#pragma once
#include "basics/define.h"
#include "engine/ui/input/button.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

enum class EnumBattleActiveSkillType : std::int32_t;
struct CommonPartyTag;
struct CommonRaidPartyTag;

// One slot.
class SkillSlotRow : public Component {
 public:
  void Set(ActiveSkillSlot slotType, EnumBattleActiveSkillType skillType, const String& skillId, bool isLocked) const;
  void SetFocus(bool isFocused) const { _focusFrame->SetActive(isFocused); }
  void SetSelectButtonEnabled(bool isEnabled) const;
  void SetSelectButtonClickedAction(Action<> action) const;

 private:
  Part<Button> _selectButton{this, "_selectButton"};
  Part<GameObject> _skillTypeIcon{this, "_skillTypeIconObj"};
  Part<AtlasImage> _atlasSkillIcon{this, "_atlasSkillIcon"}, _atlasAttributeIcon{this, "_atlasAttributeIcon"};
  Part<TextElement> _slotSkillName{this, "_txtSkillName"}, _slotName{this, "_txtSlot"},
      _lockedSlotName{this, "_txtLock"};
  Part<GameObject> _slotLock{this, "_objLock"}, _focusFrame{this, "_objFocus"};
};

// All eight slots, as fields of their panel's template: "_skillSlots0" and so on, by ActiveSkillSlot.
class SkillSlots : public PartList<SkillSlotRow> {
 public:
  explicit SkillSlots(Component* owner)
      : PartList(owner, "_skillControllerList", static_cast<int>(ActiveSkillSlot::COUNT)) {}
  // A free slot that the tag doesn't list is shown locked.
  void Fill(const CommonPartyTag& tag) const;
  void Fill(const CommonRaidPartyTag& tag) const;
};

String SlotNameOf(ActiveSkillSlot slotType);  // "タッグ技"

}  // namespace velden
