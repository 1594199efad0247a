// Emblems that the player has not looked at yet.
// TODO: note newly granted emblems, tell whether there are any, and save the marks.
#pragma once
#include "storage/local_record.h"
#include "storage/records/home_records.h"

namespace velden {

class EmblemNewNotifyManager {
 public:
  EmblemNewNotifyManager() { Load(); }
  void Load() { _localData = LoadLocal<EmblemNewNotifyLocalData>(); }

 private:
  Ref<EmblemNewNotifyLocalData> _localData;
};

}  // namespace velden
