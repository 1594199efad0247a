#include "net/error_popup.h"

#include "engine/objects/world.h"

namespace velden {
namespace {

constinit Global<Ref<ErrorPopup>> latestPopup;

}  // namespace

Ref<ErrorPopup> ErrorPopup::Show(const NetworkError& error) {
  auto popup = New<ErrorPopup>();
  Ref<ErrorPopup> before = std::exchange(*latestPopup, popup);
  if (OpenErrorWindow(popup, error)) return popup;
  *latestPopup = before;
  popup->isOpen = false;
  return popup;
}

Ref<ErrorPopup> ErrorPopup::Current() { return *latestPopup && (*latestPopup)->isOpen ? *latestPopup : nullptr; }

Until ErrorPopup::Closed() const {
  return Until([this] { return !isOpen; });
}

}  // namespace velden
