#include "engine/testing/stage.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <thread>

#include "engine/app/finder.h"
#include "engine/assets/shipped.h"
#include "engine/objects/log_print.h"
#include "engine/objects/templates.h"
#include "engine/testing/album.h"
#include "engine/testing/trace_lines.h"
#include "engine/ui/canvas.h"
#include "engine/ui/elements.h"
#include "engine/ui/input_dispatcher.h"
#include "engine/ui/text_element.h"

namespace velden {
namespace {

ScreenElements ElementsOf(const World& world) {
  ScreenElements onScreen;
  onScreen.Refresh(world.FindAll<Canvas>());
  return onScreen;
}

}  // namespace

Stage::Stage(int width, int height) {
  SetLogPrinted(std::getenv("VELDEN_LOG"));
  Log::OnMessage().Add(
      [this](LogKind kind, const String& text) { _log.push_back({kind, text.str(), testing::Test::HasFailure()}); });
  Templates::ProvideScenes(world);
  if (sharesPictures) Shipped::SharePictures();
  Album::Open();
  Interface::SetScreenSize(width, height);
  canvas = world.New("Canvas");
  canvas->Add<Canvas>()->referenceSize = {static_cast<float>(width), static_cast<float>(height)};
}

Stage::~Stage() {
  _world.reset();
  SetLogPrinted(true);
  for (const Message& message : _log)
    if (message.kind == LogKind::EXCEPTION)
      ADD_FAILURE() << "logged and not expected: " << WithSourceLines(message.text);
  bool isCutOff = std::uncaught_exceptions() > 0;  // the test will fail, but only after this destructor
  if ((isCutOff || testing::Test::HasFailure()) && !std::getenv("VELDEN_LOG")) PrintLastWarnings();
}

void Stage::PrintLastWarnings() const {
  constexpr std::size_t Most = 12;
  std::vector<std::string_view> last;  // the latest first, each once
  for (auto message = _log.rbegin(); message != _log.rend() && last.size() < Most; ++message)
    if (message->kind != LogKind::DEBUG && !message->isAfterFailure && !std::ranges::count(last, message->text))
      last.push_back(message->text);
  if (last.empty()) return;
  std::fprintf(stderr, "The last warnings before the failure:\n");
  for (std::size_t i = last.size(); i-- > 0;)
    std::fprintf(stderr, "  %s\n", WithSourceLines(std::string(last[i])).c_str());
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
    next.keyboard.held = _input.keyboard.held;
    _input = std::move(next);
    world.Frame(seconds);
    Interface::LayOut();
  }
}

void Stage::WaitUntil(const Func<bool>& condition, double atMost, std::source_location where) {
  using Clock = std::chrono::steady_clock;
  auto giveUp = Clock::now() + std::chrono::duration<double>(atMost);
  for (double end = world.unscaledTime + atMost; !condition(); Step()) {
    if (world.unscaledTime < end) continue;
    if (Clock::now() >= giveUp) Fail(where, Format("{0} seconds have passed, and it is still not so", atMost));
    std::this_thread::sleep_for(std::chrono::milliseconds(1));  // frames are short, and a worker may need more time
  }
}

GameObject& Stage::Find(const Target& target) const {
  if (target.object) return *target.object;
  auto found = FindShown(world, target.name);
  if (found.size() == 1) return *found[0];
  if (found.size() > 1) {
    std::string all;
    for (GameObject* object : found) all += "\n  " + object->Path().str();
    Fail(target.where, Format("\"{0}\" may be any of these:{1}", target.name, all));
  }
  for (auto& root : world.roots())
    if (GameObject* inactive = root->FindDeep(target.name.view()))
      Fail(target.where, Format("\"{0}\" is switched off: {1}", target.name, inactive->Path()));
  Fail(target.where, Format("there is no \"{0}\"", target.name));
}

Vector2 Stage::MiddleOf(const Target& target) const {
  const Transform& transform = Find(target).transform;
  return Interface::ToScreen(transform, transform.LocalRect().Center());
}

void Stage::Press(const Target& target, int finger) {
  if (String reason = WhyNoTouch(Find(target)); !reason.IsNull())
    Fail(target.where, Format("\"{0}\" can't be touched: {1}", target.name, reason));
  PressAt(MiddleOf(target), finger);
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

void Stage::TurnWheel(Vector2 wheel, const Target& target) {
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
void Stage::PressKey(KeyCommand key, bool isShiftHeld) {
  _input.keys.push_back(key);
  _input.keyboard.held[Keyboard::SHIFT] = isShiftHeld;
  Step();
  _input.keyboard = {};
}

void Stage::PressKeys(int key, std::initializer_list<int> held, int frames) {
  for (int other : held) _input.keyboard.held.set(other);
  _input.keyboard.held.set(key);
  _input.keyboard.pressed.set(key);
  Step(frames);
  _input.keyboard = {};
  Step();
}

void Stage::Pause() {
  _input.losesFocus = true;
  for (Touch& touch : _input.touches) touch.phase = TouchPhase::CANCELED;
  Step();
}
void Stage::Resume() {
  _input.gainsFocus = true;
  Step();
}

bool Stage::IsShown(const Target& target) const {
  auto found = target.object ? std::vector<GameObject*>{target.object.get()} : FindShown(world, target.name);
  for (const Element& element : ElementsOf(world).elements)
    if (element.alpha > 0 && std::ranges::count(found, element.object)) return true;
  return false;
}

String Stage::TextOf(const Target& target) const { return Get<TextElement>(target).text; }

std::vector<std::string> Stage::Texts() const {
  std::vector<std::string> texts;
  ScreenElements onScreen = ElementsOf(world);
  for (const Sheet& sheet : onScreen.sheets)
    for (int i = sheet.first; i < sheet.end; ++i) {
      const Element& element = onScreen.elements[i];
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
