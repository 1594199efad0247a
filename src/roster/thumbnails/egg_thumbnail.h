#pragma once
#include "frame/thumbnails/icon_thumbnail.h"

namespace velden {

struct EggThumbnailOptions {
  bool isNoInfo = false, isNoBox = false, isLvMax = false;
  std::int32_t sortingOrder = 300;
  bool riderEgg = false;
  bool isDispType = false;  // says what hatches it: an egg, or a whistle
  bool isAutoResult = false;
  bool isAmountDisp = false;
};

class EggThumbnailController : public AmountThumbnailController {
 public:
  Action<> OnProfileOpenAction, OnFinishAction;
  void Set(const String& mstTavrinId, const String& masterTavrinCategoryId, std::uint32_t masterTavrinRarityId,
           std::uint32_t num, EggThumbnailOptions options);
  // `nameType` is an EnumTavrinEggHatchEffectType.
  void SetAmount(bool disp, std::uint32_t amount, bool isDispType, std::uint32_t nameType) const;

 protected:
  Look FindLook() const override;

 private:
  String _mstCatId;
  std::uint32_t _rarityId = 0;
  Layout<AtlasImage> _tavrinImg{this, "_tavrinImg"};
};

}  // namespace velden
