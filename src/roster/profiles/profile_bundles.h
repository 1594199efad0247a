// The bundles that a profile has loaded for the characters that it has shown. Only those of the last few are kept.
#pragma once
#include <vector>

#include "engine/values/string.h"

namespace velden {

struct MasterRiderRecord;

class ProfileBundles {
 public:
  static constexpr std::size_t MostCharacters = 5;
  enum class Owner { RIDER, TAVRIN, OPENER };  // OPENER: the screen below shows them too, so they stay
  Owner owner = Owner::OPENER;

  void NoteShown(const String& resourceId, std::uint32_t color);
  void UnloadAll();

  // These count for the character that is shown.
  void AddPaths(const std::vector<String>& paths);
  void AddRiderSounds(const MasterRiderRecord& rider, std::int32_t voiceVariant);
  void AddTavrinSounds(const String& monsterId);
  void AddWeapons(const MasterRiderRecord& rider);

  struct ShownCharacter {
    String resourceId;
    std::uint32_t color = 0;         // a rider's color
    std::vector<String> paths = {};  // of motions, sound settings and weapons
  };
  const std::vector<ShownCharacter>& Kept() const { return _characters; }  // the oldest first

 private:
  void UnloadOldest();
  std::vector<ShownCharacter> _characters;
};

}  // namespace velden
