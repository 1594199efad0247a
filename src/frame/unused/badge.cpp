#include "frame/unused/badge.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(OldBadge, "UiPartsBadgeController")

void OldBadge::ShowExclamation() {
  HideNumber();
  _exclamationObj->SetActive(true);
}

void OldBadge::ShowNumber(std::int32_t number) {
  HideExclamation();
  _plusMarkObj->SetActive(number > 99);
  _numText->text = ToText(number);
  _numText->gameObject().SetActive(true);
}

void OldBadge::HideNumber() {
  _numText->gameObject().SetActive(false);
  _plusMarkObj->SetActive(false);
}

}  // namespace velden
