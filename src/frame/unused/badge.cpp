#include "frame/unused/badge.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(UiPartsBadgeController)

void UiPartsBadgeController::OnExclamation() {
  OffNumberBadge();
  _exclamationObj->SetActive(true);
}

void UiPartsBadgeController::OnNumberBadge(std::int32_t num) {
  OffExclamation();
  _plusMarkObj->SetActive(num > 99);
  _numText->text = ToText(num);
  _numText->gameObject().SetActive(true);
}

void UiPartsBadgeController::OffNumberBadge() {
  _numText->gameObject().SetActive(false);
  _plusMarkObj->SetActive(false);
}

}  // namespace velden
