// The menu that slides in from the side. The scenes of the tower and its raids keep one between them.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "frame/kit/count_badge.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/sub_screen.h"

namespace velden {

class TowerMenuButtonController : public Component {
 public:
  Action<> OnClickAction;

  void ShowNews(bool isNew, std::uint32_t count) const;  // a mark, or how many things wait
  void Created() override;

 private:
  Layout<GameObject> _blockInfoObject{this, "_blockInfoObject"};
  Layout<CountBadge> _infoController{this, "_infoController"};
  Layout<Button> _button{this, "_button"};
};

class TowerMenuController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/TowerMenu";
  static void Keep();                                                   // makes it, unless there is one
  static Task ShowBadge(Ptr<Component> screen, Ptr<CountBadge> badge);  // on the button that opens it: rewards wait

  void Open();
  void Close();

  void Created() override;

 private:
  void OpenOrClose();
  void BindButtons();
  Task ShowMissions();
  static TaskOf<std::uint32_t> CountMissions(Ptr<Component> owner);  // whose rewards wait
  void GoTo(const char* scene, SceneOpening opening = {});           // unless the player is there

  void OpenGacha();
  void OpenMissions();
  void OpenShop();
  Task OpenDefeatMissions();
  Task OpenFloorRewards();
  Task OpenTopClimberRanking();

  Layout<Animator> _menuAnimator{this, "_menuAnimator"};
  Layout<GameObject> _menuBlock{this, "_menuBlock"};
  Layout<Button> _closeButton{this, "_closeButton"}, _bgButton{this, "_bgButton"};
  Layout<TowerMenuButtonController> _friendButton{this, "_friendButton"}, _rankingButton{this, "_rankingButton"};
  Layout<TowerMenuButtonController> _defeatPtMissionButton{this, "_defeatPtMissionButton"};
  Layout<TowerMenuButtonController> _floorRewardButton{this, "_floorRewardButton"}, _gachaButton{this, "_gachaButton"};
  Layout<TowerMenuButtonController> _shopButton{this, "_shopButton"}, _missionButton{this, "_missionButton"};
  Layout<TowerMenuButtonController> _topClimberRankingButton{this, "_topClimberRankingButton"};
};

}  // namespace velden
