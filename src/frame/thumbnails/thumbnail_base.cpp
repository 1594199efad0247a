#include "frame/thumbnails/thumbnail_base.h"

#include "basics/find_object.h"
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/input/long_press.h"
#include "frame/screens/open_list.h"
#include "frame/screens/ui_camera.h"
#include "frame/thumbnails/thumbnail_details.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"

namespace velden {

namespace {
constexpr auto DetailView = "ThumbnailDetailModal";

String WithRarity(const char* sprite, std::uint32_t rarity) {  // two digits at least
  return String(sprite) + (rarity < 10 ? "0" : "") + Format("{0}", rarity);
}
template <class Part>
void SetActive(const Part& part, bool isActive) {
  if (!part) return;
  if constexpr (std::is_same_v<std::remove_cvref_t<decltype(*part)>, GameObject>)
    part->SetActive(isActive);
  else
    part->gameObject().SetActive(isActive);
}
}  // namespace

void ThumbnailBase::ShowBg() const { SetActive(_background, true); }
void ThumbnailBase::HideBg() const { SetActive(_background, false); }
void ThumbnailBase::SetBg(const String& spriteName) const {
  if (_background) _background->SetSpriteName(spriteName);
}
void ThumbnailBase::SetRarityBg(std::uint32_t rarity) const { SetBg(WithRarity("bg_base_rarity", rarity)); }
void ThumbnailBase::SetBgWithoutRarity() const { SetBg("bg_base_rarity00"); }
void ThumbnailBase::SetBlankBg() const { SetBg("bg_base_blank"); }
void ThumbnailBase::SetUnknownBg() const { SetBg("bg_base_book"); }
void ThumbnailBase::SetTavrinBg() const { SetBg("bg_thumb_tavrin00"); }

void ThumbnailBase::ShowRarityIcon() const {
  SetActive(_rarityBlock, true);
  SetActive(_rarityIcon, true);
  SetActive(_rarityText, true);
}
void ThumbnailBase::HideRarityIcon() const { SetActive(_rarityBlock, false); }
void ThumbnailBase::SetRarityIcon(std::uint32_t rarityId, const String& rarityText) const {
  if (_rarityIcon) _rarityIcon->SetSpriteName(WithRarity("bg_star_rarity", rarityId));
  if (_rarityText) _rarityText->text = rarityText;
}

void ThumbnailBase::ShowInfoBlock() const { SetActive(_infoBlock, true); }
void ThumbnailBase::HideInfoBlock() const { SetActive(_infoBlock, false); }
void ThumbnailBase::SetMainInfo(bool isShown, const String& text) const { SetInfo(_mainInfoText, isShown, text); }
void ThumbnailBase::SetSubInfo(bool isShown, const String& text) const { SetInfo(_subInfoText, isShown, text); }
void ThumbnailBase::SetMainInfoColor(Color color) const {
  if (_mainInfoText) _mainInfoText->color = color;
}
void ThumbnailBase::SetInfo(const OptionalPart<TextElement>& info, bool isShown, const String& text) {
  if (!info) return;
  info->gameObject().parent()->SetActive(isShown);
  info->gameObject().SetActive(isShown);
  info->text = text;
}

void ThumbnailBase::SetFocus(bool focus, bool isOneOfSeveral) {
  IsFocused = focus;
  SetActive(_selectedMark, focus && !isOneOfSeveral);
  SetActive(_multiSelectedMark, focus && isOneOfSeveral);
}

void ThumbnailBase::SetDisabled(bool isDisabled) {
  _isDisabled = isDisabled;
  if (auto* animator = Get<Animator>()) animator->SetBool("Disable", isDisabled);
}

void ThumbnailBase::Show() const { gameObject().GetOrAdd<CanvasGroup>()->alpha = 1; }
void ThumbnailBase::Hide() const { gameObject().GetOrAdd<CanvasGroup>()->alpha = 0; }

void ThumbnailBase::RequestLoad() {
  Hide();
  _updateState = UPDATE_STATE::STATE_LOAD;
}
void ThumbnailBase::Update() {
  if (_updateState == UPDATE_STATE::STATE_LOAD && !_isLoading) BeginLoad();
}
void ThumbnailBase::StartLoading(Task task) {
  _isLoading = true;
  _load = StartTask(std::move(task));
}
void ThumbnailBase::FinishLoading() {
  Show();
  _updateState = UPDATE_STATE::STATE_SHOWN;
  _isLoading = false;
}
void ThumbnailBase::ResetLoading() {
  _load.Stop();
  _isLoading = false;
}
void ThumbnailBase::Enabled() { SetDisabled(_isDisabled); }
void ThumbnailBase::Disabled() { ResetLoading(); }

// The hold animation decides how long a press must last.
void ThumbnailBase::AnimatePresses() {
  LongPressButton& button = *_longPressButton;
  Ptr<Animator> animator = gameObject().GetOrAdd<Animator>();
  button.SetLongPressEndCheck([animator] {
    if (!animator) return false;
    AnimatorState state = animator->CurrentState();
    return state.normalizedTime >= 1 && state.IsNamed("TumbLongPress");
  });
  auto trigger = [this, animator](const char* name) { return Guard(this, [=] { animator->SetTrigger(name); }); };
  button.onLongPressStart.Add(trigger("LongPress"));
  button.onPointerDownEvent.Add(Guard(this, [animator] {
    if (!animator->IsIn("Wait")) return;
    animator->ResetTriggers();
    animator->SetTrigger("Tap");
  }));
  for (Event<>* event : {&button.onPointerUpEvent, &button.onCancelEvent, &button.onLongPressEnd})
    event->Add(trigger("Leave"));
}

void ThumbnailBase::OfferOnlyDetails() {
  if (!_hasNoDetails) ClearPressListeners();
  OfferDetails();
}

void ThumbnailBase::OfferDetails() {
  if (!_longPressButton || _hasNoDetails) return;
  AnimatePresses();
  LongPressButton& button = *_longPressButton;
  if (!_openByHold)
    _openByHold = Guard(this, [this] {
      PlaySe(Se::SND_SYSTEM_CURSOR);
      OpenDetailModal();
    });
  button.onLongPressEnd.Remove(_openByHold);  // from an earlier load
  button.onLongPressEnd.Add(_openByHold);
  if (_mayOpenByTap) {
    button.onCancelEvent.Clear();
    button.onClickEvent.Clear();
    button.onClickEvent.Add(Guard(this, [this] { OpenDetailModal(); }));
  }
  if (!_mayOpenByHold) ClearPressListeners();
}

GameObject* ThumbnailBase::CreateDetailView(const String& path, std::int32_t openSe) const {
  if (FindActiveObject(DetailView)) {
    Log::Debug("既に詳細画面が開かれているので無視");
    return nullptr;
  }
  auto file = ResourceLoading::LoadNow<TemplateFile>(path);
  if (!file) return nullptr;
  PlaySe(openSe);
  GameObject* view = Templates::Create(*file);
  view->name = DetailView;
  UseUICamera(*view);
  OpenList::PutOver(gameObject(), *view);
  return view;
}

void CloseThumbnailDetails() {
  if (GameObject* view = FindActiveObject(DetailView)) view->Destroy();
}

void ThumbnailBase::ClearPressListeners() const {
  if (!_longPressButton) return;
  LongPressButton& button = *_longPressButton;
  for (Event<>* event : {&button.onLongPressStart, &button.onCancelEvent, &button.onPointerUpEvent,
                         &button.onLongPressEnd, &button.onPointerDownEvent})
    event->Clear();
}

void ThumbnailBase::EnableLongPress(bool isEnabled) const {
  if (_longPressButton) _longPressButton->SetEnabled(isEnabled);
}

}  // namespace velden
