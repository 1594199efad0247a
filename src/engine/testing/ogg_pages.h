// For tests and fuzzers that damage Ogg files.
#pragma once
#include <ogg/ogg.h>

#include <string>

namespace velden {

// Decoders skip pages with a wrong checksum. This corrects the checksums, so that the changes reach the decoder.
inline void MendChecksums(std::string& bytes) {
  constexpr std::size_t SegmentCount = 26, Segments = 27;
  auto* data = reinterpret_cast<unsigned char*>(bytes.data());
  for (std::size_t page = 0; (page = bytes.find("OggS", page)) != bytes.npos && page + Segments <= bytes.size();) {
    std::size_t body = page + Segments + data[page + SegmentCount], end = body;
    if (body > bytes.size()) return;
    for (std::size_t at = page + Segments; at < body; ++at) end += data[at];
    if (end > bytes.size()) return;
    ogg_page whole{data + page, static_cast<long>(body - page), data + body, static_cast<long>(end - body)};
    ogg_page_checksum_set(&whole);
    page = end;
  }
}

}  // namespace velden
