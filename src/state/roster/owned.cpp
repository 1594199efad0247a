#include "state/roster/owned.h"

#include "api/box/accessories.h"
#include "state/home/city_bless_info.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

// Remembers the index of each id in a list. Answers change the lists without notice, so each index is checked before
// use, and all are noted again once an id has moved.
template <class T, String T::* Id>
class IndexById {
 public:
  Ref<T> Find(const List<Ref<T>>& list, const String& id) {
    auto hasId = [&](const Ref<T>& item) { return item && (*item).*Id == id; };
    if (int* index = _indexes.Find(id); index && *index < list.Count() && hasId(list[*index])) return list[*index];
    Ref<T>* found = list.Find(hasId);
    if (!found) return nullptr;
    _indexes.Clear();
    for (int index = list.Count() - 1; index >= 0; --index)  // of two with one id, the first counts
      if (list[index]) _indexes[(*list[index]).*Id] = index;
    return *found;
  }

 private:
  Dictionary<String, int> _indexes = Dictionary<String, int>::Empty();
};

struct OwnedIndexes {
  IndexById<RiderInfo, &RiderInfo::Rider> riders;
  IndexById<RiderInfo, &RiderInfo::MasterRiderCategoryId> persons;
  IndexById<TavrinProficiencyInfo, &TavrinProficiencyInfo::MasterTavrinCategoryId> proficiencies;
  IndexById<CommonBoxAccessory, &CommonBoxAccessory::AccessoryId> accessories;
  IndexById<CityBlessInfo, &CityBlessInfo::MasterCityId> cities;
};
constinit Global<OwnedIndexes> ownedIndexes;

}  // namespace

Ref<RiderInfo> Owned::Rider(const String& riderId) {
  return ownedIndexes->riders.Find(VeldenManager::state->roster->riderList, riderId);
}

Ref<RiderInfo> Owned::RiderOfPerson(const String& personId) {
  return ownedIndexes->persons.Find(VeldenManager::state->roster->riderList, personId);
}

Ref<TavrinInfo> Owned::Tavrin(const String& personId, const String& tavrinId) {
  auto* stock = VeldenManager::state->roster->tavrinsByPerson.Find(personId);
  auto* found = stock ? stock->Find([&](auto& tavrin) { return tavrin->Tavrin == tavrinId; }) : nullptr;
  return found ? *found : nullptr;
}

Ref<TavrinProficiencyInfo> Owned::Proficiency(const String& speciesId) {
  return ownedIndexes->proficiencies.Find(VeldenManager::state->roster->tavrinProficiencyList, speciesId);
}

Ref<CommonBoxAccessory> Owned::Accessory(const String& accessoryId) {
  return ownedIndexes->accessories.Find(VeldenManager::state->roster->accessoryList, accessoryId);
}

Ref<CityBlessInfo> Owned::CityBless(const String& cityId) {
  return ownedIndexes->cities.Find(VeldenManager::state->roster->cityBlessList, cityId);
}

}  // namespace velden
