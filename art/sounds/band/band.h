// Plays scores with the instruments of the sound font.
#pragma once

#include <fluidsynth.h>

#include "score.h"
#include "sound.h"

namespace sounds {

class Band {
 public:
  static constexpr float Loudness = -18;  // LUFS, of every piece

  Band();
  ~Band();
  Band(const Band&) = delete;

  Sound Play(Score score);

 private:
  Sound PlayPart(const Part& part, double secondsPerBeat, std::size_t frames);

  fluid_settings_t* _settings;
  fluid_synth_t* _synth;
  int _font;
};

}  // namespace sounds
