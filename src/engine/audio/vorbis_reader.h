// Decodes Ogg Vorbis from memory. The bytes may be untrusted, and may also contain a film's pictures.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace velden {

// Used by one thread at a time. Throws std::runtime_error if the data is broken or absurdly large.
class VorbisReader {
 public:
  static constexpr int MaxSeconds = 20 * 60;
  static constexpr std::size_t MaxBytes = 256 << 20;

  explicit VorbisReader(std::shared_ptr<const std::string> bytes);
  ~VorbisReader();

  int channels = 0, sampleRate = 0;
  std::int64_t frameCount = 0;
  std::int64_t loopStart = 0;  // from the comment "LOOPSTART", if at least a second is left to loop

  std::vector<float> Read(std::int64_t maxFrames);  // interleaved, from -1 to 1; fewer at the end
  void Seek(std::int64_t frame);

 private:
  struct File;
  std::unique_ptr<File> _file;
};

}  // namespace velden
