#pragma once
#include "engine/values/string.h"

namespace velden {

// "assetBundleLocal.dat": the last set of assets that was downloaded completely.
struct AssetBundleLocalData {
  static constexpr auto FileName = "assetBundleLocal.dat";
  String Hash;
  static void Save(const String& hash);
};

}  // namespace velden
