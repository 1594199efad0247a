// The modal that takes the account to another device. It shows one of its six panels at a time.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

class DataMigrateConfirmPanel;
class DataMigrateGuidePanel;
class DataMigrateRedeemPanel;
class DataMigratePreparePanel;
class DataMigrateReadyPanel;
class DataMigrateTopPanel;

class DataMigrateScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/Title/Prefab/DataMigrateModal";
  Ref<bool> result = New<bool>(false);  // true: a code was issued or an account taken over, and the title's menu closes
  DataMigrateScreen();
  ~DataMigrateScreen() override;
  void FirstFrame() override;

 private:
  Task LeadThroughPanels();
  TaskOf<bool> IssueCode();

  Part<DataMigrateTopPanel> _topDialog{this, "Dialog010_Top"};
  Part<DataMigrateGuidePanel> _guideDialog{this, "Dialog010_Guide"};
  Part<DataMigratePreparePanel> _prepareDialog{this, "Dialog010_Prepare"};
  Part<DataMigrateConfirmPanel> _confirmDialog{this, "Dialog010_Confirm"};
  Part<DataMigrateReadyPanel> _readyDialog{this, "Dialog010_Ready"};
  Part<DataMigrateRedeemPanel> _migrateDialog{this, "Dialog010_Migrate"};
};

}  // namespace velden
