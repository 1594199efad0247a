#include "tools/editor/talk_effect_utility.h"

#include <algorithm>
#include <filesystem>

#include "engine/assets/content.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/assets/bundle_files.h"
#include "talk/effects/effect_presets.h"

namespace velden {
namespace {

constexpr std::string_view EffectEnding = ".json";

}  // namespace

std::vector<String> TalkEffectUtility::EffectFilesBelow(const String& rootPath) {
  std::vector<String> names;
  for (const std::string& path : Content::PathsBelow(rootPath.str(), EffectEnding))
    names.push_back(path.substr(rootPath.view().size() + 1) + std::string(EffectEnding));
  return names;
}

std::vector<String> TalkEffectUtility::EffectPathsOf(const std::vector<String>& assetNames) {
  std::vector<String> paths;
  for (const String& name : assetNames) {
    std::string_view file = name.view();
    if (!file.ends_with(EffectEnding)) continue;
    file.remove_suffix(EffectEnding.size());
    paths.push_back(Format("{0}/{1}", TalkEffectFiles::EffectFolder, String(file).ToLower()));
  }
  return paths;
}

std::vector<String> TalkEffectUtility::AllEffectNames() {
  return EffectPathsOf(EffectFilesBelow(TalkEffectFiles::EffectFolder));
}

std::vector<String> TalkEffectUtility::AssetsIn(const String& bundleName) {
  String error;
  const LoadedAssetBundle* loaded = AssetBundleManager::GetLoadedAssetBundle(bundleName, error);
  Ref<AssetBundle> bundle =
      loaded && loaded->bundle ? loaded->bundle : AssetBundle::FromFile(BundleFiles::DownloadFolder() + bundleName);
  std::vector<String> names;
  if (bundle)
    for (const String& name : bundle->GetAllAssetNames()) names.push_back(name);
  return names;
}

std::vector<String> TalkEffectUtility::FilesBelow(const String& path) {
  std::vector<String> found, files;
  std::error_code error;
  for (auto& entry : std::filesystem::directory_iterator(path.str(), error)) {
    String name = Format("{0}/{1}", path, entry.path().filename().string());
    if (!entry.is_directory(error))
      files.push_back(name);
    else
      for (const String& file : FilesBelow(name)) found.push_back(file);
  }
  std::ranges::sort(files);
  found.insert(found.end(), files.begin(), files.end());
  return found;
}

}  // namespace velden
