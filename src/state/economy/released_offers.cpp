#include "state/economy/released_offers.h"

#include "api/quest/battle_rewards.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"

namespace velden {

void ReleasedOffers::Initialize() {
  if (!LocalSaveManager::Load(ShopReleaseData::SAVE_DATA_NAME, LocalSaveManager::SavePath()).empty())
    _shopReleaseData = *LoadLocal<ShopReleaseData>();
  auto& entries = _shopReleaseData.CatalogDataList;
  if (entries.IsNull()) entries = List<Ref<ShopReleaseData::ShopReleaseCatalogData>>::Empty();
}

void ReleasedOffers::AddAndSave(const Array<Ref<CommonQuestShopReleaseCatalog>>& catalogListArray) {
  for (auto& entry : catalogListArray)
    _shopReleaseData.CatalogDataList.Add(
        New<ShopReleaseData::ShopReleaseCatalogData>(entry->ShopCategory, entry->ShopId, entry->CatalogId));
  SaveLocal(_shopReleaseData);
}

void ReleasedOffers::ClearAndSave() {
  _shopReleaseData.CatalogDataList.Clear();
  SaveLocal(_shopReleaseData);
}

void ReleasedOffers::Delete() {
  LocalSaveManager::Delete(ShopReleaseData::SAVE_DATA_NAME, LocalSaveManager::SavePath());
}

Ref<ShopReleaseData::ShopReleaseCatalogData> ReleasedOffers::EntryAt(std::int32_t no) const {
  return no >= 0 && no < EntryCount() ? _shopReleaseData.CatalogDataList[no] : nullptr;
}

static const OnSavesDeleted releases([] { *VeldenManager::state->shops->releasedOffers = {}; });

}  // namespace velden
