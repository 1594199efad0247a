// Which shops have something new for the player.
#pragma once
#include "storage/records/shop_records.h"

namespace velden {

enum class EnumShopCategory : std::int32_t;

class ShopNews {
 public:
  ShopNews();
  void Initialize();     // reads what the player has seen
  static void Delete();  // the file only
  // The exchanges that are open at the player's first login count as seen: otherwise every one of them would be marked
  // as new. Those that open later are marked.
  void NoteFirstExchanges();

  // New is what the player hasn't seen, a stock that has grown, and a gift that can still be taken. Exchange shops are
  // asked one by one, other categories with AllShopId; LUXURY stands for ORB_LUXURY too.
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
