// The group that the player has met, and with which he can fight the guardian dragon.
#pragma once
#include "frame/screens/modal.h"
#include "modes/raid/parts/boss_panel.h"
#include "modes/raid/ranking/raid_lists.h"
#include "roster/views/parts/amounts.h"

namespace velden {

struct CommonRaidGroupInfo;

// One of the actions runs, once the window has closed.
class TowerRefreshMatchingModalController : public VeldenModalBaseController {
 public:
  Action<> OnOkAction, OnCloseAction;  // on to the raid, or not

  void Set(const Ref<CommonRaidGroupInfo>& groupInfo);
  void Initialize() override;
  void UpdateFrame() override;
  void OnModalCloseAction() override;

 private:
  void CloseWithSound() override;
  void ShowBoss() const;

  Layout<HeldAmount> heldAmount{this, "heldAmount"};  // the time that is left
  Layout<RaidDamageRankingVerticalViewController> _rankingVerticalController{this, "_rankingVerticalController"};
  Layout<Button> raidBattleButton{this, "raidBattleButton"};
  Layout<RaidBossPanel> _raidBossPanel{this, "_raidBossPanel"};
  bool _isOk = false;
};

}  // namespace velden
