// Brings one folder on the device in step with what the download host publishes. Whoever drives it fetches the lists,
// chooses the files, starts the download and watches for errors; it shows nothing itself.
#pragma once
#include "basics/status_manager.h"
#include "engine/objects/world.h"
#include "storage/download/download_error.h"
#include "storage/download/download_lists.h"
#include "storage/download/download_settings.h"

namespace velden {

VELDEN_ENUM(DataDownloadManager_State, Init, Wait, DownloadCheck, DownloadStart, Downloading, CompleteCheck, Completed,
            Finish, Error, ErrorWait)

class DataDownloadManager : public Component, public DownloadLists {
 public:
  using State = DataDownloadManager_State;
  static constexpr int REQUEST_MAX = 8;  // transfers at once

  void SetSetting(Ref<IDataDownloadSetting> setting);

  // One after the other. False: an error came.
  TaskOf<bool> GetDownloadListInfo();  // what is published now: downloadListInfo
  TaskOf<bool> GetDownloadList();      // its files
  // On a worker thread: reads the lists, deletes what is no longer published and chooses what to fetch, of all files or
  // of `onlyThese`, beside which everything stays. With `checkCRC` it reads the files, too.
  TaskOf<bool> LoadLists(Array<String> onlyThese = nullptr, bool checkCRC = false);
  TaskOf<bool> Download(Action<> eachFrame = {});  // what was chosen, and proves the whole
  Task ChooseFilesAgain();                         // after an error: what has come already is not fetched again

  // The same steps, one by one and at once; more of them are in DownloadLists.
  bool LoadDownloadList(bool isSetErrorInfo);
  bool EnqueueDownloadFile(bool checkCRC);  // true: there is something to fetch
  void InitDownloadList() { downloadList = List<Ref<DLFileData>>::Empty(); }

  std::uint64_t GetDownloadSize() const;  // bytes still to be fetched
  void InitProgress();
  std::int32_t totalFileNum = 0, downloadNum = 0;  // both -1: there was nothing to fetch

  void StartDownload() { state.Change(State::DownloadCheck, true); }
  void RestartDownload();
  void StateReset() { state.Change(State::Init); }
  bool IsFinished() const { return state.GetStatus() == State::Finish; }
  bool IsBusy() const;

  // The first error since the last clear.
  bool IsError() const { return isError; }
  const Ref<DLErrorInfo>& GetErrorInfo() const { return errorInfo; }
  void ClearError();
  void DeleteErrorFile();  // those of the wrong size

  Ref<DLFileData> GetDlFileData(const String& name) const;

  Ref<IDataDownloadSetting> setting;
  StatusManager<State> state{State::Init};
  Ref<DLListInfo> downloadListInfo = New<DLListInfo>();

  void Update() override;
  void LateUpdate() override;

 private:
  using PLACE = DLErrorInfo::PLACE;
  using CODE = DLErrorInfo::ERROR_CODE;
  void Act();
  static CODE CodeOf(std::int32_t status, CODE other);  // of a failed GET; `other`: unless it stood still
  void SetErrorInfo(const Ref<DLFileData>& a_data, CODE a_code, PLACE a_place);
  void Fail(const Ref<DLFileData>& a_data, CODE a_code, PLACE a_place);  // keeps the error and ends the run
  bool CheckList(CODE code);                                             // false: it is an error, and kept
  void UseFolder();

  // A run (download_run.cpp).
  Task DownloadFiles();
  Task EndTransfers();
  Task DownloadFile(Ref<DLFileData> file);
  void OnRequestFinished(const Ref<DLFileData>& file, std::string body);
  Task Record();
  Task CompleteCheck();
  void Complete();

  bool isError = false;
  Ref<DLErrorInfo> errorInfo;
  List<Ref<DLFileData>> downloadRequests = List<Ref<DLFileData>>::Empty();  // of this run
  FileMap requestWriteDlFileList = FileMap::Empty();                        // verified, and not in the local list yet
  List<String> mErrorFileList = List<String>::Empty();
  Started _run;
  struct Transfer {
    Started task;
    std::size_t size;
  };
  std::vector<Transfer> _transfers;
  std::int32_t _remaining = 0, _writing = 0;           // files whose transfer has not begun; files that have come
  std::size_t _bytesToWrite = 0;                       // of those
  static constinit Global<std::int32_t> _threadCount;  // files being written, by all managers
};

}  // namespace velden
