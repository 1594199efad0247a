// Fills tables from their files, downloaded or shipped:
//
//   co_await MasterLoading::LoadTables(this, MasterLoading::LoadTasksOf<MasterRider, MasterTavrin>());
#pragma once
#include "engine/objects/task.h"
#include "engine/objects/world.h"
#include "engine/values/door.h"
#include "engine/values/string.h"

namespace velden {

enum class ContentSource : std::int32_t;

inline constinit Door<void()> NoteDamagedDownload;  // called when a downloaded file can't be read

struct MasterLoading {
  static constinit Global<ContentSource> source;  // the downloaded files, or the shipped ones
  static constinit Global<bool> hasErrors;        // a row was missing or damaged; the loading screen tells the player

  // A file that can't be read leaves its table empty and raises `hasErrors`.
  static Task LoadTable(String tableName);
  template <class... T>
  static Tasks LoadTasksOf() {
    return Tasks(LoadTable((T::Instance(), T::TableName))...);
  }

  // Downloaded tables are all there when the call returns: no frame passes.
  static Task LoadTables(Ptr<Component> owner, Tasks tasks);  // the last table first
  static Task LoadTogether(Ptr<Component> owner, Tasks tasks);
  static Task LoadInOrder(Tasks tasks);
};

struct TableFolders {
  static String DownloadedTablesPath();  // ends in a slash
  static String ShippedTablesPath();     // of the set for the tutorial that comes with the app
  static void DeleteDownloadedTables();  // throws if a file can't be removed
};

}  // namespace velden
