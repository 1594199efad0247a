#pragma once
#include "frame/thumbnails/icon_thumbnail.h"

namespace velden {

enum class EnumItemType : std::int32_t;

// An item of any kind that has an icon.
class ItemThumbnailBaseController : public AmountThumbnailController {
 public:
  // `isShowHoldings`: its details say how many the player owns.
  void Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount, bool dispMulti = true,
           bool isShowHoldings = true, bool isDispType = false, bool isRarityDisp = true);
  void SetAmount(std::uint32_t amount) const;

 protected:
  Look FindLook() const override;

 private:
  EnumItemType _itemType{};
  String _itemId;
  bool _dispMulti = true;
};

}  // namespace velden
