// An answer is applied whole or not at all: its callback checks first and writes afterwards. A failed check throws
// BrokenData, which the run reports as ClientError::ANSWER_NOT_APPLIED.
//
//   CheckWhole(answer, {"GachaInfo"});                           no nil in it, but for the fields so named
//   CheckKnown<MasterRider>(answer->Rider->Rider);
//   int index = CheckedIndex(answer->MyIndex, 0, answer->RankingListArray);
//   parties[index] = answer->Party;                              from here on nothing may fail
#pragma once
#include <initializer_list>

#include "net/codec/codec.h"

namespace velden {

using FieldNames = std::initializer_list<std::string_view>;

void CheckThat(bool isTrue, std::string_view problem);

// Every record and array in an answer, or in a part of it, is there, at any depth. Texts may be nil. A field named in
// `mayBeNil`, of whichever record, is checked only where it is there.
void CheckWholeValue(const Codec& codec, const void* value, FieldNames mayBeNil);
template <class T>
void CheckWhole(const T& part, FieldNames mayBeNil = {}) {
  CheckWholeValue(CodecOf<T>::value, &part, mayBeNil);
}

// The table has a row with this id.
[[noreturn]] void ThrowUnknownId(std::string_view table, const String& id);
template <class Table>
void CheckKnown(const String& id) {
  if (id.IsNull() || !Table::Instance().ContainsKey(id)) ThrowUnknownId(NameOfType<Table>(), id);
}

// The place in `list` of an element that the server counts from `first`.
int CheckedIndexBelow(std::int64_t number, int first, int count);
template <class T>
int CheckedIndex(std::int64_t number, int first, const Sequence<T>& list) {
  return CheckedIndexBelow(number, first, list.Count());
}

}  // namespace velden
