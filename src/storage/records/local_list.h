// A list in a file of its own, read when its manager is made. Two managers of one file don't know of each other: the
// last one to save wins. A damaged file counts as none; a failed save is only logged.
#pragma once
#include "engine/objects/log.h"
#include "net/codec/codec.h"

namespace velden {

std::string ReadLocalList(const String& name, const String& path);  // either may be empty: the manager's own
void WriteLocalList(const String& name, const String& path, const std::string& bytes);

template <class Record, class Entry, List<Ref<Entry>> Record::* Entries>
class LocalListFile {
 public:
  Ref<Record> LocalData;

  void Init() {
    LocalData = New<Record>();
    (*LocalData).*Entries = List<Ref<Entry>>::Empty();
  }
  void Load(const String& loadName = "", const String& loadPath = "") {
    std::string bytes =
        ReadLocalList(loadName.IsNullOrEmpty() ? _saveName : loadName, loadPath.IsNullOrEmpty() ? _savePath : loadPath);
    if (bytes.empty()) return;
    try {
      if (auto loaded = Decode<Record>(bytes)) LocalData = loaded;
    } catch (const BrokenData& error) {
      Log::Debug(error.what());
    }
    auto& entries = (*LocalData).*Entries;
    if (entries.IsNull()) entries = List<Ref<Entry>>::Empty();
    entries.RemoveAll([](auto& entry) { return !entry; });
  }
  void Save(const Ref<Record>& saveData = nullptr) const {
    WriteLocalList(_saveName, _savePath, Encode(saveData ? saveData : LocalData));
  }

 protected:
  LocalListFile(const char* defaultName, const String& saveName, const String& savePath)
      : _saveName(saveName.IsNullOrEmpty() ? defaultName : saveName), _savePath(savePath) {
    Init();
    Load();
  }
  template <class Match>
  Ref<Entry> Find(Match match) const {  // null: none
    if (!LocalData || ((*LocalData).*Entries).IsNull()) return nullptr;
    auto found = ((*LocalData).*Entries).Find(match);
    return found ? *found : nullptr;
  }
  void Add(const Ref<Entry>& entry) {
    if (!entry) return;
    auto& entries = (*LocalData).*Entries;
    if (entries.IsNull()) entries = List<Ref<Entry>>::Empty();
    entries.Add(entry);
    Save();
  }
  template <class Match>
  bool Remove(Match match) const {  // the first; it isn't saved yet
    Ref<Entry> found = Find(match);
    return found && ((*LocalData).*Entries).Remove(found);
  }

 private:
  String _saveName, _savePath;
};

}  // namespace velden
