// Draws an accessory's passive skill anew with a batch of items, of which the unused ones come back.
#pragma once
#include "roster/accessories/parts/info_panel.h"
#include "roster/accessories/parts/skill_table.h"
#include "roster/views/parts/quantity_selector.h"

namespace velden {

class AccessorySkillChangeScreen : public Component {
 public:
  // Takes the place of `opener` until it has closed. Nothing opens for an accessory that is gone.
  static Task Open(Ptr<GameObject> opener, String accessoryId);

 private:
  void Setup(const Ref<CommonBoxAccessory>& accessoryInfo);
  void Redraw();
  void ReadSkillItem();
  void LimitBatch() const;
  Task OnChangeClicked();
  Task DrawSkill(std::uint32_t itemUseCount);

  Part<AccessoryInfoPanel> _infoPanel{this, "_accessoryInfoController"};
  Part<AccessorySkillTable> _skillTable{this, "_skillTable"};
  Part<AnyThumbnail> _anyThumbnail{this, "_allThumbnailCtrl"};
  Part<TextElement> _itemNameText{this, "_itemNameText"}, _itemNumText{this, "_itemNumText"};
  Part<QuantitySelector> _quantitySelector{this, "_quantitySelector"};  // holds the size of the batch
  Part<TextElement> _cantChangeText{this, "_cantChangeText"}, _noChangeText{this, "_noChangeText"};
  Part<Button> _changeButton{this, "_changeBtn"};

  Ref<CommonBoxAccessory> _accessory;
  Ref<CommonAllItem> _skillItem;  // with the amount that is held
};

}  // namespace velden
