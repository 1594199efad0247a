// A model's request tables, by category. The asset "NAME.soundset.json": {"RIDER_VOICE": "PATH", "COMMON": "PATH"}.
#pragma once
#include <array>

#include "sound/data/audio_tables.h"

namespace velden {

// Models with the same id share their tables: change only a copy.
class ModelSounds {
 public:
  const Ref<AudioRequestTableAsset>& TableOf(AUDIO_CATEGORY category) const;  // null: the slot is empty
  void SetTable(AUDIO_CATEGORY category, Ref<AudioRequestTableAsset> asset);
  void CopyFrom(const Ref<ModelSounds>& from, bool sharesTables);  // slots that are empty in `from` don't change

  friend bool ReadSetting(const Json& from, ModelSounds& to);

 private:
  std::array<SoundLink<AudioRequestTableAsset>, AudioCategoryCount> _tables;
};
void ReadAsset(const AssetSource& from, Ref<ModelSounds>& to);

}  // namespace velden
