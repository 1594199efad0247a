// For those who walk records by their codecs.
#pragma once
#include "net/codec/codec.h"

namespace velden {

template <class T>
T& As(void* value) {
  return *static_cast<T*>(value);
}
template <class T>
const T& As(const void* value) {
  return *static_cast<const T*>(value);
}

// Every Ref and every Array has the layout of Ref<void>, so that one function serves the sequences of them all.
static_assert(sizeof(Ref<void>) == sizeof(Array<int>));

template <class Use>
auto ByItem(const Codec& item, Use use) {
  switch (item.kind) {
    case WireKind::BOOL:
      return use.template operator()<bool>();
    case WireKind::I32:
      return use.template operator()<std::int32_t>();
    case WireKind::U32:
      return use.template operator()<std::uint32_t>();
    case WireKind::I64:
      return use.template operator()<std::int64_t>();
    case WireKind::U64:
      return use.template operator()<std::uint64_t>();
    case WireKind::FLOAT:
      return use.template operator()<float>();
    case WireKind::DOUBLE:
      return use.template operator()<double>();
    case WireKind::TEXT:
      return use.template operator()<String>();
    case WireKind::RECORD:
    case WireKind::ARRAY:
      return use.template operator()<Ref<void>>();
    default:
      throw std::logic_error("there are no arrays of this kind");
  }
}

}  // namespace velden
