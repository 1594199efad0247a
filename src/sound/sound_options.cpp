#include "sound/sound_options.h"

#include "sound/audio.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"

namespace velden {

void ApplySoundOptions() {
  auto saved = LoadLocal<OptionLocalData>();
  auto audio = Audio::GetAudioManager();
  for (const SoundKind& kind : SoundKinds) {
    audio->SetMuted(kind.volumeType, (*saved).*kind.isMute);  // first, since a muted kind takes no volume
    audio->SetVolume(kind.volumeType, (*saved).*kind.volume);
  }
}

static const OnSavesDeleted options(ApplySoundOptions);

}  // namespace velden
