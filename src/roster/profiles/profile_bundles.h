// The bundles that a profile has loaded for the characters that it has shown. Only those of the last few are kept.
#pragma once
#include <vector>

#include "engine/values/string.h"

namespace velden {

struct MasterRiderRecord;

class ProfileBundles {
 public:
  static constexpr std::size_t MAX_ASSET_MEMORY = 5;
  enum class Owner { RIDER, TAVRIN, OPENER };  // OPENER: the screen below shows them too, so they stay
  Owner owner = Owner::OPENER;

  void NoteShown(const String& NextResId, std::uint32_t AdditionNum);
  void UnloadAll();

  // These count for the character that is shown.
  void AddPaths(const std::vector<String>& paths);
  void AddRiderSounds(const MasterRiderRecord& rider, std::int32_t srqrSettingOffset);
  void AddTavrinSounds(const String& monsterId);
  void AddWeapons(const MasterRiderRecord& rider);

  struct UnloadAssetBundleData {
    String ResId;
    std::uint32_t AdditionNum = 0;   // a rider's color
    std::vector<String> paths = {};  // of motions, sound settings and weapons
  };
  const std::vector<UnloadAssetBundleData>& Kept() const { return _assetBundleNames; }  // the oldest first

 private:
  void UnloadOldest();
  std::vector<UnloadAssetBundleData> _assetBundleNames;
};

}  // namespace velden
