// The home screen's own buttons.
// TODO: all but the present button: quest, menu, mission and news, the banners, and the figures' greetings.
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/screens/controller.h"
#include "frame/screens/ui_utility.h"
#include "frame/state/velden_manager.h"
#include "net/log_records.h"
#include "sound/se.h"
#include "ui_parts/social/count_badge.h"

namespace velden {

class HomeController : public VeldenBaseController {
 public:
  void Setup() override {
    OnClick(_presentButton, &HomeController::OnPresentButtonClicked);
    SetPresentNum(VeldenManager::state->NewPresentNum);
  }
  void UpdateFrame() override { UpdatePresentNum(); }

 private:
  void OnPresentButtonClicked() {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    ExSceneManager::LoadScene(this, "PresentBox", FadeInOut::FADE_TIME::ULTRA_SHORT, true,
                              [] { UiUtility::HomeKpiLogTransition(LogRequest_HOME_TRANSITION::PRESENT); });
  }
  void UpdatePresentNum() {
    if (_newPresentNum != VeldenManager::state->NewPresentNum) SetPresentNum(VeldenManager::state->NewPresentNum);
  }
  void SetPresentNum(std::uint32_t presentNum) {
    _newPresentNum = presentNum;
    _presentBadgeCtrl->gameObject().SetActive(presentNum > 0);
    _presentBadgeCtrl->Set(false, presentNum);
  }

  Layout<Button> _presentButton{this, "_presentButton"};
  Layout<UiParts021Controller> _presentBadgeCtrl{this, "_presentBadgeCtrl"};
  std::uint32_t _newPresentNum = 0;
};
VELDEN_COMPONENT(HomeController)

}  // namespace velden
