// The thumbnail of an accessory, or of an empty slot. A long press opens the accessory's details.
// Its template is UI/Thumbnail/Prefab/AccessoryThumbnail.
#pragma once
#include "basics/id.h"
#include "frame/thumbnails/icon_thumbnail.h"
#include "roster/thumbnails/accessory_skill_names.h"
#include "state/roster/accessory_data.h"

namespace velden {

class AccessoryThumbnail : public AmountThumbnail {
 public:
  Action<> OnThumbnailClicked;  // also called for an empty or locked slot
  // For the detail modal, where only buttons whose actions are set can be pressed.
  Action<> OnBuildupButtonClicked, OnSkillChangeButtonClicked;
  Action<bool> OnProtectionChanged;
  bool IsRemoval = false, IsPlus = false, IsSlotLocked = false;  // as they were last set

  // Both clear the focus, the plus and the lock, and show the level. Null, or the kind NoId, shows an empty slot.
  void Set(const Ref<CommonBoxAccessory>& accessoryInfo, AccessoryMenu menuType);
  void Set(const String& accessoryId, bool isFullyGrown,
           AccessoryMenu menuType);  // an owned one's id, or that of a kind

  void ShowPlusSign(bool plus);      // for an empty slot
  void ShowAsRemoval(bool isShown);  // the entry that empties a slot
  void ShowPassiveSkill(bool isShown) const { _passiveSkillNameBlock->SetActive(isShown); }
  void SetSlotLock(bool isLocked, std::uint32_t unlockLevel);  // at level 0 it doesn't say when it opens
  void ShowWorn(bool isWorn, bool byOther) const;              // on this tag, or on another
  void ShowCombatPowerMark(bool isShown) const;                // it counts for the total combat power
  void SetAmount(std::uint32_t amount) const { ShowAmount(amount); }

  void OpenDetailModal() override;
  void Created() override { Hide(); }

 protected:
  Look FindLook() const override;
  void CompleteLook(const Look& look) override;

 private:
  void ShowEmptySlot();

  Ref<CommonBoxAccessory> _accessoryInfo;
  AccessoryMenu _menuType{};
  String _heldIconPath;  // of the picture that it holds
  bool _showsHighestLevel = false;

  Part<GameObject> _plusMark{this, "_plusObject"}, _removalBlock{this, "_removeObj"};
  Part<GameObject> _lock{this, "_lockObject"};
  Part<TextElement> _unlockText{this, "_unlockText"};
  Part<GameObject> _wornMark{this, "_equipmentObj"}, _wornByAnotherMark{this, "_equipmentAnotherObj"};
  Part<GameObject> _protectionMark{this, "_protectionObj"};
  Part<GameObject> _passiveSkillNameBlock{this, "_passiveSkillNameObj"};
  Part<AccessorySkillNames> _passiveSkillNames{this, "_passiveSkillController"};
  Part<GameObject> _levelBlock{this, "_blockNum"}, _markedLevelBlock{this, "_blockNumSortPower"};
  Part<GameObject> _emptySlot{this, "_emptySlot"};
};

}  // namespace velden
