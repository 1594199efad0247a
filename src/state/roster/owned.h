// What the player owns, by id; null if he doesn't have it. Only then does a search walk a whole list.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct CityBlessInfo;
struct CommonBoxAccessory;
struct RiderInfo;
struct TavrinInfo;
struct TavrinProficiencyInfo;

struct Owned {
  static Ref<RiderInfo> Rider(const String& riderId);
  static Ref<RiderInfo> RiderOfPerson(const String& personId);
  static Ref<TavrinInfo> Tavrin(const String& personId, const String& tavrinId);  // in that rider's stock
  static Ref<TavrinProficiencyInfo> Proficiency(const String& speciesId);
  static Ref<CommonBoxAccessory> Accessory(const String& accessoryId);
  static Ref<CityBlessInfo> CityBless(const String& cityId);
};

}  // namespace velden
