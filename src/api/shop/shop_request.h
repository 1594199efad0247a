// The calls of the shops. What is paid and received comes with the Refresh that follows.
#pragma once
#include "net/call.h"

namespace velden {

enum class EnumItemType : std::int32_t;
struct OutputGemMedalExchange;
struct OutputShopPlayerLevelUpDetail;
struct OutputShopPlayerLevelUpReceiveReward;
struct OutputShopPurchaseCheck;
struct OutputShopPurchaseItem;

struct ShopRequest {  // `shopCategoryId` is an EnumShopCategory
  // The answers to these go into the game-wide state.
  static Ref<AnyCall> Shops(std::uint32_t shopCategoryId);  // 0: all
  static Ref<AnyCall> Detail(std::uint32_t shopCategoryId, const String& shopId);
  static Ref<AnyCall> LevelUpPacks();  // packs with rewards for the player's levels

  static Call<OutputShopPlayerLevelUpDetail> LevelsOfPack(std::uint32_t shopCategoryId, const String& shopId,
                                                          const String& catalogId);
  static Call<OutputShopPlayerLevelUpReceiveReward> ReceiveLevelRewards(std::uint32_t shopCategoryId,
                                                                        const String& shopId, const String& catalogId);

  // Purchases with the game's own currencies. ExchangeGems takes only a RIDER_GEM or TAVRIN_GEM; for other items its
  // call is empty.
  static Call<OutputShopPurchaseItem> Purchase(std::uint32_t shopCategoryId, const String& shopId,
                                               const String& catalogId, std::uint32_t amount);
  static Call<OutputGemMedalExchange> ExchangeGems(EnumItemType itemType, const String& itemId, std::uint32_t amount);

  // Before a purchase with real money.
  static Ref<AnyCall> ConfirmAge(std::uint32_t year, std::uint32_t month);
  static Call<OutputShopPurchaseCheck> AskForPurchase(std::uint32_t shopCategoryId, const String& shopId,
                                                      const String& catalogId, const String& productId,
                                                      const String& price, const String& currencyCode);
};

}  // namespace velden
