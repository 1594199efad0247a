// The records of the calls that list shops, buy, and exchange gems for medals.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonBoxGemMedal;
struct CommonBoxRiderGem;
struct CommonBoxRiderScale;
struct CommonBoxRiderTrueGem;
struct CommonBoxTavrinGem;
struct CommonBoxTavrinTrueGem;
struct CommonShopDetail;
struct CommonShop;
struct CommonLevelUpPack;
struct CommonShopRewardItems;

struct InputShopList {
  static constexpr auto Endpoint = "shop/list";
  std::uint32_t ShopCategoryId{};  // 0: all
};
struct OutputShopList {
  Array<Ref<CommonShop>> ShopsArray;
};

struct InputShopDetail {
  static constexpr auto Endpoint = "shop/detail";
  std::uint32_t ShopCategoryId{};
  String ShopId;
};
struct OutputShopDetail {
  Array<Ref<CommonShopDetail>> ShopDetailsArray;
};

struct InputShopPlayerLevelUpListCanReceive {
  static constexpr auto Endpoint = "shop/player_level_up/list_can_receive";
};
struct OutputShopPlayerLevelUpListCanReceive {
  Array<Ref<CommonLevelUpPack>> PurchasedListArray;
  Array<Ref<CommonLevelUpPack>> ReceivableListArray;
};

struct InputShopPlayerLevelUpDetail {
  static constexpr auto Endpoint = "shop/player_level_up/detail";
  std::uint32_t ShopCategory{};
  String ShopId;
  String CatalogId;
};
struct OutputShopPlayerLevelUpDetail {
  Array<std::uint32_t> ReceivableListArray;  // player levels
  Array<std::uint32_t> AlreadyReceivedListArray;
};

struct InputShopPlayerLevelUpReceiveReward {
  static constexpr auto Endpoint = "shop/player_level_up/receive_reward";
  std::uint32_t ShopCategory{};
  String ShopId;
  String CatalogId;
};
struct OutputShopPlayerLevelUpReceiveReward {
  Ref<CommonShopRewardItems> RewardItems;
};

struct InputShopPurchaseItem {
  static constexpr auto Endpoint = "shop/purchase/item";
  std::uint32_t ShopCategoryId{};
  String ShopId;
  String CatalogId;
  std::uint32_t Amount{};
};
struct OutputShopPurchaseItem {
  std::uint32_t Status{};  // EnumShopPurchaseCheckStatus
  Ref<CommonShopRewardItems> RewardItems;
};

struct InputShopPurchaseCheck {
  static constexpr auto Endpoint = "shop/purchase/check";
  std::uint32_t ShopCategoryId{};
  String ShopId;
  String CatalogId;
  String ProductId;
  String Price;
  String CurrencyCode;
};
struct OutputShopPurchaseCheck {
  std::uint32_t Status{};  // EnumShopPurchaseCheckStatus
  String PreparedPurchaseId;
  std::uint64_t PurchaseLimitResetDate{};
};

struct InputShopPurchaseAgeConfirm {
  static constexpr auto Endpoint = "shop/purchase/age_confirm";
  std::uint32_t Year{};  // of birth
  std::uint32_t Month{};
};
struct OutputShopPurchaseAgeConfirm {};

struct InputShopPurchaseLog {
  static constexpr auto Endpoint = "shop/purchase_log";
  std::uint32_t PurchaseProgressLog{};  // EnumShopPurchaseProgressLog
  String ProductId;
  String TransactionId;
};
struct OutputShopPurchaseLog {};

struct InputGemMedalExchange {
  static constexpr auto Endpoint = "gem_medal/exchange";
  Array<Ref<CommonBoxRiderGem>> UseRiderGemArray;
  Array<Ref<CommonBoxTavrinGem>> UseTavrinGemArray;
  Array<Ref<CommonBoxTavrinTrueGem>> UseTavrinTrueGemArray;
  Array<Ref<CommonBoxRiderTrueGem>> UseRiderTrueGemArray;
  Array<Ref<CommonBoxRiderScale>> UseRiderScaleArray;
};
struct OutputGemMedalExchange {
  Array<Ref<CommonBoxGemMedal>> GemMedalArray;  // received
};

// For developers; the client does not send it.
struct InputShopDebugResetAll {
  static constexpr auto Endpoint = "shop/debug/reset_all";
};
struct OutputShopDebugResetAll {};

}  // namespace velden
