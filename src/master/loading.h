// Fills tables from their files, downloaded or shipped:
//
//   co_await MasterLoading::ParallelMasterLoad(this, MasterLoading::MstDataLoads<MasterRider, MasterTavrin>());
#pragma once
#include "engine/objects/task.h"
#include "engine/values/string.h"

namespace velden {

// A part of WebRequestManager, which says whether the downloaded files are read or the shipped ones.
struct MasterLoading {
  // A file that can't be read leaves its table empty and raises IsMasterError.
  static Task MstDataLoad(String tableName);
  template <class... T>
  static Tasks MstDataLoads() {
    return Tasks(MstDataLoad((T::Instance(), T::TableName))...);
  }

  // Downloaded tables are all there when the call returns: no frame passes.
  static Task ParallelMasterLoad(Ptr<Component> owner, Tasks tasks);  // the last table first
  static Task ParallelLoad(Ptr<Component> owner, Tasks tasks);
  static Task OrderLoad(Tasks tasks);
};

struct MasterDataUtility {
  static String GetMasterDLPath();         // ends in a slash
  static String GetMasterStreamingPath();  // of the set for the tutorial that comes with the app
  static void DeleteDLMaster();            // throws where a file can't be removed
};

}  // namespace velden
