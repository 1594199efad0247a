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
  PackedFile packed(file);
  std::string data(packed.size(), '\0');
  packed.Unpack(data.data());
  return data;
}

PackedFile::PackedFile(std::string_view file) : _data(file), _size(file.size()), _isPacked(false) {
  std::string_view payload = WireReader(file).Extension(PackedType);
  if (payload.empty()) return;
  WireReader inner(payload);
  _size = inner.Unsigned(0x7fffffff);
  _data = inner.Rest();
  _isPacked = true;
  if (_size / 256 > _data.size()) throw BrokenData("the packed data can't be so long");
}

void PackedFile::Unpack(char* to) const {
  if (!_isPacked) {
    std::memcpy(to, _data.data(), _size);
    return;
  }
  int written = LZ4_decompress_safe(_data.data(), to, static_cast<int>(_data.size()), static_cast<int>(_size));
  if (written != static_cast<int>(_size)) throw BrokenData("the packed data are damaged");
}

}  // namespace velden
