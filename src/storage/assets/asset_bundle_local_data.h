#pragma once
#include "engine/values/string.h"

namespace velden {

// "assetBundleLocal.dat": which set of assets was downloaded last, as a whole.
struct AssetBundleLocalData {
  static constexpr auto FileName = "assetBundleLocal.dat";
  String Hash;
  static void Save(const String& hash);
};

}  // namespace velden
