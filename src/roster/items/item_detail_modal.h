// The window of one item: its name and description, how many the player owns, and until when it can be used.
#pragma once
#include "engine/ui/canvas.h"
#include "frame/screens/modal.h"
#include "roster/thumbnails/item_thumbnail.h"

namespace velden {

// Its template is UI/Common/Prefab/MenuItemDetailModal.
class ItemDetailModal : public ModalWindow {
 public:
  void Open(EnumItemType itemType, const String& itemId, const String& displayName, const String& detail,
            bool showsHoldings);
  void Show() const { _canvasGroup->alpha = 1; }
  void Hide() const { _canvasGroup->alpha = 0; }

  void Initialize() override { SetUsualCloseAction(); }

 private:
  void ShowExpiry(std::uint64_t expiry) const;

  Part<CanvasGroup> _canvasGroup{this, "_canvasGroupObj"};
  Part<ItemThumbnail> _itemThumbnail{this, "_itemThumbnailController"};
  Part<TextElement> _itemNameText{this, "_itemNameText"}, _itemDetailText{this, "_itemDetailText"};
  Part<GameObject> _amountBlock{this, "_blockAmountText"}, _timeLimitBlock{this, "_timeLimitObj"};
  Part<TextElement> _itemAmountText{this, "_itemAmountText"};
  Part<TextElement> _timeDayText{this, "_timeDayText"}, _timeTimeText{this, "_timeTimeText"};
};

}  // namespace velden
