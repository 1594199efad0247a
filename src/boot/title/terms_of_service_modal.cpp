#include "boot/title/terms_of_service_modal.h"

#include "frame/platform/web_view_manager.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(TermsOfServiceModal, "TermsOfServiceModalController")

void TermsOfServiceModal::Init(bool isFirst) {
  constexpr auto ChangedTitle = "利用規約の一部変更";
  constexpr auto Changed =
      "「利用規約」・「プライバシーポリシー」の一部が変更されました。\n\n"
      "「ヴァルンホルト」をプレイするには変更後の「利用規約」と「プライバシーポリシー」に"
      "同意していただく必要があります。\n\n「利用規約」と「プライバシーポリシー」をご確認の"
      "うえ、同意するボタンを押してゲームを開始してください。";
  _isFirst = isFirst;
  if (!isFirst && _titleText) _titleText->text = ChangedTitle;
  if (!isFirst && _descriptionText) _descriptionText->text = Changed;
  auto leadsTo = [](WebPageKind page) {
    return [page] {
      PlaySe(Se::SND_SYSTEM_CURSOR);
      WebViewManager::Instance()->ShowPage(page);
    };
  };
  OnClick(_policyButton, leadsTo(WebPageKind::URL_POLICY));
  OnClick(_privacyButton, leadsTo(WebPageKind::URL_PRIVACY));
  Report(SHOWN);
  Open(Se::SND_SYSTEM_WINDOW_OPEN);
}

void TermsOfServiceModal::OnModalCloseAction() {
  if (*result) Report(AGREED);
  ConfirmModal::OnModalCloseAction();
}

void TermsOfServiceModal::Report(Step step) const {
  WebRequestManager::SendLogs({_isFirst ? LogRequest::KpiFirstRules(step) : LogRequest::KpiUpdateRules(step)});
}

}  // namespace velden
