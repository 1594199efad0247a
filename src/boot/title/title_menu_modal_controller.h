// The title's menu: to take the account to another device, to repair the game's data, to write to the support.
#pragma once
#include "engine/objects/templates.h"
#include "frame/screens/modal.h"

namespace velden {

class DataMigrateController;
class RedownloadController;

class TitleMenuModalController : public VeldenModalBaseController {
 public:
  void Init(Action<> callback) { _destroyAction = std::move(callback); }  // called when it has closed

  void Initialize() override;
  void OnModalCloseAction() override;

 private:
  void OnMigrateButtonClicked();
  void OnRedownloadButtonClicked();
  void OnSupportButtonClicked();
  Task ToSupport();
  void IsModalOff(bool isClose);

  Layout<Button> _dataMigrateButton{this, "_dataMigrateButton"}, _redownloadButton{this, "_redownloadButton"};
  Layout<Button> _contactButton{this, "_contactButton"};
  Template<DataMigrateController> _dataMigrateModal{this, "_dataMigrateModal", "UI/Title/Prefab/DataMigrateModal"};
  Template<RedownloadController> _redownloadModal{this, "_redownloadModal", "UI/Title/Prefab/RedownloadModal"};
  Action<> _destroyAction;
};

}  // namespace velden
