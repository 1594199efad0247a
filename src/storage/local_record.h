// Records in files of their own, in LocalSaveManager::SavePath(), as their SAVE_DATA_NAME says. What goes wrong is
// logged, and leaves the record or the file as it was.
#pragma once
#include "net/codec/codec.h"

namespace velden {

Ref<void> ReadLocalRecord(const String& name, const Codec& codec);  // null: nothing readable is there
bool WriteLocalRecord(const String& name, const Codec& codec, const Ref<void>& record);  // false: it can't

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
Ref<T> LoadLocal() {  // a new one where nothing readable is there
  auto record = New<T>();
  LoadLocal(*record);
  return record;
}
template <class T>
bool SaveLocal(const T& record) {  // false: it isn't saved. Whoever sets an option is told so.
  return WriteLocalRecord(T::SAVE_DATA_NAME, CodecOf<Ref<T>>::value, New<T>(record));
}
template <class T>
bool SaveLocal(const Ref<T>& record) {
  return WriteLocalRecord(T::SAVE_DATA_NAME, CodecOf<Ref<T>>::value, record);
}

}  // namespace velden
