// One run of a DataDownloadManager: eight files at a time, each written and digested beside the frames.
#include <filesystem>

#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/platform/worker.h"
#include "engine/values/md5.h"
#include "net/web_request_manager.h"
#include "storage/download/data_download_manager.h"

namespace velden {

constinit Global<std::int32_t> DataDownloadManager::_threadCount;

// A body that isn't what was published never becomes a file.
static bool CheckCRCAndWriteFile(const String& path, const std::string& body, const String& crc) {
  if (crc.view() != DigestText(body)) return false;
  std::error_code error;
  std::filesystem::create_directories(std::filesystem::path(path.str()).parent_path(), error);
  return ReplaceFile(path, body);
}

Task DataDownloadManager::DownloadFiles() {
  auto isFree = [](const Slot& slot) { return !slot || slot->IsDone() || slot->IsError; };
  auto noWorkers = [] { return !*_threadCount; };
  std::array<Slot, REQUEST_MAX> slots;
  for (Started& left : std::exchange(_transfers, {})) left.Stop();
  co_await Until(noWorkers);
  for (int next = 0; !isError;) {
    for (Slot& slot : slots) {
      if (next == downloadRequests.Count()) break;
      if (!isFree(slot)) continue;
      slot = New<LoadHandle<DLFileData>>();
      _transfers.push_back(StartTask(DownloadFile(downloadRequests[next++], slot)));
    }
    bool isLast = next == downloadRequests.Count();
    if (!isLast) co_await NextFrame();
    co_await Until(
        [&] { return isError || (isLast ? std::ranges::all_of(slots, isFree) : std::ranges::any_of(slots, isFree)); });
    std::erase_if(_transfers, [](auto& transfer) { return transfer.IsOver(); });
    if (isLast) break;
    co_await Record();
  }
  if (isError)
    for (Started& transfer : _transfers) transfer.Stop();
  co_await Until(noWorkers);
  co_await Record();
  if (isError) co_return;
  if (downloadFileDictionary.Count() > localFileDictionary.Count())
    Fail(nullptr, CODE::REDOWNLOAD_MAX, setting->RequestFinishedPlace());
  else
    state.Change(State::CompleteCheck);
}

Task DataDownloadManager::DownloadFile(Ref<DLFileData> file, Slot slot) {
  String url = Format("{0}{1}/{2}", setting->DownloadRootURL(), downloadListInfo->listver, file->File);
  return WebRequestManager::RequestBytes(
      url, [this, file, slot](const std::string& body) { OnRequestFinished(file, slot, body); }, false,
      [this, slot](std::int64_t status) {
        slot->IsError = true;
        slot->ErrorCode = status;
        SetErrorInfo(nullptr, CODE::SERVER_ACCESS, setting->RequestFinishedPlace());
      });
}

void DataDownloadManager::OnRequestFinished(const Ref<DLFileData>& file, const Slot& slot, const std::string& body) {
  if (body.size() != static_cast<std::size_t>(file->DataSize)) {
    SetErrorInfo(file, CODE::FILE_SIZE, setting->RequestFinishedPlace());
    downloadList.Add(file);
    mErrorFileList.Add(file->File);
    Log::Debug("Download Fail file=" + file->File);
    slot->SetAsset(file);
    return;
  }
  ++*_threadCount;
  auto finish = Guard(this, [this, file, slot](bool isWritten) {
    if (isWritten) {
      requestWriteDlFileList[file->File] = file;
      slot->SetAsset(file);
    } else {
      Fail(file, CODE::FILE_WRITE, PLACE::DLMANAGER_ONREQUESTCALLBACK);
      slot->IsError = true;
    }
  });
  Worker::Run(
      [path = root + file->File, body, crc = file->CRC] {
        try {
          return CheckCRCAndWriteFile(path, body, crc);
        } catch (const std::exception&) {
          return false;
        }
      },
      [finish](bool isWritten) mutable {
        --*_threadCount;  // also when the manager has gone
        finish(isWritten);
      });
}

// A file counts once the local list has it: an interrupted download goes on from there.
Task DataDownloadManager::Record() {
  auto written = std::exchange(requestWriteDlFileList, FileMap::Empty());
  for (auto& [name, file] : written) {
    localFileDictionary[name] = file;
    downloadNum = std::max(downloadNum, totalFileNum + localFileDictionary.Count() - downloadFileDictionary.Count());
    int attempts = 1;
    while (!AppendToLocalList(*file) && attempts++ < 10) co_await NextFrame();
    if (attempts > 10) Fail(file, CODE::FILE_WRITE, setting->RequestFinishedPlace());
  }
}

Task DataDownloadManager::CompleteCheck() {
  if (downloadFileDictionary.Count() && setting->UseCompleteHashCheck()) {
    String digest = co_await Worker::Run([lists = DownloadLists(*this)] { return lists.DigestOfAll(); });
    if (digest != downloadListInfo->hash)
      co_return Fail(nullptr, CODE::FILE_TOTAL_CRC, PLACE::DLMANAGER_ONLISTREQUESTCALLBACK);
  }
  state.Change(State::Completed);
}

void DataDownloadManager::Complete() {
  if (downloadFileDictionary.Count() && setting->UseCompleteHashCheck()) {
    try {
      setting->SaveHash(downloadListInfo->hash, Platform::Current().appVersion, downloadListInfo->listver);
    } catch (const std::exception& error) {
      Log::Debug(error.what());
      return Fail(nullptr, CODE::FILE_WRITE, setting->MainPlace());
    }
    SaveLocalList();
  }
  std::error_code ignored;
  for (const char* name : {ListFileName, HashCheckFileName}) std::filesystem::remove((root + name).str(), ignored);
  state.Change(State::Finish);
}

}  // namespace velden
