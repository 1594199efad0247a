#pragma once
#include "engine/values/string.h"

namespace velden {

// "masterDataLocal.dat": the last set of master data that was downloaded completely, and the app's version then.
struct MasterDataLocalData {
  static constexpr auto FileName = "masterDataLocal.dat";
  String Hash;
  String AppVersion;
  static void Save(const String& hash, const String& appVersion);
};

}  // namespace velden
