#include "modes/tower/friends/friend_progress_screen.h"

#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "engine/ui/canvas.h"
#include "frame/lists/unloaded_list.h"
#include "frame/screens/open_list.h"
#include "frame/screens/sub_screen.h"
#include "modes/tower/friends/support_modals.h"
#include "modes/tower/rankings/defeat_rewards.h"
#include "modes/tower/results/floor_clear.h"
#include "modes/tower/tower_ways.h"
#include "net/call.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"

namespace velden {

VELDEN_COMPONENT(FriendProgressScreen, "UICanvasTowerFriendProgressController")

void FriendProgressScreen::Initialize() {
  OpenOnClick<SupportInfoModal>(_supportRequestButton, "UI/Tower/Prefab/FriendSupportRequestModal");
  OpenOnClick<TowerLogInfoModal>(_friendLogButton, "UI/Tower/Prefab/FriendLogModal");
  OpenOnClick<TowerStoryListModal>(_storyButton, "UI/Tower/Prefab/TowerStoryListModal");
  OpenOnClick<AllFloorRewardsModal>(_floorRewardButton, "UI/Tower/Prefab/FloorRewards");
  OpenOnClick<ContributionInfoModal>(_contributionRewardButton, "UI/Tower/Prefab/ContributionRewards");
  OpenOnClick<TowerRankingGuideScreen>(_towerRankingButton, TowerRankingGuideScreen::PREFAB);
  OnClick(_towerButton, [this] {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    TowerWays::ReturnToTower(this);
  });
  OnClick(_backButton, [this] { OpenList::Leave(gameObject()); });
}

template <class Screen>
void FriendProgressScreen::OpenOnClick(const Part<Button>& button, const char* path) {
  OnClick(button, [this, path] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    return Open<Screen>(path);
  });
}

template <class Screen>
Task FriendProgressScreen::Open(String path) {
  SubScreen<Screen> screen(path);
  if constexpr (requires { screen->Open(); }) screen->Open();
  co_await screen.Closed();
}

Task FriendProgressScreen::Load() {
  _alertBlock->SetActive(false);
  String tower = TowerCommon::CurrentTowerId();
  auto friends = co_await Send(MakeCall<OutputTowerFriendProgress>(InputTowerFriendProgress{tower}));
  List<Ref<CommonTowerPlayerProgress>> climbers(friends ? friends->ProgressesArray
                                                        : Array<Ref<CommonTowerPlayerProgress>>::Empty());
  _alertText->text = friends ? "塔をのぼっているフレンドはいません" : UnloadedListText;
  _alertBlock->SetActive(!climbers.Count());
  _list->Set(tower, climbers);
}

void FriendProgressScreen::Show() const {
  _canvasGroup->alpha = 1;
  _canvasGroup->blocksRaycasts = true;
}

void FriendProgressScreen::Hide() const {
  _canvasGroup->alpha = 0;
  _canvasGroup->blocksRaycasts = false;
}

}  // namespace velden
