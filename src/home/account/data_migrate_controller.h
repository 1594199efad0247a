// The modal that takes the account to another device. It shows one of its six panels at a time.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

class DataMigrateConfirmController;
class DataMigrateGuideController;
class DataMigrateRedeemController;
class DataMigratePrepareController;
class DataMigrateReadyController;
class DataMigrateTopController;

class DataMigrateController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Title/Prefab/DataMigrateModal";
  Ref<bool> result = New<bool>(false);  // true: a code was issued or an account taken over, and the title's menu closes
  DataMigrateController();
  ~DataMigrateController() override;
  void FirstFrame() override;

 private:
  Task LeadThroughPanels();
  TaskOf<bool> IssueCode();

  Part<DataMigrateTopController> _topDialog{this, "Dialog010_Top"};
  Part<DataMigrateGuideController> _guideDialog{this, "Dialog010_Guide"};
  Part<DataMigratePrepareController> _prepareDialog{this, "Dialog010_Prepare"};
  Part<DataMigrateConfirmController> _confirmDialog{this, "Dialog010_Confirm"};
  Part<DataMigrateReadyController> _readyDialog{this, "Dialog010_Ready"};
  Part<DataMigrateRedeemController> _migrateDialog{this, "Dialog010_Migrate"};
};

}  // namespace velden
