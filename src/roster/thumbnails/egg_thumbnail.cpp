#include "roster/thumbnails/egg_thumbnail.h"

#include "engine/objects/templates.h"
#include "master/enums/characters.h"
#include "master/tavrins/tavrins.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(EggThumbnailController)

void EggThumbnailController::Set(const String&, const String& masterTavrinCategoryId,
                                 std::uint32_t masterTavrinRarityId, std::uint32_t num, EggThumbnailOptions options) {
  _mstCatId = masterTavrinCategoryId;
  _rarityId = masterTavrinRarityId;
  auto category = MasterTavrinCategory::Instance().Get(masterTavrinCategoryId);
  auto display = category ? MasterTavrinUiDisplayType::Instance().Get(category->UiDisplayType) : nullptr;
  bool isHidden = num == 0 || (options.isAutoResult && !options.isAmountDisp);
  SetMainInfo(!isHidden && !options.isNoInfo, Format("×{0}", num));
  if (isHidden)
    SetAmount(false, 0, false, 0);
  else if (options.isNoInfo)
    SetAmount(true, num, options.isDispType, display ? display->EggHatchEffectType : 0);
  RequestLook();
}

void EggThumbnailController::SetAmount(bool disp, std::uint32_t amount, bool isDispType, std::uint32_t nameType) const {
  bool isWhistle = nameType == static_cast<std::uint32_t>(EnumTavrinEggHatchEffectType::SHAKE);
  ShowAmount(disp ? amount : 0, !isDispType ? "×" : isWhistle ? "呼び笛×" : "タマゴ×");
}

EggThumbnailController::Look EggThumbnailController::FindLook() const {
  auto category = MasterTavrinCategory::Instance().Get(_mstCatId);
  if (!category) return {};
  auto rarity = _rarityId ? MasterTavrinRarity::Instance().Get(_rarityId) : nullptr;
  return {{{_iconImg, ResourceCommon::GetTavrinEggIconPath(category)},
           {_tavrinImg, ResourceCommon::GetTavrinIconPath(category)}},
          _rarityId,
          rarity ? rarity->DisplayName : String("")};
}

}  // namespace velden
