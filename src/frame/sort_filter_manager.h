// How each list was last sorted and filtered.
#pragma once
#include "frame/singleton.h"
#include "storage/local_records.h"

namespace velden {

class SortFilterManager : public SingletonSceneComponent<SortFilterManager> {
 public:
  using TYPE = SortFilterManager_TYPE;
  void Load() { _sortFilterLocalData.Load(); }
  void Init() override { Load(); }

 private:
  SortFilterLocalData _sortFilterLocalData;
};

}  // namespace velden
