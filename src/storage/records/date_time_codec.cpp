#include "storage/records/date_time_codec.h"

#include "net/codec/wire.h"

namespace velden {

constexpr std::int8_t TimestampType = -1;

static std::string BigEndian(std::uint64_t value, int bytes) {
  std::string text;
  while (bytes--) text += static_cast<char>(value >> 8 * bytes);
  return text;
}

// Of 4, 8 or 12 bytes; the longer two begin with nanoseconds.
void CodecOf<DateTime>::Read(WireReader& reader, void* value) {
  auto& time = *static_cast<DateTime*>(value);
  time = {};
  if (reader.TakeNil()) return;
  std::string_view bytes = reader.Extension(TimestampType);
  if (bytes.size() != 4 && bytes.size() != 8 && bytes.size() != 12) throw BrokenData("this is no moment");
  std::uint64_t number = 0;
  for (char byte : bytes.substr(bytes.size() == 12 ? 4 : 0)) number = number << 8 | static_cast<unsigned char>(byte);
  time.unixSeconds = static_cast<std::int64_t>(bytes.size() == 8 ? number & 0x3'ffff'ffff : number);
}

void CodecOf<DateTime>::Write(WireWriter& writer, const void* value) {
  auto seconds = static_cast<std::uint64_t>(static_cast<const DateTime*>(value)->unixSeconds);
  if (seconds >> 32 == 0)
    writer.out += "\xd6\xff" + BigEndian(seconds, 4);
  else if (seconds >> 34 == 0)
    writer.out += "\xd7\xff" + BigEndian(seconds, 8);
  else
    writer.out += "\xc7\x0c\xff" + BigEndian(0, 4) + BigEndian(seconds, 8);
}

}  // namespace velden
