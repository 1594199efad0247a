// For code that walks records by their codecs.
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

// Every Ref and Array has the layout of Ref<void>, so one function can handle sequences of any type.
static_assert(sizeof(Ref<void>) == sizeof(Array<int>));

// Calls `use`, a lambda with a type parameter, for the type that such values have in memory:
//
//   WithTypeOf(*codec.element, [&]<class T>() { As<Array<T>>(value) = Array<T>::Empty(); });
template <class Use>
auto WithTypeOf(const Codec& item, Use use) {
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

// Visits every record and array that `record` holds, at any depth, each before what it holds itself.
template <class Visit>
void ForEachPart(const Codec& codec, Ref<void>& record, const std::string& path, Visit visit) {
  if (codec.kind != WireKind::RECORD && codec.kind != WireKind::ARRAY) return;
  visit(codec, record, path);
  if (!record) return;
  if (codec.kind == WireKind::RECORD) {
    for (auto& field : codec.Fields()) {
      if (field.codec->kind != WireKind::RECORD && field.codec->kind != WireKind::ARRAY) continue;
      auto& part = As<Ref<void>>(static_cast<char*>(record.get()) + codec.OffsetOf(field));
      ForEachPart(*field.codec, part, path + "." + std::string(field.name), visit);
    }
  } else if (codec.element->kind == WireKind::RECORD || codec.element->kind == WireKind::ARRAY) {
    for (auto& item : As<Array<Ref<void>>>(&record)) ForEachPart(*codec.element, item, path + "[]", visit);
  }
}

}  // namespace velden
