#include "state/offer_wall.h"

#include "api/home/home.h"
#include "basics/utility.h"
#include "state/home_state.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

// The ids of the offers that were read, joined by commas.
String OfferMarks() { return LocalSaveManager::Load(OfferWall::SAVE_NAME_OFFER_READ, LocalSaveManager::SavePath()); }

}  // namespace

Ref<OutputOfferWallList_ScheduleClass> OfferWall::NextOffer(EnumOfferWallDisplayLocationType type) {
  std::uint64_t now = Utility::GetServerTimeNow();
  auto read = OfferMarks().Split(",");
  Ref<OutputOfferWallList_ScheduleClass> first;
  for (auto& offer : VeldenManager::state->home->_offerWallList) {
    bool isDue = offer->DisplayLocationType == static_cast<std::uint32_t>(type) && offer->StartDate <= now &&
                 now < offer->EndDate && !read.Contains(offer->OfferWallId);
    if (isDue && (!first || offer->Priority > first->Priority)) first = offer;
  }
  return first;
}

void OfferWall::MarkAsRead(const String& offerId) {
  VeldenManager::state->home->_offerWallList.RemoveAll([&](auto& offer) { return offer->OfferWallId == offerId; });
  String marks = OfferMarks();
  marks = marks.IsNullOrEmpty() ? offerId : marks + "," + offerId;
  LocalSaveManager::SaveMark(SAVE_NAME_OFFER_READ, marks.view(), LocalSaveManager::SavePath());
}

}  // namespace velden
