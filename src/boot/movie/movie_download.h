// Fetches the opening movie before everything else, unless it is on the device.
#pragma once
#include "boot/download/download_view.h"
#include "storage/download/data_download_manager.h"

namespace velden {

class MovieDownload : public Component {
 public:
  TaskOf<bool> Fetch(bool asksPlayer);  // false: the player doesn't want it, or is on the way to the title
  void Created() override;

 private:
  TaskOf<bool> ChooseFiles();
  TaskOf<bool> AskPlayer();
  TaskOf<bool> AskToTryAgain();

  Ptr<DataDownloadManager> _assetDownload;
  Ref<DownloadView> _view;
};

}  // namespace velden
