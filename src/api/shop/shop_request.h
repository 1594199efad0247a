// The calls of the shops. Shops go into the game-wide state, the outcome of a purchase into its ShopStateManager; a
// refusal there is no error of the run. What is paid and received comes with the Refresh that follows.
#pragma once
#include "net/call.h"

namespace velden {

enum class EnumItemType : std::int32_t;
struct CommonShopRewardItems;
struct OutputGemMedalExchange;
struct OutputShopPurchaseItem;
struct ShopPlayerLevelUpDetailInfo;

class ShopRequest {  // `shopCategoryId` is an EnumShopCategory
 public:
  Ref<RequestTask> ShopListRequest(std::uint32_t shopCategoryId) const;  // 0: all
  Ref<RequestTask> ShopDetailRequest(std::uint32_t shopCategoryId, const String& shopId) const;

  // Packs that reward the player's levels.
  Ref<RequestTask> ShopPlayerLevelUpListCanReceive() const;
  Ref<RequestTask> ShopPlayerLevelUpDetail(std::uint32_t shopCategoryId, const String& shopId,
                                           const String& catalogId) const;
  Ref<RequestTask> ShopPlayerLevelUpReceiveReward(std::uint32_t shopCategoryId, const String& shopId,
                                                  const String& catalogId) const;
  const Ref<ShopPlayerLevelUpDetailInfo>& LevelUpDetailInfo() const { return _results->levelUpDetail; }
  const Ref<CommonShopRewardItems>& RewardItems() const { return _results->rewardItems; }

  // With the game's own currencies. Only the gems of riders and of tavrins are exchanged; null for other items.
  static Call<OutputShopPurchaseItem> Purchase(std::uint32_t shopCategoryId, const String& shopId,
                                               const String& catalogId, std::uint32_t amount);
  static Call<OutputGemMedalExchange> ExchangeGems(EnumItemType itemType, const String& itemId, std::uint32_t amount);

  // Before a purchase with real money.
  Ref<RequestTask> ShopPurchaseAgeConfirm(std::uint32_t year, std::uint32_t month) const;
  Ref<RequestTask> ShopPurchaseCheck(std::uint32_t shopCategoryId, const String& shopId, const String& catalogId,
                                     const String& productId, const String& price, const String& currencyCode) const;

 private:
  struct Results {  // an answer may come when nobody waits for it any more
    Ref<ShopPlayerLevelUpDetailInfo> levelUpDetail;
    Ref<CommonShopRewardItems> rewardItems;
  };
  Ref<Results> _results = New<Results>();
};

}  // namespace velden
