#include "net/codec/packed.h"

#include <lz4.h>

#include "net/codec/wire.h"

namespace velden {

static constexpr std::int8_t PackedType = 99;
static constexpr std::size_t SmallestToPack = 64;

std::string Pack(std::string_view data) {
  if (data.size() < SmallestToPack) return std::string(data);
  if (data.size() > LZ4_MAX_INPUT_SIZE) throw std::length_error("too large to be packed");
  std::string payload = "\xd2";  // the length in its widest form, as the servers write it
  for (int shift = 24; shift >= 0; shift -= 8) payload += static_cast<char>(data.size() >> shift);
  std::size_t start = payload.size();
  payload.resize(start + static_cast<std::size_t>(LZ4_compressBound(static_cast<int>(data.size()))));
  int size = LZ4_compress_default(data.data(), payload.data() + start, static_cast<int>(data.size()),
                                  static_cast<int>(payload.size() - start));
  payload.resize(start + static_cast<std::size_t>(size));
  WireWriter file;
  file.Extension(PackedType, payload);
  return std::move(file.out);
}

std::string Unpack(std::string_view file) {
  std::string_view payload = WireReader(file).Extension(PackedType);
  if (payload.empty()) return std::string(file);
  WireReader inner(payload);
  std::size_t size = inner.Unsigned(0x7fffffff);
  std::string_view packed = inner.Rest();
  if (size / 256 > packed.size()) throw BrokenData("the packed data can't be so long");
  std::string data(size, '\0');
  int written =
      LZ4_decompress_safe(packed.data(), data.data(), static_cast<int>(packed.size()), static_cast<int>(size));
  if (written != static_cast<int>(size)) throw BrokenData("the packed data are damaged");
  return data;
}

}  // namespace velden
