// One run of a DataDownloadManager: eight transfers at a time, and the files hashed and written on worker threads.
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
static DLErrorInfo_ERROR_CODE CheckCRCAndWriteFile(const String& path, const std::string& body, const String& crc) {
  using enum DLErrorInfo_ERROR_CODE;
  if (crc.view() != DigestText(body)) return FILE_CRC;
  if (ReplaceFile(path, body)) return NO_ERROR;
  std::error_code ignored;  // its folder may be missing
  std::filesystem::create_directories(std::filesystem::path(path.str()).parent_path(), ignored);
  return ReplaceFile(path, body) ? NO_ERROR : FILE_WRITE;
}

Task DataDownloadManager::DownloadFiles() {
  co_await EndTransfers();  // of an earlier run, maybe of the same files
  _remaining = downloadRequests.Count();
  while (!isError && (_remaining || _writing || !_transfers.empty())) {
    co_await NextFrame();
    co_await Record();
  }
  bool hasFailed = isError;  // whoever drives it may clear the error meanwhile
  co_await EndTransfers();
  if (hasFailed || isError) co_return;
  if (downloadFileDictionary.Count() > localFileDictionary.Count())
    Fail(nullptr, CODE::REDOWNLOAD_MAX, setting->RequestFinishedPlace());
  else
    state.Change(State::CompleteCheck);
}

// Stops the transfers, and waits until the files that have arrived are written and recorded.
Task DataDownloadManager::EndTransfers() {
  _remaining = 0;
  for (Transfer& transfer : std::exchange(_transfers, {})) transfer.task.Stop();
  while (*_threadCount) co_await NextFrame();
  co_await Record();
}

// Asks for more files than travel at once, so that small ones needn't wait for a frame. What waits to be written counts
// too: a slow disk fills no memory.
void DataDownloadManager::LateUpdate() {
  constexpr std::size_t Ahead = 16 * REQUEST_MAX, BytesAhead = 32 << 20;
  std::size_t bytes = _bytesToWrite;
  std::erase_if(_transfers, [](auto& transfer) { return transfer.task.IsOver(); });
  for (Transfer& transfer : _transfers) bytes += transfer.size;
  while (_remaining && !isError && _transfers.size() < Ahead && bytes < BytesAhead) {
    Ref<DLFileData> file = downloadRequests[downloadRequests.Count() - _remaining--];
    _transfers.push_back({StartTask(DownloadFile(file)), static_cast<std::size_t>(file->DataSize)});
    bytes += _transfers.back().size;
  }
}

Task DataDownloadManager::DownloadFile(Ref<DLFileData> file) {
  String url = Format("{0}{1}/{2}", setting->DownloadRootURL(), downloadListInfo->listver, file->File);
  auto answer = co_await WebRequestManager::Get(url, static_cast<std::size_t>(file->DataSize));
  if (answer)
    OnRequestFinished(file, std::move(answer.bytes));
  else
    SetErrorInfo(nullptr, CodeOf(answer.status, CODE::SERVER_ACCESS), setting->RequestFinishedPlace());
}

void DataDownloadManager::OnRequestFinished(const Ref<DLFileData>& file, std::string body) {
  if (body.size() != static_cast<std::size_t>(file->DataSize)) {
    SetErrorInfo(file, CODE::FILE_SIZE, setting->RequestFinishedPlace());
    downloadList.Add(file);
    mErrorFileList.Add(file->File);
    return Log::Debug("Download Fail file=" + file->File);
  }
  ++_writing;
  _bytesToWrite += body.size();
  ++*_threadCount;
  auto finish = Guard(this, [this, file, size = body.size()](CODE code) {
    --_writing;
    _bytesToWrite -= size;
    if (code == CODE::NO_ERROR)
      requestWriteDlFileList[file->File] = file;
    else
      Fail(file, code, PLACE::DLMANAGER_ONREQUESTCALLBACK);
  });
  Worker::Run([path = root + file->File, body = std::move(body),
               crc = file->CRC] { return CheckCRCAndWriteFile(path, body, crc); },
              [finish](CODE code) mutable {
                --*_threadCount;  // also when the manager has gone
                finish(code);
              });
}

// A file counts once the local list has it: an interrupted download goes on from there.
Task DataDownloadManager::Record() {
  if (!requestWriteDlFileList.Count()) co_return;
  auto written = std::exchange(requestWriteDlFileList, FileMap::Empty());
  for (auto& [name, file] : written) localFileDictionary[name] = file;
  downloadNum = std::max(downloadNum, totalFileNum + localFileDictionary.Count() - downloadFileDictionary.Count());
  for (int attempts = 1; !AppendToLocalList(written); ++attempts) {
    if (attempts == 10) co_return Fail(written.begin()->Value, CODE::FILE_WRITE, setting->RequestFinishedPlace());
    co_await NextFrame();
  }
}

Task DataDownloadManager::CompleteCheck() {
  if (downloadFileDictionary.Count() && setting->UseCompleteHashCheck()) {
    bool isComplete = co_await Worker::Run([lists = DownloadLists(*this), hash = downloadListInfo->hash] {
      if (lists.DigestOfAll() != hash) return false;
      lists.SaveLocalList();
      return true;
    });
    if (!isComplete) co_return Fail(nullptr, CODE::FILE_TOTAL_CRC, PLACE::DLMANAGER_ONLISTREQUESTCALLBACK);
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
  }
  std::error_code ignored;
  for (const char* name : {ListFileName, InfoHashCheckFileName}) std::filesystem::remove((root + name).str(), ignored);
  state.Change(State::Finish);
}

}  // namespace velden
