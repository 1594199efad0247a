#include "economy/gacha/modals/confirm_popup.h"

#include <algorithm>

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(GachaConfirmPopupController)

void GachaConfirmPopupController::Set(const GachaConfirmation& confirmation) {
  constexpr float Width = 1000, LineHeight = 50, HeightWithoutLines = 720;
  _labelText->text = confirmation.popTitle;
  _description->text = confirmation.popText;
  _descriptionWarning->text = confirmation.warningText;
  float lines = std::ranges::count(confirmation.popText.view(), '\n') + 1;
  _base->transform.SetSize({Width, lines * LineHeight + HeightWithoutLines});
  _chargeOrbNumText->text = confirmation.chargeOrbText;
  _freeOrbNumText->text = confirmation.freeOrbText;

  _yesButton->RunWhenClicked(confirmation.yesFunc, confirmation.yesFuncAfter);
  _yesText->text = confirmation.yesText;
  if (confirmation.noFunc) OnClick(_noButton, confirmation.noFunc);
  _noButton->label->text = confirmation.noText;
}

}  // namespace velden
