// One run of a DataDownloadManager: eight transfers at a time, and the files hashed and written on worker threads.
#include <deque>
#include <filesystem>

#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/platform/worker.h"
#include "engine/values/md5.h"
#include "net/web_request_manager.h"
#include "storage/download/data_download_manager.h"

namespace velden {

constinit Global<std::int32_t> DataDownloadManager::_filesBeingWritten;

// A body that isn't what was published never becomes a file.
static DownloadErrorCode WriteIfWhole(const String& path, const std::string& body, const String& digest) {
  using enum DownloadErrorCode;
  if (digest.view() != DigestText(body)) return FILE_DIGEST;
  if (ReplaceFile(path, body)) return NO_ERROR;
  std::error_code ignored;  // its folder may be missing
  std::filesystem::create_directories(std::filesystem::path(path.str()).parent_path(), ignored);
  return ReplaceFile(path, body) ? NO_ERROR : FILE_WRITE;
}

TaskOf<bool> DataDownloadManager::Download(Action<> eachFrame) {
  ClearError();
  if (localFiles.Count() < publishedFiles.Count())
    co_await DownloadFiles(std::move(eachFrame));
  else
    fileCount = fetchedCount = -1;
  if (!IsError()) co_await ProveWhole();
  co_return !IsError();
}

// The transfers of one run. They end with it.
struct DataDownloadManager::Transfers {
  struct Transfer {
    StartedTask task;
    std::size_t size;
  };
  DataDownloadManager& manager;
  std::deque<Ref<ListedFile>> waiting;
  std::vector<Transfer> underWay{};

  ~Transfers() {
    for (Transfer& transfer : underWay) transfer.task.Stop();
  }
  bool AreOver() const {
    return waiting.empty() && std::ranges::all_of(underWay, [](auto& transfer) { return transfer.task.IsOver(); });
  }
  // Asks for more files than are transferred at once, so that small ones needn't wait for a frame. Files that wait to
  // be written count too, so that a slow disk doesn't fill the memory.
  void BeginMore() {
    constexpr std::size_t Ahead = 16 * RequestMax, BytesAhead = 32 << 20;
    std::erase_if(underWay, [](auto& transfer) { return transfer.task.IsOver(); });
    std::size_t bytes = manager._bytesToWrite;
    for (Transfer& transfer : underWay) bytes += transfer.size;
    for (; !waiting.empty() && underWay.size() < Ahead && bytes < BytesAhead; waiting.pop_front()) {
      auto size = static_cast<std::size_t>(waiting.front()->DataSize);
      underWay.push_back({manager.StartTask(manager.DownloadFile(waiting.front())), size});
      bytes += size;
    }
  }
};

Task DataDownloadManager::DownloadFiles(Action<> eachFrame) {
  co_await FinishWriting();  // of an earlier run, maybe of the same files
  {
    Transfers transfers{*this, std::deque(filesToFetch.data(), filesToFetch.dataEnd())};
    ClearFilesToFetch();
    while (!IsError() && (_filesToWrite || !transfers.AreOver())) {
      transfers.BeginMore();
      co_await NextFrame();
      co_await RecordWritten();
      if (eachFrame) eachFrame();
    }
  }
  co_await FinishWriting();
  if (!IsError() && publishedFiles.Count() > localFiles.Count())
    SetErrorInfo(nullptr, DownloadErrorCode::REDOWNLOAD_MAX, setting->RequestFinishedPlace());
}

// Waits until the files that have arrived are written and recorded.
Task DataDownloadManager::FinishWriting() {
  while (*_filesBeingWritten) co_await NextFrame();
  co_await RecordWritten();
}

Task DataDownloadManager::DownloadFile(Ref<ListedFile> file) {
  String url = Format("{0}{1}/{2}", setting->DownloadRootURL(), downloadListInfo->listver, file->File);
  auto answer = co_await WebRequestManager::FetchFile(url, static_cast<std::size_t>(file->DataSize));
  if (answer)
    OnRequestFinished(file, std::move(answer.bytes));
  else
    SetErrorInfo(nullptr, CodeOf(answer.status, DownloadErrorCode::SERVER_ACCESS), setting->RequestFinishedPlace());
}

void DataDownloadManager::OnRequestFinished(const Ref<ListedFile>& file, std::string body) {
  if (body.size() != static_cast<std::size_t>(file->DataSize)) {
    SetErrorInfo(file, DownloadErrorCode::FILE_SIZE, setting->RequestFinishedPlace());
    badFiles.Add(file->File);
    return Log::Debug("Download Fail file=" + file->File);
  }
  ++_filesToWrite;
  _bytesToWrite += body.size();
  ++*_filesBeingWritten;
  auto finish = Guard(this, [this, file, size = body.size()](DownloadErrorCode code) {
    --_filesToWrite;
    _bytesToWrite -= size;
    if (code == DownloadErrorCode::NO_ERROR)
      writtenFiles[file->File] = file;
    else
      SetErrorInfo(file, code, DownloadStage::ASSET_FILE);
  });
  Worker::Run([path = root + file->File, body = std::move(body),
               digest = file->Digest] { return WriteIfWhole(path, body, digest); },
              [finish](DownloadErrorCode code) mutable {
                --*_filesBeingWritten;  // even if the manager is gone
                finish(code);
              });
}

// A file counts once the local list has it: an interrupted download goes on from there.
Task DataDownloadManager::RecordWritten() {
  if (!writtenFiles.Count()) co_return;
  auto written = std::exchange(writtenFiles, FileMap::Empty());
  for (auto& [name, file] : written) localFiles[name] = file;
  fetchedCount = std::max(fetchedCount, fileCount + localFiles.Count() - publishedFiles.Count());
  for (int attempts = 1; !AppendToLocalList(written); ++attempts) {
    if (attempts == 10)
      co_return SetErrorInfo(written.begin()->Value, DownloadErrorCode::FILE_WRITE, setting->RequestFinishedPlace());
    co_await NextFrame();
  }
}

Task DataDownloadManager::ProveWhole() {
  if (publishedFiles.Count() && setting->IsProvenAsWhole()) {
    bool isComplete = co_await Worker::Run([lists = DownloadLists(*this), hash = downloadListInfo->hash] {
      if (lists.WriteHashCheckFile() != hash) return false;
      lists.SaveLocalList();
      return true;
    });
    if (!isComplete) co_return SetErrorInfo(nullptr, DownloadErrorCode::TOTAL_DIGEST, DownloadStage::ASSET_LIST);
    try {
      setting->SaveHash(downloadListInfo->hash, Platform::Current().appVersion, downloadListInfo->listver);
    } catch (const std::exception& error) {
      Log::Debug(error.what());
      co_return SetErrorInfo(nullptr, DownloadErrorCode::FILE_WRITE, setting->MainPlace());
    }
  }
  std::error_code ignored;
  for (const char* name : {ListFileName, InfoHashCheckFileName}) std::filesystem::remove((root + name).str(), ignored);
}

}  // namespace velden
