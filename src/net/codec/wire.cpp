#include "net/codec/wire.h"

#include <msgpuck.h>

#include <bit>
#include <limits>

namespace velden {

const char* WireReader::Take(std::size_t size) {
  if (size > static_cast<std::size_t>(end - at)) throw BrokenData("the data end too early");
  return std::exchange(at, at + size);
}

std::uint64_t WireReader::Number(int bytes) {
  const char* from = Take(static_cast<std::size_t>(bytes));
  std::uint64_t value = 0;
  while (bytes--) value = value << 8 | static_cast<unsigned char>(*from++);
  return value;
}

std::uint32_t WireReader::Size(unsigned char fixed, unsigned char wide) {
  auto type = static_cast<unsigned char>(*Take(1));
  std::uint64_t size;
  if ((type & 0xf0) == fixed)
    size = type & 15;
  else if (type == wide)
    size = Number(2);
  else if (type == wide + 1)
    size = Number(4);
  else
    throw BrokenData("not an array or a map");
  if (size > static_cast<std::size_t>(end - at)) throw BrokenData("more items than bytes");
  return static_cast<std::uint32_t>(size);
}

std::uint64_t WireReader::Unsigned(std::uint64_t most) {
  auto type = static_cast<unsigned char>(*Take(1));
  std::uint64_t value;
  if (type < 0x80) {
    value = type;
  } else if (type >= 0xcc && type <= 0xcf) {
    value = Number(1 << (type - 0xcc));
  } else if (type >= 0xd0 && type <= 0xd3) {  // a signed form is fine if its value isn't negative
    int bytes = 1 << (type - 0xd0);
    value = Number(bytes);
    if (value >> (8 * bytes - 1)) throw BrokenData("a negative number");
  } else {
    throw BrokenData("not a number");
  }
  if (value > most) throw BrokenData("the number is too large");
  return value;
}

std::int64_t WireReader::Signed(std::int64_t least, std::int64_t most) {
  unsigned char type = at < end ? static_cast<unsigned char>(*at) : 0;
  std::int64_t value;
  if (type >= 0xe0) {
    value = static_cast<signed char>(*Take(1));
  } else if (type >= 0xd0 && type <= 0xd3) {
    ++at;
    int bytes = 1 << (type - 0xd0), unused = 64 - 8 * bytes;
    value = static_cast<std::int64_t>(Number(bytes) << unused) >> unused;
  } else {
    value = static_cast<std::int64_t>(Unsigned(std::numeric_limits<std::int64_t>::max()));
  }
  if (value < least || value > most) throw BrokenData("the number is out of range");
  return value;
}

bool WireReader::Bool() {
  auto type = static_cast<unsigned char>(*Take(1));
  if (type != 0xc2 && type != 0xc3) throw BrokenData("not a truth value");
  return type == 0xc3;
}

double WireReader::Real() {
  unsigned char type = at < end ? static_cast<unsigned char>(*at) : 0;
  if (type == 0xca) {
    ++at;
    return std::bit_cast<float>(static_cast<std::uint32_t>(Number(4)));
  }
  if (type == 0xcb) {
    ++at;
    return std::bit_cast<double>(Number(8));
  }
  return static_cast<double>(
      Signed(std::numeric_limits<std::int64_t>::min(), std::numeric_limits<std::int64_t>::max()));
}

std::string_view WireReader::Text() {
  auto type = static_cast<unsigned char>(*Take(1));
  std::size_t size;
  if ((type & 0xe0) == 0xa0)
    size = type & 31;
  else if (type >= 0xd9 && type <= 0xdb)
    size = Number(1 << (type - 0xd9));
  else
    throw BrokenData("not a text");
  return {Take(size), size};
}

std::string_view WireReader::Extension(std::int8_t wanted) {
  unsigned char type = at < end ? static_cast<unsigned char>(*at) : 0;
  const char* start = at;
  std::size_t size;
  if (type >= 0xd4 && type <= 0xd8) {
    ++at;
    size = std::size_t(1) << (type - 0xd4);
  } else if (type >= 0xc7 && type <= 0xc9) {
    ++at;
    size = Number(1 << (type - 0xc7));
  } else {
    return {};
  }
  if (static_cast<std::int8_t>(*Take(1)) != wanted) {
    at = start;
    return std::string_view();
  }
  return {Take(size), size};
}

void WireReader::Skip() {
  const char* after = at;
  if (at == end || mp_check(&after, end)) throw BrokenData("a broken value");
  at = after;
}

namespace {
template <class... A>
void Put(std::string& out, char* (*encode)(char*, A...), A... values) {
  char buffer[16];
  const char* end = encode(buffer, values...);
  for (const char* byte = buffer; byte != end; ++byte) out += *byte;  // for so few bytes, much faster than append
}
}  // namespace
void WireWriter::ArraySize(std::uint32_t size) { Put(out, mp_encode_array, size); }
void WireWriter::MapSize(std::uint32_t size) { Put(out, mp_encode_map, size); }
void WireWriter::Unsigned(std::uint64_t value) { Put(out, mp_encode_uint, value); }
void WireWriter::Signed(std::int64_t value) {
  value < 0 ? Put(out, mp_encode_int, value) : Unsigned(static_cast<std::uint64_t>(value));
}
void WireWriter::Float(float value) { Put(out, mp_encode_float, value); }
void WireWriter::Double(double value) { Put(out, mp_encode_double, value); }
void WireWriter::Text(std::string_view value) {
  Put(out, mp_encode_strl, static_cast<std::uint32_t>(value.size()));
  out += value;
}
void WireWriter::Extension(std::int8_t type, std::string_view payload) {
  out += '\xc9';  // always the widest form, as the servers write it
  for (int shift = 24; shift >= 0; shift -= 8) out += static_cast<char>(payload.size() >> shift);
  out += static_cast<char>(type);
  out += payload;
}

}  // namespace velden
