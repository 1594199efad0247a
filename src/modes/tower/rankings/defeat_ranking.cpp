#include "modes/tower/rankings/defeat_ranking.h"

#include "api/tower/raid_request.h"
#include "api/tower/tower_calls.h"
#include "basics/utility.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/sub_screen.h"
#include "frame/screens/ui_camera.h"
#include "modes/tower/rankings/defeat_rewards.h"
#include "modes/tower/screen_scene.h"
#include "modes/tower/tower_how_to.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_rankings.h"
#include "state/modes/tower_schedule.h"
#include "state/velden_manager.h"
#include "storage/records/mode_records.h"

namespace velden {

VELDEN_COMPONENT(CurrentDefeatRankingScreen, "TowerRankingController")
VELDEN_COMPONENT(FinalDefeatRankingScreen, "TowerRankingResultController")

using enum TowerSchedule::EventState;

void DefeatRankingScreen::Initialize() {
  _canvasGroup->alpha = 0;
  OnClick(_detailButton, [] { return OpenTowerHowTo(HowToView::NOT_FIRST); });
  _detailButton->gameObject().SetActive(!TowerHowToPath().IsNullOrEmpty());
  OnClick(_rankingReward, &DefeatRankingScreen::OpenRewards);
}

TaskOf<bool> DefeatRankingScreen::Load(String towerId) {
  _towerEventName->text = TowerFloors::TowerName(towerId);
  LoadingHold loading;
  auto mine = co_await Send(RaidRequest::DefeatRank(towerId));
  if (!mine) co_return false;
  _ranking = TowerRankings::PyramidContentOf(*mine.answer);
  ShowRanking();
  _canvasGroup->alpha = 1;
  co_return true;
}

void DefeatRankingScreen::ShowPlacesOrNote(bool isTopReached) const {
  auto state = TowerSchedule::CurrentTowerEventState();
  bool isCounting = isTopReached && (state == OPEN || state == COUNTING);
  bool isPublished = !isTopReached || state == OPEN_WITH_RANKING || state == FINAL_RANKING;
  _ranksCountedNote->SetActive(isCounting);
  _classPyramid->gameObject().SetActive(isPublished);
  if (isPublished) _classPyramid->Set(_ranking);
  _scoreBlock->SetActive(isPublished && _ranking.PlayerRank);
  _noScore->SetActive(isPublished && !_ranking.PlayerRank);
  _rankingReward->gameObject().SetActive(!isTopReached || state != NO_EVENT);
  _myScore->text = ToText(_ranking.MyScore);
}

Task DefeatRankingScreen::OpenRewards() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<DefeatRankingRewardsScreen> rewards(DefeatRankingRewardsScreen::PREFAB, {.opener = &gameObject()});
  rewards->Open(TowerCommon::CurrentTowerId(), _ranking);
  co_await rewards.Closed();
}

// ---- while the tower is open

void CurrentDefeatRankingScreen::ShowRanking() {
  bool isTopReached = TowerCommon::IsPastTop();
  if (!isTopReached) _ranking.PlayerRank = _ranking.TargetTopShare = 0;
  ShowPlacesOrNote(isTopReached);
  _topNotReachedNote->SetActive(!isTopReached);
  _nextRankBlock->SetActive(isTopReached);
  _nextRankScore->text = ToText(_ranking.NextRankScore);
  _missingScore->text = ToText(_ranking.NextRankScore - std::min(_ranking.NextRankScore, _ranking.MyScore));
  if (isTopReached) return;
  _scoreBlock->SetActive(true);  // the points are shown anyway
  _noScore->SetActive(false);
}

// ---- afterwards

void FinalDefeatRankingScreen::Initialize() {
  DefeatRankingScreen::Initialize();
  OnClick(_friendsProgressButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    LoadScene(this, SceneName::TowerLog, {.isInHistory = true});
  });
}

void FinalDefeatRankingScreen::ShowRanking() {
  auto state = TowerSchedule::CurrentTowerEventState();
  TowerLocalData marks = TowerLocalData::Load();
  if (state == FINAL_RANKING && marks.EnteredTowerId == TowerCommon::CurrentTowerId() && !marks.HasSeenEndRanking) {
    marks.HasSeenEndRanking = true;
    marks.Save();
    VeldenManager::state->onNotices.Invoke();
  }
  bool isTopReached = TowerCommon::IsPastTop();
  _ranking.TargetTopShare = 0;
  if (!isTopReached) _ranking.PlayerRank = 0;
  ShowPlacesOrNote(isTopReached);
  _friendsProgressButton->gameObject().SetActive(!isTopReached || state != NO_EVENT);
}

// ---- the scene "TowerRanking", which shows either

class DefeatRankingScene : public TowerScreenScene {
  TaskOf<bool> Build() override {
    auto state = TowerSchedule::CurrentTowerEventState();
    bool isOpen = state == OPEN || state == OPEN_WITH_RANKING;
    GameObject* canvas =
        Templates::Create(isOpen ? CurrentDefeatRankingScreen::PREFAB : FinalDefeatRankingScreen::PREFAB);
    UseUICamera(*canvas);
    co_return co_await canvas->Get<DefeatRankingScreen>()->Load(TowerCommon::CurrentTowerId());
  }
};
VELDEN_COMPONENT(DefeatRankingScene, "TowerRankingSceneController")

}  // namespace velden
