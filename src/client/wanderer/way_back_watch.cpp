#include "client/wanderer/way_back_watch.h"

#include "basics/scene_names.h"
#include "client/wanderer/sight.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "engine/platform/worker.h"
#include "engine/testing/stage.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/input_field.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/game_header.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/open_list.h"
#include "frame/screens/staging.h"
#include "frame/tutorial/tutorial_manager.h"
#include "net/web_request_manager.h"
#include "sound/audio.h"
#include "state/home_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

bool IsHeaderOrFooter(const std::string& name) {
  return name.starts_with("CanvasGlobalMenu/") || name.starts_with("CanvasHeader/");
}

Ptr<GameObject> WindowOf(GameObject& object) {
  GameObject* window = &object;
  for (GameObject* above = &object; above; above = above->parent())
    if (above->Get<Canvas>()) window = above;
  return window;
}

Ptr<GameObject> ControlInFront() {
  auto touchables = FindTouchables();
  auto front =
      std::find_if(touchables.rbegin(), touchables.rend(), [](auto& each) { return !IsHeaderOrFooter(each.name); });
  return front == touchables.rend() ? nullptr : front->object;
}

std::string CurrentScene() { return World::Current().activeScene().name.str(); }

// True while the back key doesn't lead back: the tutorial's guides refuse it, in a text field it ends the typing, and
// some shows can't be skipped.
bool IsBackKeyTaken() {
  if (TutorialManager::Instance()->IsLeadingPlayer()) return true;
  if (BattleCommon::Battle && BattleCommon::Battle->isTutorial) return true;  // a lesson's panels refuse it
  if (std::ranges::any_of(World::Current().FindAll<InputField>(), &InputField::IsFocused)) return true;
  auto front = ControlInFront();
  return front && front->Get<Staging>();
}

// A draw's presentation has nothing to go back to, and a redraw's result has to be kept or drawn again.
constexpr std::string_view WithoutWayBack[] = {"[GachaPerformance] ", "[GachaResult] prefab: GachaResult"};

// Scenes whose music changes with what happens in them, or is the film's. Elsewhere it may only begin a little late.
constexpr std::string_view WithOwnMusic[] = {SceneName::Battle, SceneName::ScenarioQuest, SceneName::MovieDataLoad};

std::string CurrentPlace() { return "[" + CurrentScene() + "] " + OpenList::Names().str(); }

// Without digits: a clock goes on by itself.
std::string TextsInSight(const Stage& stage) {
  std::string all = CurrentPlace();
  for (const Touchable& each : FindTouchables()) all += "\n" + each.name;
  for (const std::string& text : stage.Texts()) all += "\n" + text;
  std::erase_if(all, [](char letter) { return std::isdigit(static_cast<unsigned char>(letter)); });
  return all;
}

}  // namespace

WayBackWatch::SeenScreen WayBackWatch::ReadScreen() {
  Ptr<GameObject> front = ControlInFront();
  const Ptr<GameObject>& stage = VeldenManager::state->home->stageObject;
  return {.window = front ? WindowOf(*front) : nullptr,
          .scene = CurrentScene(),
          .hasHeader = GameHeader::Exists() && GameHeader::Instance()->IsShown(),
          .hasFooter = FooterMenu::Exists() && FooterMenu::Instance()->IsShown(),
          .hidesStage = stage && !stage->activeSelf(),
          .music = Audio::GetAudioManager()->LastMusicNumber};
}

std::vector<std::string> WayBackWatch::Faults() {
  std::vector<std::string> faults;
  bool isWaiting = WebRequestManager::state->orderedRun || Worker::IsBusy();
  if (LoadingIndicators::IsMiniLoadingShown() && !isWaiting)
    faults.push_back("nobody waits, and yet it is shown in " + CurrentScene());
  SeenScreen now = ReadScreen();
  if (!now.window) return faults;
  auto was = std::ranges::find_if(_seen, [&](auto& sight) { return sight.window == now.window; });
  if (was != _seen.end()) {
    bool isBack = was + 1 != _seen.end() && was->scene == now.scene;
    auto compare = [&](const char* part, int before, int after) {
      if (!isBack || before == after) return;
      auto& from = _seen.back().window;
      faults.push_back(Format("{0} comes back in {1} with the {2} {3}, not {4}, after {5}", now.window->name, now.scene,
                              part, after, before, from ? from->name : "a window")
                           .str());
    };
    compare("header", was->hasHeader, now.hasHeader);
    compare("footer", was->hasFooter, now.hasFooter);
    compare("stage", !was->hidesStage, !now.hidesStage);
    if (was->music != -1 && !std::ranges::count(WithOwnMusic, now.scene)) compare("music", was->music, now.music);
    _seen.erase(was);
  }
  _seen.push_back(now);
  return faults;
}

bool WayBackWatch::TakeUntriedPlace() {
  return !IsBackKeyTaken() && !std::ranges::count(WithoutWayBack, CurrentPlace()) &&
         _tried.insert(CurrentPlace()).second;
}

std::string WayBackWatch::TryKey(const Stage& stage, const Action<>& pressAndWait) {
  std::string place = CurrentPlace(), before = TextsInSight(stage);
  Ptr<GameObject> window = ReadScreen().window;  // another one that looks the same may replace it
  pressAndWait();
  return ReadScreen().window == window && TextsInSight(stage) == before ? "the back key does nothing in " + place : "";
}

void WayBackWatch::Forget() { _seen.clear(); }

}  // namespace velden
