// Records that are kept in files of their own, as their SAVE_DATA_NAME says.
#pragma once
#include "net/codec/codec.h"

namespace velden {

void LoadLocal(const String& name, const Codec& codec, void* record);
void SaveLocal(const String& name, const Codec& codec, const void* record);

template <class T>
Ref<T> LoadLocal() {  // a new one where nothing readable is saved
  Ref<T> record = New<T>();
  LoadLocal(T::SAVE_DATA_NAME, CodecOf<Ref<T>>::value, &record);
  return record;
}
template <class T>
void SaveLocal(const Ref<T>& record) {  // what goes wrong is logged
  SaveLocal(T::SAVE_DATA_NAME, CodecOf<Ref<T>>::value, &record);
}

}  // namespace velden
