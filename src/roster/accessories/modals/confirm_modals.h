// The windows that show what a level up, a sale or a change of skill uses up, and ask.
#pragma once
#include "frame/screens/confirm_modal.h"
#include "roster/accessories/materials.h"
#include "roster/thumbnails/any_thumbnail.h"
#include "roster/thumbnails/item_thumbnail_list.h"
#include "roster/views/parts/amounts.h"

namespace velden {

// It warns of rare accessories among the materials.
class AccessoryLevelUpConfirmModal : public ConfirmModal {
 public:
  static constexpr auto PREFAB = "UI/Accessory/Prefab/AccessoryLevelupConfirmModal";
  void Init(const AccessoryMaterials& materials);
  void Init(const AccessoryMaterials& materials, std::int32_t successPercent);

 private:
  Part<TextElement> _questionText{this, "_questionText"};
  Part<ItemThumbnailList> _list{this, "_verticalViewController"};
  Part<TextElement> _itemAmountsText{this, "_itemAmountsText"};  // their thumbnails show no amount
  Part<GameObject> _rareWarning{this, "_alertTextObj"};
};

// The same, with the Kurel that the sale brings.
class AccessorySellConfirmModal : public AccessoryLevelUpConfirmModal {
 public:
  static constexpr auto PREFAB = "UI/Accessory/Prefab/AccessorySellConfirmModal";
  void Init(const AccessoryMaterials& materials);

 private:
  Part<HeldAmount> _saleKurel{this, "_itemAmountController"};
};

// One material, which is an accessory or an item, and all skills that the target may draw.
class AccessorySkillChangeConfirmModal : public ConfirmModal {
 public:
  static constexpr auto PREFAB = "UI/Accessory/Prefab/AccessorySkillChangeConfirmModal";
  void Init(const CommonBoxAccessory& target, const Ref<CommonBoxAccessory>& accessory, const Ref<CommonAllItem>& item);

 private:
  Part<AnyThumbnail> _materialThumbnail{this, "_materialThumbnail"};
  Part<GameObject> _attentionText{this, "_attentionText"};
  Part<TextElement> _skillListText{this, "_skillListText"};
};

}  // namespace velden
