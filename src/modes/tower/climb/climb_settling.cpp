// What the servers make of a walk, and where it leads.
#include "api/tower/raid_calls.h"
#include "api/tower/raid_request.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "api/user/parts_changed_by_rewards.h"
#include "api/user/user_request.h"
#include "frame/menu/footer_menu.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_history.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "frame/screens/staging.h"
#include "master/tower/tower_lotteries.h"
#include "modes/tower/climb/climb_screen.h"
#include "modes/tower/matching/encountered_group_modal.h"
#include "modes/tower/progress/progress_timeline.h"
#include "modes/tower/results/tower_result.h"
#include "modes/tower/team/exploration_team_screen.h"
#include "modes/tower/tower_music.h"
#include "net/error_popup.h"
#include "net/web_request_manager.h"
#include "state/economy/new_belongings.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_end_info.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using Timeline = TowerProgressTimeline;
using enum EnumTowerFloorEventType;

constexpr float FallSeconds = 2;

}  // namespace

// A player who comes back from growing a tag finds the screen that led there open. The floor opens on the next visit.
Task ClimbScreen::Begin(News news) {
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
  co_await ShowNotices(/*mayTellOfTop=*/false, /*hasLost=*/false);
}

TaskOf<bool> ClimbScreen::OpenFloor() {
  using enum ClimbSection;
  BackKeyBlock backKey;
  auto& events = TowerCommon::state->TowerFloorEventList;
  Ref<CommonTowerFloorEvent> first = events.Count() ? events[0] : nullptr;
  auto kind = first ? static_cast<EnumTowerFloorEventType>(first->EventType) : NONE;
  if (kind == FLOOR_BOSS || kind == GOAL) {
    QueueStep(first);
    _eventCount = 1;
    co_return co_await SettleWalk(/*isOpening=*/true);
  }
  if (kind == START || kind == FALL_DOWN) {
    FooterMenu::Instance()->Hide();
    Hide();
    TouchBlock block;
    if (kind == START) {
      co_await _progress->Play(STEP_START);
    } else {
      _rateFrom = FullRate;  // the shown rate falls to what the servers have left
      _rateSeconds = 0;
      _rateDuration = FallSeconds;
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
  co_await ShowNotices(/*mayTellOfTop=*/kind == START || kind == FALL_DOWN, /*hasLost=*/kind == FALL_DOWN);
  co_return true;
}

// If a call fails, nobody knows what the floor holds now, so the scene is loaded again. If that happened while the
// floor opens, it could go on forever, so the player goes back instead.
TaskOf<bool> ClimbScreen::SettleWalk(bool isOpening) {
  BackKeyBlock backKey;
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
  bool isEncounter = _isEncounter && _progress->PresentSection() == ClimbSection::STEP_ENCOUNTER;
  bool isAtBoss = _isAtBoss, isFloorOver = _isAtGoal || isAtBoss, isFloorExplored = _closesAfterEncounter;
  ResetWalk();
  co_await ShowFinds(walk);
  if (isFloorOver) {
    co_await LeaveFloor(walk, isAtBoss);
    co_return false;
  }
  if (isEncounter) {
    if (!co_await AnswerEncounter()) co_return false;
    if (isFloorExplored) co_return co_await OpenFloor();
  }
  BecomeReady();
  co_return true;
}

// Meanwhile the last step still plays; Update shows a longer wait. This first waits until any open error is closed,
// because no call is sent before that. If a call fails, the player may have the finds anyway; the next scene fetches
// them.
TaskOf<ClimbScreen::SettledWalk> ClimbScreen::SendWalk() {
  while (WebRequestManager::state->orderedRun || ErrorPopup::Current()) co_await NextFrame();
  TouchBlock block;
  struct Settling {
    explicit Settling(ClimbScreen& climb) : climb(climb) { climb._isSettling = true; }
    Settling(const Settling&) = delete;
    ~Settling() {
      climb._isSettling = false;
      climb._spentStamina = 0;
      climb._loading.reset();
    }
    ClimbScreen& climb;
  } settling(*this);
  String tower = TowerCommon::CurrentTowerId();
  NewBelongings finds;
  auto settled = co_await Send(TowerRequest::EndClimb(tower, static_cast<std::uint32_t>(_eventCount)));
  StaleMark& belongingsAreOld = VeldenManager::state->belongingsAreOld;
  if (!settled) {
    belongingsAreOld.Mark();
    co_return SettledWalk{};
  }
  Ref<TowerEndInfo> walk = TowerEndInfo::Create(*settled.answer);
  List<Ref<AnyCall>> calls{
      TowerRequest::TowerResources(
          {.MasterTowerId = tower, .Stamina = true, .Floor = true, .SupportParties = true, .RegularTag = true}),
      RaidRequest::AllResources(tower)};
  if (walk->NeedsRefresh()) calls.Add(UserRequest::Resources(PartsChangedByRewards));
  RunOutcome refreshed = co_await WebRequestManager::RunTogether(this, calls);
  if (refreshed)
    refreshed = co_await WebRequestManager::RunInOrder({TowerRequest::StartClimb(tower)});
  else
    belongingsAreOld.Mark();
  if (refreshed.leadsToTitle) co_return SettledWalk{};
  walk->HasOverflowed = finds.HaveOverflowed(walk->AllRewards());
  while (!_progress->HasEnded()) co_await NextFrame();
  co_return SettledWalk{walk, refreshed};
}

Task ClimbScreen::ShowFinds(Ref<TowerEndInfo> walk) {
  if (!walk->HasEvents()) co_return;
  Hide();
  co_await TowerResult::Show(walk, TowerResult::RESULT_MODE::REWARD);
}

// Plays the rest of the section that was held until the servers had answered.
Task ClimbScreen::ResumeTimeline() {
  TouchBlock block;
  co_await _progress->Resume();
}

// Leaves for the next one, or for the boss at its end.
Task ClimbScreen::LeaveFloor(Ref<TowerEndInfo> walk, bool isForBoss) {
  Hide();
  co_await ResumeTimeline();
  if (!isForBoss && walk->IsFloorClear()) co_await TowerResult::Show(walk, TowerResult::RESULT_MODE::FLOOR_CLEAR);
  Reload(/*isInHistory=*/isForBoss);
}

// True: the player walks on. Without a group there is nobody to fight with.
TaskOf<bool> ClimbScreen::AnswerEncounter() {
  Hide();
  auto& groups = TowerCommon::state->RaidGroups;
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
  co_await ResumeTimeline();
  TowerMusic::SetForRaid();
  LoadScene(this, SceneName::Raid, {.isInHistory = true, .fadeTime = FadeInOut::FADE_TIME::ULTRA_SHORT});
  co_return false;
}

void ClimbScreen::Reload(bool isInHistory) {
  LoadScene(this, SceneName::Tower, {.isInHistory = isInHistory, .fadeTime = FadeInOut::FADE_TIME::ULTRA_SHORT});
}

}  // namespace velden
