// Stage::Look: waits for the screen to rest, judges it in both shapes and takes its pictures.
#include <gtest/gtest.h>

#include <algorithm>
#include <map>

#include "engine/motion/animator.h"
#include "engine/platform/worker.h"
#include "engine/testing/album.h"
#include "engine/testing/layout_faults.h"
#include "engine/testing/rest.h"
#include "engine/testing/stage.h"
#include "engine/ui/canvas.h"
#include "engine/ui/elements.h"
#include "engine/ui/graphic.h"

namespace velden {
namespace {

// Places, sizes and fades of all elements except those in a loop. Empty while an animation is still playing.
std::vector<float> PoseOfScreen(const World& world) {
  ScreenElements onScreen;
  onScreen.Refresh(world.FindAll<Canvas>());
  std::vector<float> pose{0};
  pose.reserve(onScreen.elements.size() * 8);
  std::vector<char> loops;  // for each element, whether its nearest animator is in a loop
  for (const Element& element : onScreen.elements) {
    bool isRoot = element.parent < 0;
    auto* animator = isRoot ? element.object->GetInParents<Animator>() : element.object->Get<Animator>();
    AnimatorState state = animator && animator->IsActive() ? animator->CurrentState() : AnimatorState{};
    loops.push_back(animator || isRoot ? state.isLoop : loops[element.parent]);
    if (loops.back()) continue;
    if (state.length > 0 && state.normalizedTime < 1) return {};
    pose.insert(pose.end(),
                {element.toCanvas.dx, element.toCanvas.dy, element.toCanvas.xx, element.size.x, element.size.y,
                 element.alpha, element.graphic ? element.graphic->color->a + element.graphic->stateColor.a : 0});
  }
  return pose;
}

using FaultShapes = std::map<std::string, std::string>;  // each fault with the shapes in which it appears

struct ScreenShape {
  const char *label, *ending;
  int width, height;
};
constexpr ScreenShape Phones[] = {{" [9:16]", "", Album::Width, Album::Height},
                                  {" [9:20]", ".tall", Album::Width, Album::TallHeight}};
constexpr ScreenShape Desktops[] = {{"", "", Album::DesktopWidth, Album::DesktopHeight}};

// A screen that never rests is checked after a while.
FaultShapes FaultsInBothShapes(Stage& stage, const std::string& name, const Action<>& waitForRest) {
  Vector2 size = Interface::ScreenSize();
  FaultShapes faults;
  for (const ScreenShape& shape : size.x > size.y ? std::span<const ScreenShape>(Desktops) : Phones) {
    Interface::SetScreenSize(shape.width, shape.height);
    waitForRest();
    std::vector<std::string> found = ScreenFaults();
    std::ranges::move(Album::TakePicture(name + shape.ending), std::back_inserter(found));
    for (const std::string& fault : found)
      if (std::string& shapes = faults[fault]; !shapes.ends_with(shape.label)) shapes += shape.label;
  }
  Interface::SetScreenSize(static_cast<int>(size.x), static_cast<int>(size.y));
  stage.Step();
  return faults;
}

void Report(const std::string& name, const FaultShapes& faults, std::source_location where) {
  if (faults.empty()) return;
  std::string all = "Look(\"" + name + "\"):";
  for (auto& [fault, shapes] : faults) all += "\n  " + fault + shapes;
  ADD_FAILURE_AT(where.file_name(), static_cast<int>(where.line())) << all;
}

}  // namespace

bool WaitForRest(Stage& stage, int mostFrames, double secondsPerFrame) {
  constexpr int StillFrames = 6;
  std::vector<float> before;
  int still = 0;
  for (int frame = 0; frame < mostFrames && still < StillFrames; ++frame) {
    Worker::WaitForAll();
    stage.Step(1, secondsPerFrame);
    std::vector<float> pose = PoseOfScreen(stage.world);
    still = !pose.empty() && pose == before ? still + 1 : 0;
    before = std::move(pose);
  }
  return still == StillFrames;
}

void Glance(Stage& stage, const std::string& name) {
  Report(name, FaultsInBothShapes(stage, name, [&] { WaitForRest(stage, 8, 0.1); }), std::source_location::current());
}

void Stage::Look(const std::string& name, std::source_location where) {
  FaultShapes faults = FaultsInBothShapes(*this, name, [this] { WaitForRest(*this); });
  std::erase_if(_log, [&](const Message& message) {
    bool isMissing = TellsOfMissingContent(message.text);
    if (isMissing) faults.try_emplace(message.text);
    return isMissing;
  });
  Report(name, faults, where);
}

}  // namespace velden
