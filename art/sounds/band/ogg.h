// Writes Ogg files: streams of packets, with the pages in order of time.
#pragma once

#include <ogg/ogg.h>

#include <string>
#include <vector>

#include "sound.h"

namespace sounds {

class OggStream {
 public:
  explicit OggStream(int serial) { ogg_stream_init(&_state, serial); }
  ~OggStream() { ogg_stream_clear(&_state); }
  OggStream(const OggStream&) = delete;

  void AddHeader(ogg_packet& packet);
  void Add(ogg_packet& packet, double seconds);
  void AddVorbis(const Sound& sound, float quality = 0.4f);  // the whole sound, with headers

  static std::string FileOf(const std::vector<const OggStream*>& streams);

 private:
  struct Page {
    double seconds;  // below 0: a header
    std::string bytes;
  };
  void TakePages(double seconds, bool evenUnfilled);

  ogg_stream_state _state;
  std::vector<Page> _pages;
};

}  // namespace sounds
