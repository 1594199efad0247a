#include "roster/views/proficiency_popups.h"

#include "api/box/tavrin_request.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrins.h"
#include "net/web_request_manager.h"
#include "roster/transfer/transfer_rules.h"
#include "sound/se.h"
#include "state/roster/roster_texts.h"

namespace velden {
namespace {

PopupOptions OptionsOfNews(bool closesItself) {
  return {.okText = "閉じる",
          .additionalSe = Se::SND_SYSTEM_LB_CONTENT_INFO,
          .closesItself = closesItself,
          .closeDelay = 10};
}

}  // namespace

Task ProficiencyPopups::TellOfFreeTransfer(String speciesId, bool closesItself) {
  auto category = MasterTavrinCategory::Instance().Get(speciesId);
  if (!category) co_return;
  String message =
      Format("熟練度Lvが{0}に到達したため、\n{1}を\n「{2}」なしで\n譲渡できるようになりました！",
             category->TransplantFreeLevel, RosterTexts::GetTavrinName(category->DisplayName, category->Epithet, ""),
             TransferRules::TicketName());
  co_await TellAndWait("タヴリン譲渡フリー", message, Se::SND_SYSTEM_DECIDE, OptionsOfNews(closesItself));
}

// After a failure the news is still due, and is shown again.
Task ProficiencyPopups::TellOfRaisedCap(std::uint32_t level) {
  auto& caps = MasterTavrinProficiencyLimitReleaseCondition::Instance();
  std::uint32_t previousCap = 0;
  for (auto& cap : caps.Records())
    if (cap.LimitLevel < level) previousCap = std::max(previousCap, cap.LimitLevel);
  auto cap = caps.Get(level);
  String message =
      Format("{0}種のタヴリンが\nタヴリン熟練度Lv.{1}に到達したため\n熟練度Lvの上限が\n「{2}」に上がりました。",
             cap ? cap->ReleaseCondition : 0, previousCap, level);
  Popup news = Popup::Ok("熟練度Lv上限解放", message, OptionsOfNews(/*closesItself=*/false));
  if (co_await news.Answer() == PopupAnswer::NONE) co_return;
  {
    LoadingHold loading;
    co_await WebRequestManager::RunInOrder({TavrinRequest::MarkProficiencyCapRiseAsSeen(level)}).IgnoringResult();
  }
  co_await news.CloseAndWait();
}

}  // namespace velden
