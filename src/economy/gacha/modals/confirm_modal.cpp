#include "economy/gacha/modals/confirm_modal.h"

#include <algorithm>

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(GachaConfirmModal, "GachaConfirmPopupController")

void GachaConfirmModal::Set(const GachaConfirmation& confirmation) {
  constexpr float Width = 1000, LineHeight = 50, HeightWithoutLines = 720;
  _titleText->text = confirmation.title;
  _description->text = confirmation.text;
  _descriptionWarning->text = confirmation.warningText;
  float lines = std::ranges::count(confirmation.text.view(), '\n') + 1;
  _window->transform.SetSize({Width, lines * LineHeight + HeightWithoutLines});
  _chargeOrbNumText->text = confirmation.paidOrbText;
  _freeOrbNumText->text = confirmation.freeOrbText;

  _yesButton->RunWhenClicked(confirmation.onYes, confirmation.afterYes);
  _yesText->text = confirmation.yesText;
  if (confirmation.onNo) OnClick(_noButton, confirmation.onNo);
  _noButton->label->text = confirmation.noText;
}

}  // namespace velden
