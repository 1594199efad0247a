// The list of the service's legal documents, each of which opens as a web page.
#include "engine/ui/input/button.h"
#include "frame/platform/web_view_manager.h"
#include "sound/se.h"

namespace velden {

class TermsOfServiceScreen : public Component {
 public:
  void FirstFrame() override {
    using enum WebPageKind;
    Bind(_policyButton, URL_POLICY_MENU);
    Bind(_copyRightButton, URL_COPYRIGHT);
    Bind(_privacyButton, URL_PRIVACY);
    Bind(_specifiedCommercialButton, URL_TRADE_LAW);
    // The template has a button for the funds settlement document, which this app doesn't offer.
    if (_fundSettlementButton) _fundSettlementButton->gameObject().SetActive(false);
  }

 private:
  void Bind(const Part<Button>& button, WebPageKind page) {
    OnClick(button, [page] {
      PlaySe(Se::SND_SYSTEM_CURSOR);
      WebViewManager::Instance()->ShowPage(page);
    });
  }

  Part<Button> _policyButton{this, "_policyButton"}, _copyRightButton{this, "_copyRightButton"};
  Part<Button> _privacyButton{this, "_privacyButton"}, _specifiedCommercialButton{this, "_specifiedCommercialButton"};
  OptionalPart<Button> _fundSettlementButton{this, "_fundSettlementButton"};
};
VELDEN_COMPONENT(TermsOfServiceScreen, "TermsOfServiceController")

}  // namespace velden
