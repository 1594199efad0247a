// What an exchange gives and costs, and how much the player has of the costs. It lies beside the cell or modal whose
// template has `_thumbnail` for the goods and `_content` for the costs.
#pragma once
#include "engine/ui/text_element.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

class ItemThumbnail;
struct ShopItem;

class ShopExchangeThumbnail : public Component {
 public:
  enum class HeldTextStyle {
    HIDDEN,
    FULL,
    SHORT,  // "所持12万"
  };
  static String HeldText(EnumItemType type, std::uint32_t count, HeldTextStyle style);

  void Set(const Ref<ShopItem>& shopItem, HeldTextStyle style);  // for one exchange
  void ShowAmount(std::uint32_t amount);                         // for `amount` exchanges
  void ResetLoading() const;

 private:
  struct Cost {
    Ptr<GameObject> object;
    Ptr<ItemThumbnail> thumbnail;
    Ptr<TextElement> heldText;
  };

  Part<AnyThumbnail> _thumbnail{this, "_allThumbnail"};
  OptionalPart<TextElement> _itemNumText{this, "_itemNumText"};  // how many of the goods the player holds
  Part<GameObject> _content{this, "_contentObj"};
  Template<GameObject> _itemThumbnailTemplate{this, "_itemThumbnailPrefab", "UI/Parts/Prefab/ExchangeCost"};
  Ref<ShopItem> _shopItem;
  HeldTextStyle _heldTextStyle{};
  std::vector<Cost> _costs;  // reused in the next fill
};

}  // namespace velden
