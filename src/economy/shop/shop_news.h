// Which shops have something new for the player.
#pragma once
#include "storage/records/shop_records.h"

namespace velden {

enum class EnumShopCategory : std::int32_t;

class ShopNews {
 public:
  ShopNews();
  void Initialize();     // loads what the player has seen
  static void Delete();  // deletes only the file
  // Exchanges that are open at the player's first login count as seen, or else all of them would be marked as new.
  // Those that open later are marked.
  void NoteFirstExchanges();

  // New are offers that the player hasn't seen, a stock that has grown, and a gift that can still be taken. Ask for
  // each exchange shop by its id, and for other categories with AllShopId. LUXURY includes ORB_LUXURY.
  bool HasNews(EnumShopCategory shopCategory, const String& shopId) const;
  bool HasAnyNews() const;
  static bool HasGifts();  // gifts that he can take now
  void MarkAsSeen(EnumShopCategory shopCategory, const String& shopId);

 private:
  using Snapshot = ShopStateData::ShopStateShopCategoryData;
  Ref<Snapshot> FindSnapshot(EnumShopCategory category, const String& shopId) const;  // null: an unseen exchange shop
  bool IsNew(EnumShopCategory category, const String& shopId) const;
  void TakeSnapshot(EnumShopCategory category, const String& shopId);

  ShopStateData _stateData;
};

}  // namespace velden
