#include "players/profile/profile_modals.h"

#include "engine/objects/templates.h"
#include "engine/platform/platform.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(UserProfileMessageEditController)
VELDEN_COMPONENT(UserIDConfirmationModalController)

void CopyShownText(const TextElement& shown) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  Platform::Current().SetClipboardText(shown.text);
}

void UserIDConfirmationModalController::Initialize() {
  UIVeldenModalController::Initialize();
  OnClick(_gameIdCopyButton, [this] { CopyShownText(*gameIdLabel); });
}

void UserIDConfirmationModalController::Open(const String& gameId) {
  gameIdLabel->text = gameId;
  UIVeldenModalController::Open(Se::SND_SYSTEM_INFOMENU);
}

}  // namespace velden
