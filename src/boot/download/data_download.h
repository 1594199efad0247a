// The download of the game's data: first the asset bundles, then the master data. It asks the player once, checks the
// free space on the device, and retries what fails:
//
//   auto plan = co_await _download->Prepare(New<DownloadGauge>());
//   if (plan == DownloadPlan::ACCEPTED && !co_await _download->Fetch()) co_return;
#pragma once
#include "boot/download/download_view.h"
#include "engine/objects/fields.h"
#include "storage/download/data_download_manager.h"

namespace velden {

enum class DownloadPlan {
  NOT_NECESSARY,
  ACCEPTED,  // there is room, and the player wants it, or needn't be asked
  DENIED,
  NO_ROOM,  // he has been told
  FAILED,   // he is on the way to the title
};

struct DownloadOptions {
  bool asksPlayer = true;  // the player is asked whether he wants it now
  String title = "ゲームデータ更新", message = "ゲームデータの更新を行います。";
  bool isPreTutorial = false;
  float percentBefore = 0;  // progress of the earlier run that this one continues
};

class DataDownload : public Component {
 public:
  VELDEN_ENUM_IN(DlMode, NORMAL, MASTER_ONLY, COUNT)

  // Finds out what is missing on this device. Ends any download under way.
  TaskOf<DownloadPlan> Prepare(Ref<DownloadView> view, DownloadOptions options = {});
  TaskOf<bool> Fetch();      // false: it has failed for good
  void FetchInBackground();  // while the player does something else, even in other scenes

  float DownloadedPercent() const;
  std::uint64_t GetDownloadTotalSize() const;

  void Created() override;

 private:
  TaskOf<bool> RemoveOldData();
  TaskOf<bool> FetchLists();
  TaskOf<bool> FetchListInfos();
  TaskOf<bool> FetchListIfNew(Ptr<DataDownloadManager> manager, String storedHash);
  TaskOf<DownloadPlan> Decide(std::uint64_t totalBytes);
  TaskOf<bool> AskPlayer(std::uint64_t totalBytes);
  Task TellOfFullDisk(std::uint64_t totalBytes);
  Task FetchOrHideBanner();
  Task ConfirmSet(Ptr<DataDownloadManager> manager, String storedHash);
  TaskOf<bool> Fetch(Ptr<DataDownloadManager> manager);
  TaskOf<bool> ReportAndAskForRetry();
  void End();

  Setting<DlMode> _dlMode{this, "_dlMode", DlMode::NORMAL};
  Ptr<DataDownloadManager> _assetDownload, _tableDownload;
  Ref<DownloadView> _view;
  DownloadOptions _options;
  int _silentTriesLeft = 0;       // so many more failures aren't shown
  bool _hasTimedOut = false;      // the last failure was a timeout: a second one in a row is shown
  int _reportedInBackground = 0;  // code of the last failure reported behind the game
  bool _mayBeDamaged = false;     // the downloaded files
  bool _hasNewSet = false;        // the servers have a set that isn't on this device
  StartedTask _background;
};

}  // namespace velden
