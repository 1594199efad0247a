#include "sound/players/audio_request_base.h"

#include "sound/audio_common_system.h"
#include "sound/engine/audio_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

AudioManager& AudioRequestBase::GetAudioManager() { return *AudioCommonSystem::GetAudioManager(); }

void AudioRequestBase::Note(const char* what, std::int32_t reqNo) const {
  AudioCommonSystem::Note(Format("{0} {1}{2}", gameObject().name, what, reqNo));
}

void AudioRequestBase::Unload() {
  if (!_audioResource) return SoundLog::Info("AudioResourceがNullです。");
  String bundle = ResourceLoading::GetBundleName(std::exchange(_audioResource, nullptr)->path);
  SoundLog::Info("アセットバンドルの開放\n開放するアセットバンドル : {0}", bundle);
  ResourceLoading::UnloadBundle(bundle);
}

}  // namespace velden
