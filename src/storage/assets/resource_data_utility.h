// Where the asset bundles lie on the device.
#pragma once
#include "engine/values/string.h"

namespace velden {

enum class Common_Define_LoadType : std::int32_t;

struct ResourceDataUtility {
  static String GetResourceDLPath();  // the download folder, with its final "/"
  static String GetFilePath(const String& bundleName, Common_Define_LoadType loadType);  // null: no such root
  static bool IsAssetExist(const String& assetName);
  static void DeleteDLAssets();
  static bool DeleteLegacyFile();  // what older versions left; false: something is still there
};

}  // namespace velden
