// The paths of the whole-figure pictures of riders and tavrins, by id. Empty if the tables have no such row.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct Portraits {
  static String OfRider(const String& riderId);
  static String OfRiderCategory(const String& personId);
  static String OfTavrin(const String& tavrinId);
  static String OfTavrinCategory(const String& speciesId);
};

}  // namespace velden
