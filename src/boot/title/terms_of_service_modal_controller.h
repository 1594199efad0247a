// The terms: before the first game, and again whenever they have changed.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"

namespace velden {

enum class WebViewManager_URLType : std::int32_t;

class TermsOfServiceModalController : public VeldenModalBaseController {
 public:
  using GetCoroutine = Func<Task>;
  static constexpr const char *UPDATE_TITLE = "利用規約の一部変更",
                              *UPDATE_DESCRIPTION =
                                  "「利用規約」・「プライバシーポリシー」の一部が変更されました。\n\n"
                                  "「ヴァルンホルト」をプレイするには変更後の「利用規約」と「プライバシーポリシー」に"
                                  "同意していただく必要があります。\n\n「利用規約」と「プライバシーポリシー」をご確認の"
                                  "うえ、同意するボタンを押してゲームを開始してください。";

  // The routine runs when the player has agreed. The modal doesn't wait for it: what takes longer than a step runs on
  // an owner that stays.
  void Init(GetCoroutine getCoroutine, Action<> callback, bool isFirst);
  void ChangeUpdateText();
  bool IsOkButton() const { return _isOk; }

  void OnModalCloseAction() override;

 private:
  static void RequestWebView(WebViewManager_URLType urlType);
  static void KpiLogFirstRules(std::uint32_t step);
  static void KpiLogUpdateRules(std::uint32_t step);

  Layout<Button> _policyButton{this, "_policyButton"}, _privacyButton{this, "_privacyButton"};
  Layout<Button> _okButton{this, "_okButton"};
  Optional<TextElement> _titleText{this, "_titleText"}, _descriptionText{this, "_descriptionText"};
  GetCoroutine _getCoroutine;
  Action<> _destroyAction;
  bool _isOk = false, _isFirst = false;
};

}  // namespace velden
