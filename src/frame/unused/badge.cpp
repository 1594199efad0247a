#include "frame/unused/badge.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(UiPartsBadgeController)

void UiPartsBadgeController::ShowExclamation() {
  HideNumber();
  _exclamationObj->SetActive(true);
}

void UiPartsBadgeController::ShowNumber(std::int32_t num) {
  HideExclamation();
  _plusMarkObj->SetActive(num > 99);
  _numText->text = ToText(num);
  _numText->gameObject().SetActive(true);
}

void UiPartsBadgeController::HideNumber() {
  _numText->gameObject().SetActive(false);
  _plusMarkObj->SetActive(false);
}

}  // namespace velden
