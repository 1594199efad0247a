#include "sound/data/model_sound_tables.h"

#include "sound/data/sound_reading.h"

namespace velden {

const Ref<AudioRequestTableAsset>& ModelSounds::TableOf(AUDIO_CATEGORY category) const {
  return _tables.at(static_cast<std::size_t>(category)).Get();
}

void ModelSounds::SetTable(AUDIO_CATEGORY category, Ref<AudioRequestTableAsset> asset) {
  _tables.at(static_cast<std::size_t>(category)) = std::move(asset);
}

void ModelSounds::CopyFrom(const Ref<ModelSounds>& from, bool sharesTables) {
  for (std::size_t slot = 0; from && slot < AudioCategoryCount; ++slot) {
    Ref<AudioRequestTableAsset> table = from->_tables[slot].Get();
    if (!table) continue;
    if (!sharesTables) {
      auto original = std::exchange(table, New<AudioRequestTableAsset>());
      table->AppendRowsOf(original);
    }
    _tables[slot] = table;
  }
}

bool ReadSetting(const Json& from, ModelSounds& to) {
  SettingReader reader(from);
  std::array<std::string, AudioCategoryCount> names;  // the reader looks at them until it is done
  for (std::size_t slot = 0; slot < AudioCategoryCount; ++slot) {
    names[slot] = NameOf(static_cast<AUDIO_CATEGORY>(slot)).str();
    reader.Read(names[slot].c_str(), to._tables[slot]);
  }
  return reader.Done();
}

void ReadAsset(const AssetSource& from, Ref<ModelSounds>& to) { ReadSoundAsset(from, "soundset", to); }

}  // namespace velden
