// What the shops and passes keep on the device.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/string.h"

namespace velden {

struct CommonActiveSpecialPass;
struct CommonSpecialPassOnSale;

struct WarnedZuvePoints {
  static constexpr auto SAVE_DATA_NAME = "zuvePointLimitLocalData.dat";
  Dictionary<String, std::uint32_t> WarnedEndDates;
};

struct SpecialPassLocalData {
  static constexpr auto SAVE_DATA_NAME = "special_pass.dat";
  std::uint64_t DayBegunAt{};
  bool IsFirstHomeVisit{};
  bool IsPurchased{};
  std::uint32_t PromotionShownCount{};
  std::uint64_t PromotionLastShownAt{};
  List<Ref<CommonActiveSpecialPass>> OfferedExtensionList;
  List<Ref<CommonActiveSpecialPass>> ActiveSpecialPassesList;
  List<Ref<CommonActiveSpecialPass>> ExpiredSpecialPassesList;
  List<Ref<CommonSpecialPassOnSale>> SeenSalesList;

  // In state/economy/special_pass_local_data.cpp.
  void Reset();
  void Load();
  void Save() const;
  // Follows the passes that are new, extended or run out, and saves what has changed.
  void Update(const List<Ref<CommonSpecialPassOnSale>>& salesList,
              const List<Ref<CommonActiveSpecialPass>>& activeList);

  // What the home screen offers, and marks of what it has offered. Each mark is saved at once.
  using Sales = List<Ref<CommonSpecialPassOnSale>>;
  static constexpr std::uint64_t ExtensionOfferDaysLeft = 3, PromotionIntervalDays = 30;
  static constexpr std::uint32_t MaxPromotions = 3;
  bool HasNewSales(const Sales& salesList) const;
  Sales PassesToExtend(const Sales& salesList,  // the player's own that are about to end
                       const List<Ref<CommonActiveSpecialPass>>& activeList) const;
  Sales ExpiredPassesToOffer(const Sales& salesList) const;
  Ref<CommonSpecialPassOnSale> PassToPromote(const Sales& salesList) const;  // the cheapest; null: none
  void EndFirstVisit();
  void MarkExtensionOffered(const Ref<CommonActiveSpecialPass>& displayedInfo);
  void MarkExpiredOffered(const String& specialPassId);
  void MarkPromoted();
  void MarkSalesSeen(const Sales& salesList);  // the sale modal lists these
  void MarkPurchased();
};

struct ShopPurchaseAgeConfirmData {
  static constexpr auto SAVE_DATA_NAME = "shopageconfirm.dat";
  std::uint32_t Year{};
  std::uint32_t Month{};
};

struct ShopReleaseData_ShopReleaseCatalogData {
  std::uint32_t ShopCategory{};
  String ShopId;
  String CatalogId;
};

struct ShopReleaseData {
  static constexpr auto SAVE_DATA_NAME = "ShopRelease.dat";
  using ShopReleaseCatalogData = ShopReleaseData_ShopReleaseCatalogData;
  List<Ref<ShopReleaseData_ShopReleaseCatalogData>> CatalogDataList;
};

struct ShopStateData_ShopStateShopCategoryItemData {
  String ShopId;
  String CatalogId;
  std::uint32_t PurchasesLeft{};
  bool IsLocked{};
};

struct ShopStateData_ShopStateShopCategoryData {
  std::uint32_t ShopCategoryId{};
  String ShopId;
  List<Ref<ShopStateData_ShopStateShopCategoryItemData>> ItemDataList;
  std::uint64_t SaveTime{};
};

struct ShopStateData {
  static constexpr auto SAVE_DATA_NAME = "shopstate.dat";
  using ShopStateShopCategoryItemData = ShopStateData_ShopStateShopCategoryItemData;
  using ShopStateShopCategoryData = ShopStateData_ShopStateShopCategoryData;
  List<Ref<ShopStateData_ShopStateShopCategoryData>> ExchangeCategoryDataList;
  List<Ref<ShopStateData_ShopStateShopCategoryData>> ShopCategoryDataList;
};

}  // namespace velden
