#include "economy/shop/shop_common.h"

#include "economy/shop/shop_info.h"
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

std::uint32_t ShopCommon::GetUserMaterialCount(EnumItemType itemType, const String& itemId, bool isAllOrbs) {
  if (itemType != EnumItemType::ORB) return VeldenManager::GetItemAmount(itemType, itemId);
  return isAllOrbs ? VeldenManager::GetOrbTotalNum() : VeldenManager::GetOrbNum(/*free=*/itemId != "2");
}

void ShopCommon::SetOverrapOrbChargeLabel(GameObject& icon, EnumItemType itemType, const String& itemId) {
  if (itemType != EnumItemType::ORB) return;
  bool isPaid = itemId != "1";
  for (auto* thumbnail : icon.GetInChildren<ThumbnailBaseController>()) {
    GameObject& owner = thumbnail->gameObject();
    auto labels = owner.GetInChildren<UiParts061Controller>();
    auto* label = labels.empty() ? Templates::Create<UiParts061Controller>("UI/Parts/Prefab/OrbChargeLabel", &owner)
                                 : labels.front();
    label->Set(isPaid, isPaid ? "有償" : "無償");
    thumbnail->SetIsCloseDetail(true);
  }
}

// TODO: open the shop's modal for this mode. Until then the close callback runs at once.
Task ShopCommon::CreateDialog(Ptr<Component>, std::int32_t, SHOP_MODE shopMode, ShopDialogOptions options) {
  Log::Warning(Format("there is no shop window yet for {0}", NameOf(shopMode)));
  if (options.OnDestroyActionCallBack) options.OnDestroyActionCallBack();
  co_return;
}

}  // namespace velden
