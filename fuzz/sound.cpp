// Feeds broken bytes to what reads sounds; real clips are the best seeds:
//   scripts/build fuzz fuzz_sound && mkdir -p build/seeds && cp build/made/Sound/clips/se/*.ogg build/seeds
//   build/fuzz/fuzz_sound build/seeds -max_total_time=60
#include <cmath>
#include <cstdint>
#include <stdexcept>

#include "engine/audio/vorbis_reader.h"

namespace {

// A page with a wrong checksum is never looked at: mend them, so that the changes reach the decoder.
void MendChecksums(std::string& bytes) {
  constexpr std::size_t Checksum = 22, SegmentCount = 26, Segments = 27;
  auto byte = [&](std::size_t at) { return static_cast<std::uint8_t>(bytes[at]); };
  for (std::size_t page = 0; (page = bytes.find("OggS", page)) != bytes.npos && page + Segments <= bytes.size();) {
    std::size_t body = page + Segments + byte(page + SegmentCount), end = body;
    if (body > bytes.size()) return;
    for (std::size_t at = page + Segments; at < body; ++at) end += byte(at);
    if (end > bytes.size()) return;
    bytes.replace(page + Checksum, 4, 4, '\0');
    std::uint32_t sum = 0;
    for (std::size_t at = page; at < end; ++at) {
      sum ^= std::uint32_t{byte(at)} << 24;
      for (int bit = 0; bit < 8; ++bit) sum = sum << 1 ^ (sum >> 31 ? 0x04C11DB7 : 0);
    }
    for (int i = 0; i < 4; ++i) bytes[page + Checksum + i] = static_cast<char>(sum >> 8 * i);
    page = end;
  }
}

void CheckPiece(velden::VorbisReader& reader) {
  std::vector<float> samples = reader.Read(reader.frequency / 2);
  if (samples.size() % reader.channels != 0) __builtin_trap();
  for (float sample : samples)
    if (!(std::abs(sample) <= 1)) __builtin_trap();
}

}  // namespace

// The decoder's library loses eight bytes when it refuses certain files.
extern "C" const char* __lsan_default_suppressions() { return "leak:libvorbisfile.so"; }

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
  auto bytes = std::make_shared<std::string>(data, data + size);
  MendChecksums(*bytes);
  try {
    velden::VorbisReader reader(bytes);
    CheckPiece(reader);
    reader.Seek(reader.frames / 2);
    CheckPiece(reader);
  } catch (const std::runtime_error&) {
  }
  return 0;
}
