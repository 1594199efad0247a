#include "engine/app/scripted_steps.h"

#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <iterator>

#include "engine/app/finder.h"
#include "engine/app/hurry.h"
#include "engine/ui/canvas.h"

namespace velden {
namespace {

constexpr double LongestWaitForElement = 20;  // seconds; then an element that can't be touched counts as missing
constexpr int ScriptedFinger = 99;

}  // namespace

ScriptedSteps* ScriptedSteps::FromEnvironment() {
  if (const char* file = std::getenv("VELDEN_STEPS")) {
    std::ifstream in(file, std::ios::binary);
    if (!in) throw std::runtime_error(std::string("can't read ") + file);
    return Start(std::string(std::istreambuf_iterator(in), {}));
  }
  const char* shot = std::getenv("VELDEN_SHOT");
  if (!shot) return nullptr;
  const char* frame = std::getenv("VELDEN_SHOT_FRAME");
  return Start(Format("wait {0}\nsave {1}\nquit", frame ? frame : "60", shot));
}

ScriptedSteps* ScriptedSteps::Start(const String& text) {
  ScriptedSteps* steps = World::Current().Create<ScriptedSteps>("ScriptedSteps");
  steps->gameObject().KeepAcrossScenes();
  steps->StartTask(steps->Run(text));
  return steps;
}

void ScriptedSteps::AddInputTo(FrameInput& input) {
  FrameInput added = std::exchange(_input, {});
  input.touches.insert(input.touches.end(), added.touches.begin(), added.touches.end());
  input.keys.insert(input.keys.end(), added.keys.begin(), added.keys.end());
  input.text += added.text;
}

Task ScriptedSteps::Run(String text) {
  for (const String& line : text.Split("\n")) {
    String step = line.Trim();
    if (step.IsNullOrEmpty() || step.StartsWith("#")) continue;
    int space = step.IndexOf(" ");
    try {
      co_await DoStep(space < 0 ? step : step.Substring(0, space), space < 0 ? "" : step.Substring(space + 1).Trim());
    } catch (const std::exception& error) {
      Log::Error(Format("\"{0}\": {1}", step, error.what()));
      _isOver = _hasFailed = true;
    }
    if (_isOver) co_return;
  }
}

Task ScriptedSteps::DoStep(String verb, String rest) {
  if (verb == "wait") {
    std::int32_t frames = 0;
    if (!TryParse(rest.view(), frames)) ThrowExpected("a number of frames");
    SteadyPace pace;  // so that each of these frames has a picture
    co_await NextFrame(frames);
  } else if (verb == "tap") {
    co_await Touch(rest, {});
  } else if (verb == "await") {
    co_await AwaitTouchable(rest).IgnoringResult();
  } else if (verb == "say") {
    std::printf("%s\n", rest.str().c_str());
    std::fflush(stdout);
  } else if (verb == "drag") {
    Array<String> words = rest.Split(" ");
    Vector2 dragBy;
    int count = words.Length();
    if (count < 3 || !TryParse(words[count - 2].view(), dragBy.x) || !TryParse(words[count - 1].view(), dragBy.y))
      ThrowExpected("an element and two numbers of pixels");
    co_await Touch(rest.Substring(0, rest.LastIndexOf(" " + words[count - 2].str() + " ")), dragBy);
  } else if (verb == "type") {
    _input.text = rest.str();
    co_await NextFrame();
  } else if (verb == "back") {
    _input.keys = {KeyCommand::BACK};
    co_await NextFrame();
  } else if (verb == "save") {
    _picturePath = rest;
    co_await NextFrame();
  } else if (verb == "quit") {
    _isOver = true;
  } else {
    ThrowExpected("tap, await, say, drag, type, back, wait, save or quit");
  }
}

TaskOf<Ptr<GameObject>> ScriptedSteps::AwaitTouchable(String name) {
  World& world = gameObject().world();
  double end = world.unscaledTime + LongestWaitForElement;
  Ptr<GameObject> element;
  for (String reason; !element; co_await NextFrame()) {
    auto found = FindShown(world, name);
    reason = found.empty() ? "it is not there" : WhyNoTouch(*found.front());
    if (reason.IsNull()) element = found.front();
    if (element) break;
    if (world.unscaledTime > end) throw std::runtime_error(reason.str());
  }
  co_return element;
}

Task ScriptedSteps::Touch(String name, Vector2 dragBy) {
  Ptr<GameObject> element = co_await AwaitTouchable(name);
  Vector2 at = Interface::ToScreen(element->transform, element->transform.LocalRect().Center());
  constexpr int Frames = 10;
  _input.touches = {{ScriptedFinger, TouchPhase::BEGAN, at.x, at.y}};
  co_await NextFrame();
  for (int i = 0; i < Frames && dragBy != Vector2(); ++i) {
    at += dragBy * (1.0f / Frames);
    _input.touches = {{ScriptedFinger, TouchPhase::MOVED, at.x, at.y}};
    co_await NextFrame();
  }
  _input.touches = {{ScriptedFinger, TouchPhase::ENDED, at.x, at.y}};
  co_await NextFrame();
}

void ScriptedSteps::ThrowExpected(const String& wanted) { throw std::invalid_argument(("expected: " + wanted).str()); }

}  // namespace velden
