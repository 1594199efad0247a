#include "master/loading.h"

#include <msgpuck.h>

#include <filesystem>

#include "basics/define.h"
#include "engine/objects/component.h"
#include "engine/objects/log.h"
#include "engine/objects/world.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/platform/worker.h"
#include "master/report.h"
#include "master/table_define.h"
#include "net/connection.h"
#include "net/log_records.h"
#include "net/web_request_manager.h"

namespace velden {

constinit Global<ContentSource> MasterLoading::source;
constinit Global<bool> MasterLoading::hasErrors;

namespace {

// The contents of a file with the wrong format, for whoever has to find out why.
std::string AsJson(std::string_view bytes) {
  constexpr std::size_t Longest = 1000;
  const char* end = bytes.data();
  if (bytes.empty() || mp_check(&end, bytes.data() + bytes.size())) return "";
  char* text = nullptr;
  std::size_t size = 0;
  FILE* out = open_memstream(&text, &size);
  mp_fprint(out, bytes.data());
  std::fclose(out);
  std::string json(text, std::min(size, Longest));
  std::free(text);
  return json;
}

void DecodeInto(TableBase& table, const std::string& file, std::string_view bytes) {
  Ref<TableRows> rows;
  try {
    rows = TableRows::Decode(table.shape(), bytes);
  } catch (const BrokenData& error) {
    if (*MasterLoading::source == ContentSource::DOWNLOADED) NoteDamagedDownload();
    ReportMasterError(FreeLogKind::ERROR_MASTER_DESERIALIZE, "DeserializeError!!:" + file);
    Log::Error(Format("※DeserializeError!※: {0}: {1}", file, AsJson(bytes)));
    Log::Error(error.what());
  }
  table.TakeRows(rows);
  Log::Debug(Format("{0} is finish all.", table.shape().name));
}

}  // namespace

Task MasterLoading::LoadTable(String tableName) {
  const TableEntry* entry = FindTable(tableName.view());
  if (!entry) throw std::logic_error("there is no table " + tableName.str());
  TableBase& table = entry->Instance();
  std::string name = tableName.str(), file = name + ".pack";
  ContentSource from = *MasterLoading::source;
  std::optional<std::string> bytes;
  if (from == ContentSource::SHIPPED) {
    String path = TableFolders::ShippedTablesPath() + file;
    bytes = co_await Worker::Run([path] { return ReadFile(path); });
    if (!bytes) co_return Log::Warning("LoadTable failed : " + name);
    Log::Debug(name + " is finish load.");
  } else if (from == ContentSource::DOWNLOADED) {
    String path = TableFolders::DownloadedTablesPath() + file;
    bytes = ReadFile(path);
    if (!bytes) {
      NoteDamagedDownload();
      std::string text = file + "   LoadType.DEFAULT";
      ReportMasterError(FreeLogKind::ERROR_MASTER_COULD_NOT_READ, "Could not read file!!:" + text);
      Log::Error("※Could not read file!!※: " + text);
      Log::Error(path + " can't be read");
    }
  }
  DecodeInto(table, file, std::move(bytes).value_or(""));
}

Task MasterLoading::LoadTables(Ptr<Component> owner, Tasks tasks) {
  std::vector<StartedTask> started;
  for (auto task = tasks.end(); task != tasks.begin();) started.push_back(owner->StartTask(std::move(*--task)));
  for (StartedTask& each : started) co_await each;
}

Task MasterLoading::LoadTogether(Ptr<Component> owner, Tasks tasks) { return owner->Together(std::move(tasks)); }

Task MasterLoading::LoadInOrder(Tasks tasks) {
  for (Task& task : tasks) co_await std::move(task);
}

String TableFolders::DownloadedTablesPath() {
  return Format("{0}/{1}/", Platform::Current().paths.persistent, Connection::PrefixedName("DL_Master"));
}
String TableFolders::ShippedTablesPath() { return Platform::Current().paths.shipped + "/Tutorial_Master/"; }

void TableFolders::DeleteDownloadedTables() {
  std::filesystem::path folder = DownloadedTablesPath().str();
  if (!std::filesystem::exists(folder)) return;
  for (auto& entry : std::filesystem::directory_iterator(folder)) std::filesystem::remove_all(entry.path());
}

}  // namespace velden
