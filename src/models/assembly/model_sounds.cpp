// How a model gets its sounds.
#include "models/assembly/model_create_base.h"
#include "sound/audio.h"
#include "sound/data/srqr_setting.h"
#include "storage/assets/resource_loading.h"

namespace velden {

// The loaded settings are shared, so the common table goes into a copy.
static Ref<SrqrSetting> LoadModelSounds(const String& path, const ModelCreateBase::AudioSetting& audioSetting) {
  if (path.IsNullOrEmpty()) return nullptr;
  Ref<SrqrSetting> own = ResourceLoading::ResourceLoad<SrqrSetting>(path);
  if (!own)
    AudioCommonSystem::DebugLogError(
        "SrqrSettingの読み込みに失敗しました。\nパスとアセットバンドルの設定を確認してください。\nパス : " + path);
  if (audioSetting.CommonSeName.IsNullOrEmpty()) return own;
  auto common = ResourceLoading::ResourceLoad<AudioRequestTableAsset>(audioSetting.CommonSeName);
  if (!common) return own;
  auto merged = New<SrqrSetting>();
  merged->CopyFrom(own, true);
  merged->SetSrqrAsset(AUDIO_CATEGORY::COMMON, common);
  return merged;
}

void ModelCreateBase::AddSounds(GameObject& model, const String& path, const String& offsetPath,
                                const AudioSetting& audioSetting) {
  Ref<SrqrSetting> sounds = LoadModelSounds(offsetPath, audioSetting);
  if (!sounds) sounds = LoadModelSounds(path, audioSetting);
  auto* player = model.Add<AudioRequest>();
  player->SetSrqrSetting(sounds);
  player->Init();
}

void ModelCreateBase::AddUnitMixerGroup(GameObject& model) { model.Add<AudioBattleUnitMixerGroup>(); }

}  // namespace velden
