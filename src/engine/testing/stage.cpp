#include "engine/testing/stage.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/elements.h"
#include "engine/ui/pointer.h"
#include "engine/ui/text_element.h"
#include "engine/ui/touches.h"

namespace velden {
namespace {

std::string PathOf(const GameObject& object) {
  return (object.parent() ? PathOf(*object.parent()) + "/" : "") + object.name.str();
}

// Its name ends the path, and the names before it stand above it in this order.
bool IsAt(const GameObject& object, std::string_view path) {
  std::size_t slash = path.rfind('/');
  if (object.name.view() != path.substr(slash == path.npos ? 0 : slash + 1)) return false;
  if (slash == path.npos) return true;
  for (const GameObject* above = object.parent(); above; above = above->parent())
    if (IsAt(*above, path.substr(0, slash))) return true;
  return false;
}

bool IsBelow(const GameObject* object, const GameObject& root) {
  while (object && object != &root) object = object->parent();
  return object;
}

// Who takes a touch on the object.
const GameObject* ListenerOf(const GameObject* object) {
  for (; object; object = object->parent())
    if (object->Get<PointerDownHandler>() || object->Get<PointerClickHandler>() || object->Get<DragHandler>()) break;
  return object;
}

template <class F>
void ForEachActive(const World& world, F function) {
  auto walk = [&](auto& self, GameObject& object) -> void {
    if (!object.activeInHierarchy()) return;
    function(object);
    for (auto& child : object.children()) self(self, *child);
  };
  for (auto& root : world.roots()) walk(walk, *root);
}

ElementRow ElementsOf(const World& world) {
  ElementRow row;
  row.Refresh(world.FindAll<Canvas>());
  return row;
}

}  // namespace

Stage::Stage(int width, int height) {
  Log::OnMessage().Add([this](LogKind kind, const String& text) { _log.push_back({kind, text.str()}); });
  Templates::ServeScenes(world);
  Interface::SetScreenSize(width, height);
  canvas = world.New("Canvas");
  canvas->Add<Canvas>()->referenceSize = {static_cast<float>(width), static_cast<float>(height)};
}

Stage::~Stage() {
  _world.reset();
  for (const Message& message : _log)
    if (message.kind == LogKind::EXCEPTION) ADD_FAILURE() << "logged and not expected: " << message.text;
}

void Stage::Fail(const std::source_location& where, const String& why) {
  throw std::runtime_error(Format("{0}:{1}: {2}", where.file_name(), where.line(), why).str());
}

void Stage::Step(int frames, double seconds) {
  while (frames-- > 0) {
    Input::Feed(_input);
    std::erase_if(_input.touches, [](const Touch& touch) { return touch.phase >= TouchPhase::ENDED; });
    for (Touch& touch : _input.touches) touch.phase = TouchPhase::STATIONARY;
    FrameInput next{.touches = std::move(_input.touches), .composition = std::move(_input.composition)};
    _input = std::move(next);
    world.Frame(seconds);
  }
}

void Stage::WaitUntil(const Func<bool>& condition, double atMost, std::source_location where) {
  for (double end = world.unscaledTime + atMost; !condition(); Step())
    if (world.unscaledTime >= end) Fail(where, Format("{0} seconds have passed, and it is still not so", atMost));
}

std::vector<GameObject*> Stage::FindAll(const String& name) const {
  std::vector<GameObject*> found;
  ForEachActive(world, [&](GameObject& object) {
    if (IsAt(object, name.view())) found.push_back(&object);
  });
  if (!found.empty()) return found;
  ForEachActive(world, [&](GameObject& object) {
    auto* text = object.Get<TextElement>();
    if (text && text->enabled() && text->text.value == name) found.push_back(&object);
  });
  return found;
}

GameObject& Stage::Find(const Target& target) const {
  if (target.object) return *target.object;
  auto found = FindAll(target.name);
  if (found.size() == 1) return *found[0];
  if (found.size() > 1) {
    std::string all;
    for (GameObject* object : found) all += "\n  " + PathOf(*object);
    Fail(target.where, Format("\"{0}\" may be any of these:{1}", target.name, all));
  }
  for (auto& root : world.roots())
    if (GameObject* inactive = root->FindDeep(target.name.view()))
      Fail(target.where, Format("\"{0}\" is switched off: {1}", target.name, PathOf(*inactive)));
  Fail(target.where, Format("there is no \"{0}\"", target.name));
}

Vector2 Stage::MiddleOf(const Target& target) const {
  const Transform& transform = Find(target).transform;
  return Interface::ToScreen(transform, transform.LocalRect().Center());
}

void Stage::Press(const Target& target, int finger) {
  GameObject& object = Find(target);
  Vector2 middle = MiddleOf(target);
  Graphic* hit = Interface::HitTest(middle);
  if (!InputDispatcher::IsEnabled())
    Fail(target.where, Format("\"{0}\" can't be touched: all touches are switched off", target.name));
  if (!object.activeInHierarchy()) Fail(target.where, Format("\"{0}\" is switched off", target.name));
  if (!hit) Fail(target.where, Format("a touch on \"{0}\" meets nothing", target.name));
  // A text upon a button is touched by touching the button.
  bool isPartOfHit = IsBelow(&object, hit->gameObject()) && ListenerOf(&object) == ListenerOf(&hit->gameObject());
  if (!IsBelow(&hit->gameObject(), object) && !isPartOfHit)
    Fail(target.where, Format("\"{0}\" is covered by {1}", target.name, PathOf(hit->gameObject())));
  PressAt(middle, finger);
}

void Stage::PressAt(Vector2 pixel, int finger) {
  if (std::ranges::count(_input.touches, finger, &Touch::id)) throw std::logic_error("this finger is down already");
  _input.touches.push_back({finger, TouchPhase::BEGAN, pixel.x, pixel.y});
  Step();
}

Touch& Stage::Finger(int finger) {
  auto touch = std::ranges::find(_input.touches, finger, &Touch::id);
  if (touch == _input.touches.end()) throw std::logic_error("this finger does not touch the screen");
  return *touch;
}

void Stage::Move(Vector2 pixels, int frames, int finger) {
  Vector2 step = pixels * (1 / static_cast<float>(frames));
  while (frames-- > 0) {
    Touch& touch = Finger(finger);
    touch = {touch.id, TouchPhase::MOVED, touch.x + step.x, touch.y + step.y};
    Step();
  }
}

void Stage::Release(int finger) {
  Finger(finger).phase = TouchPhase::ENDED;
  Step();
}

void Stage::Tap(const Target& target) { Hold(target, 0); }
void Stage::Hold(const Target& target, double seconds) {
  Press(target);
  Wait(seconds);
  Release();
}
void Stage::Drag(const Target& target, Vector2 pixels, int frames) {
  Press(target);
  Move(pixels, frames);
  Release();
}

void Stage::Turn(Vector2 wheel, const Target& target) {
  Vector2 middle = MiddleOf(target);
  _input.pointerX = middle.x;
  _input.pointerY = middle.y;
  _input.wheelX = wheel.x;
  _input.wheelY = wheel.y;
  Step();
}

void Stage::Type(const std::string& text) {
  _input.text = text;
  _input.composition.clear();
  Step();
}
void Stage::Compose(const std::string& unfinished) {
  _input.composition = unfinished;
  Step();
}
void Stage::PressKey(KeyCode key) {
  _input.keys.push_back(key);
  Step();
}

void Stage::Pause() {
  _input.isPaused = true;
  for (Touch& touch : _input.touches) touch.phase = TouchPhase::CANCELLED;
  Step();
}
void Stage::Resume() {
  _input.isResumed = true;
  Step();
}

bool Stage::IsShown(const Target& target) const {
  auto found = target.object ? std::vector<GameObject*>{target.object.get()} : FindAll(target.name);
  for (const Element& element : ElementsOf(world).elements)
    if (element.alpha > 0 && std::ranges::count(found, element.object)) return true;
  return false;
}

String Stage::TextOf(const Target& target) const { return Get<TextElement>(target).text; }

std::vector<std::string> Stage::Texts() const {
  std::vector<std::string> texts;
  ElementRow row = ElementsOf(world);
  for (const Sheet& sheet : row.sheets)
    for (int i = sheet.first; i < sheet.end; ++i) {
      const Element& element = row.elements[i];
      auto* text = element.sheet == sheet.number ? dynamic_cast<TextElement*>(element.graphic) : nullptr;
      if (text && element.alpha > 0 && text->color->a > 0 && !text->text->IsNullOrEmpty())
        texts.push_back(text->text->str());
    }
  return texts;
}

void Stage::ExpectLog(LogKind kind, const std::string& part, std::source_location where) {
  auto found = std::ranges::find_if(_log, [&](const Message& message) {
    return message.kind == kind && message.text.find(part) != std::string::npos;
  });
  if (found == _log.end()) Fail(where, Format("nobody has logged \"{0}\"", part));
  _log.erase(found);
}

std::vector<std::string> Stage::Logged(LogKind kind) const {
  std::vector<std::string> texts;
  for (const Message& message : _log)
    if (message.kind == kind) texts.push_back(message.text);
  return texts;
}

}  // namespace velden
