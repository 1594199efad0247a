#include "modes/arena/arena_howto.h"

#include "frame/platform/web_view_manager.h"
#include "frame/tutorial/first_view.h"
#include "master/arena/arena_quests.h"
#include "master/enums/quests.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/roster/table_lookups.h"
#include "storage/records/help_first_view.h"

namespace velden {
namespace {

struct ArenaHowtoState {
  std::uint64_t _kpiHowtoBrowsingTime = 0;  // when the page was opened, on the server's clock
};
constinit Global<ArenaHowtoState> arenaHowto;

}  // namespace

// The tower's ranking asks too, with an id that is no tournament's.
bool ArenaHowto::IsExistHowto(const String& nodeId) {
  auto node = OptionalRowOf<MasterQuestBattleArenaNode>(nodeId);
  if (!node) return false;
  std::array pages{node->PopImagePath1, node->PopImagePath2, node->PopImagePath3, node->PopImagePath4,
                   node->PopImagePath5};
  return std::ranges::any_of(pages, [](auto& page) { return !page.IsNullOrEmpty(); });
}

String ArenaHowto::CreateHowtoPath(const String& nodeId) {
  auto node = OptionalRowOf<MasterQuestBattleArenaNode>(nodeId);
  return node ? Format("battlearena/{0}", node->RecordSerialNo) : "";
}

bool ArenaHowto::CheckHelpFirstViewSaveData(const String& nodeId) {
  return IsExistHowto(nodeId) && HelpFirstView::MarkAsShown(CreateHowtoPath(nodeId));
}

void ArenaHowto::OnPressHeaderDetailButtonAction(const String& nodeId, bool autoMode) {
  if (!IsExistHowto(nodeId)) return;
  if (!autoMode) PlaySe(Se::SND_SYSTEM_CURSOR);
  auto firstView = autoMode ? LogRequest::HOWTO_IS_FIRST_VIEW::FIRST : LogRequest::HOWTO_IS_FIRST_VIEW::NOT_FIRST;
  WebViewManager::Instance()->RequestWebView_Popup(
      WebViewManager::URLType::URL_HOW_TO_PLAY_QUEST, "遊び方",
      {.closedCallback = [nodeId,
                          firstView] { KpiExecuteHowtoMenu(nodeId, firstView, LogRequest::HOWTO_DOING::CLOSE); },
       .urlAddParam = CreateHowtoPath(nodeId)});
  KpiExecuteHowtoMenu(nodeId, firstView, LogRequest::HOWTO_DOING::OPEN);
}

void ArenaHowto::OnPressTopRankingDetailButtonAction() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  ContentFirstViewTutorial::ContentViewTutorialExec("英偉百騎");
}

void ArenaHowto::KpiExecuteHowtoMenu(const String& nodeId, LogRequest::HOWTO_IS_FIRST_VIEW firstView,
                                     LogRequest::HOWTO_DOING doing) {
  std::uint64_t now = Utility::GetServerTimeNow();
  if (doing == LogRequest::HOWTO_DOING::OPEN) arenaHowto->_kpiHowtoBrowsingTime = now;
  std::uint64_t seconds =
      doing == LogRequest::HOWTO_DOING::CLOSE ? now - std::min(now, arenaHowto->_kpiHowtoBrowsingTime) : 0;
  WebRequestManager::LogOrderExecute(
      {LogRequest::KpiHowToButtonDisp(LogRequest::HOWTO_CATEGORY::NODE, firstView, nodeId,
                                      static_cast<std::uint32_t>(EnumQuestCategory::BATTLE_ARENA_QUEST),
                                      LogRequest::LOCATION_HOWTO::NODE, doing, static_cast<std::int64_t>(seconds))});
}

}  // namespace velden
