// How a model gets its sounds.
#include "models/assembly/model_building.h"
#include "sound/audio.h"
#include "sound/data/model_sound_tables.h"
#include "storage/assets/resource_loading.h"

namespace velden {

// The loaded settings are shared, so the common table goes into a copy.
static Ref<ModelSounds> LoadModelSounds(const String& path, const ModelBuilding::AudioSetting& audioSetting) {
  if (path.IsNullOrEmpty()) return nullptr;
  Ref<ModelSounds> own = ResourceLoading::LoadNow<ModelSounds>(path);
  if (!own)
    SoundLog::Error(
        "SrqrSettingの読み込みに失敗しました。\nパスとアセットバンドルの設定を確認してください。\nパス : {0}", path);
  if (audioSetting.CommonSoundsPath.IsNullOrEmpty()) return own;
  auto common = ResourceLoading::LoadNow<AudioRequestTableAsset>(audioSetting.CommonSoundsPath);
  if (!common) return own;
  auto merged = New<ModelSounds>();
  merged->CopyFrom(own, /*sharesTables=*/true);
  merged->SetTable(AUDIO_CATEGORY::COMMON, common);
  return merged;
}

void ModelBuilding::AddSounds(GameObject& model, const String& path, const String& preferredPath,
                              const AudioSetting& audioSetting) {
  Ref<ModelSounds> sounds = LoadModelSounds(preferredPath, audioSetting);
  if (!sounds) sounds = LoadModelSounds(path, audioSetting);
  auto* player = model.Add<SoundPlayer>();
  player->SetSounds(sounds);
  player->RegisterTables();
}

void ModelBuilding::AddUnitMixerGroup(GameObject& model) { model.Add<AudioBattleUnitMixerGroup>(); }

}  // namespace velden
