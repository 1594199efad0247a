// Brings one folder on the device in step with what the download host publishes. It shows nothing itself.
#pragma once
#include "engine/objects/world.h"
#include "storage/download/download_error.h"
#include "storage/download/download_lists.h"
#include "storage/download/download_settings.h"

namespace velden {

class DataDownloadManager : public Component, public DownloadLists {
 public:
  static constexpr int RequestMax = 8;  // transfers at once

  void SetSetting(Ref<DownloadSetting> setting);

  // To be called one after the other. False: there was an error.
  TaskOf<bool> FetchListInfo();  // what is published now: downloadListInfo
  TaskOf<bool> FetchList();      // its files
  // On a worker thread: reads the lists, deletes files that are no longer published, and chooses which to fetch. With
  // `onlyThese` it looks only at these, and all others stay. With `checksDigests` it compares the files' digests, too.
  TaskOf<bool> PlanDownload(Array<String> onlyThese = nullptr, bool checksDigests = false);
  TaskOf<bool> Download(Action<> eachFrame = {});  // fetches the chosen files, then verifies the whole set
  // After an error: files that have already come aren't fetched again. If another set has been published meanwhile, it
  // replaces this one, whose files may be gone. False: there was an error.
  TaskOf<bool> ChooseFilesAgain(Array<String> onlyThese = nullptr);

  // The same steps one by one, without waiting; DownloadLists has more of them.
  bool LoadDownloadList(bool keepsError);
  bool ChooseFiles(bool checksDigests);  // true: there is something to fetch
  void ClearFilesToFetch() { filesToFetch = List<Ref<ListedFile>>::Empty(); }

  std::uint64_t GetDownloadSize() const;  // bytes still to be fetched
  void InitProgress();
  std::int32_t fileCount = 0, fetchedCount = 0;  // both -1: there was nothing to fetch

  // The first error since the last clear.
  bool IsError() const { return bool(errorInfo); }
  const Ref<DownloadError>& GetErrorInfo() const { return errorInfo; }
  void ClearError() { errorInfo = nullptr; }
  void DeleteBadFiles();  // those of the wrong size

  Ref<ListedFile> FindListedFile(const String& name) const;

  Ref<DownloadSetting> setting;
  Ref<DownloadListInfo> downloadListInfo = New<DownloadListInfo>();

 private:
  // Of a failed GET: `other`, unless it timed out.
  static DownloadErrorCode CodeOf(std::int32_t status, DownloadErrorCode other);
  void SetErrorInfo(const Ref<ListedFile>& file, DownloadErrorCode code, DownloadStage place);
  bool AcceptList(DownloadErrorCode code);  // false: it is an error, which is kept
  void MakeFolder();

  // A run (download_run.cpp).
  Task DownloadFiles(Action<> eachFrame);
  Task FinishWriting();
  Task DownloadFile(Ref<ListedFile> file);
  void OnRequestFinished(const Ref<ListedFile>& file, std::string body);
  Task RecordWritten();
  Task ProveWhole();

  Ref<DownloadError> errorInfo;
  FileMap writtenFiles = FileMap::Empty();  // verified, and not in the local list yet
  List<String> badFiles = List<String>::Empty();
  struct Transfers;
  std::int32_t _filesToWrite = 0;                            // files that have come and aren't written yet
  std::size_t _bytesToWrite = 0;                             // of these files
  static constinit Global<std::int32_t> _filesBeingWritten;  // by all managers together
};

}  // namespace velden
