// The window of one item: its name and description, how many the player owns, and until when it can be used.
#pragma once
#include "engine/ui/canvas.h"
#include "frame/screens/modal.h"
#include "roster/thumbnails/item_thumbnail.h"

namespace velden {

// Its template is UI/Common/Prefab/MenuItemDetailModal.
class ItemDetailModalController : public VeldenModalBaseController {
 public:
  void Open(EnumItemType itemType, const String& itemId, const String& displayName, const String& detail,
            bool showsHoldings);
  void Show() const { _canvasGroupObj->alpha = 1; }
  void Hide() const { _canvasGroupObj->alpha = 0; }

  void Initialize() override { SetUsualCloseAction(); }

 private:
  void ShowTimeLimit(std::uint64_t limit) const;

  Layout<CanvasGroup> _canvasGroupObj{this, "_canvasGroupObj"};
  Layout<ItemThumbnailController> _itemThumbnailController{this, "_itemThumbnailController"};
  Layout<TextElement> _itemNameText{this, "_itemNameText"}, _itemDetailText{this, "_itemDetailText"};
  // Formerly _blockAmountlText.
  Layout<GameObject> _blockAmountText{this, "_blockAmountText"}, _timeLimitObj{this, "_timeLimitObj"};
  // Formerly _itemAmountlText.
  Layout<TextElement> _itemAmountText{this, "_itemAmountText"};
  Layout<TextElement> _timeDayText{this, "_timeDayText"}, _timeTimeText{this, "_timeTimeText"};
};

}  // namespace velden
