#pragma once
#include "engine/values/string.h"

namespace velden {

// "masterDataLocal.dat": which set of master data was downloaded last, as a whole, and by which version of the app.
struct MasterDataLocalData {
  static constexpr auto FileName = "masterDataLocal.dat";
  String Hash;
  String AppVersion;
  static void Save(const String& hash, const String& appVersion);
};

}  // namespace velden
