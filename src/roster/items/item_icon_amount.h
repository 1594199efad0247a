// A bare icon with an amount. Its template is UI/Parts/Prefab/ItemIconAmount.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

enum class EnumItemType : std::int32_t;

class ItemIconAmount : public Component {
 public:
  bool IsDone = false;  // the icon is shown
  void Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount);
  void SetAmountColor(Color color) const { _itemAmount->color = color; }
  void Created() override { _iconImage->gameObject().SetActive(false); }

 private:
  Part<AtlasImage> _iconImage{this, "_iconImg"};
  Part<TextElement> _itemAmount{this, "_itemAmount"};
  LatestSprite _icon;
};

}  // namespace velden
