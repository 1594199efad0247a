// Which shops have something new for the player.
#pragma once
#include "storage/records/shop_records.h"

namespace velden {

enum class EnumShopCategory : std::int32_t;

class ShopStateManager {
 public:
  ShopStateManager();
  void Initialize();     // reads what the player has seen
  static void Delete();  // the file only
  // What is open when the player first comes calls nobody: else every door would. Exchanges that open later do.
  void NoteFirstExchanges();

  // New is what the player hasn't seen, a stock that has grown, and a gift that can still be taken. Exchange shops are
  // asked one by one, other categories with ALL_SHOP_ID; LUXURY stands for ORB_LUXURY too.
  bool HasNews(EnumShopCategory shopCategory, const String& shopId) const;
  bool HasAnyNews() const;
  static bool HasGifts();  // that can be taken now
  void MarkAsSeen(EnumShopCategory shopCategory, const String& shopId);

 private:
  using Snapshot = ShopStateData::ShopStateShopCategoryData;
  Ref<Snapshot> FindSnapshot(EnumShopCategory category, const String& shopId) const;  // null: an unseen exchange shop
  bool IsNew(EnumShopCategory category, const String& shopId) const;
  void TakeSnapshot(EnumShopCategory category, const String& shopId);

  ShopStateData _stateData;
};

}  // namespace velden
