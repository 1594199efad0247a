#include "economy/gacha/parts/featured_rows.h"

#include "basics/id.h"
#include "master/riders/riders.h"
#include "roster/thumbnails/any_thumbnail.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(GachaBonusRow)
VELDEN_COMPONENT(GachaRiderRow)

namespace {

template <class Thumbnail>
Thumbnail& ThumbnailIn(const GameObject& slot) {
  return *slot.Find("Thumbnail")->Get<Thumbnail>();
}

void OpenSlot(GameObject& slot, const String& name) {
  slot.SetActive(true);
  slot.Find("Name")->Get<TextElement>()->text = name;
}

}  // namespace

void GachaBonusRow::Set(const GachaBonusItems& row) const {
  HideAll();
  for (int i = 0; i < std::min(row.items.Count(), FeaturedRowLength); ++i) {
    auto [type, id] = row.items[i];
    if (!IsId(id)) continue;
    OpenSlot(*_slots[i], ResourceCommon::GetItemName(type, id));
    ThumbnailIn<AnyThumbnail>(*_slots[i])
        .SetFitted(type, id, 0,
                   {.isUnowned = true, .isFullyGrown = true, .showsHoldings = false, .isAccessoryFullyGrown = true});
  }
}

void GachaBonusRow::HideAll() const {
  for (auto& slot : _slots) slot->SetActive(false);
}

void GachaBonusRow::ResetLoading() const {
  for (auto& slot : _slots) ThumbnailIn<AnyThumbnail>(*slot).ResetLoading();
}

void GachaRiderRow::Set(const FeaturedRiders& row) const {
  HideAll();
  for (int i = 0; i < std::min(row.riders.Count(), FeaturedRowLength); ++i) {
    auto [isPickup, id] = row.riders[i];
    if (!IsId(id)) continue;
    auto rider = MasterRider::Instance().Get(id);
    OpenSlot(*_slots[i], rider->DisplayName);
    _slots[i]->Find("PickupMark")->SetActive(isPickup);
    auto& thumbnail = ThumbnailIn<RiderThumbnail>(*_slots[i]);
    thumbnail.Set(id, MasterRiderCategory::Instance().Get(rider->MasterRiderCategoryId),
                  {.isPickup = true, .isFullyGrown = true});
    thumbnail.HideInfoBlock();
  }
}

void GachaRiderRow::HideAll() const {
  for (auto& slot : _slots) slot->SetActive(false);
}

void GachaRiderRow::ResetLoading() const {
  for (auto& slot : _slots) ThumbnailIn<RiderThumbnail>(*slot).ResetLoading();
}

}  // namespace velden
