// Moments in records that stay on the device.
#pragma once
#include "basics/date_time.h"
#include "net/codec/codec.h"

namespace velden {

template <>
struct CodecOf<DateTime> {
  static void Read(WireReader& reader, void* value);  // nil reads as the beginning of 1970
  static void Write(WireWriter& writer, const void* value);
  static constexpr Codec value{.kind = WireKind::OTHER, .read = Read, .write = Write};
};

}  // namespace velden
