// Checks an answer for nil before any of it is applied, so that a bad one changes nothing.
//
//   RequireWhole(answer, {"RankingInfo"});
#pragma once
#include "net/codec/codec.h"

namespace velden {

// Fields of these names, at any depth, are not looked into.
using OptionalFields = std::initializer_list<std::string_view>;

// The name of the first record or array that is nil, or holds a nil record. Empty: there is none. Texts may be nil.
std::string_view FindNil(const Codec& codec, const void* value, OptionalFields optional);

template <class T>
bool IsWhole(const Ref<T>& record, OptionalFields optional = {}) {
  return FindNil(CodecOf<Ref<T>>::value, &record, optional).empty();
}

template <class T>
void RequireWhole(const Ref<T>& record, OptionalFields optional = {}) {  // throws BrokenData
  std::string_view name = FindNil(CodecOf<Ref<T>>::value, &record, optional);
  if (!name.empty()) throw BrokenData(std::string(name) + " is nil");
}

}  // namespace velden
