// Remembers which emblems the player has seen in his list, so that the others carry a new mark.
#pragma once
#include "storage/local_record.h"
#include "storage/records/home_records.h"

namespace velden {

class SeenEmblems {
 public:
  SeenEmblems() { Load(); }
  void Load() {
    _saveData = LoadLocal<EmblemNewNotifyLocalData>();
    if (_saveData->EmblemIdList.IsNull()) _saveData->EmblemIdList = List<String>::Empty();
  }
  void Save() const { SaveLocal(_saveData); }

  bool IsNew(const String& id) const { return !_saveData->EmblemIdList.Contains(id); }
  void MarkAsSeen(const String& id) {  // without Save, the next Load forgets it
    if (IsNew(id)) _saveData->EmblemIdList.Add(id);
  }

 private:
  Ref<EmblemNewNotifyLocalData> _saveData;
};

}  // namespace velden
