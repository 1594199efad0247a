// What the shops' screens share, and the way to a shop from any other screen.
#pragma once
#include "engine/objects/task.h"
#include "engine/values/containers.h"
#include "engine/values/enums.h"

namespace velden {

class AllThumbnailController;
class ThumbnailBaseController;
enum class EnumItemType : std::int32_t;
enum class EnumShopCategory : std::int32_t;
struct RequestTask;
struct ShopInfo;
struct TemplateFile;

VELDEN_ENUM(ShopCommon_SHOP_MODE, ORB, LIMITED, LUXURY, EXCHANGE, ZUVE, GEM, NONE)

struct ShopDialogOptions {
  Action<> OnDestroyActionCallBack = {};
  EnumShopCategory shopCategoryId{};
  String shopId = "";
  bool canReceiveOnly = false;
  Action<> OnReceivedCloseActionCallBack = {};
  String jumpLabelId = "なし";
  Action<> OnChildForceCloseActionCallBack = {};
  bool noLinkShopModal = false;
};

struct ShopCommon {
  using SHOP_MODE = ShopCommon_SHOP_MODE;
  static constexpr auto ALL_SHOP_ID = "all_shop_id";

  // The first open one; of any id where it is empty. Null: none.
  static Ref<ShopInfo> GetShopInfo(EnumShopCategory category, const String& shopId);
  static Ref<ShopInfo> GetValidShopInfo(const Ref<ShopInfo>& shopInfo);  // null: it is closed

  static bool IsCanReceiveLevelUp() { return false; }  // TODO: a level-up pack has a reward to be received.
  // TODO: append the call of the level-up shop while its purchases wait to be received.
  static void ShopAppendRequestCanReceiveLevelUp(const List<Ref<RequestTask>>&) {}

  // Says on an orb's thumbnail whether it is paid or free, in place of its details. Other items get no label.
  static void SetOverrapOrbChargeLabel(const TemplateFile& overrapPrefab, ThumbnailBaseController& baseController,
                                       EnumItemType itemType, const String& itemId);
  static void SetOverrapOrbChargeLabel(const TemplateFile& overrapPrefab, AllThumbnailController& baseController,
                                       EnumItemType itemType, const String& itemId);

  // The shop's window over the present screen, above `order`.
  static Task CreateDialog(Ptr<Component> owner, std::int32_t order, SHOP_MODE shopMode, ShopDialogOptions options);
};

}  // namespace velden
