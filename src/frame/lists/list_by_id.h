#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

template <class T>
struct EntryWithId {
  T object{};
  String id;
};

// What a talk script has loaded by name. These lists are short and keep their order.
template <class T>
struct ListById {
  using Entry = Ref<EntryWithId<T>>;
  List<Entry> list = List<Entry>::Empty();

  T FindById(const String& id) const {  // T() where there is none
    Entry found = FindEntry(id);
    return found ? found->object : T{};
  }
  Entry FindEntry(const String& id) const {
    Entry* found = list.Find([&](const Entry& entry) { return entry->id == id; });
    return found ? *found : nullptr;
  }
  bool Contains(const String& id) const { return bool(FindEntry(id)); }
  void Add(const Entry& entry) const {  // a known id keeps its place in the list and gets the new object
    if (Entry known = FindEntry(entry->id))
      known->object = entry->object;
    else
      list.Add(entry);
  }
  void Remove(const Entry& entry) const { list.Remove(entry); }  // exactly this entry
  void Clear() const { list.Clear(); }
};

}  // namespace velden
