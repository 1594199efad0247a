#include "sandbox/blank_record.h"

#include "net/codec/kinds.h"

namespace velden {
namespace {

constexpr int DeepestBlank = 5;  // ends the recursion if a record holds others of its own type

Ref<void> Blank(const Codec& codec, int depth) {
  Ref<void> record = codec.make();
  for (auto& field : codec.Fields()) {
    void* value = static_cast<char*>(record.get()) + codec.OffsetOf(field);
    if (field.codec->kind == WireKind::TEXT)
      As<String>(value) = "";
    else if (field.codec->kind == WireKind::ARRAY)
      WithTypeOf(*field.codec->element, [&]<class T>() { As<Array<T>>(value) = Array<T>::Empty(); });
    else if (field.codec->kind == WireKind::RECORD && depth < DeepestBlank)
      As<Ref<void>>(value) = Blank(*field.codec, depth + 1);
  }
  return record;
}

}  // namespace

Ref<void> BlankRecord(const Codec& record) { return Blank(record, 0); }

void FillBlanks(const Codec& codec, void* value) {
  if (codec.kind == WireKind::TEXT && As<String>(value).IsNull()) As<String>(value) = "";
  if (codec.kind == WireKind::RECORD && As<Ref<void>>(value))
    for (auto& field : codec.Fields())
      FillBlanks(*field.codec, static_cast<char*>(As<Ref<void>>(value).get()) + codec.OffsetOf(field));
  if (codec.kind != WireKind::ARRAY) return;
  WithTypeOf(*codec.element, [&]<class T>() {
    auto& items = As<Array<T>>(value);
    if (items.IsNull()) items = Array<T>::Empty();
    for (T& item : items) FillBlanks(*codec.element, &item);
  });
}

}  // namespace velden
