#include "sound/data/srqr_setting.h"

#include "sound/data/sound_reading.h"

namespace velden {

const Ref<AudioRequestTableAsset>& SrqrSetting::GetSrqrAsset(AUDIO_CATEGORY category) const {
  return _srqrAssetArray.at(static_cast<std::size_t>(category)).Get();
}

void SrqrSetting::SetSrqrAsset(AUDIO_CATEGORY category, Ref<AudioRequestTableAsset> asset) {
  _srqrAssetArray.at(static_cast<std::size_t>(category)) = std::move(asset);
}

void SrqrSetting::CopyFrom(const Ref<SrqrSetting>& from, bool isShallow) {
  for (std::size_t slot = 0; from && slot < AudioCategoryCount; ++slot) {
    Ref<AudioRequestTableAsset> table = from->_srqrAssetArray[slot].Get();
    if (!table) continue;
    if (!isShallow) {
      auto original = std::exchange(table, New<AudioRequestTableAsset>());
      table->CopyFrom(original);
    }
    _srqrAssetArray[slot] = table;
  }
}

bool ReadSetting(const Json& from, SrqrSetting& to) {
  SettingReader reader(from);
  std::array<std::string, AudioCategoryCount> names;  // the reader looks at them until it is done
  for (std::size_t slot = 0; slot < AudioCategoryCount; ++slot) {
    names[slot] = NameOf(static_cast<AUDIO_CATEGORY>(slot)).str();
    reader.Read(names[slot].c_str(), to._srqrAssetArray[slot]);
  }
  return reader.Done();
}

void ReadAsset(const AssetSource& from, Ref<SrqrSetting>& to) { ReadSoundAsset(from, "soundset", to); }

}  // namespace velden
