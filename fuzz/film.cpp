// Feeds broken bytes to what reads films; the beginning of the opening is the best seed:
//   scripts/build fuzz fuzz_film && mkdir -p build/films && head -c 40000 build/made/movie/opmovie.ogv >build/films/a
//   build/fuzz/fuzz_film build/films -max_total_time=60
#include <algorithm>
#include <stdexcept>

#include "engine/testing/ogg_pages.h"
#include "engine/video/theora_reader.h"

namespace {

// Films without an end are refused. So this marks as the end the first stream's last page that ends with a whole
// packet.
void MarkEnd(std::string& bytes) {
  constexpr std::size_t Flags = 5, Serial = 14, SegmentCount = 26;
  std::size_t last = 0;
  for (std::size_t page = 0, next; (next = bytes.find("OggS", page + SegmentCount)) != bytes.npos; page = next) {
    std::size_t lastSegment = page + SegmentCount + static_cast<unsigned char>(bytes[page + SegmentCount]);
    bool isWhole = lastSegment < next && bytes[lastSegment] != '\xff';
    if (isWhole && bytes.compare(page + Serial, 4, bytes, Serial, 4) == 0) last = page;
  }
  if (last > 0) bytes[last + Flags] |= 4;
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
  auto bytes = std::make_shared<std::string>(data, data + size);
  MarkEnd(*bytes);
  velden::MendChecksums(*bytes);
  try {
    velden::TheoraReader reader(bytes);
    if (std::ssize(reader.Read(std::min(reader.pictureCount - 1, 40))) != reader.width * reader.height * 4)
      __builtin_trap();
  } catch (const std::runtime_error&) {
  }
  return 0;
}
