#include "tools/editor/talk_effect_utility.h"

#include "engine/assets/content.h"
#include "talk/effects/effect_presets.h"

namespace velden {
namespace {

constexpr std::string_view EffectEnding = ".json";

}  // namespace

std::vector<String> TalkEffectUtility::FindEffectPrefabNames(const String& rootPath) {
  std::vector<String> names;
  for (const std::string& path : Content::PathsBelow(rootPath.str(), EffectEnding))
    names.push_back(path.substr(rootPath.view().size() + 1) + std::string(EffectEnding));
  return names;
}

std::vector<String> TalkEffectUtility::ReplaceAssetNames(const std::vector<String>& assetNames) {
  std::vector<String> paths;
  for (const String& name : assetNames) {
    std::string_view file = name.view();
    if (!file.ends_with(EffectEnding)) continue;
    file.remove_suffix(EffectEnding.size());
    paths.push_back(Format("{0}/{1}", TalkEffectFileHandle::effectPrefabPath, String(file).ToLower()));
  }
  return paths;
}

std::vector<String> TalkEffectUtility::AllEffectNames() {
  return ReplaceAssetNames(FindEffectPrefabNames(TalkEffectFileHandle::effectPrefabPath));
}

}  // namespace velden
