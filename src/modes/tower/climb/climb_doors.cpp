// The buttons around the lantern, and what they open.
#include "api/tower/raid_request.h"
#include "basics/kept_objects.h"
#include "economy/stamina/stamina_recovery_modal.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_opening.h"
#include "modes/raid/enemy/held_blessings_modal.h"
#include "modes/raid/parties/raid_party_screen.h"
#include "modes/raid/ranking/raid_group_modal.h"
#include "modes/tower/climb/climb_screen.h"
#include "modes/tower/menu/tower_menu.h"
#include "modes/tower/rankings/defeat_rewards.h"
#include "modes/tower/results/floor_modals.h"
#include "modes/tower/team/exploration_team_screen.h"
#include "modes/tower/tower_flow.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"

namespace velden {

template <class Screen>
void ClimbScreen::OpenOnClick(const Part<Button>& button, const char* path) {
  OnClick(button, [this, path] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    return Open<Screen>(path);
  });
}

void ClimbScreen::BindButtons() {
  OpenOnClick<ExplorationTeamScreen>(_explorationTeamButton, ExplorationTeamScreen::PREFAB);
  OpenOnClick<ExplorationStaminaRecoveryModal>(_towerStaminaRecoveryButton, ExplorationStaminaRecoveryModal::PREFAB);
  OpenOnClick<OwnFloorRewardsModal>(_towerFloorRewardButton, "UI/Tower/Prefab/FloorRewardModal");
  OpenOnClick<RaidGroupModal>(_raidGroupButton, RaidGroupModal::PREFAB);
  OpenOnClick<HeldBlessingsModal>(_blessingsButton, HeldBlessingsModal::PREFAB);
  OpenOnClick<TowerStoryListModal>(_storyButton, "UI/Tower/Prefab/TowerStoryListModal");
  OnClick(_rankingButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    LoadScene(this, SceneName::TowerRanking, {.isInHistory = true});
  });
  OnClick(_lanternButton, &ClimbScreen::OnLanternClicked);
  OnClick(_raidPartyButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    return OpenRaidParty();
  });
  OnClick(_shopButton, [this] { return TowerFlow::OpenShop(gameObject()); });
  OnClick(_raidButton, &ClimbScreen::OpenRaid);
  OnClick(_logButton, &ClimbScreen::OpenLog);
  OnClick(_howToButton, [] { return TowerFlow::OpenHowTo(LogRequest::HOWTO_IS_FIRST_VIEW::NOT_FIRST); });
  OnClick(_menuButton, [] {
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    if (auto menu = TowerMenu()) menu->Open();
  });
  _howToButton->gameObject().SetActive(!TowerFlow::HowToPath().IsNullOrEmpty());
}

Task ClimbScreen::OpenRaidParty() {
  SubScreen<RaidPartyScreen> party(RaidPartyScreen::PREFAB, {.opener = &gameObject()});
  party->ShowParties();
  co_await party.Closed();
}

Task ClimbScreen::OpenRaid() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  {
    LoadingHold loading;
    Ref<AnyCall> call = RaidRequest::AllResources(TowerCommon::CurrentTowerId());
    if (!co_await WebRequestManager::RunInOrder({call})) co_return;
  }
  co_await TowerFlow::EnterRaid(this);
}

void ClimbScreen::OpenLog() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  LoadScene(this, SceneName::TowerLog, {.isInHistory = true});
}

}  // namespace velden
