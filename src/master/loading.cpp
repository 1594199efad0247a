#include "master/loading.h"

#include <fcntl.h>
#include <msgpuck.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>

#include "basics/define.h"
#include "engine/objects/component.h"
#include "engine/objects/log.h"
#include "engine/objects/world.h"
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

constinit Global<std::string> fileBuffer;  // one for all tables, so that its memory is allocated once

void ReadWhole(const std::string& path, std::string& bytes) {
  int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  if (file < 0) throw std::system_error(errno, std::generic_category(), path);
  struct stat status;
  std::size_t size = fstat(file, &status) == 0 && S_ISREG(status.st_mode) ? std::size_t(status.st_size) : 0, read = 0;
  bytes.resize(size);
  while (read < size) {
    ssize_t got = ::read(file, bytes.data() + read, size - read);
    if (got <= 0) break;
    read += static_cast<std::size_t>(got);
  }
  close(file);
  if (read < size || !S_ISREG(status.st_mode)) throw std::runtime_error(path + " can't be read to its end");
}

// What stands in a file of the wrong form, for whoever has to find out why.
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
  if (from == ContentSource::SHIPPED) {
    std::string path = TableFolders::ShippedTablesPath().str() + file;
    std::string shipped;
    try {
      shipped = co_await Worker::Run([path] {
        std::string read;
        ReadWhole(path, read);
        return read;
      });
    } catch (const std::exception&) {
      Log::Warning("LoadTable failed : " + name);
      co_return;
    }
    Log::Debug(name + " is finish load.");
    DecodeInto(table, file, shipped);
    co_return;
  }
  std::string& bytes = *fileBuffer;
  bytes.clear();
  if (from == ContentSource::DOWNLOADED) {
    try {
      ReadWhole(TableFolders::DownloadedTablesPath().str() + file, bytes);
    } catch (const std::exception& error) {
      bytes.clear();
      NoteDamagedDownload();
      std::string text = file + "   LoadType.DEFAULT";
      ReportMasterError(FreeLogKind::ERROR_MASTER_COULD_NOT_READ, "Could not read file!!:" + text);
      Log::Error("※Could not read file!!※: " + text);
      Log::Error(error.what());
    }
  }
  DecodeInto(table, file, bytes);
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
