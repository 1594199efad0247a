// What the players of effects and of streams share: one table, registered with the sound engine.
#pragma once
#include <optional>

#include "engine/objects/fields.h"
#include "sound/engine/audio_voices.h"

namespace velden {

class AudioManager;

class SoundPlayerBase : public Component {
 public:
  const Ref<AudioResource>& GetAudioResource() const { return _audioResource; }  // null: it has no table
  void Unload();

 protected:
  static AudioManager& GetAudioManager();
  void NoteRequest(const char* what, std::int32_t soundNumber) const;  // for Audio::RequestedSounds

  Ref<AudioResource> _audioResource;
};

}  // namespace velden
