// The effects that scripts may name, from the content's folder.
#pragma once
#include <vector>

#include "engine/values/string.h"

namespace velden {

struct TalkEffectUtility {
  // The effect files below a folder and its subfolders, relative to it.
  static std::vector<String> FindEffectPrefabNames(const String& rootPath);
  // "EF_Fire.json" is "Effect/ef_talk/ef_fire"; files of other kinds are left out.
  static std::vector<String> ReplaceAssetNames(const std::vector<String>& assetNames);
  static std::vector<String> AllEffectNames();
};

}  // namespace velden
