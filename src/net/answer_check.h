// An answer is applied whole or not at all: its callback checks first and writes afterwards. A failed check throws
// BrokenData, which the run reports as ClientError::ANSWER_NOT_APPLIED.
//
//   CheckWhole(answer, {"GachaInfo"});                           nothing in it is nil, except fields of that name
//   CheckKnown<MasterRider>(answer->Rider->Rider);
//   int index = CheckedIndex(answer->MyIndex, 0, answer->RankingListArray);
//   parties[index] = answer->Party;                              from here on nothing may fail
#pragma once
#include <initializer_list>

#include "net/codec/codec.h"

namespace velden {

using FieldNames = std::initializer_list<std::string_view>;

void CheckThat(bool isTrue, std::string_view problem);

// Throws if any record or array in an answer, or in a part of it, is nil, at any depth. Texts may be nil, and so may
// fields whose name is in `mayBeNil`, in any record.
void CheckWholeValue(const Codec& codec, const void* value, FieldNames mayBeNil);
template <class T>
void CheckWhole(const T& part, FieldNames mayBeNil = {}) {
  CheckWholeValue(CodecOf<T>::value, &part, mayBeNil);
}

[[noreturn]] void ThrowUnknownId(std::string_view table, const String& id);
// Throws unless the table has a row with this id.
template <class Table>
void CheckKnown(const String& id) {
  if (id.IsNull() || !Table::Instance().ContainsKey(id)) ThrowUnknownId(NameOfType<Table>(), id);
}

// The index in `list` of an element that the server numbers from `first` on. Throws if there is none.
int CheckedIndexBelow(std::int64_t number, int first, int count);
template <class T>
int CheckedIndex(std::int64_t number, int first, const Sequence<T>& list) {
  return CheckedIndexBelow(number, first, list.Count());
}

}  // namespace velden
