// What the player owns, by id; null where he has none. Only a search for what he lacks walks a whole list.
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
  static Ref<RiderInfo> RiderOfCategory(const String& riderCategoryId);
  static Ref<TavrinInfo> Tavrin(const String& riderCategoryId, const String& tavrinId);  // in that rider's stock
  static Ref<TavrinProficiencyInfo> Proficiency(const String& proficiencyCategoryId);
  static Ref<CommonBoxAccessory> Accessory(const String& accessoryId);
  static Ref<CityBlessInfo> CityBless(const String& cityId);
};

}  // namespace velden
