// What an exchange gives and what it takes, with how much of that the player holds. It lies beside the cell or the
// modal whose template has `_allThumbnail` for the goods and `_contentObj` for the costs.
#pragma once
#include "engine/ui/text_element.h"
#include "roster/thumbnails/all_thumbnail.h"

namespace velden {

class ItemThumbnailBaseController;
struct ShopItem;

class ShopExchangeThumbnail : public Component {
 public:
  enum class POSSESSION_DISP_TYPE_ENUM {
    POSSESSION_DISP_TYPE_NONE,
    POSSESSION_DISP_TYPE_NORMAL,
    POSSESSION_DISP_TYPE_SHORT,  // "所持12万"
  };
  static String PossessionText(EnumItemType type, std::uint32_t count, POSSESSION_DISP_TYPE_ENUM possessionDispType);

  void Set(const Ref<ShopItem>& shopItem, POSSESSION_DISP_TYPE_ENUM possessionDispType);  // for one exchange
  void ShowAmount(std::uint32_t amount);                                                  // for so many
  void ResetLoading() const;

 private:
  struct Cost {
    Ptr<GameObject> object;
    Ptr<ItemThumbnailBaseController> thumbnail;
    Ptr<TextElement> heldText;
  };

  Layout<AllThumbnailController> _allThumbnail{this, "_allThumbnail"};
  Optional<TextElement> _itemNumText{this, "_itemNumText"};  // how many of the goods the player holds
  Layout<GameObject> _contentObj{this, "_contentObj"};
  Template<GameObject> _itemThumbnailPrefab{this, "_itemThumbnailPrefab", "UI/Parts/Prefab/ExchangeCost"};
  Ref<ShopItem> _shopItem;
  POSSESSION_DISP_TYPE_ENUM _possessionDispType{};
  std::vector<Cost> _costs;  // kept for the next fill
};

}  // namespace velden
