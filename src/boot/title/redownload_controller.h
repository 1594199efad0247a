// Repairs the game's data: all but the account is deleted from the device and downloaded again.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

class DataDownloadController;

class RedownloadController : public VeldenModalBaseController {
 public:
  void Init(Action<bool> callback) { _destroyAction = std::move(callback); }  // called when it closes; true: confirmed

  void Initialize() override;
  void OnModalCloseAction() override;

 private:
  void OnOkButtonClicked();
  static void DeleteAll();
  void ShowFailure();
  void StartDownload();
  Task DlFinishCheckCoroutine();

  Layout<Button> _okButton{this, "_okButton"};
  Layout<GameObject> _titleCover{this, "_titleCover"};
  Action<bool> _destroyAction;
  Ptr<DataDownloadController> _dlController;
  bool _isOk = false;
};

}  // namespace velden
