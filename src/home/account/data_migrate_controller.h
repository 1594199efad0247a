// The modal that takes the account to another device. It shows one of its six panels at a time.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

class DataMigrateConfirmController;
class DataMigrateGuideController;
class DataMigrateMigrateController;
class DataMigratePrepareController;
class DataMigrateReadyController;
class DataMigrateTopController;

class DataMigrateController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Title/Prefab/DataMigrateModal";
  Ref<bool> result = New<bool>(false);  // true: the menu that opened it closes, too
  DataMigrateController();
  ~DataMigrateController() override;
  void FirstFrame() override;

 private:
  Task LeadThroughPanels();
  TaskOf<bool> IssueCode();

  Layout<DataMigrateTopController> _topDialog{this, "Dialog010_Top"};
  Layout<DataMigrateGuideController> _guideDialog{this, "Dialog010_Guide"};
  Layout<DataMigratePrepareController> _prepareDialog{this, "Dialog010_Prepare"};
  Layout<DataMigrateConfirmController> _confirmDialog{this, "Dialog010_Confirm"};
  Layout<DataMigrateReadyController> _readyDialog{this, "Dialog010_Ready"};
  Layout<DataMigrateMigrateController> _migrateDialog{this, "Dialog010_Migrate"};
};

}  // namespace velden
