// What the servers make of a walk, and where it leads.
#include "api/tower/raid_calls.h"
#include "api/tower/raid_request.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "api/user/reward_parts.h"
#include "api/user/user_request.h"
#include "frame/menu/footer_menu.h"
#include "frame/popups/loading_disp.h"
#include "frame/scenes/scene_history.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "frame/screens/staging.h"
#include "master/tower/tower_lotteries.h"
#include "modes/tower/climb/climb_home.h"
#include "modes/tower/matching/matching_modal.h"
#include "modes/tower/progress/progress_timeline.h"
#include "modes/tower/results/tower_result.h"
#include "modes/tower/team/exploration_team.h"
#include "modes/tower/tower_flow.h"
#include "net/error_popup.h"
#include "net/web_request_manager.h"
#include "state/economy/new_belongings.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_end_info.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using Timeline = TowerProgressTimelineController;
using enum EnumTowerFloorEventType;

constexpr float FallSeconds = 2;

}  // namespace

// Who comes back from growing a tag finds the screen open that led there; the floor opens on the next visit.
Task UICanvasClimbHomeController::Begin(News news) {
  _news = std::move(news);
  SceneOpening opening = TakeOpening();
  if (opening.page != ScenePage::TOWER_TEAM && opening.page != ScenePage::RAID_PARTY) {
    co_await OpenFloor().IgnoringResult();
    co_return;
  }
  _progress->StandStill();
  BecomeReady();
  co_await (opening.page == ScenePage::RAID_PARTY
                ? OpenRaidParty()
                : Open<ExplorationTeamScreen>(ExplorationTeamScreen::PREFAB, opening.party->riderId));
  co_await ShowNotices(/*isOverTheTop=*/false, /*hasLost=*/false);
}

TaskOf<bool> UICanvasClimbHomeController::OpenFloor() {
  using enum Timeline::SECTION;
  KeyHold stay;
  auto& events = TowerCommon::state->TowerFloorEventList;
  Ref<CommonTowerFloorEvent> first = events.Count() ? events[0] : nullptr;
  auto kind = first ? static_cast<EnumTowerFloorEventType>(first->EventType) : NONE;
  if (kind == ENCOUNT_BOSS || kind == GOAL) {
    QueueStep(first);
    _eventCount = 1;
    co_return co_await SettleWalk(/*isOpening=*/true);
  }
  if (kind == START || kind == FALL_DOWN) {
    FooterMenu::Instance()->ShowNothing();
    Hide();
    TouchBlock block;
    if (kind == START) {
      co_await _progress->Play(STEP_START);
    } else {
      _rateFrom = FullRate;  // the shown rate falls to what the servers have left
      _rateTime = 0;
      _rateLength = FallSeconds;
      co_await _progress->Play(STEP_LOSE);
    }
  } else {
    _progress->StandStill();
  }
  if (kind == FALL_DOWN) {
    _eventCount = 1;
    if (!co_await SettleWalk(/*isOpening=*/true)) co_return false;
  }
  BecomeReady();
  co_await ShowNotices(/*isOverTheTop=*/kind == START || kind == FALL_DOWN, /*hasLost=*/kind == FALL_DOWN);
  co_return true;
}

// Without all answers nobody knows what the floor holds now: the scene asks for everything anew. What it settles by
// itself, as it opens, it would then ask for again and again: the player goes back.
TaskOf<bool> UICanvasClimbHomeController::SettleWalk(bool isOpening) {
  KeyHold stay;
  auto [walk, isFloorKnown] = co_await SendWalk();
  if (!isFloorKnown) {
    if (walk) co_await ShowFinds(walk);
    if (walk && walk->IsFloorClear()) {
      co_await LeaveFloor(walk, /*isForBoss=*/false);
      co_return false;
    }
    isOpening ? SceneHistory::LoadPreviousScene(this) : Reload();
    co_return false;
  }
  bool isEncounter = _isEncounter && _progress->PresentSection() == Timeline::SECTION::STEP_ENCOUNT;
  bool isAtBoss = _isAtBoss, isFloorOver = _isAtGoal || isAtBoss, isRestart = _closesAfterEncounter;
  ResetWalk();
  co_await ShowFinds(walk);
  if (isFloorOver) {
    co_await LeaveFloor(walk, isAtBoss);
    co_return false;
  }
  if (isEncounter) {
    if (!co_await AnswerEncounter()) co_return false;
    if (isRestart) co_return co_await OpenFloor();
  }
  BecomeReady();
  co_return true;
}

// The last step is still being run meanwhile; who waits for longer is shown so (see Update). An error that is
// open comes first: it would keep the walk from the servers. What was found may be the player's though an
// answer is missing: then the next scene asks for his bag.
TaskOf<UICanvasClimbHomeController::SettledWalk> UICanvasClimbHomeController::SendWalk() {
  while (WebRequestManager::state->orderedRun || ErrorPopup::Current()) co_await NextFrame();
  TouchBlock block;
  struct Settling {
    explicit Settling(UICanvasClimbHomeController& climb) : climb(climb) { climb._isSettling = true; }
    Settling(const Settling&) = delete;
    ~Settling() {
      climb._isSettling = false;
      climb._spentStamina = 0;
      climb._loading.reset();
    }
    UICanvasClimbHomeController& climb;
  } settling(*this);
  String tower = TowerCommon::TowerNodeId();
  NewBelongings finds;
  auto settled = co_await Send(TowerRequest::EndClimb(tower, static_cast<std::uint32_t>(_eventCount)));
  MissingNews& belongingsAreOld = VeldenManager::state->belongingsAreOld;
  if (!settled) {
    belongingsAreOld.Mark();
    co_return SettledWalk{};
  }
  Ref<TowerEndInfo> walk = TowerEndInfo::Create(*settled.answer);
  List<Ref<AnyCall>> calls{
      TowerRequest::TowerResources(
          {.MasterTowerId = tower, .Stamina = true, .Floor = true, .RentalParty = true, .RegularTag = true}),
      RaidRequest::AllResources(tower)};
  if (walk->NeedsRefresh()) calls.Add(UserRequest().Resources(RewardParts));
  RunOutcome news = co_await WebRequestManager::RunTogether(this, calls);
  if (news)
    news = co_await WebRequestManager::RunInOrder({TowerRequest::StartClimb(tower)});
  else
    belongingsAreOld.Mark();
  if (news.leadsToTitle) co_return SettledWalk{};
  walk->HasOverflowed = finds.LackSomeOf(walk->AllRewards());
  while (!_progress->HasEnded()) co_await NextFrame();
  co_return SettledWalk{walk, news};
}

Task UICanvasClimbHomeController::ShowFinds(Ref<TowerEndInfo> walk) {
  if (!walk->HasEvents()) co_return;
  Hide();
  co_await TowerResult::Show(walk, TowerResult::RESULT_MODE::REWARD);
}

// What has been held for the servers. No key leads away meanwhile.
Task UICanvasClimbHomeController::PlayOn() {
  TouchBlock block;
  co_await _progress->GoOn();
}

// For the next one, or for the boss at its end.
Task UICanvasClimbHomeController::LeaveFloor(Ref<TowerEndInfo> walk, bool isForBoss) {
  Hide();
  co_await PlayOn();
  if (!isForBoss && walk->IsFloorClear()) co_await TowerResult::Show(walk, TowerResult::RESULT_MODE::FLOOR_CLEAR);
  Reload(/*isInHistory=*/isForBoss);
}

// True: the player walks on. Without a group there is nobody to fight with.
TaskOf<bool> UICanvasClimbHomeController::AnswerEncounter() {
  Hide();
  auto& groups = TowerCommon::state->CommonRaidSummaries;
  bool goesToRaid = false;
  if (groups.Count()) {
    SubScreen<EncounteredGroupModal> group("UI/Tower/Prefab/TowerRefreshMatchingModal");
    group->Open(groups[0]);
    goesToRaid = co_await group.Result();
  }
  if (!goesToRaid) {
    _progress->StandStill();
    co_return true;
  }
  co_await PlayOn();
  TowerFlow::SetRaidMusic();
  LoadScene(this, SceneName::Raid, {.isInHistory = true, .fadeTime = FadeInOut::FADE_TIME::ULTRA_SHORT});
  co_return false;
}

void UICanvasClimbHomeController::Reload(bool isInHistory) {
  LoadScene(this, SceneName::Tower, {.isInHistory = isInHistory, .fadeTime = FadeInOut::FADE_TIME::ULTRA_SHORT});
}

}  // namespace velden
