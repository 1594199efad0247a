// The modal that takes the account to another device. It shows one of its six panels at a time.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

class AccountTransferConfirmPanel;
class AccountTransferGuidePanel;
class AccountTransferRedeemPanel;
class AccountTransferPreparePanel;
class AccountTransferReadyPanel;
class AccountTransferMenuPanel;

class AccountTransferModal : public Component {
 public:
  static constexpr auto PREFAB = "UI/Title/Prefab/DataMigrateModal";
  Ref<bool> result = New<bool>(false);  // true: a code was issued or an account taken over, and the title's menu closes
  AccountTransferModal();
  ~AccountTransferModal() override;
  void FirstFrame() override;

 private:
  Task LeadThroughPanels();
  TaskOf<bool> IssueCode();

  Part<AccountTransferMenuPanel> _topDialog{this, "Dialog010_Top"};
  Part<AccountTransferGuidePanel> _guideDialog{this, "Dialog010_Guide"};
  Part<AccountTransferPreparePanel> _prepareDialog{this, "Dialog010_Prepare"};
  Part<AccountTransferConfirmPanel> _confirmDialog{this, "Dialog010_Confirm"};
  Part<AccountTransferReadyPanel> _readyDialog{this, "Dialog010_Ready"};
  Part<AccountTransferRedeemPanel> _migrateDialog{this, "Dialog010_Migrate"};
};

}  // namespace velden
