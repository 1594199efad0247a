#include "net/codec/whole.h"

#include "net/codec/kinds.h"

namespace velden {
namespace {

bool CanBeNil(const Codec& codec) { return codec.kind == WireKind::RECORD || codec.kind == WireKind::ARRAY; }

std::string_view FindNilIn(std::string_view name, const Codec& codec, const void* value, OptionalFields optional) {
  if (!CanBeNil(codec)) return {};
  const void* content = As<Ref<void>>(value).get();
  if (!content) return name;
  if (codec.kind == WireKind::ARRAY) {
    if (!CanBeNil(*codec.element)) return {};
    for (const Ref<void>& item : As<Array<Ref<void>>>(value))
      if (auto nil = FindNilIn(name, *codec.element, &item, optional); !nil.empty()) return nil;
    return {};
  }
  for (const CodecField& field : codec.Fields()) {
    if (!CanBeNil(*field.codec) || std::ranges::find(optional, field.name) != optional.end()) continue;
    const void* at = static_cast<const char*>(content) + codec.OffsetOf(field);
    if (auto nil = FindNilIn(field.name, *field.codec, at, optional); !nil.empty()) return nil;
  }
  return {};
}

}  // namespace

std::string_view FindNil(const Codec& codec, const void* value, OptionalFields optional) {
  return FindNilIn(codec.name, codec, value, optional);
}

}  // namespace velden
