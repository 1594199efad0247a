#include "economy/gacha/modals/confirm_popup.h"

#include <algorithm>

#include "engine/objects/templates.h"
#include "frame/helpers/utility.h"
#include "frame/screens/ui_camera.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(GachaConfirmPopupController)

namespace {
constinit Global<std::vector<Ptr<GameObject>>> popupList;  // the oldest first
}

void GachaConfirmPopup::GeneratePopupYesNo(const GachaConfirmation& confirmation) {
  Utility::ResourceLoad<TemplateFile>("UI/Gacha/Prefab/GachaConfirmPopup", [confirmation](Ref<TemplateFile> file) {
    if (!file) return;
    auto* popup = Templates::Create<GachaConfirmPopupController>(*file);
    popup->GeneratePopupYesNo(confirmation);
    popupList->push_back(&popup->gameObject());
  });
}

void GachaConfirmPopup::DestroyPopup() {
  std::erase_if(*popupList, [](const Ptr<GameObject>& popup) { return !popup; });  // gone with their scene
  if (popupList->empty()) return;
  PlaySe(Se::SND_SYSTEM_KETTEI);
  popupList->back()->Destroy();
  popupList->pop_back();
}

void GachaConfirmPopupController::GeneratePopupYesNo(const GachaConfirmation& confirmation) {
  constexpr float Width = 1000, LineHeight = 50, HeightWithoutLines = 720;
  _labelText->text = confirmation.popTitle;
  _description->text = confirmation.popText;
  _descriptionWarning->text = confirmation.warningText;
  float lines = std::ranges::count(confirmation.popText.view(), '\n') + 1;
  _base->transform.SetSize({Width, lines * LineHeight + HeightWithoutLines});
  _chargeOrbNumText->text = confirmation.chargeOrbText;
  _freeOrbNumText->text = confirmation.freeOrbText;

  _yesButton->SetCoroutine(confirmation.yesFunc, confirmation.yesFuncAfter);
  _yesText->text = confirmation.yesText;
  if (confirmation.noFunc) OnClick(_noButton, confirmation.noFunc);
  _noButton->label->text = confirmation.noText;
  DrawWithUICamera(gameObject());
}

}  // namespace velden
