// Feeds broken bytes to what reads sounds; real clips are the best seeds:
//   scripts/build fuzz fuzz_sound && mkdir -p build/seeds && cp build/made/Sound/clips/se/*.ogg build/seeds
//   build/fuzz/fuzz_sound build/seeds -max_total_time=60
#include <cmath>
#include <cstdint>
#include <stdexcept>

#include "engine/audio/vorbis_reader.h"
#include "engine/testing/ogg_pages.h"

namespace {

void CheckPiece(velden::VorbisReader& reader) {
  std::vector<float> samples = reader.Read(reader.sampleRate / 2);
  if (samples.size() % reader.channels != 0) __builtin_trap();
  for (float sample : samples)
    if (!(std::abs(sample) <= 1)) __builtin_trap();
}

}  // namespace

// The decoder's library leaks eight bytes when it refuses certain files.
extern "C" const char* __lsan_default_suppressions() { return "leak:libvorbisfile.so"; }

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
  auto bytes = std::make_shared<std::string>(data, data + size);
  velden::MendChecksums(*bytes);
  try {
    velden::VorbisReader reader(bytes);
    CheckPiece(reader);
    reader.Seek(reader.frameCount / 2);
    CheckPiece(reader);
  } catch (const std::runtime_error&) {
  }
  return 0;
}
