// Records with a file each: SAVE_DATA_NAME in LocalSaveManager::SavePath(). A failure is logged, and leaves the record
// or the file as it was.
#pragma once
#include "net/codec/codec.h"

namespace velden {

Ref<void> ReadLocalRecord(const String& name, const Codec& codec);  // null: there is no readable file
bool WriteLocalRecord(const String& name, const Codec& codec, const Ref<void>& record);  // false: it failed

template <class T>
void LoadLocal(T& record) {
  if (Ref<void> loaded = ReadLocalRecord(T::SAVE_DATA_NAME, CodecOf<Ref<T>>::value))
    record = *static_cast<T*>(loaded.get());
}
template <class T>
void LoadLocal(Ref<T>& record) {
  LoadLocal(*record);
}
template <class T>
Ref<T> LoadLocal() {  // a new one if there is no readable file
  auto record = New<T>();
  LoadLocal(*record);
  return record;
}
template <class T>
bool SaveLocal(const T& record) {  // false: it failed. A player who sets an option is told so.
  return WriteLocalRecord(T::SAVE_DATA_NAME, CodecOf<Ref<T>>::value, New<T>(record));
}
template <class T>
bool SaveLocal(const Ref<T>& record) {
  return WriteLocalRecord(T::SAVE_DATA_NAME, CodecOf<Ref<T>>::value, record);
}

}  // namespace velden
