// What the player is told when a floor opens, one after another.
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "frame/popups/questions.h"
#include "frame/screens/modal.h"
#include "master/system/constants.h"
#include "modes/tower/climb/climb_screen.h"
#include "modes/tower/rankings/fastest_ranking.h"
#include "modes/tower/team/team_growth_modal.h"
#include "modes/tower/tower_flow.h"
#include "net/log_request.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_schedule.h"
#include "state/velden_manager.h"
#include "storage/records/help_first_view.h"
#include "storage/records/mode_records.h"

namespace velden {
namespace {

template <class T>
void StoreMark(T TowerLocalData::* field, const T& value) {
  TowerLocalData marks = TowerLocalData::Load();
  marks.*field = value;
  marks.Save();
}

Task ShowWindow(String path, std::int32_t openSe) {
  SubScreen<PlainModal> window(path);
  window->Open(openSe);
  co_await window.Closed();
}

}  // namespace

Task ClimbScreen::ShowNotices(bool mayTellOfTop, bool hasLost) {
  String helpPath = TowerFlow::HowToPath();
  if (std::exchange(_isHelpDue, false) && !helpPath.IsNullOrEmpty() && HelpFirstView::MarkAsShown(helpPath))
    co_await TowerFlow::OpenHowTo(LogRequest::HOWTO_IS_FIRST_VIEW::FIRST);

  co_await ThankForLoans(std::exchange(_news.thanks, {}));
  if (mayTellOfTop && TowerCommon::IsPastTop()) co_await ShowTopNotices();
  const TowerState& tower = *TowerCommon::state;
  if (tower.MaxTagNum > _news.announcedTags) {
    co_await Open<TeamGrowthModal>(TeamGrowthModal::PREFAB, _news.announcedTags);
    StoreMark(&TowerLocalData::MaxRegularTagNum, tower.MaxTagNum);
    _news.announcedTags = tower.MaxTagNum;
  }
  if (hasLost) {
    std::uint32_t lost = ConstantOf(EnumConfig::TOWER_FALL_DOWN_PROGRESS) / 100;
    co_await TellAndWait("探索率後退",
                         Format("階層の最後にいる守護竜に\n敗北してしまったため、\n探索率が{0}%後退しました。\n\n"
                                "守護竜の傷は、そのまま残ります。",
                                lost),
                         Se::SND_SYSTEM_DECIDE, {});
  }
}

Task ClimbScreen::ShowTopNotices() {
  if (!TowerLocalData::Load().HasSeenLoopInfo) {
    co_await ShowWindow("UI/Tower/Prefab/TopClearAfterModal", Se::SND_SYSTEM_INFOMENU);
    co_await ShowWindow("UI/Tower/Prefab/RankingReleaseModal", Se::SND_SYSTEM_LB_CONTENT_INFO);
    StoreMark(&TowerLocalData::HasSeenLoopInfo, true);
  }
  if (TowerSchedule::IsClimberRankingDue()) co_await ShowTopClimbers();
}

Task ClimbScreen::ShowTopClimbers() {
  if (!_news.topClimbers || !_news.topClimbers->RankingListArray.Length()) co_return;
  for (auto& climber : _news.topClimbers->RankingListArray) {
    if (climber->UserId != VeldenManager::state->userId) continue;
    SubScreen<FastestRankingPlaceModal> congratulation(FastestRankingPlaceModal::PREFAB);
    congratulation->Open(climber->Rank);
    co_await congratulation.Closed();
    break;
  }
  SubScreen<FastestRankingModal> ranking(FastestRankingModal::PREFAB);
  ranking->Open();
  if (co_await ranking.Result()) StoreMark(&TowerLocalData::ClimberRankingSeenTowerId, TowerCommon::CurrentTowerId());
}

}  // namespace velden
