#include "net/error_popup.h"

#include "engine/objects/world.h"

namespace velden {
namespace {

constinit Global<Ref<ErrorPopup>> latest;

}  // namespace

Ref<ErrorPopup> ErrorPopup::Show(const NetworkError& error) {
  auto popup = New<ErrorPopup>();
  Ref<ErrorPopup> before = std::exchange(*latest, popup);
  if (OpenErrorWindow(popup, error)) return popup;
  *latest = before;
  popup->isOpen = false;
  return popup;
}

Ref<ErrorPopup> ErrorPopup::Current() { return *latest && (*latest)->isOpen ? *latest : nullptr; }

Until ErrorPopup::Closed() const {
  return Until([this] { return !isOpen; });
}

}  // namespace velden
