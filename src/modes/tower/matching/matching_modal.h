// The group that the player has met, and with which he can fight the guardian dragon.
#pragma once
#include "engine/ui/input/slider.h"
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"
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

  Layout<UiParts047Controller> uiParts047Controller{this, "uiParts047Controller"};  // the time that is left
  Layout<RaidDamageRankingVerticalViewController> _rankingVerticalController{this, "_rankingVerticalController"};
  Layout<Button> raidBattleButton{this, "raidBattleButton"};
  // TODO: the boss panel of the raids' screens.
  Layout<GameObject> _bossBlock{this, "_bossBlock"};
  Layout<TextElement> _bossNameText{this, "_bossNameText"};
  Layout<Slider> _bossHpSlider{this, "_bossHpSlider"};
  bool _isOk = false;
};

}  // namespace velden
