#include "economy/shop_common.h"

#include "economy/shop_info.h"
#include "frame/helpers/utility.h"
#include "frame/state/velden_manager.h"
#include "frame/thumbnails/thumbnail_base.h"
#include "master/enums/items.h"
#include "ui_parts/shop/item_lines.h"

namespace velden {

Ref<ShopInfo> ShopCommon::GetValidShopInfo(const Ref<ShopInfo>& shopInfo) {
  if (!shopInfo) return nullptr;
  std::uint64_t now = Utility::GetServerTimeNow();
  bool isOpen = shopInfo->StartDate <= now && (!shopInfo->EndDate || now <= shopInfo->EndDate);
  return isOpen ? shopInfo : nullptr;
}

Ref<ShopInfo> ShopCommon::GetShopInfo(EnumShopCategory category, const String& shopId) {
  auto* shop = VeldenManager::state->shopList.Find([&](const Ref<ShopInfo>& shop) {
    return shop->ShopCategoryId == static_cast<std::uint32_t>(category) &&
           (shopId.IsNullOrEmpty() || shop->ShopId == shopId) && GetValidShopInfo(shop);
  });
  return shop ? *shop : nullptr;
}

void ShopCommon::SetOverrapOrbChargeLabel(const TemplateFile& overrapPrefab, ThumbnailBaseController& baseController,
                                          EnumItemType itemType, const String& itemId) {
  if (itemType != EnumItemType::ORB) return;
  GameObject& owner = baseController.gameObject();
  auto labels = owner.GetInChildren<UiParts061Controller>();
  auto* label = labels.empty() ? Templates::Create<UiParts061Controller>(overrapPrefab, &owner) : labels.front();
  bool isPaid = itemId != "1";
  label->Set(isPaid, isPaid ? "有償" : "無償");
  baseController.SetIsCloseDetail(true);
}

void ShopCommon::SetOverrapOrbChargeLabel(const TemplateFile& overrapPrefab, AllThumbnailController& baseController,
                                          EnumItemType itemType, const String& itemId) {
  if (auto thumbnail = baseController.GetThumbnail())
    SetOverrapOrbChargeLabel(overrapPrefab, *thumbnail->Get<ThumbnailBaseController>(), itemType, itemId);
}

// TODO: open the shop's modal for this mode. Until then the close callback runs at once.
Task ShopCommon::CreateDialog(Ptr<Component>, std::int32_t, SHOP_MODE shopMode, ShopDialogOptions options) {
  Log::Warning(Format("there is no shop window yet for {0}", NameOf(shopMode)));
  if (options.OnDestroyActionCallBack) options.OnDestroyActionCallBack();
  co_return;
}

}  // namespace velden
