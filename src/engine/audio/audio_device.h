// The sound device, or one that mixes into memory. Only the engine's audio uses it.
#pragma once
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/audio/audio_clip.h"

struct ALCdevice_struct;
struct ALCcontext_struct;

namespace velden {

class AudioDevice {
 public:
  static std::unique_ptr<AudioDevice> Open();  // null: there is none
  static std::unique_ptr<AudioDevice> OpenLoopback(int sampleRate);
  AudioDevice(const AudioDevice&) = delete;
  ~AudioDevice();

  bool IsConnected() const;
  std::vector<float> Render(int frames);  // from a loopback device: left and right alternate

  // Changes made between these two calls are heard at the same time.
  static void BeginChanges();
  static void EndChanges();

  unsigned FindOrMakeBuffer(const AudioClip& decoded);  // made once, and shared by all who play it
  void ReleaseUnusedBuffers();
  static void FillBuffer(unsigned buffer, const AudioClip& format, const std::vector<float>& samples);
  void SetTreble(unsigned source, float gain);

 private:
  AudioDevice() = default;
  static std::unique_ptr<AudioDevice> Start(ALCdevice_struct* device, std::vector<int> attributes);

  ALCdevice_struct* _device = nullptr;
  ALCcontext_struct* _context = nullptr;
  unsigned _lowPass = 0;
  std::unordered_map<AudioSamples, unsigned> _buffers;
};

}  // namespace velden
