// The scene "TowerRaid": a start from which all of the tower can be reached. Players have no door to it.
#include "economy/stamina/stamina_recovery_modal.h"
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/sub_screen.h"
#include "frame/screens/ui_camera.h"
#include "modes/tower/friends/friend_progress_screen.h"
#include "modes/tower/friends/support_modals.h"
#include "modes/tower/matching/encountered_group_modal.h"
#include "modes/tower/rankings/defeat_rewards.h"
#include "modes/tower/screen_scene.h"
#include "modes/tower/tower_music.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"

namespace velden {

class TowerHomeScreen : public ScreenController {
 public:
  void Initialize() override { BindButtons(); }
  void Setup() override { StartTask(ShowNews()); }

 private:
  void BindButtons() {
    EnterOnClick(_towerButton, SceneName::Tower);
    EnterOnClick(_raidButton, SceneName::Raid);
    EnterOnClick(_partyButton, SceneName::TowerParty);
    OpenOnClick<ExplorationStaminaRecoveryModal>(_recoverTowerStaminaButton);
    OpenOnClick<GuardianStaminaRecoveryModal>(_recoverRaidStaminaButton);
    OpenOnClick<TowerRankingGuideScreen>(_towerRankingButton);
    OpenOnClick<TowerRankingGuideScreen>(_subjugationRankingButton);
    OnClick(_friendProgressButton, &TowerHomeScreen::OpenFriendProgress);
  }

  void EnterOnClick(const Part<Button>& button, const char* scene) {
    OnClick(button, [this, scene] {
      PlaySe(Se::SND_SYSTEM_CURSOR);
      if (std::string_view(scene) == SceneName::Raid) TowerMusic::SetForRaid();
      LoadScene(this, scene, {.isInHistory = true});
    });
  }
  template <class Screen>
  void OpenOnClick(const Part<Button>& button) {
    OnClick(button, &TowerHomeScreen::Open<Screen>);
  }
  template <class Screen>
  Task Open() {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    SubScreen<Screen> screen(Screen::PREFAB, {.opener = &gameObject()});
    screen->Open();
    co_await screen.Closed();
  }

  Task OpenFriendProgress() {
    SubScreen<FriendProgressScreen> friends("UI/Tower/Prefab/FriendProgress", {.opener = &gameObject()});
    friends->StartTask(friends->Load());
    co_await friends.Closed();
  }

  // Loans, the group that was met, and the friends' teams, one after another.
  Task ShowNews() {
    {
      SubScreen<SupportInfoModal> support("UI/Tower/Prefab/FriendSupportRequestModal");
      support->Open();
      co_await support.Closed();
    }
    if (auto& groups = TowerCommon::state->RaidGroups; groups.Count()) {
      SubScreen<EncounteredGroupModal> matching("UI/Tower/Prefab/TowerRefreshMatchingModal");
      matching->Open(groups[0]);
      co_await matching.Closed();
    }
    SubScreen<LentPartyInfoModal> team("UI/Tower/Prefab/FriendEntryTeamModal");
    team->Open();
    co_await team.Closed();
  }

  Part<Button> _towerButton{this, "_towerButton"}, _raidButton{this, "_raidButton"};
  Part<Button> _friendProgressButton{this, "_friendProgressButton"}, _partyButton{this, "_partyButton"};
  Part<Button> _towerRankingButton{this, "_towerRankingButton"};
  Part<Button> _subjugationRankingButton{this, "_subjugationRankingButton"};
  Part<Button> _recoverTowerStaminaButton{this, "_recoveryTowerBreakPowerButton"};
  Part<Button> _recoverRaidStaminaButton{this, "_recoveryTowerSoulButton"};
};
VELDEN_COMPONENT(TowerHomeScreen, "UICanvasTowerHomeController")

class TowerHomeScene : public TowerScreenScene {
  TaskOf<bool> Build() override {
    UseUICamera(*Templates::Create("UI/Tower/Prefab/TowerHome"));
    co_return true;
  }
};
VELDEN_COMPONENT(TowerHomeScene, "TowerRaidSceneController")

}  // namespace velden
