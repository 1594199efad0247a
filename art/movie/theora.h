// Encodes pictures as a Theora stream.
#pragma once

#include <theora/theoraenc.h>

#include "art/sounds/band/ogg.h"
#include "painting.h"

namespace movie {

// A picture as Theora expects it: its brightness, and its color at half the size.
struct Planes {
  explicit Planes(const Picture& picture);
  std::vector<unsigned char> bytes[3];
};

class TheoraWriter {
 public:
  explicit TheoraWriter(sounds::OggStream& stream);
  ~TheoraWriter() { th_encode_free(_encoder); }
  TheoraWriter(const TheoraWriter&) = delete;

  void Add(Planes planes, bool isLast);

 private:
  sounds::OggStream& _stream;
  th_enc_ctx* _encoder;
};

}  // namespace movie
