// Writes what would be heard into a file, without a sound device:
//
//   VELDEN_RECORD=play.wav ./run       also before a road, which goes on at its own pace
//   VELDEN_HEAR=OPTION_BGM ./run       only this group of the mixer sounds, whether it is recorded or not
//
// "play.wav.txt" names each sound at its second, as labels for an audio editor.
#pragma once
#include <fstream>
#include <vector>

#include "engine/values/string.h"

namespace velden {

class AudioDevice;
class AudioMixerGroup;

class AudioRecorder {
 public:
  static AudioRecorder* Current();  // null: nothing is recorded. One for the whole program, through all its worlds
  static bool IsHeard(const AudioMixerGroup* group);

  void Record(AudioDevice& device, double seconds);
  void LabelSound(const String& clip, const AudioMixerGroup* output, float gain);  // called when it begins

 private:
  explicit AudioRecorder(const std::string& path);

  std::ofstream _sound, _labels;
  double _seconds = 0;
  long _frameCount = 0;
};

}  // namespace velden
