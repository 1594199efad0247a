// The scene "LoginBonus": loads the calendars' tables, and starts the boards.
#include "frame/menu/global_menu.h"
#include "frame/menu/header.h"
#include "frame/scenes/ex_scene_manager.h"
#include "home/login_bonus/login_bonus_manager.h"
#include "master/loading.h"
#include "master/login_bonuses/login_bonus_rewards.h"
#include "master/login_bonuses/login_bonuses.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

template <class... Table>
struct TablesOfScene {
  static Tasks Load() { return MasterLoading::MstDataLoads<Table...>(); }
  static void Release() { (Table::Instance().Release(), ...); }
};
using CalendarTables =
    TablesOfScene<MasterLoginBonusTotal, MasterLoginBonusRegular, MasterLoginBonusRegularRewardEvent,
                  MasterLoginBonusRegularRewardMonthly, MasterLoginBonusComeBack, MasterLoginBonusComeBackReward,
                  MasterLoginBonusBeginner, MasterLoginBonusBeginnerReward>;

}  // namespace

class LoginBonusSceneController : public VeldenBaseController {
 public:
  void Setup() override {
    if (HeaderController::CheckInstance()) HeaderController::Instance()->Off();
    if (GlobalMenuController::CheckInstance()) GlobalMenuController::Instance()->Wait();
    FadeInOut::Instance()->ForceOut(0, 0, 0);
    StartTask(Load());
  }
  void Kill() override { CalendarTables::Release(); }

 private:
  Task Load() {
    TouchBlock block;
    co_await MasterLoading::ParallelMasterLoad(this, CalendarTables::Load());
    ExSceneManager::state->History.clear();
    bool hasBoard = VeldenManager::state->_loginBonusManager->HasNext();
    co_await LoginBonusManager::Next();
    // A fade-in would replace the fade of the change to "Home".
    if (hasBoard) FadeInOut::Instance()->FadeInStart(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
  }
};
VELDEN_COMPONENT(LoginBonusSceneController)

}  // namespace velden
