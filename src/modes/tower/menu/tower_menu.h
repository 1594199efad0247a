// The menu that slides in from the side. The scenes of the tower and its raids share one.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "frame/kit/count_badge.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/sub_screen.h"

namespace velden {

class TowerMenuButton : public Component {
 public:
  Action<> OnClickAction;

  void ShowNews(bool isNew, std::uint32_t count) const;  // a mark, or how many things wait
  void Created() override;

 private:
  Part<GameObject> _infoBlock{this, "_blockInfoObject"};
  Part<CountBadge> _newsBadge{this, "_infoController"};
  Part<Button> _button{this, "_button"};
};

class TowerMenuPanel : public Component {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/TowerMenu";
  static void CreateOnce();                                             // unless there is one
  static Task ShowBadge(Ptr<Component> screen, Ptr<CountBadge> badge);  // marks its button while rewards wait

  void Open();
  void Close();

  void Created() override;

 private:
  void OpenOrClose();
  void HideClosedButtons();
  Task ShowMissionCount();
  static TaskOf<std::uint32_t> CountTowerMissionRewards(Ptr<Component> owner);
  void GoTo(const char* scene, SceneOpening opening = {});  // unless the player is there

  void OpenGacha();
  void OpenMissions();
  void OpenShop();
  Task OpenDefeatPointGoals();
  Task OpenFloorRewards();
  Task OpenTopClimberRanking();

  Part<Animator> _menuAnimator{this, "_menuAnimator"};
  Part<GameObject> _menuBlock{this, "_menuBlock"};
  Part<Button> _closeButton{this, "_closeButton"}, _backgroundButton{this, "_bgButton"};
  Part<TowerMenuButton> _friendButton{this, "_friendButton"}, _rankingButton{this, "_rankingButton"};
  Part<TowerMenuButton> _defeatPointMissionButton{this, "_defeatPtMissionButton"};
  Part<TowerMenuButton> _floorRewardButton{this, "_floorRewardButton"}, _gachaButton{this, "_gachaButton"};
  Part<TowerMenuButton> _shopButton{this, "_shopButton"}, _missionButton{this, "_missionButton"};
  Part<TowerMenuButton> _topClimberRankingButton{this, "_topClimberRankingButton"};
};

}  // namespace velden
