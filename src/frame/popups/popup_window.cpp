#include "frame/popups/popup_window.h"

#include "basics/wait_objects.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/screens/open_list.h"
#include "frame/screens/window_place.h"
#include "sound/audio.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(PopupWindow, "PopupController")

void PopupWindow::Set(PopupContent content) {
  _content = std::move(content);
  if (_content.options.isError) _lockPause.emplace();
  _titleText->text = _content.title;
  _titleText->gameObject().parent()->SetActive(!_content.title.IsNullOrEmpty());
  _messageText->text = _content.message.Trim();  // an empty line at its end would part it from the buttons
  FitMessage(0);
  SetButtons();
  if (_background && _content.options.isUndimmed) _background->SetActive(false);
  if (_content.options.buttonDelay > 0) ShowButtons(false);
  LoadBanner();
  if (!HasBanner()) AnimateOpening(*_windowAnimator);
}

void PopupWindow::SetButtons() {
  const struct {
    Ptr<Button> button;
    Ptr<TextElement> text;
  } slots[] = {{_button1, _button1Text}, {_button2, _button2Text}, {_button3, _button3Text}};
  for (std::size_t i = 0; i < std::size(slots); ++i) {
    if (!slots[i].button) continue;
    if (i >= _content.buttons.size()) {
      slots[i].button->gameObject().SetActive(false);
      continue;
    }
    if (slots[i].text) slots[i].text->text = _content.buttons[i];
    OnClick(slots[i].button, [this, pressed = static_cast<PopupAnswer>(i + 1)] { Press(pressed); });
  }
}

void PopupWindow::LoadBanner() {
  Ptr<GameObject> banner = _messageText->gameObject().Find("Image");
  if (banner) banner->SetActive(false);
  if (!HasBanner()) return;
  _loading.emplace();
  ResourceLoading::FetchSprite(_content.bannerPath, Guard(this, [this, banner](Ref<Sprite> sprite) {
                                 _loading.reset();
                                 if (IsClosing()) return;
                                 if (banner && sprite) ShowBanner(*banner, sprite);
                                 AnimateOpening(*_windowAnimator);
                                 PlaySounds();
                               }));
}

void PopupWindow::ShowBanner(GameObject& banner, Ref<Sprite> sprite) {
  banner.GetOrAdd<Image>()->sprite = sprite;
  banner.SetActive(true);
  FitMessage(banner.transform.Size().y - banner.transform.anchoredPosition.y);
}

void PopupWindow::FitMessage(float bannerHeight) {
  float height = _messageText->PreferredHeight();
  if (_messageArea) _messageArea->preferredHeight = std::min(height, _messageHeight.value) + bannerHeight;
  if (_scroll) _scroll->SetActive(height > _messageHeight);
}

void PopupWindow::FirstFrame() {
  if (IsClosing()) return;
  if (!HasBanner()) PlaySounds();
  if (_content.options.buttonDelay > 0) StartTask(ShowButtonsLater());
}

void PopupWindow::PlaySounds() const {
  for (std::int32_t sound : {_content.options.openSe, _content.options.additionalSe})
    if (sound != Popup::SILENT) PlaySe(sound);
}

Task PopupWindow::ShowButtonsLater() {
  co_await WaitForSecondsRealTime(_content.options.buttonDelay);
  PlaySe(Se::SND_SYSTEM_CHECKMARK);
  ShowButtons(true);
}

Task PopupWindow::PressLater() {
  co_await WaitForSecondsRealTime(_content.options.closeDelay);
  PressLast();
}

void PopupWindow::ShowButtons(bool visible) {
  _hasButtons = visible;
  for (const OptionalPart<Button>* button : {&_button1, &_button2, &_button3})
    if (*button) (*button)->gameObject().SetActive(visible);
}

void PopupWindow::Update() {
  if (IsClosing()) return End();
  if (_lockPause) _lockPause->IncludeNewLocks();
  if (_scrollBackground) {
    bool isScrolling = _scroll && _scroll->activeInHierarchy();
    if (_scrollBackground->enabled() != isScrolling) _scrollBackground->SetEnabled(isScrolling);
  }
  if (_content.options.closesItself && _windowAnimator->IsIn("Stay")) {
    _content.options.closesItself = false;
    StartTask(PressLater());
  }
}

void PopupWindow::Press(PopupAnswer pressed) {
  if (IsClosing() || answer != PopupAnswer::NONE) return;
  std::int32_t sound = pressed == PopupAnswer::YES ? _content.options.yesSe : _content.options.noSe;
  if (sound != Popup::SILENT) PlaySe(sound);
  answer = pressed;
  if (closesWhenAnswered) Close();
}

void PopupWindow::TakeBackKey() {
  if (!_hasButtons || IsClosing() || answer != PopupAnswer::NONE) return;
  _content.options.onBackKey ? _content.options.onBackKey() : PressLast();
}

void PopupWindow::Close() {
  if (IsClosing()) return;
  _phase = CLOSING;
  _lockPause.reset();
  _windowAnimator->SetTrigger("Out");
}

// The animation lets touches through once the window is out of sight.
void PopupWindow::LateUpdate() {
  if (IsClosing() && _content.options.isError) gameObject().GetOrAdd<CanvasGroup>()->blocksRaycasts = true;
}

// An error covers the screen a little longer, unseen: until the failed requests have received its answer, no request
// that a touch begins would be sent.
void PopupWindow::End() {
  constexpr int FramesToEndRequests = 2;
  if (_phase == CLOSING) {
    if (!_windowAnimator->IsIn("Wait")) return;
    _phase = CLOSED;
    _framesToEnd = _content.options.isError ? FramesToEndRequests : 0;
    OpenList::Remove(gameObject());
  }
  if (_framesToEnd-- <= 0) gameObject().Destroy();
}

}  // namespace velden
