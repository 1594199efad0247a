#include "engine/ui/input_dispatcher.h"

#include "engine/objects/world.h"
#include "engine/ui/input/pointers.h"

namespace velden {
namespace {

class InputState {
 public:
  InputState() {
    World::Current().atInput.push_back([this] { Step(); });
  }
  void Feed(const FrameInput& input) {
    _fed = input;
    _hasFed = true;
  }

  FrameInput frame;
  std::vector<Vector2> movements;  // of the frame's touches
  Pointers pointers;
  bool isMultiTouch = true;

 private:
  void Step() {
    Take();
    World& world = World::Current();
    if (frame.losesFocus) {
      world.SetPaused(true);
      for (Touch& touch : frame.touches) touch.phase = TouchPhase::CANCELED;
    }
    if (frame.gainsFocus) world.SetPaused(false);
    Ptr<GameObject> typedInto = pointers.Selected();
    pointers.Step(frame);
    if (pointers.Selected() != typedInto) frame.composition.clear();  // the field before has taken it
    if (pointers.SendTyping(frame)) frame.keys.clear();
  }

  void Take() {
    if (!std::exchange(_hasFed, false)) {  // no new input: fingers stay where they are
      std::erase_if(frame.touches, [](const Touch& touch) { return touch.phase >= TouchPhase::ENDED; });
      for (Touch& touch : frame.touches) touch.phase = TouchPhase::STATIONARY;
      movements.assign(frame.touches.size(), {});
      frame.keys.clear();
      frame.keyboard.pressed.reset();
      frame.text.clear();
      frame.wheelX = frame.wheelY = 0;
      frame.losesFocus = frame.gainsFocus = false;
      return;
    }
    if (!isMultiTouch) KeepFirstFinger();
    movements.clear();
    for (const Touch& touch : _fed.touches) {
      auto before = std::ranges::find(frame.touches, touch.id, &Touch::id);
      bool isNew = before == frame.touches.end() || touch.phase == TouchPhase::BEGAN;
      movements.push_back(isNew ? Vector2() : Vector2{touch.x - before->x, touch.y - before->y});
    }
    std::swap(frame, _fed);
  }

  void KeepFirstFinger() {
    auto& touches = _fed.touches;
    bool isDown = !frame.touches.empty() && frame.touches.front().phase < TouchPhase::ENDED;
    auto kept = isDown ? std::ranges::find(touches, frame.touches.front().id, &Touch::id)
                       : std::ranges::find(touches, TouchPhase::BEGAN, &Touch::phase);
    touches = kept == touches.end() ? std::vector<Touch>() : std::vector{*kept};
  }

  FrameInput _fed;
  bool _hasFed = false;
};
constinit Global<InputState> inputState;

}  // namespace

const FrameInput& Input::ThisFrame() { return inputState->frame; }
int Input::TouchCount() { return static_cast<int>(inputState->frame.touches.size()); }
Vector2 Input::Movement(int touch) {
  auto& movements = inputState->movements;
  if (static_cast<std::size_t>(touch) >= movements.size()) ThrowIndex();
  return movements[touch];
}
bool Input::IsKeyDown(KeyCommand key) { return std::ranges::count(inputState->frame.keys, key); }
void Input::Feed(const FrameInput& input) { inputState->Feed(input); }

void InputDispatcher::SetEnabled(bool on) { inputState->pointers.SetEnabled(on); }
void InputDispatcher::SetMultiTouch(bool on) { inputState->isMultiTouch = on; }
bool InputDispatcher::IsEnabled() { return inputState->pointers.IsEnabled(); }
Ptr<GameObject> InputDispatcher::Selected() { return inputState->pointers.Selected(); }
void InputDispatcher::Select(Ptr<GameObject> object) { inputState->pointers.Select(object); }

}  // namespace velden
