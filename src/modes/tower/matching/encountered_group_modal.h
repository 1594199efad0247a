// The group that the player has met, and with which he can fight the guardian dragon.
#pragma once
#include "frame/screens/modal.h"
#include "modes/raid/parts/boss_panel.h"
#include "modes/raid/ranking/raid_lists.h"
#include "roster/views/parts/amounts.h"

namespace velden {

struct CommonRaidGroupInfo;

class EncounteredGroupModal : public ModalWindow {
 public:
  Ref<bool> result = New<bool>(false);  // true: on to the raid

  void Open(const Ref<CommonRaidGroupInfo>& group);
  void Initialize() override;
  void UpdateFrame() override;

 private:
  void CloseByButton() override;
  void ShowBoss() const;

  Part<HeldAmount> _groupTimeLeft{this, "heldAmount"};
  Part<RaidRankingList> _rankingList{this, "_rankingVerticalController"};
  Part<Button> _raidBattleButton{this, "raidBattleButton"};
  Part<RaidBossPanel> _raidBossPanel{this, "_raidBossPanel"};
};

}  // namespace velden
