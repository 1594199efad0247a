// Records as JSON objects, field by field name. Fields that the text lacks keep their defaults, and names that the
// record doesn't know are skipped.
#pragma once
#include "net/codec/codec.h"

namespace velden {

void ReadJsonValue(std::string_view json, const Codec& codec, void* value);
std::string JsonOf(const Codec& codec, const void* value);

template <class T>
Ref<T> DecodeJson(std::string_view json) {  // null for null; throws a std::exception
  Ref<T> record;
  ReadJsonValue(json, CodecOf<Ref<T>>::value, &record);
  return record;
}
template <class T>
std::string EncodeJson(const Ref<T>& record) {  // in one line
  return JsonOf(CodecOf<Ref<T>>::value, &record);
}

}  // namespace velden
