// MessagePack, value by value. Reading checks bounds and types as it goes: the bytes come from outside.
#pragma once
#include "net/codec/codec.h"

namespace velden {

class WireReader {
 public:
  explicit WireReader(std::string_view bytes) : at(bytes.data()), end(bytes.data() + bytes.size()) {}
  bool TakeNil() {
    if (at == end || static_cast<unsigned char>(*at) != 0xc0) return false;
    ++at;
    return true;
  }
  // These two never return more items than there are bytes left.
  std::uint32_t ArraySize() { return Size(0x90, 0xdc); }
  std::uint32_t MapSize() { return Size(0x80, 0xde); }
  std::uint64_t Unsigned(std::uint64_t most);
  std::int64_t Signed(std::int64_t least, std::int64_t most);
  bool Bool();
  double Real();
  std::string_view Text();
  // The payload of an extension value with this type code; null if the next value is a different one.
  std::string_view Extension(std::int8_t type);
  void Skip();
  std::string_view Rest() const { return {at, static_cast<std::size_t>(end - at)}; }

  const char* at;
  const char* end;
  int depth = 0;

 private:
  std::uint32_t Size(unsigned char fixed, unsigned char wide);
  std::uint64_t Number(int bytes);
  const char* Take(std::size_t size);
};

class WireWriter {
 public:
  std::string out;
  void Nil() { out += '\xc0'; }
  void ArraySize(std::uint32_t size);
  void MapSize(std::uint32_t size);
  void Unsigned(std::uint64_t value);
  void Signed(std::int64_t value);
  void Bool(bool value) { out += value ? '\xc3' : '\xc2'; }
  void Float(float value);
  void Double(double value);
  void Text(std::string_view value);
  void Extension(std::int8_t type, std::string_view payload);
};

}  // namespace velden
