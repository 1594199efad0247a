// What the shops' screens share, and the way to a shop from any other screen.
#pragma once
#include "engine/objects/task.h"
#include "engine/values/containers.h"
#include "engine/values/enums.h"

namespace velden {

enum class EnumShopCategory : std::int32_t;
enum class EnumItemType : std::int32_t;
class GameObject;
struct RequestTask;
struct ShopInfo;
struct ShopItem;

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

  // TODO: add what the shops of this category sell.
  static void SetShopItemList(const List<Ref<ShopItem>>&, EnumShopCategory, const String& /*shopId*/) {}
  // Says on an orb's thumbnail, or on the one that `icon` holds, whether it is paid or free. It then opens no details.
  static void SetOverrapOrbChargeLabel(GameObject& icon, EnumItemType itemType, const String& itemId);
  // TODO: write the price as its currency wants it.
  static String CnvRealMoneyString(const String& /*currencyCode*/, const String& price) { return price; }
  // Without `isAllOrbs`, orbs count by their id: "1" free, "2" paid.
  static std::uint32_t GetUserMaterialCount(EnumItemType itemType, const String& itemId, bool isAllOrbs);

  // The shop's window over the present screen, above `order`.
  static Task CreateDialog(Ptr<Component> owner, std::int32_t order, SHOP_MODE shopMode, ShopDialogOptions options);
};

}  // namespace velden
