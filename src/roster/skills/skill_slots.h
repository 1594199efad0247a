// The eight slots of a tag's active skills: the tag's, the rider's, two of the tavrin and four free ones.
#pragma once
#include "basics/define.h"
#include "engine/ui/input/button.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

enum class EnumBattleActiveSkillType : std::int32_t;
struct CommonPartyTag;
struct CommonRaidPartyTag;

// One slot. Formerly UiParts128Controller.
class SkillSlotRow : public Component {
 public:
  void Set(Common::Define::ActiveSkillSlotType slotType, EnumBattleActiveSkillType skillType, const String& skillId,
           bool isLocked) const;
  void SetFocus(bool isActive) const { _objFocus->SetActive(isActive); }
  void SetSelectButtonEnabled(bool isEnabled) const;
  void SetSelectButtonClickedAction(Action<> action) const;

 private:
  Layout<Button> _selectButton{this, "_selectButton"};
  Layout<GameObject> _skillTypeIconObj{this, "_skillTypeIconObj"};
  Layout<AtlasImage> _atlasSkillIcon{this, "_atlasSkillIcon"}, _atlasAttributeIcon{this, "_atlasAttributeIcon"};
  Layout<TextElement> _txtSkillName{this, "_txtSkillName"}, _txtSlot{this, "_txtSlot"}, _txtLock{this, "_txtLock"};
  Layout<GameObject> _objLock{this, "_objLock"}, _objFocus{this, "_objFocus"};
};

// All eight, as a field of their panel: "_skillSlots0" and so on, by Define::ActiveSkillSlotType.
class SkillSlots : public Layouts<SkillSlotRow> {
 public:
  explicit SkillSlots(Component* owner)
      : Layouts(owner, "_skillSlots", static_cast<int>(Common::Define::ActiveSkillSlotType::NUM)) {}
  // Free slots that the tag doesn't list are locked.
  void Fill(const CommonPartyTag& tag) const;
  void Fill(const CommonRaidPartyTag& tag) const;
};

String SlotNameOf(Common::Define::ActiveSkillSlotType slotType);  // "タッグ技"

}  // namespace velden
