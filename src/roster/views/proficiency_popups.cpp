#include "roster/views/proficiency_popups.h"

#include "api/box/tavrin_request.h"
#include "frame/popups/loading_disp.h"
#include "frame/popups/popup.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrins.h"
#include "net/web_request_manager.h"
#include "roster/party/party_common.h"
#include "sound/se.h"

namespace velden {
namespace {

void TellProficiencyNews(const char* title, const String& message, Action<> onClose, bool isAutoClose) {
  auto close = [onClose, isAnswered = New<bool>(false)] {
    if (std::exchange(*isAnswered, true)) return;
    PlaySe(Se::SND_SYSTEM_KETTEI);
    onClose();
  };
  Popup::GeneratePopupOk(title, message, close,
                         {.okText = "閉じる",
                          .additionalSe = Se::SND_SYSTEM_LB_CONTENT_INFO,
                          .isAutoClose = isAutoClose,
                          .autoCloseDelayTime = 10});
}

}  // namespace

void TavrinProficiencyCommon::CreateTransferFreePopup(const String& tavrinCategoryId, Action<> finishAction,
                                                      bool isAutoClose) {
  auto category = MasterTavrinCategory::Instance().Get(tavrinCategoryId);
  if (!category) {
    if (finishAction) finishAction();
    return;
  }
  String message =
      Format("熟練度Lvが{0}に到達したため、\n{1}を\n「タヴリン譲渡チケット」なしで\n譲渡できるようになりました!",
             category->TransplantFreeLevel, PartyCommon::GetTavrinName(category->DisplayName, category->ByName, ""));
  TellProficiencyNews(
      "タヴリン譲渡フリー", message, [finishAction] { Popup::DestroyPopup(finishAction); }, isAutoClose);
}

void TavrinProficiencyCommon::CreateLimitReleasePopup(Ptr<Component> owner, std::uint32_t limitReleaseLevel,
                                                      Action<> finishAction, bool isAutoClose) {
  auto& caps = MasterTavrinProficiencyLimitReleaseCondition::Instance();
  std::uint32_t previousCap = 0;
  for (auto& cap : caps.Records())
    if (cap.LimitLevel < limitReleaseLevel) previousCap = std::max(previousCap, cap.LimitLevel);
  auto cap = caps.Get(limitReleaseLevel);
  String message =
      Format("{0}体のタヴリンが\nタヴリン熟練度Lv{1}に到達したため\nタヴリン熟練度Lvの上限が\n「{2}」に上がりました。",
             cap ? cap->ReleaseCondition : 0, previousCap, limitReleaseLevel);
  auto report = [=] {
    if (owner)
      owner->StartTask(ViewLimitReleaseCoroutine(owner, limitReleaseLevel, finishAction));
    else
      Popup::DestroyPopup();
  };
  TellProficiencyNews("熟練度Lv上限解放", message, report, isAutoClose);
}

// After a failure the news stays due, and is told again.
Task TavrinProficiencyCommon::ViewLimitReleaseCoroutine(Ptr<Component> owner, std::uint32_t limitReleaseLevel,
                                                        Action<> finishAction) {
  LoadingHold loading;
  co_await WebRequestManager::OrderExecute(owner, {TavrinRequest::SeeProficiencyCap(limitReleaseLevel)})
      .IgnoringResult();
  loading.Release();
  Popup::DestroyPopup(finishAction);
}

}  // namespace velden
