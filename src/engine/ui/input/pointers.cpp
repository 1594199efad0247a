#include "engine/ui/input/pointers.h"

#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/ignores_clicks.h"
#include "engine/ui/input/selectable.h"

namespace velden {
namespace {

// Fingers never stay completely still, so a drag begins only at this distance from where the finger went down.
float DragThreshold() {
  Vector2 screen = Interface::ScreenSize();
  return std::max(8.0f, std::min(screen.x, screen.y) / 50);
}

// Calls the object's components that handle such events, until one returns true.
template <class Handler, class F>
bool CallHandlers(const GameObject& object, bool evenIfOff, F function) {
  auto& components = object.components();
  for (std::size_t i = 0; i < components.size(); ++i) {  // by index, because a call may add components
    if (!evenIfOff && !components[i]->IsActive()) continue;
    auto* handler = dynamic_cast<Handler*>(components[i].get());
    if (handler && function(*handler)) return true;
  }
  return false;
}

template <class Handler>
bool IsHeardBy(const GameObject& object) {
  return CallHandlers<Handler>(object, /*evenIfOff=*/false, [](Handler& handler) {
    if constexpr (std::is_same_v<Handler, DragHandler>) return handler.TakesDrags();
    return true;
  });
}

template <class Handler>
Ptr<GameObject> FindHandler(GameObject* from) {
  for (; from; from = from->parent())
    if (IsHeardBy<Handler>(*from)) return from;
  return nullptr;
}

// True if something else has appeared over it since it was touched.
bool IsCovered(const GameObject& touched, Vector2 at) {
  Graphic* front = Interface::HitTest(at);
  GameObject* object = front ? &front->gameObject() : nullptr;
  while (object && object != &touched) object = object->parent();
  return front && !object;
}

template <class Handler>
void Send(Ptr<GameObject> target, void (Handler::*call)(PointerEvent&), PointerEvent& event, bool evenIfOff = false) {
  if (!target) return;
  CallHandlers<Handler>(*target, evenIfOff, [&](Handler& handler) {
    try {
      (handler.*call)(event);
    } catch (...) {
      LogCaught("touch");
    }
    return false;
  });
}

}  // namespace

void Pointers::SetEnabled(bool on) {
  if (_isEnabled && !on) _isCutOff = true;
  _isEnabled = on;
}

void Pointers::Step(const FrameInput& frame) {
  if (std::exchange(_isCutOff, false)) LetGoOfAll();
  for (const Touch& touch : frame.touches) {
    auto known = std::ranges::find(_pointers, touch.id, [](const Pointer& p) { return p.event.pointerId; });
    if (touch.phase == TouchPhase::BEGAN) {
      if (known != _pointers.end()) {  // its end was never reported
        LetGo(*known);
        _pointers.erase(known);
      }
      Pointer pointer;
      pointer.event.pointerId = touch.id;
      pointer.event.position = pointer.event.pressPosition = {touch.x, touch.y};
      pointer.isHeard = _isEnabled;
      _pointers.push_back(std::move(pointer));
      known = _pointers.end() - 1;
    }
    if (known == _pointers.end()) continue;
    known->isSeen = true;
    if (known->isHeard) Follow(*known, touch);
    if (std::exchange(_isCutOff, false)) LetGoOfAll();  // switched off by a handler just called
  }
  for (Pointer& pointer : _pointers)
    if (!pointer.isSeen) LetGo(pointer);
  std::erase_if(_pointers, [&](Pointer& pointer) {
    auto touch = std::ranges::find(frame.touches, pointer.event.pointerId, &Touch::id);
    return !std::exchange(pointer.isSeen, false) || touch->phase >= TouchPhase::ENDED;
  });
  if (_isEnabled && (frame.wheelX || frame.wheelY)) Scroll(frame);
}

void Pointers::Follow(Pointer& pointer, const Touch& touch) {
  PointerEvent& event = pointer.event;
  event.delta = Vector2{touch.x, touch.y} - event.position;
  event.position = {touch.x, touch.y};
  if (touch.phase == TouchPhase::CANCELED) return LetGo(pointer);
  FindHit(pointer);
  if (touch.phase == TouchPhase::BEGAN) return Press(pointer);
  if (event.pressed && !event.pressed->activeInHierarchy()) event.pressed = pointer.clickable = nullptr;
  if (touch.phase == TouchPhase::ENDED) return Release(pointer);
  if (event.delta != Vector2()) Drag(pointer);
}

void Pointers::Press(Pointer& pointer) {
  PointerEvent& event = pointer.event;
  GameObject* hit = event.hit.get();
  Selectable* selectable = hit ? hit->GetInParents<Selectable>() : nullptr;
  Select(selectable && selectable->IsInteractable() ? &selectable->gameObject() : nullptr);

  event.pressed = FindHandler<PointerDownHandler>(hit);
  pointer.clickable = FindHandler<PointerClickHandler>(hit);
  pointer.draggable = FindHandler<DragHandler>(hit);
  if (!event.pressed) event.pressed = pointer.clickable;
  Send(event.pressed, &PointerDownHandler::OnPointerDown, event);
  Send(pointer.draggable, &DragHandler::OnPotentialDrag, event);
}

void Pointers::Drag(Pointer& pointer) {
  PointerEvent& event = pointer.event;
  if (!pointer.draggable) return;
  if (!event.isDragging) {
    if ((event.position - event.pressPosition).Length() < DragThreshold()) return;
    if (IsCovered(*pointer.draggable, event.pressPosition)) return void(pointer.draggable = nullptr);
    event.isDragging = true;
    Send(pointer.draggable, &DragHandler::OnBeginDrag, event);
    if (event.pressed != pointer.draggable) Send(event.pressed, &PointerUpHandler::OnPointerUp, event);
    if (event.pressed != pointer.draggable) event.pressed = nullptr;
    pointer.clickable = nullptr;
  }
  Send(pointer.draggable, &DragHandler::OnDrag, event);
}

void Pointers::Release(Pointer& pointer) {
  PointerEvent& event = pointer.event;
  Send(event.pressed, &PointerUpHandler::OnPointerUp, event);
  if (pointer.clickable && FindHandler<PointerClickHandler>(event.hit.get()) == pointer.clickable &&
      !FindHandler<IgnoresClicks>(pointer.clickable.get()))
    Send(pointer.clickable, &PointerClickHandler::OnPointerClick, event);
  LetGo(pointer);
}

// Ends whatever has begun, but nobody is told of a release or a click.
void Pointers::LetGo(Pointer& pointer) {
  pointer.isHeard = false;
  pointer.event.pressed = pointer.clickable = nullptr;
  if (pointer.event.isDragging) Send(pointer.draggable, &DragHandler::OnEndDrag, pointer.event, /*evenIfOff=*/true);
  pointer.event.isDragging = false;
  Enter(pointer, nullptr);
}

void Pointers::LetGoOfAll() {
  for (Pointer& pointer : _pointers) LetGo(pointer);
}

void Pointers::FindHit(Pointer& pointer) {
  Graphic* graphic = Interface::HitTest(pointer.event.position);
  GameObject* hit = graphic ? &graphic->gameObject() : nullptr;
  if (pointer.event.hit == hit && hit) return;
  pointer.event.hit = hit;
  Enter(pointer, hit);
}

void Pointers::Enter(Pointer& pointer, GameObject* hit) {
  auto isLeft = [hit](const Ptr<GameObject>& object) {
    for (GameObject* at = hit; at; at = at->parent())
      if (object == at) return false;
    return true;
  };
  for (const Ptr<GameObject>& object : pointer.entered)
    if (isLeft(object)) Send(object, &PointerExitHandler::OnPointerExit, pointer.event);
  std::erase_if(pointer.entered, isLeft);
  for (GameObject* at = hit; at; at = at->parent()) {
    if (std::ranges::find(pointer.entered, Ptr<GameObject>(at)) != pointer.entered.end()) continue;
    if (!IsHeardBy<PointerEnterHandler>(*at) && !IsHeardBy<PointerExitHandler>(*at)) continue;
    pointer.entered.push_back(at);
    Send<PointerEnterHandler>(at, &PointerEnterHandler::OnPointerEnter, pointer.event);
  }
}

void Pointers::Scroll(const FrameInput& frame) {
  PointerEvent event;
  event.position = {frame.pointerX, frame.pointerY};
  event.scrollDelta = {frame.wheelX, frame.wheelY};
  Graphic* graphic = Interface::HitTest(event.position);
  if (!graphic) return;
  event.hit = &graphic->gameObject();
  Send(FindHandler<ScrollHandler>(event.hit.get()), &ScrollHandler::OnScroll, event);
}

void Pointers::Select(Ptr<GameObject> object) {
  if (object == _selected) return;
  Ptr<GameObject> old = std::exchange(_selected, object);
  auto tell = [](const Ptr<GameObject>& who, void (Selectable::*call)()) {
    if (!who) return;
    CallHandlers<Selectable>(*who, /*evenIfOff=*/true, [call](Selectable& selectable) {
      try {
        (selectable.*call)();
      } catch (...) {
        LogCaught("selection");
      }
      return false;
    });
  };
  tell(old, &Selectable::OnDeselect);
  if (_selected == object) tell(object, &Selectable::OnSelect);
}

bool Pointers::SendTyping(const FrameInput& frame) {
  if (!_isEnabled || !_selected) return false;
  return CallHandlers<Selectable>(*_selected, /*evenIfOff=*/false,
                                  [&frame](Selectable& selectable) { return selectable.OnType(frame); });
}

}  // namespace velden
