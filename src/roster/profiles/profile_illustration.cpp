#include "roster/profiles/profile_illustration.h"

#include "engine/objects/templates.h"
#include "frame/screens/open_list.h"
#include "roster/profiles/profile_frame.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(ProfileIllustration)

void ProfileIllustration::Created() {
  constexpr float TapSeconds = 0.3f;
  _pictureTouch->Setup(&_illustImage->gameObject(), TouchOperation::Kind::SLIDE_ELEMENT, TapSeconds, nullptr);
  OnClick(_illustButton, &ProfileIllustration::OnClickedIllustButton);
  OnClick(_hideButtonsButton, &ProfileIllustration::HideButtons);
  OnClick(_pictureResetButton, &ProfileIllustration::OnClickedResetButton);
  OnClick(_closeButton, [this] { OnClickedIllustCloseButton(); });
  OpenList::EntryOf(*_illustBlock).back = [this] { OnClickedIllustCloseButton(); };
  OpenList::EntryOf(_showButtonsButton->gameObject()).back = [this] { ShowButtons(); };
  OnClick(_showButtonsButton, [this] { ShowButtons(); });
}

void ProfileIllustration::Offer(const String& path, std::uint32_t rarity) {
  HideButton();
  if (_illustImage->sprite)
    _illustButton->gameObject().SetActive(true);
  else if (rarity >= RiderIllustRarity)
    _loading = StartTask(LoadPicture(path));
}

Task ProfileIllustration::LoadPicture(String path) {
  auto picture = co_await ResourceLoading::LoadSprite(path, /*lifeSpan=*/1, /*warnsIfMissing=*/false);
  _illustImage->sprite = picture;
  _illustButton->gameObject().SetActive(picture != nullptr);
}

void ProfileIllustration::HideButton() {
  _loading.Stop();
  _illustButton->gameObject().SetActive(false);
}

void ProfileIllustration::Forget() {
  HideButton();
  _illustImage->sprite = nullptr;
}

void ProfileIllustration::OnClickedIllustButton() {
  if (_illustBlock->activeSelf()) return;
  _illustBlock->SetActive(true);
  ResetPicture();
  ShowButtons();
  OnShown(true);
}

void ProfileIllustration::ResetPicture() const {
  _illustImage->transform().SetSize(_illustDefaultSize);
  _illustImage->transform().SetPosition(_illustDefaultPos);
}

void ProfileIllustration::ShowButtons() const {
  _underButtonBlock->SetActive(true);
  _showButtonsButton->gameObject().SetActive(false);
  _pictureTouch->SetEnabled(true);
  PlaySe(Se::SND_SYSTEM_CURSOR);
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
}

void ProfileIllustration::OnClickedResetButton() {
  ResetPicture();
  PlaySe(Se::SND_SYSTEM_RESET);
}

// The button that shows them again covers the whole screen, so that any tap brings them back.
void ProfileIllustration::HideButtons() {
  _underButtonBlock->SetActive(false);
  _showButtonsButton->gameObject().SetActive(true);
  _pictureTouch->SetEnabled(false);
  PlaySe(Se::SND_SYSTEM_CHECKMARK);
}

void ProfileIllustration::OnClickedIllustCloseButton() const {
  _illustBlock->SetActive(false);
  OnShown(false);
  PlaySe(Se::SND_SYSTEM_CANCEL);
}

}  // namespace velden
