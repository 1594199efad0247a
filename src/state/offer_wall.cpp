#include "state/offer_wall.h"

#include "api/home/home.h"
#include "basics/utility.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

// The ids of the offers that were shown, joined by commas.
String OfferMarks() {
  return LocalSaveManager::Load(OfferWall::SAVE_NAME_OFFER_READ, OfferWall::SAVE_DATA_FOLDER_PATH());
}

bool CheckOfferWallRead(const String& marks, const String& offerId) { return marks.Split(",").Contains(offerId); }

void SaveOfferWallRead(const String& offerId) {
  String marks = OfferMarks();
  marks = marks.IsNullOrEmpty() ? offerId : marks + "," + offerId;
  LocalSaveManager::SaveMark(OfferWall::SAVE_NAME_OFFER_READ, marks.view(), OfferWall::SAVE_DATA_FOLDER_PATH());
}

}  // namespace

String OfferWall::SAVE_DATA_FOLDER_PATH() { return LocalSaveManager::SavePath(); }

void OfferWall::SetupOfferWall() {
  if (VeldenManager::state->_offerWallListOrigin.IsNullOrEmpty()) return;
  String marks = OfferMarks();
  auto& offers = VeldenManager::state->_offerWallList;
  for (auto& offer : VeldenManager::state->_offerWallListOrigin) {
    if (!offer || CheckOfferWallRead(marks, offer->OfferWallId)) continue;
    if (!offers.Any([&](auto& other) { return other->OfferWallId == offer->OfferWallId; })) offers.Add(offer);
  }
  offers.Sort([](auto& a, auto& b) { return a->Priority > b->Priority; });
}

Ref<OutputOfferWallList_ScheduleClass> OfferWall::GetOfferWall(std::int32_t& index,
                                                               EnumOfferWallDisplayLocationType type) {
  index = 0;
  if (type == EnumOfferWallDisplayLocationType::NONE) return nullptr;
  std::uint64_t now = Utility::GetServerTimeNow();
  int found = VeldenManager::state->_offerWallList.FindIndex([&](auto& offer) {
    return offer->DisplayLocationType == static_cast<std::uint32_t>(type) && offer->StartDate <= now &&
           now < offer->EndDate;
  });
  if (found < 0) return nullptr;
  index = found;
  return VeldenManager::state->_offerWallList[found];
}

void OfferWall::RemoveOfferWall(std::int32_t index) {
  if (index < 0 || index >= VeldenManager::state->_offerWallList.Count()) return;
  SaveOfferWallRead(VeldenManager::state->_offerWallList[index]->OfferWallId);
  VeldenManager::state->_offerWallList.RemoveAt(index);
}

}  // namespace velden
