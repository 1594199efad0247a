#include "modes/tower/progress/stairway.h"

#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

VELDEN_COMPONENT(Stairway)

namespace {

constexpr double WallDepth = 0.5;                  // the speed of the wall, relative to the stairs
constexpr Vector2 BrickSize{180, 90};              // the picture repeats itself
constexpr double WindowDistance = 2.6;             // steps
constexpr int StepsBehind = 4, WindowsBehind = 2;  // still visible behind the tag
constexpr float RollOutSeconds = 0.22f, StoppedWithin = 0.02f;

void MoveToStep(GameObject& object, double steps) {  // counted from the tag
  auto distance = static_cast<float>(steps);
  object.transform.anchoredPosition = {distance * Stairway::StepSize.x, distance * Stairway::StepSize.y};
}

// The picture in a window of the wall: always the same for one window, and never the same for two in a row.
int WindowPictureAt(std::int64_t window, int count) {
  auto hash = static_cast<std::uint64_t>(window) * 0x9E3779B97F4A7C15ull;
  return static_cast<int>(((hash >> 40) % static_cast<std::uint64_t>(count / 2)) * 2 +
                          static_cast<std::uint64_t>(window & 1)) %
         count;
}

// Calls for each object of an endless row with its current number.
template <class Parts, class Call>
void ForEachShown(const Parts& parts, std::int64_t first, Call call) {
  std::int64_t count = parts.Count();
  for (std::int64_t number = first; number < first + count; ++number)
    call(*parts[static_cast<int>((number % count + count) % count)], number);
}

}  // namespace

void Stairway::Pin(Ptr<GameObject> object, float stepsAhead) { PinAt(object, _passed + stepsAhead); }

void Stairway::PinAtRest(Ptr<GameObject> object, float stepsToRun, int stepsAhead) {
  _restStep = std::ceil(_passed + stepsToRun);
  PinAt(object, *_restStep + stepsAhead);
}

void Stairway::PinAt(Ptr<GameObject> object, double step) {
  std::erase_if(_pinned, [&](const Pinned& pinned) { return !pinned.object || pinned.object == object; });
  _pinned.push_back({object, step});
  Arrange();
}

void Stairway::Update() {
  float deltaTime = gameObject().world().deltaTime, wanted = pace * haste;
  if (wanted != 0) {
    _speed = wanted;
    _passed += _speed * deltaTime;
    if (_restStep && (*_restStep - _passed) * _speed <= 0) _restStep.reset();  // passed, or they run the other way
    double end = _passed + _speed * RollOutSeconds;
    _rollOutEnd = _restStep ? *_restStep : _speed > 0 ? std::ceil(end) : std::floor(end);
  } else if (_speed != 0) {  // it comes to rest on a whole step
    _passed = std::lerp(_rollOutEnd, _passed, std::exp(-deltaTime / RollOutSeconds));
    if (std::abs(_rollOutEnd - _passed) < StoppedWithin) {
      _passed = _rollOutEnd;
      _speed = 0;
      _restStep.reset();
    }
  } else {
    return;
  }
  Arrange();
}

void Stairway::Arrange() {
  if (_steps.Count())
    ForEachShown(_steps, static_cast<std::int64_t>(std::floor(_passed)) - StepsBehind,
                 [&](GameObject& step, std::int64_t number) {
                   MoveToStep(step, static_cast<double>(number) - _passed);
                   if (GameObject* lamp = step.Find("Lamp")) lamp->SetActive(number % 3 == 0);
                 });

  double wall = _passed * WallDepth;
  _bricks->transform.anchoredPosition = {-static_cast<float>(std::fmod(wall * StepSize.x, BrickSize.x)),
                                         -static_cast<float>(std::fmod(wall * StepSize.y, BrickSize.y))};
  if (_windows.Count())
    ForEachShown(_windows, static_cast<std::int64_t>(std::floor(wall / WindowDistance)) - WindowsBehind,
                 [&](GameObject& window, std::int64_t number) {
                   MoveToStep(window, static_cast<double>(number) * WindowDistance - wall);
                   int shown = WindowPictureAt(number, static_cast<int>(window.children().size())), index = 0;
                   for (auto& picture : window.children()) picture->SetActive(index++ == shown);
                 });

  for (const Pinned& pinned : _pinned)
    if (pinned.object) MoveToStep(*pinned.object, pinned.step - _passed);
}

}  // namespace velden
