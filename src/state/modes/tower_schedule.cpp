// The dates of the current tower and of the player's raid group, and what is due to be shown.
#include "state/modes/tower_schedule.h"

#include "api/tower/raid_groups.h"
#include "basics/define.h"
#include "basics/game_day.h"
#include "basics/utility.h"
#include "master/rows_or_none.h"
#include "master/tower/towers.h"
#include "state/content_release.h"
#include "state/home/likes_of_today.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_stamina_clock.h"
#include "state/velden_manager.h"
#include "storage/records/mode_records.h"

namespace velden {
namespace {

constexpr std::uint64_t CountingSeconds = 30 * 60;
constexpr auto GroupExpiredText = "期限切れ";

// Raid stamina is of use only once the group has met a dragon.
bool IsRaidStaminaWaiting() {
  return TowerFloors::GetRaidBossInfo(/*isSolo=*/false) &&
         TowerStaminaClock::RaidStaminaNow() >= TowerCommon::state->RaidStaminaMax;
}

Ref<MasterTowerRecord> CurrentTower() { return RowOf<MasterTower>(TowerCommon::CurrentTowerId()); }

bool AppHasTower() { return Utility::IsAppVersion(VersionComparison::AT_LEAST, "3.00.00"); }

bool IsClimbing(TowerSchedule::EventState now) {
  return now == TowerSchedule::EventState::OPEN || now == TowerSchedule::EventState::OPEN_WITH_RANKING;
}

std::uint64_t SecondsLeftToGroup() {  // 0 also without a group
  auto& groups = TowerCommon::state->RaidGroups;
  if (!groups.Count()) return 0;
  return groups[0]->ExpiredAt - std::min(groups[0]->ExpiredAt, Utility::GetServerTimeNow());
}

}  // namespace

// A second that two windows share belongs to the earlier one.
TowerSchedule::EventState TowerSchedule::CurrentTowerEventState() {
  auto tower = CurrentTower();
  if (!tower) return EventState::NO_EVENT;
  std::uint64_t now = Utility::GetServerTimeNow();
  if (now < tower->Start) return EventState::NO_EVENT;
  if (now <= tower->RankingStart) return EventState::OPEN;
  if (now <= tower->End) return EventState::OPEN_WITH_RANKING;
  if (now <= tower->End + CountingSeconds) return EventState::COUNTING;
  return now <= tower->Delay ? EventState::FINAL_RANKING : EventState::NO_EVENT;
}

TimeWindow TowerSchedule::Term() {
  auto tower = CurrentTower();
  return tower ? TimeWindow{tower->Start, tower->End} : TimeWindow::Closed();
}

bool TowerSchedule::IsTowerOpen(bool alsoForResults) {
  if (!AppHasTower() || IsInTutorial()) return false;
  auto tower = CurrentTower();
  return tower && TimeWindow{tower->Start, alsoForResults ? std::max(tower->End, tower->Delay) : tower->End}.IsOpen();
}

bool TowerSchedule::IsTowerOpeningUnseen() {
  return AppHasTower() && IsClimbing(CurrentTowerEventState()) &&
         TowerLocalData::Load().OpeningSeenTowerId != TowerCommon::CurrentTowerId();
}

bool TowerSchedule::HasNews() {
  if (!ContentRelease::IsOpen(Common::Define::TowerContentOpenKey)) return false;
  if (IsTowerOpeningUnseen()) return true;
  EventState now = CurrentTowerEventState();
  if (IsClimbing(now))
    return TowerStaminaClock::TowerStaminaNow() >= TowerCommon::state->TowerStaminaMax || IsRaidStaminaWaiting();
  if (now != EventState::FINAL_RANKING) return false;
  TowerLocalData shown = TowerLocalData::Load();
  return shown.EnteredTowerId == TowerCommon::CurrentTowerId() && !shown.HasSeenEndRanking;
}

bool TowerSchedule::IsSupportRewardDue() {
  return !GameDay::Today().Contains(TowerLocalData::Load().SupportRewardCheckTime);
}

bool TowerSchedule::AreLikesDue(const LikesOfToday& data) { return !GameDay::Today().Contains(data.LikersFetchedAt); }

bool TowerSchedule::IsClimberRankingDue() {
  return TowerLocalData::Load().ClimberRankingSeenTowerId != TowerCommon::CurrentTowerId();
}

String TowerSchedule::TowerTimeLeftText() {
  if (!IsTowerOpen(/*alsoForResults=*/false)) return IsTowerOpen(/*alsoForResults=*/true) ? "終了" : "";
  String left = Utility::RemainingTimeText(CurrentTower()->End);
  return left.IsNullOrEmpty() ? left : Format("あと{0}", left);
}

String TowerSchedule::GroupTimeLeftText() {
  std::uint64_t left = SecondsLeftToGroup();
  if (left >= 3600) return Format("{0}時間{1}分{2}秒", left / 3600, left / 60 % 60, left % 60);
  if (left >= 60) return Format("{0}分{1}秒", left / 60, left % 60);
  return left ? Format("{0}秒", left) : GroupExpiredText;
}

String TowerSchedule::GroupCountdown() {
  std::uint64_t left = SecondsLeftToGroup();
  return left ? Format("{0:D2}:{1:D2}:{2:D2}", left / 3600, left / 60 % 60, left % 60) : GroupExpiredText;
}

bool TowerSchedule::HasGroupExpired() { return TowerCommon::state->RaidGroups.Count() && !SecondsLeftToGroup(); }

}  // namespace velden
