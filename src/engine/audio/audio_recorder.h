// Writes what would be heard into a file, without a sound device:
//
//   VELDEN_RECORD=play.wav ./run       also works for a road, which keeps its own pace
//   VELDEN_HEAR=OPTION_BGM ./run       plays only this group of the mixer, recorded or not
//
// "play.wav.txt" lists each sound with its time, as labels for an audio editor.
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
