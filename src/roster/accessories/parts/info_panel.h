// The chosen accessory, at the head of the accessory screens. Its template is UI/Parts/Prefab/AccessoryInfo.
#pragma once
#include "engine/ui/input/button.h"
#include "roster/accessories/parts/protection_toggle.h"
#include "roster/cards/accessory_stats.h"
#include "roster/thumbnails/accessory_thumbnail.h"

namespace velden {

class AccessoryInfoPanel : public Component {
 public:
  Action<bool> OnProtectionChanged;

  // Null, or the entry that empties a slot, shows the empty view. `showsNextLevel` shows the next level's stats too.
  void Set(const Ref<CommonBoxAccessory>& accessoryInfo, bool showsNextLevel, AccessoryMenu menuType);
  void ShowSkillListButton(bool isShown) const { _skillListButton->gameObject().SetActive(isShown); }
  void ShowOtherWearer(std::uint32_t tagOrder) const;  // 0 if no other tag wears it
  void SetUnselectedText(const String& text) const { _unselectedText->text = text; }

  void Created() override;

 private:
  Task OnSkillListButtonClicked();

  Part<GameObject> _infoBlock{this, "_infoObj"}, _unselectedNote{this, "_unselectedObj"};
  Part<TextElement> _unselectedText{this, "_unselectedText"};
  Part<TextElement> _rarityText{this, "_rarityText"}, _levelText{this, "_levelText"}, _nameText{this, "_nameText"};
  Part<AccessoryThumbnail> _thumbnail{this, "_thumbnailController"};
  Part<AccessoryStats> _accessoryStats{this, "_paramController"};
  Part<Button> _skillListButton{this, "_skillListButton"};
  Part<AccessoryProtectionToggle> _protection{this, "_protection"};
  Part<GameObject> _wornByAnotherBlock{this, "_equippedAnotherObj"};
  Part<TextElement> _wornByAnotherText{this, "_equippedAnotherObj"};
  Ref<CommonBoxAccessory> _accessory;
};

// Its stats at its level, and its passive skill. `showsNextLevel` adds the next level's stats, if there is one.
void ShowAccessoryStats(const AccessoryStats& stats, const Ref<CommonBoxAccessory>& accessory, bool showsNextLevel);

}  // namespace velden
