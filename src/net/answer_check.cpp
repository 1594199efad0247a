#include "net/answer_check.h"

#include "net/codec/kinds.h"

namespace velden {
namespace {

bool CanHoldNil(const Codec& codec) { return codec.kind == WireKind::RECORD || codec.kind == WireKind::ARRAY; }

// `fieldName` is the field that holds the value, for the error report.
void CheckNoNil(const Codec& codec, const void* value, std::string_view fieldName, FieldNames mayBeNil) {
  auto& held = As<Ref<void>>(value);
  if (!held) throw BrokenData("the answer has nil in " + std::string(fieldName));
  if (codec.kind == WireKind::ARRAY) {
    if (!CanHoldNil(*codec.element)) return;
    for (auto& item : As<Array<Ref<void>>>(value)) CheckNoNil(*codec.element, &item, fieldName, mayBeNil);
    return;
  }
  for (auto& field : codec.Fields()) {
    if (!CanHoldNil(*field.codec)) continue;
    const void* at = static_cast<const char*>(held.get()) + codec.OffsetOf(field);
    bool isLeftOut = !As<Ref<void>>(at) && std::ranges::find(mayBeNil, field.name) != mayBeNil.end();
    if (!isLeftOut) CheckNoNil(*field.codec, at, field.name, mayBeNil);
  }
}

}  // namespace

void CheckThat(bool isTrue, std::string_view problem) {
  if (!isTrue) throw BrokenData(std::string(problem));
}

void CheckWholeValue(const Codec& codec, const void* value, FieldNames mayBeNil) {
  if (!CanHoldNil(codec)) return;
  CheckNoNil(codec, value, codec.kind == WireKind::RECORD ? codec.name : "an array", mayBeNil);
}

void ThrowUnknownId(std::string_view table, const String& id) {
  throw BrokenData(std::string(table) + " has no row " + (id.IsNull() ? "nil" : id.str()));
}

int CheckedIndexBelow(std::int64_t number, int first, int count) {
  if (number < first || number - first >= count)
    throw BrokenData("the answer names number " + std::to_string(number) + " of " + std::to_string(count));
  return static_cast<int>(number - first);
}

}  // namespace velden
