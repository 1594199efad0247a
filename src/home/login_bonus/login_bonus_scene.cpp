// The scene "LoginBonus": loads the calendars' tables, and starts the boards.
#include "frame/scenes/covered_scene.h"
#include "frame/scenes/scene_history.h"
#include "home/login_bonus/login_bonus_manager.h"
#include "master/loading.h"
#include "master/login_bonuses/login_bonus_rewards.h"
#include "master/login_bonuses/login_bonuses.h"
#include "master/scene_tables.h"

namespace velden {

class LoginBonusScene : public CoveredScene {
 public:
  LoginBonusScene() : CoveredScene({.footer = false}) {}
  void CleanUp() override { CalendarTables::Release(); }

 private:
  using CalendarTables =
      SceneTables<MasterLoginBonusTotal, MasterLoginBonusRegular, MasterLoginBonusRegularRewardEvent,
                  MasterLoginBonusRegularRewardMonthly, MasterLoginBonusComeBack, MasterLoginBonusComeBackReward,
                  MasterLoginBonusBeginner, MasterLoginBonusBeginnerReward>;

  Task Load() override {
    co_await MasterLoading::LoadTables(this, CalendarTables::LoadTasks());
    SceneHistory::state->history.clear();
    bool hasBoard = LoginBonusManager::HasNext();
    co_await LoginBonusManager::ShowNext();
    if (!hasBoard) StayCovered();  // it leads on to "Home"
  }
};
VELDEN_COMPONENT(LoginBonusScene, "LoginBonusSceneController")

}  // namespace velden
