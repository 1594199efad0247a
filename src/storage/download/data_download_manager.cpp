#include "storage/download/data_download_manager.h"

#include <filesystem>

#include "engine/platform/files.h"
#include "engine/platform/worker.h"
#include "net/http_status.h"
#include "net/web_request_manager.h"

namespace velden {

void DataDownloadManager::SetSetting(Ref<DownloadSetting> newSetting) {
  setting = std::move(newSetting);
  MakeFolder();
}

void DataDownloadManager::MakeFolder() {
  root = setting->SaveRootPath();
  std::error_code ignored;  // a failure shows when files are written
  std::filesystem::create_directories(root.str(), ignored);
}

// ---- the lists

TaskOf<bool> DataDownloadManager::FetchListInfo() {
  MakeFolder();  // a developer's connection may have been chosen since
  auto file = co_await WebRequestManager::FetchFile(setting->DownloadRootURL() + InfoFileName);
  auto info = New<DownloadListInfo>();
  try {
    if (file) info = DownloadListInfo::CreateFromJSON(file.bytes);
  } catch (const std::exception& error) {  // some networks answer with a page of their own
    Log::Debug(error.what());
  }
  if (info->IsInvalid())
    SetErrorInfo(nullptr, CodeOf(file.status, DownloadErrorCode::NO_LIST_INFO), setting->ListFinishedPlace());
  if (IsError()) co_return false;
  downloadListInfo = info;
  setting->SetVersion(info->listver);
  co_return true;
}

TaskOf<bool> DataDownloadManager::FetchList() {
  String url = Format("{0}{1}/{2}", setting->DownloadRootURL(), downloadListInfo->listver, ListFileName);
  auto list = co_await WebRequestManager::FetchFile(url);
  if (!list) SetErrorInfo(nullptr, CodeOf(list.status, DownloadErrorCode::NO_LIST_INFO), setting->MainPlace());
  if (IsError()) co_return false;
  DownloadErrorCode code = co_await Worker::Run([path = root + ListFileName, list = std::move(list.bytes)] {
    if (ReplaceFile(path, list)) return DownloadErrorCode::NO_ERROR;
    return ReplaceFile(path, "") ? DownloadErrorCode::FILE_WRITE
                                 : DownloadErrorCode::FILE_OPEN;  // no room, or no access
  });
  if (code != DownloadErrorCode::NO_ERROR) SetErrorInfo(nullptr, code, setting->ListFinishedPlace());
  co_return !IsError();
}

TaskOf<bool> DataDownloadManager::PlanDownload(Array<String> onlyThese, bool checksDigests) {
  co_await FinishWriting();
  auto code = New<DownloadErrorCode>(DownloadErrorCode::NO_ERROR);
  static_cast<DownloadLists&>(*this) = co_await Worker::Run([=, lists = DownloadLists(*this)]() mutable {
    *code = lists.ReadDownloadList();
    if (*code != DownloadErrorCode::NO_ERROR) return lists;
    onlyThese.IsNull() ? lists.DeleteUnlistedFiles() : lists.WantOnly(onlyThese);
    lists.LoadLocalList();
    lists.CompareWithPublished(checksDigests, true);
    lists.SaveLocalList();
    return lists;
  });
  InitProgress();
  co_return AcceptList(*code);
}

TaskOf<bool> DataDownloadManager::ChooseFilesAgain(Array<String> onlyThese) {
  String hash = downloadListInfo->hash;
  if (!co_await FetchListInfo()) co_return false;
  if (downloadListInfo->hash != hash) {
    if (co_await FetchList() && co_await PlanDownload(onlyThese)) co_return true;
    downloadListInfo = New<DownloadListInfo>();  // the next try loads them
    co_return false;
  }
  co_await FinishWriting();
  static_cast<DownloadLists&>(*this) = co_await Worker::Run([lists = DownloadLists(*this)]() mutable {
    lists.CompareWithPublished(false, true);
    lists.SaveLocalList();
    return lists;
  });
  co_return true;
}

bool DataDownloadManager::LoadDownloadList(bool keepsError) {
  DownloadErrorCode code = ReadDownloadList();
  return keepsError ? AcceptList(code) : code == DownloadErrorCode::NO_ERROR;
}

bool DataDownloadManager::AcceptList(DownloadErrorCode code) {
  if (code == DownloadErrorCode::NO_ERROR) return true;
  SetErrorInfo(nullptr, code,
               code == DownloadErrorCode::LIST_NOT_OPENED ? DownloadStage::ASSETS : setting->MainPlace());
  return false;
}

bool DataDownloadManager::ChooseFiles(bool checksDigests) {
  bool isAllCurrent = CompareWithPublished(checksDigests, true);
  SaveLocalList();
  return !isAllCurrent;
}

Ref<ListedFile> DataDownloadManager::FindListedFile(const String& name) const {
  auto* found = publishedFiles.Find(name);
  return found ? *found : nullptr;
}

std::uint64_t DataDownloadManager::GetDownloadSize() const {
  std::uint64_t size = 0;
  for (auto& file : filesToFetch) size += static_cast<std::uint64_t>(file->DataSize);
  return size;
}

void DataDownloadManager::InitProgress() {
  fileCount = filesToFetch.Count();
  fetchedCount = 0;
}

// ---- errors

DownloadErrorCode DataDownloadManager::CodeOf(std::int32_t status, DownloadErrorCode other) {
  return status == HttpStatus::RequestTimeout ? DownloadErrorCode::CONNECTION_TIMEOUT : other;
}

void DataDownloadManager::SetErrorInfo(const Ref<ListedFile>& file, DownloadErrorCode code, DownloadStage place) {
  if (!errorInfo) errorInfo = DownloadError::Of(file, code, place);
}

void DataDownloadManager::DeleteBadFiles() {
  std::error_code ignored;
  for (auto& name : badFiles) std::filesystem::remove((root + name).str(), ignored);
  badFiles.Clear();
}

}  // namespace velden
