#include "sound/players/sound_player_base.h"

#include "sound/audio_access.h"
#include "sound/engine/audio_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

AudioManager& SoundPlayerBase::GetAudioManager() { return *Audio::GetAudioManager(); }

void SoundPlayerBase::NoteRequest(const char* what, std::int32_t soundNumber) const {
  Audio::NoteRequest(Format("{0} {1}{2}", gameObject().name, what, soundNumber));
}

void SoundPlayerBase::Unload() {
  if (!_audioResource) return SoundLog::Info("AudioResourceがNullです。");
  String bundle = ResourceLoading::GetBundleName(std::exchange(_audioResource, nullptr)->path);
  SoundLog::Info("アセットバンドルの開放\n開放するアセットバンドル : {0}", bundle);
  ResourceLoading::UnloadBundle(bundle);
}

}  // namespace velden
