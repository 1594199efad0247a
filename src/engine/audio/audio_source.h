// Plays one clip at a time. Without a sound device it is silent, and ends when the clip would have ended.
//
//   source->clip = Shipped::Load<AudioClip>("Sound/clips/bell");
//   source->Play();
#pragma once
#include <memory>

#include "engine/objects/component.h"

namespace velden {

struct AudioClip;
class AudioDevice;
class AudioMixerGroup;
class AudioVoice;

// Its settings reach the device at the end of each frame. It goes by unscaled time, and waits while the app is paused.
class AudioSource : public Component {
 public:
  AudioSource();
  ~AudioSource() override;

  Ref<AudioClip> clip;                // read by Play
  Ref<const AudioMixerGroup> output;  // null: it bypasses the mixer
  float volume = 1;                   // linear; may be above 1
  float pitch = 1;                    // speed factor
  float pan = 0;                      // -1 left, 1 right
  bool loop = false;

  void Play(double delaySeconds = 0);  // from the start; without a clip it ends at once
  void Stop();
  void Pause();
  void Resume();

  bool IsPlaying() const { return _playingClip && !_isPaused; }  // also while its delay runs
  bool HasEnded() const { return !_playingClip; }                // false while it is paused or delayed
  double Time() const;                                           // seconds into the clip, as heard; 0 once it has ended
  std::int64_t FrameInClip() const;                              // the same, in the clip's frames
  void SetTime(double seconds);                                  // while it plays

  void Disabled() override { Stop(); }

 private:
  friend struct AudioSystem;
  void Advance(AudioDevice* device, double seconds);
  void AdvanceOnDevice(AudioDevice& device, bool isPausedNow);

  Ref<AudioClip> _playingClip;
  std::unique_ptr<AudioVoice> _voice;
  double _time = 0, _delay = 0;
  bool _isPaused = false, _isListed = false;
};

}  // namespace velden
