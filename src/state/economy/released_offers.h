// The catalog entries that cleared quests have released, as the device remembers them.
#pragma once
#include "storage/records/shop_records.h"

namespace velden {

struct CommonQuestShopReleaseCatalog;

class ReleasedOffers {
 public:
  ReleasedOffers() { Initialize(); }
  void Initialize();  // reads the file; if it is missing the list stays, if damaged it is emptied
  void AddAndSave(const Array<Ref<CommonQuestShopReleaseCatalog>>& catalogListArray);
  void ClearAndSave();
  static void Delete();  // the file only
  std::int32_t EntryCount() const { return _shopReleaseData.CatalogDataList.Count(); }
  Ref<ShopReleaseData::ShopReleaseCatalogData> EntryAt(std::int32_t no) const;  // null: past the end

 private:
  ShopReleaseData _shopReleaseData;
};

}  // namespace velden
