#include "state/roster/owned.h"

#include "api/box/accessories.h"
#include "state/home/city_bless_info.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

// Remembers where the ids of a list stand. Answers change the lists without telling: so a place is believed only while
// its id still stands there, and all places are noted anew when an id turns up elsewhere.
template <class T, String T::* Id>
class PlacesById {
 public:
  Ref<T> Find(const List<Ref<T>>& list, const String& id) {
    auto hasId = [&](const Ref<T>& item) { return item && (*item).*Id == id; };
    if (int* place = _places.Find(id); place && *place < list.Count() && hasId(list[*place])) return list[*place];
    Ref<T>* found = list.Find(hasId);
    if (!found) return nullptr;
    _places.Clear();
    for (int place = list.Count() - 1; place >= 0; --place)  // of two with one id, the first counts
      if (list[place]) _places[(*list[place]).*Id] = place;
    return *found;
  }

 private:
  Dictionary<String, int> _places = Dictionary<String, int>::Empty();
};

struct OwnedPlaces {
  PlacesById<RiderInfo, &RiderInfo::Rider> riders;
  PlacesById<RiderInfo, &RiderInfo::MasterRiderCategoryId> riderCategories;
  PlacesById<TavrinProficiencyInfo, &TavrinProficiencyInfo::MasterTavrinCategoryId> proficiencies;
  PlacesById<CommonBoxAccessory, &CommonBoxAccessory::AccessoryId> accessories;
  PlacesById<CityBlessInfo, &CityBlessInfo::MasterCityId> cities;
};
constinit Global<OwnedPlaces> ownedPlaces;

}  // namespace

Ref<RiderInfo> Owned::Rider(const String& riderId) {
  return ownedPlaces->riders.Find(VeldenManager::state->roster->riderList, riderId);
}

Ref<RiderInfo> Owned::RiderOfCategory(const String& riderCategoryId) {
  return ownedPlaces->riderCategories.Find(VeldenManager::state->roster->riderList, riderCategoryId);
}

Ref<TavrinInfo> Owned::Tavrin(const String& riderCategoryId, const String& tavrinId) {
  auto* stock = VeldenManager::state->roster->tavrinDict.Find(riderCategoryId);
  auto* found = stock ? stock->Find([&](auto& tavrin) { return tavrin->Tavrin == tavrinId; }) : nullptr;
  return found ? *found : nullptr;
}

Ref<TavrinProficiencyInfo> Owned::Proficiency(const String& proficiencyCategoryId) {
  return ownedPlaces->proficiencies.Find(VeldenManager::state->roster->tavrinProficiencyList, proficiencyCategoryId);
}

Ref<CommonBoxAccessory> Owned::Accessory(const String& accessoryId) {
  return ownedPlaces->accessories.Find(VeldenManager::state->roster->accessoryList, accessoryId);
}

Ref<CityBlessInfo> Owned::CityBless(const String& cityId) {
  return ownedPlaces->cities.Find(VeldenManager::state->roster->cityBlessList, cityId);
}

}  // namespace velden
