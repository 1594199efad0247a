// Records that are kept in files of their own, as their SAVE_DATA_NAME says.
#pragma once
#include "net/codec/codec.h"

namespace velden {

void LoadLocal(const String& name, const Codec& codec, void* record);
void SaveLocal(const String& name, const Codec& codec, const void* record);

template <class T>
void LoadLocal(Ref<T>& record) {  // it stays as it is where nothing readable is saved
  LoadLocal(T::SAVE_DATA_NAME, CodecOf<Ref<T>>::value, &record);
}
template <class T>
Ref<T> LoadLocal() {
  Ref<T> record = New<T>();
  LoadLocal(record);
  return record;
}
template <class T>
void SaveLocal(const Ref<T>& record) {  // what goes wrong is logged
  SaveLocal(T::SAVE_DATA_NAME, CodecOf<Ref<T>>::value, &record);
}

}  // namespace velden
