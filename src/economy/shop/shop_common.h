// What the shops' screens share, and how any other screen opens a shop.
#pragma once
#include "basics/id.h"
#include "engine/objects/task.h"
#include "engine/values/containers.h"
#include "engine/values/enums.h"

namespace velden {

enum class EnumShopCategory : std::int32_t;
enum class EnumShopPurchaseCheckStatus : std::int32_t;
enum class EnumItemType : std::int32_t;
enum class WayInShop : std::int32_t;
struct Offer;
class GameObject;
class Refresh;
struct AnyCall;
struct ShopCatalogEntry;
struct ShopInfo;
struct ShopItem;
struct ShopContent;

using ShopItemList = List<Ref<ShopItem>>;

VELDEN_ENUM(ShopMode, ORB, LIMITED, LUXURY, EXCHANGE, ZUVE, GEM, NONE)

struct ShopDialogOptions {
  EnumShopCategory shopCategoryId{};         // none: the mode's own
  String shopId = "";                        // none: all of the category
  bool onlyReceivable = false;               // only the level-up packs whose rewards wait
  bool hasNoLinks = false;                   // hides the links between orbs and packs
  bool isChild = false;                      // opened by such a link
  ShopMode headerIconMode = ShopMode::NONE;  // show this mode's icon; NONE: its own

  // The list scrolls to the packs of this label, or else to the first item of this shop.
  String firstLabelId = NoId;
  String firstShopId = "";
  EnumShopCategory firstShopCategoryId{};

  Ptr<GameObject> opener = {};  // hidden and out of reach while the shop is open
};

struct ShopCommon {
  static constexpr auto AllShopId = "all_shop_id";
  static constexpr std::uint32_t UnlimitedStock = 99999;

  // ---- the open shops; an empty id stands for any
  static bool HasSaleBegun(const Ref<ShopCatalogEntry>& shopCatalog);
  static Ref<ShopInfo> FindOpenShop(EnumShopCategory category, const String& shopId);  // the first; null: none
  using Shops = List<Ref<ShopInfo>>;
  static Shops FindOpenShops(EnumShopCategory category, const String& shopId);
  static Shops AddOpenShops(const Shops& list, EnumShopCategory category, const String& shopId);
  static Shops AddFirstOpenShop(const Shops& list, EnumShopCategory category, const String& shopId);

  // ---- lists (shop_lists.cpp)
  // Refills `itemList` with what one shop or the whole category sells, and with `alsoListed`, in display order.
  static void FillItemList(const ShopItemList& itemList, EnumShopCategory category, const String& shopId,
                           const ShopItemList& alsoListed = {}, bool onlyReceivable = false);
  // True if an item's stock was reset or its sale has ended since the list was fetched, or if the list has nothing of
  // that category. NONE stands for any category.
  static bool IsListOutdated(const ShopItemList& itemList, EnumShopCategory shopCategoryId = {});
  static void RequestProductPrices();  // from the platform's store, once the tables are loaded
  static bool ArePricesReady();

  // ---- what the player holds. Orbs "2" are the paid ones; "1" are the free ones, or all orbs with `countsAllOrbs`.
  static std::uint32_t HeldCount(EnumItemType itemType, const String& itemId, bool countsAllOrbs);
  static std::uint32_t GetTavrinEggAmount(const String& itemId);
  static bool CanPayFor(const ShopItem& shopItem, std::uint32_t times);
  static std::uint32_t CountPayable(const ShopItem& shopItem);  // how many he can afford, whatever the stock
  // How many times the content fits into the player's holding limit.
  static std::uint32_t CountFitting(const ShopContent& content);

  // ---- texts and marks
  static String MoneyText(const String& currencyCode, const String& priceString);
  static String RemainingTimeText(std::uint64_t endDate);
  // Marks an orb as paid or free on its thumbnail, which is `icon` or inside it. The thumbnail then opens no details.
  static void LabelOrb(GameObject& icon, EnumItemType itemType, const String& itemId);

  // ---- level-up packs
  static bool CanReceiveLevelRewards();
  static bool HasBoughtLevelUpPack();

  // ---- requests and windows (shop_dialogs.cpp). A failure leaves the caches unchanged.
  static void LogTransition(WayInShop shopTransition);
  static Task FetchShops(std::uint32_t shopCategoryId);
  // Sends `lists` and fetches the player's belongings, behind the mini indicator. If an error was shown, it tries once
  // more without showing another.
  static Task ReloadResources(List<Ref<AnyCall>> lists = List<Ref<AnyCall>>::Empty());
  static Refresh RefreshWithBelongings(const List<Ref<AnyCall>>& lists);  // the same, for `SendChange`
  // Tells the player why the servers have refused a purchase. `until` is when his age's limit ends.
  static Task TellRefusal(EnumShopPurchaseCheckStatus cause, std::uint64_t until, bool isExchange = false);
  static bool LacksOrbsFor(const ShopItem& shopItem);
  static Offer OfferOf(const ShopItem& shopItem);
  // Asks a player who lacks orbs for `offer` to buy some, unless the offer has ended. True: what he sees may be out of
  // date.
  static TaskOf<bool> OfferOrbs(bool needsPaidOrbs, Offer offer, ShopMode shop = ShopMode::LUXURY);
  // Shows the shop's window over the current screen, and ends when it has closed. If its caller is cut off, the window
  // closes.
  static Task OpenShop(ShopMode shopMode, ShopDialogOptions options = {});
};

}  // namespace velden
