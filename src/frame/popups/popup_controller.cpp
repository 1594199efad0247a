#include "frame/popups/popup_controller.h"

#include "boot/web_view_manager.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/helpers/define.h"
#include "frame/helpers/utility.h"
#include "frame/helpers/wait_objects.h"
#include "frame/input/input_locks.h"
#include "quest/quest_manager.h"
#include "sound/audio.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(PopupController)

void PopupController::SetOk(String popTitle, String popMessage, Action<> okFunc, const PopupOptions& options,
                            Action<> listRemoveAction) {
  _closeAction = okFunc;
  Fill(popTitle, popMessage, {{options.okText, okFunc}}, options, listRemoveAction);
}

void PopupController::SetYesNo(String popTitle, String popMessage, Action<> yesFunc, Action<> noFunc,
                               const PopupOptions& options, Action<> listRemoveAction) {
  _closeAction = noFunc;
  Fill(popTitle, popMessage, {{options.yesText, yesFunc}, {options.noText, noFunc}}, options, listRemoveAction);
}

void PopupController::SetYesNoCancel(String popTitle, String popMessage, Action<> yesFunc, Action<> noFunc,
                                     Action<> cancelFunc, const PopupOptions& options, Action<> listRemoveAction) {
  _closeAction = cancelFunc;
  Fill(popTitle, popMessage, {{options.yesText, yesFunc}, {options.noText, noFunc}, {options.cancelText, cancelFunc}},
       options, listRemoveAction);
}

void PopupController::SetContentRelease(String popTitle, String popMessage, String bannerPath, Action<> yesFunc,
                                        Action<> noFunc, const PopupOptions& options, Action<> listRemoveAction) {
  _closeAction = noFunc ? noFunc : yesFunc;
  _isLoadingSprite = !bannerPath.IsNullOrEmpty();
  std::vector<Choice> choices{{options.yesText, yesFunc}};
  if (noFunc) choices.push_back({options.noText, noFunc});
  Fill(popTitle, popMessage, choices, options, listRemoveAction);

  Ptr<GameObject> banner = _messageText->gameObject().Find("Image");
  if (banner) banner->SetActive(false);
  if (!_isLoadingSprite) return;
  Utility::GetSprite(bannerPath, Guard(this, [this, banner](Ref<Sprite> sprite) {
                       if (_isClose) return;
                       if (banner && sprite) ShowBanner(*banner, sprite);
                       _windowAnimator->SetTrigger("In");
                       PlaySounds();
                     }));
}

void PopupController::ShowBanner(GameObject& banner, Ref<Sprite> sprite) {
  banner.GetOrAdd<Image>()->sprite = sprite;
  banner.SetActive(true);
  FitMessage(banner.transform.Size().y - banner.transform.anchoredPosition.y);
}

void PopupController::Fill(String popTitle, String popMessage, std::vector<Choice> choices, const PopupOptions& options,
                           Action<> listRemoveAction) {
  _options = options;
  _listRemoveAction = std::move(listRemoveAction);
  _titleText->text = popTitle;
  _titleText->gameObject().parent()->SetActive(!popTitle.IsNullOrEmpty());
  _messageText->text = popMessage.Trim();  // an empty line at its end would part it from the buttons
  FitMessage(0);

  const struct {
    Ptr<Button> button;
    Ptr<TextElement> text;
  } places[] = {{_button1, _button1Text}, {_button2, _button2Text}, {_button3, _button3Text}};
  for (std::size_t i = 0; i < std::size(places); ++i) {
    if (!places[i].button) continue;
    if (i >= choices.size()) {
      places[i].button->gameObject().SetActive(false);
      continue;
    }
    if (places[i].text) places[i].text->text = choices[i].text;
    places[i].button->onClick.Clear();
    places[i].button->onClick.Add([this, func = choices[i].func] { Answer(func); });
  }
  if (_bg && options.isBgHide) _bg->SetActive(false);
  if (options.buttonDelayDispTime > 0) ShowButtons(false);
  if (!_isLoadingSprite) _windowAnimator->SetTrigger("In");
}

void PopupController::FitMessage(float bannerHeight) {
  float height = _messageText->PreferredHeight();
  if (_messageArea) _messageArea->preferredHeight = std::min(height, _messageHeight.value) + bannerHeight;
  if (_scrollObject) _scrollObject->SetActive(height > _messageHeight);
}

void PopupController::FirstFrame() {
  if (!_isLoadingSprite) PlaySounds();
  if (_options.buttonDelayDispTime > 0) StartTask(ShowButtonsLater());
}

void PopupController::PlaySounds() const {
  auto player = AudioCommonSystem::GetSeSystemRequest();
  player->Request(_options.openSe);
  if (_options.additionalSe != NO_PLAY) player->Request(_options.additionalSe);
}

Task PopupController::ShowButtonsLater() {
  co_await WaitForSecondsRealTime(_options.buttonDelayDispTime);
  PlaySe(Se::SND_SYSTEM_CHECKMARK);
  ShowButtons(true);
}

void PopupController::ShowButtons(bool visible) {
  for (const Optional<Button>* button : {&_button1, &_button2, &_button3})
    if (*button) (*button)->gameObject().SetActive(visible);
}

void PopupController::Update() {
  if (_options.isErrorPop && !_isClose && TouchInvalidController::IsShow()) TouchInvalidController::StandAside();
  if (_scrollBgImage) {
    bool isScrolling = _scrollObject && _scrollObject->activeInHierarchy();
    if (_scrollBgImage->enabled() != isScrolling) _scrollBgImage->SetEnabled(isScrolling);
  }
  if (_options.isAutoClose && _windowAnimator->IsIn("Stay")) {
    _options.isAutoClose = false;
    StartTask(Utility::DelayMethod(_options.autoCloseDelayTime, [this] { Answer(_closeAction); }));
  }
  if (_closeAction && HearsBackKey()) Answer(_closeAction);
}

// One press answers one question: that of the popup on top.
bool PopupController::HearsBackKey() const {
  if (!Utility::CheckBackKeyDown() || !Popup::IsTop(gameObject())) return false;
  auto quest = QuestManager::Current();
  if (quest && quest->IsDispAutoRewardModal) return false;
  bool isBelowPages = Get<Canvas>()->sortingOrder < 1000;
  if (isBelowPages && WebViewManager::CheckInstance() && WebViewManager::Instance()->IsWebViewOpen()) return false;
  return !TouchInvalidController::IsShow();
}

// A popup that is closing has its answer.
void PopupController::Answer(Action<> func) {
  if (!_isClose) func();
}

void PopupController::ClosePopup(Action<> destroyAction) {
  if (std::exchange(_isClose, true)) return;
  _windowAnimator->SetTrigger("Out");
  StartTask(WaitClosed(std::move(destroyAction)));
}

// The animation lets touches through once the window is out of sight.
void PopupController::LateUpdate() {
  if (_isClose && _options.isErrorPop) gameObject().GetOrAdd<CanvasGroup>()->blocksRaycasts = true;
}

// An error covers the screen a little longer, unseen: until the failed requests have ended, they would break off any
// that a touch began.
Task PopupController::WaitClosed(Action<> destroyAction) {
  constexpr int FramesToEndRequests = 2;
  while (!_windowAnimator->IsIn("Wait")) co_await NextFrame();
  _listRemoveAction();
  if (_options.isErrorPop)
    StartTask(DestroyAfter(FramesToEndRequests));
  else
    gameObject().Destroy();
  if (destroyAction) destroyAction();
}

Task PopupController::DestroyAfter(int frames) {
  co_await NextFrame(frames);
  gameObject().Destroy();
}

}  // namespace velden
