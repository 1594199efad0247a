// One clip sounding on the device, from its start to its end. Only the engine's audio uses it.
#pragma once
#include <deque>
#include <optional>

#include "engine/audio/audio_clip.h"

namespace velden {

class AudioDevice;

class AudioVoice {
 public:
  struct Settings {
    float gain, pitch, pan, treble;
    bool loops, isPaused;
  };

  AudioVoice(AudioDevice& device, Ref<AudioClip> clip, std::int64_t startFrame);
  AudioVoice(const AudioVoice&) = delete;
  ~AudioVoice();

  void Update(const Settings& settings);  // once a frame; it is silent until its first samples are decoded
  bool HasEnded() const { return _hasEnded; }
  std::int64_t FrameInClip() const;

 private:
  struct Stream;
  struct QueuedPiece {
    unsigned buffer;
    std::int64_t frames;
  };
  void Apply(const Settings& settings);
  void SetPan(float pan);
  void UpdateWhole(int state, const Settings& settings);
  void UpdateStream(int state, const Settings& settings);
  void DecodeAhead(bool loops);
  void PlayOrPause(int state, bool isPaused);
  int Query(int what) const;

  AudioDevice& _device;
  Ref<AudioClip> _clip;
  AudioSamples _samples;  // for a clip that is decoded whole: the device plays from them
  unsigned _source = 0;
  std::optional<Settings> _applied;
  std::int64_t _frame;
  bool _hasBuffer = false, _hasEnded = false;

  Ref<Stream> _stream;
  std::deque<QueuedPiece> _queue;
  std::int64_t _queueStart;  // the frame at which the queue begins; loops don't reset the count
};

}  // namespace velden
