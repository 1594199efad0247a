// Keeps the kit's templates looking right by themselves. Screens needn't know of it.
#include <algorithm>

#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/scroll_rect.h"
#include "engine/ui/layout.h"

namespace velden {

// For the text on a disabled control that says why it can't be used: it isn't made faint, so that it can be read.
class StaysClear : public Component {};
VELDEN_COMPONENT(StaysClear)

// A button shrinks under the finger. While it can't be used, it is gray and what lies on it is faint.
class PressLook : public Component {
 public:
  void Created() override { _control = Get<Selectable>(); }
  void Disabled() override { Resize(1); }
  void LateUpdate() override {
    constexpr float PressedSize = 0.95f, Speed = 0.8f;
    SelectableState state = _control->state();
    float step = Speed * gameObject().world().unscaledDeltaTime;
    Resize(std::clamp(_size + (state == SelectableState::PRESSED ? -step : step), PressedSize, 1.0f));

    bool isGray = state == SelectableState::DISABLED;
    if (std::exchange(_isGray, isGray) == isGray) return;
    constexpr Color Faint{1, 1, 1, 0.65f};
    for (Graphic* graphic : gameObject().GetInChildren<Graphic>(/*inactiveToo=*/true)) {
      if (graphic->gameObject().GetInParents<StaysClear>()) continue;
      graphic->isGray = isGray;
      if (graphic != _control->targetGraphic.get()) graphic->stateColor = isGray ? Faint : Color{};
    }
  }

 private:
  void Resize(float size) {
    if (size == _size) return;
    if (_size == 1) _ownScale = transform().scale;
    _size = size;
    transform().scale = _ownScale * size;
  }
  Ptr<Selectable> _control;
  Vector3 _ownScale;
  float _size = 1;
  bool _isGray = false;
};
VELDEN_COMPONENT(PressLook)

// A list's rows rise into place when it appears. It shows its notice while it is empty, and its scroll bar while not
// everything fits.
class ListLook : public Component {
 public:
  void Created() override {
    _scroll = Get<ScrollRect>();
    _rows = _viewport->GetOrAdd<CanvasGroup>();
  }
  void Enabled() override { RaiseTo(0); }
  void LateUpdate() override {
    constexpr float Seconds = 0.2f;
    if (_risen < 1) RaiseTo(std::min(_risen + gameObject().world().unscaledDeltaTime / Seconds, 1.0f));
    const GameObject& content = *_scroll->content;
    auto isShown = [](auto& child) { return child->activeSelf() && !child->IsDoomed(); };
    if (_notice) Show(*_notice, std::ranges::none_of(content.children(), isShown));
    if (_scroll->verticalScrollbar)
      Show(_scroll->verticalScrollbar->gameObject(), content.transform.Size().y > transform().Size().y + 1);
  }

 private:
  static void Show(GameObject& object, bool isShown) {
    if (object.activeSelf() != isShown) object.SetActive(isShown);
  }
  void RaiseTo(float part) {  // 1: they have reached their place
    constexpr float Depth = 40, Faintest = 0.1f;
    _risen = part;
    float remaining = (1 - part) * (1 - part);  // slower towards the end
    _rows->alpha = std::max(1 - remaining, Faintest);
    _viewport->transform.anchoredPosition.y = -Depth * remaining;
  }
  OptionalPart<GameObject> _notice{this, "Empty"};
  Part<GameObject> _viewport{this, "viewport"};
  Ptr<ScrollRect> _scroll;
  Ptr<CanvasGroup> _rows;
  float _risen = 1;
};
VELDEN_COMPONENT(ListLook)

// A list whose template doesn't let it grow is as high as its rows, as far as the other parts of its modal leave room.
class ListHeight : public LayoutGroup {
  void Measure(Axis axis) override {
    constexpr float NoticeHeight = 400;
    auto* ownLayout = Get<LayoutElement>();
    if (axis != HEIGHT || !ownLayout || ownLayout->flexibleHeight != 0) return;
    const LayoutGroup* outermost = nullptr;
    for (GameObject* above = gameObject().parent(); above; above = above->parent())
      if (auto* group = above->Get<LayoutGroup>()) outermost = group;
    float rowsHeight = Get<ScrollRect>()->content->transform.Size().y;
    float othersHeight = 0;  // the height of the modal's other parts, from the frame before
    if (outermost) othersHeight = std::max(outermost->Wanted(HEIGHT).preferred - _height, 0.0f);
    _height = _notice && _notice->activeSelf() ? NoticeHeight : rowsHeight;
    if (outermost) _height = std::clamp(outermost->transform().Size().y - othersHeight, 0.0f, _height);
    _wanted[HEIGHT].preferred = _height;
  }
  OptionalPart<GameObject> _notice{this, "Empty"};
  float _height = 0;
};
VELDEN_COMPONENT(ListHeight)

// An ornament for the free space of a screen. It is hidden where there isn't room for it, as on a short phone.
class FillsRoom : public Component {
 public:
  void LateUpdate() override {
    Get<Graphic>()->SetEnabled(gameObject().parent()->transform.Size().y >= transform().Size().y);
  }
};
VELDEN_COMPONENT(FillsRoom)

}  // namespace velden
