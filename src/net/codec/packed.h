// Table files and talk scripts: data compressed with LZ4, or uncompressed if short. At most 2 GB.
#pragma once
#include "net/codec/codec.h"

namespace velden {

std::string Pack(std::string_view data);
std::string Unpack(std::string_view file);  // throws BrokenData

template <class T>
std::string EncodePacked(const Ref<T>& record) {
  return Pack(Encode(record));
}
template <class T>
Ref<T> DecodePacked(std::string_view file) {
  return Decode<T>(Unpack(file));
}

}  // namespace velden
